pragma ComponentBehavior: Bound
import QtQuick
import Game

// A room ahead. The next ones are doorways, for the thumb; those behind them lie in fog and only show their marks.
PointerArea {
    id: card
    property bool far
    property bool isHere                     // its colour and states stand beside it, as signs
    readonly property var marks: [first, second, third, fourth]
    readonly property var shown: marks.filter(mark => mark.visible).map(mark => mark.picture)
    readonly property bool hasBoss: shown.includes(L.s("WORD_IMAGE_ICON_BOSS"))
    readonly property bool hasWanderer: shown.includes(L.s("WORD_IMAGE_ICON_PLAYER_CORPSE"))
    readonly property bool isRich: shown.some(picture => /conquest|disaster|prophet|season/.test(picture))
    readonly property bool isDeadly: hasWanderer || shown.some(picture => /boss|conquest|disaster|prophet|risky/.test(picture))

    component Words: GameLabel {
        width: parent.width
        horizontalAlignment: Text.AlignHCenter
        color: card.far ? Theme.ash : Theme.bone
        font { pixelSize: card.far ? Theme.textSmall : Theme.textLarge; weight: card.far ? Font.Medium : Font.Bold }
    }
    component Mark: RoomMark {
        small: card.far
        alone: !card.far && card.shown.length === 1
        width: small ? 34 : card.width - 66
    }

    GridRoomProgressRow {
        id: row
        lblCurrent: place
        imgBack: air
        iconMission: mission
        lblColor: miasma
        typesIcons: [first.mark, second.mark, third.mark, fourth.mark]
    }
    SoundThrower { castWhenClick: !card.isHere; thisSound: SoundThrower.OK }

    Doorway {
        visible: !card.isHere
        anchors.fill: parent
        opacity: !card.far || row.reachable ? 1 : place.visible ? 0.35 : 0.75
        rim: card.far ? 7 : 16
        wedges: card.far ? 7 : 11
        barred: row.barred
        light: row.barred || (place.visible && !row.reachable) ? Theme.dust
             : card.isDeadly ? Theme.blood : row.quiet ? Theme.steel : Theme.ember
        glow: (card.isDeadly ? 0.6 : 0.28) + (card.pressed ? 0.2 : 0)
    }
    Picture { id: air; visible: false }      // takes the pure colour of the room's miasma
    Picture {
        visible: !card.isHere && !row.barred && !Qt.colorEqual(air.color, "black")
        anchors { fill: parent; margins: card.far ? 7 : 16; topMargin: parent.height * 0.6; bottomMargin: 0 }
        texture: "frame_mist"
        fill: Picture.Stretch
        color: Qt.tint(air.color, Qt.alpha(Theme.bone, 0.3))
        opacity: 0.6
    }
    Column {
        anchors { centerIn: parent; verticalCenterOffset: card.isHere ? 0 : card.far ? 6 : 18 }
        width: parent.width - 2 * (card.far ? 4 : 22)
        spacing: 4

        Picture {
            visible: card.shown.length === 0 && !card.isHere && !(card.far && place.visible)
            width: parent.width
            height: card.far ? Theme.iconSmall : 64
            icon: row.barred ? "ui_lock" : row.quiet ? "ui_passage" : "ui_miasma"
            color: card.far ? Theme.dust : Theme.ash
        }
        Words { id: place; horizontalAlignment: card.isHere ? Text.AlignLeft : Text.AlignHCenter }
        Grid {
            visible: !card.isHere
            anchors.horizontalCenter: parent.horizontalCenter
            columns: card.far ? 2 : 1
            spacing: 2
            Mark { id: first }
            Mark { id: second }
            Mark { id: third }
            Mark { id: fourth }
        }
        Words {                              // below a state, so that it isn't taken for an event
            objectName: "emptiness"
            visible: !card.far && (row.quiet || row.barred)
            color: card.shown.length ? Theme.ash : Theme.bone
            font.pixelSize: card.shown.length ? Theme.textSmall : Theme.textLarge
            text: L.s(row.barred ? "LB-Room-Barred" : "LB-Room-Empty")
        }
        Words {
            objectName: "warning"
            visible: !card.far && (card.hasBoss || card.hasWanderer || card.isRich) && card.shown.length < 4
            color: Theme.gold
            font.pixelSize: Theme.textSmall
            text: L.s("LB-Room-" + (card.hasBoss ? "WayDown" : card.hasWanderer ? "Wanderer" : "Rich"))
        }
        Words {
            objectName: "untold"
            visible: !card.far && row.untold && card.shown.length < 4
            font.pixelSize: Theme.textSmall
            text: L.s("LB-Room-HoldToRead")
        }
    }
    // A colour that isn't seen stays secret: the tap goes to the card.
    Button {
        id: keystone
        objectName: "color"
        visible: !card.isHere
        enabled: miasma.visible && !row.barred && !Qt.colorEqual(miasma.color, "black")
        anchors.horizontalCenter: parent.horizontalCenter
        y: (card.far ? 6 : 10) - height / 2
        width: card.far ? 28 : Theme.touchSmall
        height: width
        onClicked: row.OnClickRoomColor()
        Picture { id: miasma; opacity: 0 }   // takes the pure colour
        Rectangle {
            id: badge
            visible: keystone.enabled
            anchors.centerIn: parent
            width: card.far ? 20 : 32
            height: width
            radius: width / 2
            color: Theme.night
            border { width: 2; color: Qt.tint(miasma.color, Qt.alpha(Theme.bone, 0.55)) }
            Picture { anchors { fill: parent; margins: 4 } icon: "ui_miasma"; color: badge.border.color }
        }
    }
    Picture {
        id: mission
        width: 24
        height: width
        x: parent.width - width - (card.far ? 6 : 20)
        y: parent.height - height - 6
        icon: "ui_mission"
        color: Theme.gold
    }
}

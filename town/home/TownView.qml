pragma ComponentBehavior: Bound
import QtQuick
import Game

// The square at night, behind everything. Its houses are the way to the town's facilities.
Rectangle {
    id: view
    required property ControllerTown town
    required property bool open          // nothing else of the town is before it
    readonly property real end: square.y + 442      // of what has to stay in sight
    readonly property alias raven: raven
    color: Theme.night
    clip: true

    Ambience { id: ambience }

    Item {
        id: square
        objectName: "square"
        readonly property point mouth: Qt.point(225, 385)      // of the well
        function chance(number) { return number * 0.618034 % 1 }
        y: Math.min(Math.max(0, view.height - 800) * 0.6, 75)      // a tall window has more sky
        width: 450
        anchors.horizontalCenter: parent.horizontalCenter

        Picture { x: (square.width - width) / 2; width: 750; height: 600; texture: "town_square" }

        House {
            door: "jail"; texture: "town_jail"; foot: Qt.point(46, 288); open: view.open
            sign: L.s("WORD_JAIL"); onEntered: view.town.OnClickJail()
        }
        House {
            door: "hunt"; texture: "town_hunt"; foot: Qt.point(406, 288); open: view.open; size: 80
            sign: L.s("LB-Town-Hunt"); onEntered: view.town.OnClickHuntScreen()
        }
        House {
            door: "union"; texture: "town_union"; foot: Qt.point(227, 292); open: view.open; size: 96
            sign: L.s("LB-Town-Union"); onEntered: view.town.OnClickOpenUnion()
        }
        House {
            door: "contracts"; texture: "town_contracts"; foot: Qt.point(134, 304); open: view.open
            sign: L.s("LB-Town-Contracts"); onEntered: view.town.OnClickContractRoom()
        }
        House {
            door: "versus"; texture: "town_versus"; foot: Qt.point(320, 306); open: view.open
            sign: L.s("WORD_VERSUS"); onEntered: view.town.OpenVersusHome()
        }
        House {
            door: "shop"; texture: "town_shop"; foot: Qt.point(64, 420); open: view.open; size: 96
            sign: L.s("LB-Town-Shop"); onEntered: view.town.OnClickOpenShopMain()
        }
        House {
            door: "lab"; texture: "town_lab"; foot: Qt.point(386, 418); open: view.open; size: 100
            sign: L.s("LB-Town-Lab"); onEntered: view.town.OnClickLab()
        }

        Picture {
            x: square.mouth.x - width / 2
            y: square.mouth.y - height / 2
            width: 220
            height: width
            texture: "frame_glow"
            color: Theme.ember
            opacity: 0.45 + 0.12 * Math.sin(1.3 * ambience.time) + 0.04 * Math.sin(3.1 * ambience.time)
        }
        Picture { x: square.mouth.x - width / 2; y: 328; width: 108; height: 108; texture: "town_well" }
        Rectangle {      // on the well: that more soulstones are found now
            visible: view.open
            opacity: notice.text ? 1 : 0
            x: square.mouth.x - width / 2
            y: 434 - height
            width: notice.implicitWidth + 20
            height: notice.implicitHeight + 6
            color: Theme.night
            radius: Theme.radius
            GameLabel {
                id: notice
                objectName: "notice"
                anchors.centerIn: parent
                horizontalAlignment: Text.AlignHCenter
                wrapMode: Text.NoWrap
                color: Theme.gold
                font { pixelSize: Theme.textSmall; bold: true }
                lineHeight: 0.9
                LblHeaderSoulstone { thisLblType: LblHeaderSoulstone.TOWN_NOTICE }
            }
        }
        Picture {
            x: 252
            y: 315
            width: 22
            height: 22
            LoadIconByAssetBundle { id: raven; key: "town_raven" }
            transform: Scale { origin.x: 11; xScale: ambience.time % 9 > 7 ? -1 : 1 }      // it looks about
        }
        Repeater {
            model: 10
            Picture {
                required property int index
                readonly property real far: square.chance(index + 1)
                readonly property real age: (ambience.time / (5 + 3 * far) + square.chance(7 * index + 5)) % 1
                x: square.mouth.x - 20 + 40 * far + 220 * (square.chance(5 * index + 3) - 0.5) * age * age
                y: square.mouth.y - (90 + 90 * far) * age
                width: 5 + 8 * far * far
                height: width
                opacity: Math.min(6 * age, 1 - age * age)
                texture: "frame_glow"
                color: index % 5 ? Theme.gold : Theme.wisp
            }
        }
    }
}

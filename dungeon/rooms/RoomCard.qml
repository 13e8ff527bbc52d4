import QtQuick
import Game

// A room ahead. The next ones are large, for the thumb; those behind them only show their marks.
GameRow {
    id: card
    property bool far

    GridRoomProgressRow {
        lblCurrent: place
        imgBack: air
        iconMission: mission
        lblColor: miasma
        typesIcons: [first.mark, second.mark, third.mark, fourth.mark]
    }

    Picture { id: air; anchors.fill: parent; texture: "frame_card"; border: 8; opacity: 0.35 }
    GameLabel {
        id: place
        anchors.centerIn: parent
        width: parent.width - 2 * Theme.gap
        horizontalAlignment: Text.AlignHCenter
        color: Theme.ash
        font.pixelSize: card.far ? Theme.textSmall : 18
    }
    Flow {
        x: card.far ? 10 : 14
        y: card.far ? 8 : (parent.height - height) / 2
        width: parent.width - 2 * x + (card.far ? 6 : 0)
        spacing: 2
        RoomMark { id: first; small: card.far }
        RoomMark { id: second; small: card.far }
        RoomMark { id: third; small: card.far }
        RoomMark { id: fourth; small: card.far }
    }
    Picture { id: miasma; width: card.far ? 12 : 18; height: width; x: parent.width - width - 8; y: 8; texture: "frame_knob" }
    Picture { id: mission; width: 24; height: width; x: parent.width - width - 6; y: parent.height - height - 6; icon: "ui_mission"; color: Theme.gold }
}

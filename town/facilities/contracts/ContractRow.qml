import QtQuick
import Game

// A contract in the grid; its name is held down to change it.
GameRow {
    width: parent ? parent.width : 0
    height: Math.max(Theme.row, name.height + 2 * Theme.gap)
    chosen: tick.isOn

    RowNewContract { id: contract; tglLocked: star; tglSelected: tick; imgIcon: picture; lblName: name; lblAmount: amount; filter: words }
    QuickFilterTarget { id: words }

    GameTick { id: tick; objectName: "check"; height: parent.height; onChanged: contract.OnClickToggleState() }
    Picture {
        id: picture
        anchors { left: tick.right; verticalCenter: parent.verticalCenter }
        width: 40
        height: width
    }
    PointerArea {
        objectName: "name"
        anchors { left: picture.right; right: amount.left; leftMargin: Theme.gap }
        height: parent.height
        RowNewContractChild { row: contract }
        GameLabel { id: name; width: parent.width; anchors.verticalCenter: parent.verticalCenter; font.bold: true }
    }
    GameLabel {
        id: amount
        anchors { right: star.left; rightMargin: 2; verticalCenter: parent.verticalCenter }
        font.bold: true
    }
    GameTick {
        id: star
        objectName: "star"
        anchors.right: merge.left
        height: parent.height
        icon: "ui_star"
        onChanged: contract.OnClickToggleState()
    }
    GameButton {
        id: merge
        objectName: "select"
        anchors { right: parent.right; rightMargin: 6; verticalCenter: parent.verticalCenter }
        small: true
        text: L.s("WD-Contract-Merge")
        onClicked: contract.OnClickMerge()
    }
}

import QtQuick
import Game

// A row of the development list: a grade with its price, or a part that was kept.
GameRow {
    id: view
    readonly property bool isPart: tick.visible
    signal describe(GridLabPartsRow row)
    signal fit(GridLabPartsRow row)
    objectName: isPart ? "part" : "grade"
    width: parent ? parent.width : 0
    height: isPart ? 2 * Theme.touch + 4 : Theme.touchLarge
    chosen: isPart && tick.isOn

    GridLabPartsRow { id: row; lblTitle: title; lblBtn: go; tglSelect: tick; tglStar: star; goIcon: icon }
    QuickFilterTarget { }

    Picture { id: icon; x: 10; y: 4; width: Theme.icon; height: width; icon: "room_lab" }
    GameTick { id: tick; objectName: "check"; x: 4; y: 2; onChanged: row.SetValsByTgls() }
    GameLabel {
        id: title
        x: view.isPart ? 52 : 68
        width: (view.isPart ? star.x : go.x) - x - Theme.gap
        height: view.isPart ? Theme.touch + 4 : view.height
        verticalAlignment: Text.AlignVCenter
        font.bold: true
        maximumLineCount: 3
        elide: Text.ElideRight
    }
    GameTick {
        id: star
        objectName: "star"
        x: parent.width - width - 4
        y: 2
        icon: "ui_star"
        onChanged: row.SetValsByTgls()
    }
    Row {
        visible: view.isPart
        anchors { right: go.left; rightMargin: Theme.gap; top: go.top }
        spacing: Theme.gap
        GameButton { objectName: "about"; small: true; icon: "ui_help"; onClicked: view.describe(row) }
        GameButton {
            objectName: "fit"
            small: true
            icon: "ui_plus"
            text: L.s("LB-Lab-Fit")
            onClicked: view.fit(row)
        }
    }
    GameButton {
        id: go
        objectName: "go"
        x: parent.width - width - Theme.gap
        y: view.isPart ? Theme.touch + 2 : (parent.height - height) / 2
        width: 104
        small: view.isPart
        icon: view.isPart ? "" : "cur_death_fragment"
        onClicked: row.OnClickGoButton()
    }
}

pragma ComponentBehavior: Bound
import QtQuick
import Game

// The developers' playground (--scene sandbox): four buttons that throw pooled copies, and the growing figure.
Item {
    component Piece: Rectangle { objectName: "piece"; width: 60; height: 60; opacity: 0.7 }

    URLTester { }
    Item {
        anchors.centerIn: parent
        TestSandbox {
            id: sandbox
            prefabs: [
                Component { Piece { color: Theme.ember } },
                Component { Piece { color: Theme.bone } },
                Component { Piece { color: Theme.ash } },
                Component { Piece { color: Theme.leather } }
            ]
        }
    }
    Picture {
        x: 300
        y: 100
        width: 40
        height: 40
        icon: "ui_player"
        transform: Scale { id: stretch; origin { x: 20; y: 20 } }
        Mock190222_MasterNinja { scale: stretch }
    }
    Repeater {
        model: 4
        GameButton {
            required property int index
            objectName: "spawn" + text
            x: 10
            y: 70 + 30 * index
            width: 100
            height: 30
            text: index + 1
            onClicked: sandbox.Spawn(index + 1)
        }
    }
}

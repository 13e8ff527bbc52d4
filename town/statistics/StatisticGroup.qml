pragma ComponentBehavior: Bound
import QtQuick
import Game

// Figures that belong together. The first few always show, the others from their first count on.
Column {
    id: group
    required property UserAnalyticsManager manager
    property alias title: divider.text
    property alias keys: lines.model
    property int always: 1
    width: parent.width

    GameDivider { id: divider; width: parent.width }
    Repeater {
        id: lines
        StatisticLine {
            id: line
            required property int index
            required property string modelData
            name: modelData
            width: group.width
            Component.onCompleted: group.manager.Add(figure)
            TextForUserAnalytics {
                id: figure
                lblTarget: line.value
                userKey: UserData[line.name]
                isParent: line.index < group.always
            }
        }
    }
}

import QtQuick
import Game

// Marks that show only while something is amiss. There is room for one name, that of the gravest. A tap asks for the
// text that explains it.
Row {
    id: warnings
    property bool inDungeon
    signal asked(string key)
    spacing: 4

    ConditionEnableer { thisType: ConditionEnableer.SAVE_FAILED; target: unsaved }
    ConditionEnableer { thisType: ConditionEnableer.CURRENT_CHARA_LOW_DUR; target: frail }
    ConditionEnableer { thisType: ConditionEnableer.CURRENT_CHARA_LOW_LVL; target: green }

    GameButton {
        id: unsaved
        objectName: "saveFailed"
        visible: false
        kind: GameButton.Danger
        small: true
        icon: "ui_save"
        text: L.s("LB-Header-SaveFailed")
        onClicked: warnings.asked("DC-Header-SaveFailed")
    }
    Row {
        visible: warnings.inDungeon
        spacing: warnings.spacing

        GameButton {
            id: green
            objectName: "inexperienced"
            visible: false
            small: true
            icon: "ui_warning"
            text: unsaved.visible || frail.visible ? "" : L.s("LB-Header-Inexperienced")
            onClicked: warnings.asked("DC-Header-Inexperienced")
        }
        GameButton {                              // the graver one: short toasts end before it
            id: frail
            objectName: "frail"
            visible: false
            small: true
            icon: "ui_danger"
            text: unsaved.visible ? "" : L.s("LB-Header-Frail")
            onClicked: warnings.asked("DC-Header-Frail")
        }
    }
}

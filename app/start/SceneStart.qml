import QtQuick
import Game

// The first scene: the game's name in the dark, while the steps show on the loading overlay.
Item {
    DUVManager { onSetCreditAction: checkLogin() }
    LangManager { id: language; enabled: false }
    ControllerInit {
        id: controller
        thisFSM: steps
        language: language
        defaultValues: "deploy"
        badWordsTxt: "bad_words"
    }
    StateMachine { id: steps; graph: "start"; steps: controller }

    Rectangle { anchors.fill: parent; color: Theme.night }
    TitleLogo { opacity: 0.35 }
}

import QtQuick
import Game

// Over the current scene: only dialogs show.
Item {
    TransferCV2 { id: transfer; thisFSM: steps }
    StateMachine { id: steps; graph: "transfer"; steps: transfer }
}

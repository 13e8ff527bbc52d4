import QtQuick
import Game

// What outlives every scene change.
Item {
    AudioManager {}
}

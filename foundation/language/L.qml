pragma Singleton
import QtQuick
import Game

// Texts in screens: `text: L.s("WORD_OK")` follows the language.
QtObject {
    function s(key: string): string {
        return TermStore.revision ? TermStore.Read(key) : ""
    }
}

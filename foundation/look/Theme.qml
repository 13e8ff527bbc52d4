pragma Singleton
import QtQuick

// The look of the whole game, beside Fonts. Lengths are units of the 450 x 800 canvas, times are milliseconds.
// It can't import Game: of the QML singletons there only one may.
QtObject {
    // The palette. The picture packer reads it here, texts use the same colours in their tags (<color=#FA4>).
    // Stone and night, behind everything
    readonly property color night: "#0b0a10"        // the canvas
    readonly property color stone: "#17141d"        // panels and dialogs
    readonly property color slate: "#342c3e"        // rows, fields, buttons at rest
    readonly property color leather: "#6b5d72"      // buttons
    readonly property color iron: "#453c4b"         // edges and lines
    // What is read
    readonly property color bone: "#edc"            // text
    readonly property color ash: "#a98"             // less important text
    readonly property color dust: "#765"            // switched off
    // Fire and life
    readonly property color ember: "#fa4"           // what can be pressed, what is chosen
    readonly property color gold: "#fd6"            // treasure, first places
    readonly property color blood: "#e43"           // danger, damage, loss
    readonly property color wound: "#f76"           // blood that is read: what a text says is lost, worse or too dear
    readonly property color rose: "#f8a"            // hearts, charms
    readonly property color moss: "#9c5"            // healing, success, poison
    // The cold
    readonly property color steel: "#9ac"           // arms, armour, what is locked
    readonly property color wisp: "#6db"            // souls, ghosts
    readonly property color frost: "#7cf"           // magic, links, help
    readonly property color violet: "#b8f"          // curses, legends

    readonly property int textTitle: 34
    readonly property int textHeading: 22
    readonly property int textLarge: 18             // names, and what a screen is there to tell
    readonly property int textBody: 16
    readonly property int textSmall: 13
    readonly property int textTiny: 11              // counters on icons, nothing to be read

    readonly property int gap: 8                    // between things that belong together; x 2 between groups
    readonly property int margin: 14                // from the edge of the canvas or a panel
    readonly property int touch: 48                 // the least a thumb hits
    readonly property int touchSmall: 44
    readonly property int touchLarge: 56            // the choices that a screen is there for
    readonly property int header: 92                // of town and dungeon
    readonly property int column: 450               // header, pages and a run keep to the middle of a wider window
    readonly property int row: 64
    readonly property int icon: 48
    readonly property int iconSmall: 32

    readonly property int radius: 6
    readonly property int radiusPanel: 10
    readonly property int line: 1

    readonly property int press: 80                 // a button gives way
    readonly property int open: 180                 // dialogs, panels, drawers
    readonly property int close: 120
    readonly property int fade: 300                 // scenes
}

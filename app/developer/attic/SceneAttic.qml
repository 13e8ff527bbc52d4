import QtQuick
import Game

// The town with one more button, which leads to everything that today's game has no way to: --scene attic
SceneTown {
    additions: AtticView { }
}

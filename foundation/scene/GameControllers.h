#pragma once

// The controllers of town and dungeon, through which the player goes on.
class GameControllers {
public:
    static void Destroy();  // with their scene objects; after it the game only shows dialogs
};

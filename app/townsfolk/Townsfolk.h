#pragma once
#include "Routine.h"
#include <memory>

class LocalServer;

// The sample data of the game's own server, so that a lone player finds somebody behind every door. They move in once
// and stay for ever.
class Townsfolk {
public:
    // Needs the tables and texts. One of them is made in each frame; the server gets them all together.
    static Routine MoveIn(std::weak_ptr<LocalServer> server);
};

#pragma once
#include "Frame.h"
#include "Masters.h"

// The tables of the game, as the build packed them; loaded again when a test has cleared them.
struct GameContent {
    static void Load()
    {
        static int loading = -1;
        if (loading == Masters::Loading()) return;
        struct Loader : Masters {
            Loader() { OnWake(); }
        } masters;
        masters.Init({});
        loading = Masters::Loading();
    }
};

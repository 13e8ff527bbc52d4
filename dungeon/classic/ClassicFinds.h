#pragma once
#include <QString>

struct StoredRoomEventData;

namespace Classic {

// What the adventurer sees of a classic event before answering. Blessings and traps share their looks.
struct Find {
    QString Image, Body;
    const char *Refusal;          // the keys of the buttons' texts
    const char *Acceptance = "";  // none where there is no choice
};

Find FindOf(const StoredRoomEventData &event);

}

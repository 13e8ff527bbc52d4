#pragma once
#include "L.h"
#include "ServerTimeManager.h"

// Saves are stamped with the game's clock, which reads Japan's time. The player is told that of the device.
inline QString SavedTimeText(const DateTime &stamp)
{
    if (stamp == DateTime()) return L::S("LB-Save-Never");
    return ServerTimeManager::ToUniversal(stamp).ToLocal().ToText("yyyy-MM-dd HH:mm:ss");
}

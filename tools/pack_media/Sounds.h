#pragma once
#include "Orchestra.h"
#include "Workshop.h"

// One file for every score and every effect in content/sounds.
std::vector<Order> SoundOrders(const QString &folder, const Orchestra &orchestra);

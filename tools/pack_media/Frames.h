#pragma once
#include "Palette.h"
#include "Workshop.h"

// The bodies of the interface: panels, buttons, rows, fields, tracks. Each is a small picture whose edges keep their
// width while its middle is stretched. Grey ones are tinted by the widget that shows them.
std::vector<Order> FrameOrders(const Palette &palette);

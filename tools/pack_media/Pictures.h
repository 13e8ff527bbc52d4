#pragma once
#include "PictureRow.h"
#include "Workshop.h"

// One file for every row: the icons below icons/, the paintings below pictures/.
std::vector<Order> PictureOrders(const std::vector<PictureRow> &rows, const IconSet &icons);

#pragma once
#include "PictureRow.h"
#include "Workshop.h"

// The icon atlas (a picture and the places of its sprites) and one file for every painting.
std::vector<Order> PictureOrders(const std::vector<PictureRow> &rows, const IconSet &icons);

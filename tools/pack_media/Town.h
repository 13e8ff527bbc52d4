#pragma once
#include "PictureRow.h"

// The town's paintings, at two pixels for each unit of the canvas. town/TownView.qml stands the houses on the square.
QImage PaintSquare(const PictureRow &row, const IconSet &icons);  // the row's icons stand far away; dark at the edges
QImage PaintHouse(const PictureRow &row, const IconSet &icons);   // walls of the row's ground, windows of its tint

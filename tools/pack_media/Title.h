#pragma once
#include "PictureRow.h"

// The title's own paintings, at two pixels for each unit of the canvas. The places of what stands in them are kept
// here, in the order of the row's icons.
QImage PaintSkyline(const PictureRow &row, const IconSet &icons);  // the moon over the town, far away
QImage PaintRim(const PictureRow &row, const IconSet &icons);      // the well and who waits there; clear above
QImage PaintLogo(const PictureRow &row, const IconSet &icons);     // the game's name, something sits on it

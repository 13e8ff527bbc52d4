#pragma once
#include "PictureRow.h"

// Draws one row, at two pixels for each unit of the canvas.
QImage Paint(const PictureRow &row, const IconSet &icons);

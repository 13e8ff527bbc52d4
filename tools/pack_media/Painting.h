#pragma once
#include "PictureRow.h"

// Draws one row: an icon of the atlas or a painting of its own.
QImage Paint(const PictureRow &row, const IconSet &icons);

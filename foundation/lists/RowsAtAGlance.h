#pragma once

// Lists of up to so many rows offer no search.
inline constexpr int RowsAtAGlance = 9;

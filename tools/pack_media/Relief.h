#pragma once
#include "Canvas.h"

// A flat shape turned into a body under the set's light: warm from above left, cold along the right edge.
struct Relief {
    Relief(const Field &shape, uint seed);
    void Draw(Canvas &canvas, int left, int top, Tone tint, Tone edgeLight, float strength = 1) const;

    Field Body;   // the shape with its inner lines closed
    Field Light;  // 0 dark .. 1 fully lit
    Field Edge;   // light from behind, along the right side
};

Tone Lit(Tone tint, float light);  // night, dark tint, tint, pale

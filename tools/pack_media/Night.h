#pragma once
#include "Canvas.h"
#include <cmath>

// The night over Mournwell, the same on the title and in the town. Lengths are pixels of the picture.
struct Night {
    float MoonX, MoonY, MoonR, Horizon;

    Tone Sky(float y) const;
    void Paint(
        Canvas &canvas, uint seed) const;  // stars, a full moon in its haze, clouds that shine where they are thin

    static inline const Tone Dark{0.03f, 0.025f, 0.05f}, Pale{1, 0.90f, 0.72f}, Hills{0.17f, 0.10f, 0.20f};
};

inline float Bell(float value) { return std::exp(-value * value); }

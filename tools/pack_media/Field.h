#pragma once
#include <QImage>
#include <vector>

// A picture's worth of numbers: a mask, a height, a light.
struct Field {
    Field(int width, int height, float value = 0) : W(width), H(height), V(size_t(width) * height, value) {}
    float &At(int x, int y) { return V[size_t(y) * W + x]; }
    float At(int x, int y) const { return V[size_t(y) * W + x]; }
    float Near(int x, int y) const { return At(std::clamp(x, 0, W - 1), std::clamp(y, 0, H - 1)); }

    int W, H;
    std::vector<float> V;
};

Field Blurred(const Field &field, float radius);
Field DepthInside(const Field &mask);        // pixels to the nearest place where the mask is below one half
Field Closed(const Field &mask, float gap);  // gaps up to twice so wide filled, with all that they enclose
float Grain(int x, int y, uint seed);        // 0..1, unrelated from place to place
// Soft noise, 0..1: `size` is the width of its largest cloud in pixels, `flat` stretches it sideways.
Field Clouds(int width, int height, float size, uint seed, float flat = 1);
// The stones of a floor, seen from standing height: brightness `across` from the middle and `down` from the horizon.
float Flagstones(float across, float down, float eye, uint seed);

inline float Mix(float a, float b, float part) { return a + (b - a) * part; }
inline float Smooth(float from, float to, float value)
{
    const float part = std::clamp((value - from) / (to - from), 0.f, 1.f);
    return part * part * (3 - 2 * part);
}

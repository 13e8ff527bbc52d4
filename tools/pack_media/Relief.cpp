/*
 * Gives a flat shape volume. The constructor piles blurred copies of the shape into a height
 * field, reads the slope at each point and keeps the resulting light in Light and Edge. Draw later
 * turns those into colours through Lit, so one relief can be drawn with different tints.
 */
#include "Relief.h"
#include <cmath>

// Swells softly towards the middle of the shape.
static void Swell(Field &height, const Field &shape, float radius, float strength)
{
    // Where the blur is 0.25 or less nothing rises. The root climbs steeply just above that and
    // flattens inwards, which rounds the rim.
    const Field soft = Blurred(shape, radius);
    for (size_t i = 0; i < height.V.size(); ++i)
        height.V[i] += std::sqrt(std::max(0.f, soft.V[i] - 0.25f)) * radius * strength;
}

Relief::Relief(const Field &shape, uint seed)
    : Body(Closed(shape, shape.W * 0.022f)), Light(shape.W, shape.H), Edge(shape.W, shape.H)
{
    const int size = shape.W;
    const Field strokes = Clouds(size, shape.H, size * 0.09f, seed, 0.7f);
    const Field patches = Clouds(size, shape.H, size * 0.30f, seed + 7);
    Field height(size, shape.H);
    // The broad swell uses the closed body, so inner lines don't split the mass; the two finer
    // ones use the shape itself, so those lines sink in.
    Swell(height, Body, size * 0.12f, 2.1f);
    Swell(height, shape, size * 0.035f, 1.5f);
    Swell(height, shape, size * 0.012f, 1.3f);
    for (size_t i = 0; i < height.V.size(); ++i) height.V[i] += strokes.V[i] * size * 0.011f;

    for (int y = 0; y < shape.H; ++y) {
        for (int x = 0; x < size; ++x) {
            const float dx = (height.Near(x + 1, y) - height.Near(x - 1, y)) / 2;
            const float dy = (height.Near(x, y + 1) - height.Near(x, y - 1)) / 2;
            const float length = std::sqrt(dx * dx + dy * dy + 1);
            // Rows count downwards, so a negative ny faces up. Level ground has nz = 1 and gets a
            // key of 0.54.
            const float nx = -dx / length, ny = -dy / length, nz = 1 / length;
            const float key = std::max(0.f, nx * -0.52f + ny * -0.66f + nz * 0.54f);
            // Falls from 1.25 at the top left to about 0.30 at the bottom right.
            const float fall = 1.25f - 0.5f * y / shape.H - 0.45f * x / size;
            const float engraved = Mix(0.10f, 1, shape.At(x, y));
            Light.At(x, y) = (0.05f + 1.0f * key) * fall * engraved * (0.62f + 0.7f * patches.At(x, y));
            Edge.At(x, y) =
                std::pow(std::max(0.f, nx * 0.9f + ny * 0.1f - nz * 0.2f), 1.3f) * Mix(0.4f, 1, shape.At(x, y));
        }
    }
}

// The three ramps meet at 0.30 and 0.70, so there is no visible step. A light of 0.5 lies halfway
// between dark and tint; from 1.05 on the tone stays at its palest.
Tone Lit(Tone tint, float light)
{
    const Tone night(0.03f, 0.025f, 0.05f),
        dark(tint.R * 0.30f + 0.03f, tint.G * 0.20f + 0.01f, tint.B * 0.30f + 0.06f);
    const Tone warm = Mix(tint, Tone(1, 0.93f, 0.78f), 0.55f);
    if (light < 0.30f) return Mix(night, dark, light / 0.30f);
    if (light < 0.70f) return Mix(dark, tint * 0.92f, (light - 0.30f) / 0.40f);
    return Mix(tint * 0.92f, warm, std::min(1.f, (light - 0.70f) / 0.35f));
}

void Relief::Draw(Canvas &canvas, int left, int top, Tone tint, Tone edgeLight, float strength) const
{
    // Starts and ends are clipped to the canvas, so left and top may be negative.
    for (int y = std::max(0, -top); y < Body.H && y + top < canvas.H; ++y)
        for (int x = std::max(0, -left); x < Body.W && x + left < canvas.W; ++x) {
            const float body = Body.At(x, y);
            if (body <= 0) continue;
            canvas.Lay(
                x + left, y + top, Lit(tint, Light.At(x, y)) + edgeLight * (Edge.At(x, y) * 0.8f), body * strength);
        }
}

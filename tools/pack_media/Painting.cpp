/*
 * Turns a picture row into an image. Paint chooses a painter by the row's kind; those defined here
 * set up a canvas and lay their parts on it from back to front, so the order of the blocks is the
 * order of stacking. The noise of figures and views starts from the row's seed, with a different
 * offset for most layers so that they don't repeat each other. The first icon is the motif and
 * must exist; further ones stand behind it or, on an icon, in its corner.
 */
#include "Painting.h"
#include "Relief.h"
#include "Title.h"
#include "Town.h"
#include <cmath>

namespace {

const Tone cold(0.42f, 0.56f, 0.78f);

// ---- Figures: clear around, so that they stand in any room ----

struct Stand {
    // All in pixels. Figure and Back are the sides of squares, BackTop is the upper edge of the
    // things behind, and Spread is their shift to either side.
    int W, H, Figure, Back, BackTop, Spread;
};

QImage PaintFigure(const PictureRow &row, const IconSet &icons, const Stand &stand)
{
    Canvas canvas(stand.W, stand.H);
    const uint seed = row.Seed();
    const Tone ground(row.Ground);
    const int size = stand.Figure, left = (canvas.W - size) / 2, top = canvas.H - size - 34;
    const Relief figure(icons.Shape(row.Icons[0], size), seed);

    // Its own light behind it
    Field glow(canvas.W, canvas.H);
    // The body is copied without a bounds check of its own, so the figure must fit the canvas: 452
    // in 480 by 600 starts at 14, 114.
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) glow.At(x + left, y + top) = figure.Body.At(x, y);
    glow = Blurred(glow, 46);
    const Field smoke = Clouds(canvas.W, canvas.H, 150, seed);
    for (int y = 0; y < canvas.H; ++y)
        for (int x = 0; x < canvas.W; ++x) {
            // Fades the glow to nothing towards the border, or the clear picture would show a cut
            // edge.
            const float border = Smooth(0, 70, std::min({x, canvas.W - 1 - x, y, canvas.H - 1 - y}));
            canvas.Lay(
                x, y, ground * 0.42f, Smooth(0.02f, 1.1f, glow.At(x, y) * (0.45f + smoke.At(x, y))) * 0.85f * border);
        }

    // What stands behind it
    for (int i = 1; i < row.Icons.size(); ++i) {
        // A single thing behind stands in the middle. With more, odd ones go left and even ones
        // right, so a third shares the place of the first.
        const int side = row.Icons.size() == 2 ? 0 : i % 2 ? -1 : 1;
        const Relief back(icons.Shape(row.Icons[i], stand.Back), seed + i);
        back.Draw(canvas, (canvas.W - stand.Back) / 2 + side * stand.Spread, stand.BackTop,
            Mix(ground, Tone(row.Tint), 0.2f) * 0.62f, {}, 0.8f);
    }

    // The shadow at its feet
    for (int y = canvas.H - 86; y < canvas.H; ++y)
        for (int x = 0; x < canvas.W; ++x) {
            // An ellipse around a point 44 pixels above the bottom. It reaches 34 pixels up and
            // down, so starting 86 above the bottom covers it.
            const float u = (x - canvas.W / 2.f) / (size * 0.45f), v = (y - (canvas.H - 44.f)) / 34;
            canvas.Lay(x, y, {0.02f, 0.015f, 0.03f}, Smooth(1, 0.2f, u * u + v * v) * 0.85f);
        }
    figure.Draw(canvas, left, top, row.Tint, Mix(cold, ground, 0.5f));
    canvas.Brush(3);
    return canvas.Image();
}

// ---- Scenes: a view into the dark, filled to its edges ----

// Rock that hangs into the view and rises before it, deepest at its sides.
void FrameWithRock(Canvas &canvas, Tone tone, float depth, uint seed)
{
    const int w = canvas.W, h = canvas.H;
    // Two rows of noise each: row 0 shapes the rock above, row 1 the rock below.
    const Field teeth = Clouds(w, 2, w * 0.10f, seed), bulk = Clouds(w, 2, w * 0.45f, seed + 9);
    const Field face = Clouds(w, h, w * 0.05f, seed + 3, 0.5f);
    for (int x = 0; x < w; ++x) {
        // Side is 0 in the middle and 1 at the edges. With depth 0.30 on 900 by 1600 pixels, deep
        // grows from about 40 to 337.
        const float side = std::abs(2.f * x / w - 1),
                    deep = depth * std::min<float>(w, h) * (0.15f + 1.1f * side * side);
        // The third power flattens low noise and leaves narrow spikes: 0.5 becomes 0.125, while 1
        // stays 1.
        const float above = deep * (0.4f + bulk.At(x, 0) + 1.6f * std::pow(teeth.At(x, 0), 3.f));
        const float below = h - deep * 0.6f * (0.2f + bulk.At(x, 1) + 0.5f * teeth.At(x, 1));
        for (int y = 0; y < h; ++y) {
            // Positive within the rock, above or below, and negative in the open. The lines after
            // it skip the open part, brighten the edge and soften it over a few pixels.
            const float inside = std::max(above - y, y - below);
            if (inside < -1) continue;
            const float rim = std::exp(-std::abs(inside) / 5) * 0.7f;
            canvas.Lay(x, y, tone * (0.55f + 0.7f * face.At(x, y) + rim), Smooth(-1, 1.5f, inside));
        }
    }
}

// Haze: how far away the motif is. Aside: how far left of the middle it stands, by the width; what stands behind it
// then goes to the right, and the lit middle stays free.
struct View {
    // Horizon and FigureFoot are shares of the height, Figure is a side in pixels.
    int W, H;
    float Horizon;
    int Figure;
    float FigureFoot, Haze, Aside = 0;
};

QImage PaintView(const PictureRow &row, const IconSet &icons, const View &view)
{
    Canvas canvas(view.W, view.H);
    const uint seed = row.Seed();
    const Tone tint(row.Tint), ground(row.Ground), night(0.03f, 0.025f, 0.045f);
    const int size = view.Figure, top = int(view.H * view.FigureFoot) - size;
    // May be negative: the "place" view gives 200 - 342 = -142, so its motif is cut by the left
    // edge.
    const int left = int((view.W - size) / 2.f - view.Aside * view.W);
    // The light stays in the middle of the picture even when the motif stands aside.
    const float lightX = view.W * 0.5f, lightY = top + size * 0.45f, reach = size * 1.05f;
    const Field smoke = Clouds(view.W, view.H, size * 0.6f, seed, 1.6f);
    const Field rock = Clouds(view.W, view.H, size * 0.25f, seed + 50, 0.8f);
    const float horizon = view.H * view.Horizon;

    // Air and floor, lit from behind the motif by a light that breaks into rays
    const Tone air = Mix(Mix(ground, tint, 0.25f), night, 0.35f);
    const Field cloud = Clouds(840, 1, 46, seed + 20);
    Field rays(720, 1);  // by angle; its end passes into its beginning
    // The first 120 entries fade from the noise beyond 720 into their own. Entry 0 is thus cloud
    // 720, the neighbour of cloud 719 at the other end, and no hard ray shows where the circle
    // closes.
    for (int i = 0; i < 720; ++i) rays.V[i] = i < 120 ? Mix(cloud.V[720 + i], cloud.V[i], i / 120.f) : cloud.V[i];
    for (int y = 0; y < view.H; ++y)
        for (int x = 0; x < view.W; ++x) {
            const float u = x - lightX, v = y - lightY, far = std::hypot(u * 0.85f, v) / reach;
            // Turns the direction from the light into an index of 0 to 719. Straight up is the
            // middle; the ends meet straight down.
            const float ray = rays.At(int((std::atan2(u, -v) / 6.2832f + 0.5f) * 719), 0);
            const float light = std::exp(-far * far * 2.2f) * (0.5f + 0.7f * smoke.At(x, y))
                              + std::exp(-far * 1.5f) * Smooth(0.45f, 0.8f, ray) * 0.35f;
            Tone tone = Mix(night, air, 0.06f + 0.26f * smoke.At(x, y) * smoke.At(x, y)) + air * (light * 0.85f);
            const float floor = Smooth(horizon - size * 0.03f, horizon + size * 0.06f, y);
            // The stones are worked out only where the floor shows, measured from below the light
            // and from the horizon.
            if (floor > 0) tone = Mix(tone, tone * 0.62f * Flagstones(u, y - horizon, view.H * 0.05f, seed), floor);
            canvas.Lay(x, y, tone, 1);
        }

    FrameWithRock(canvas, air * 0.20f, 0.30f, seed + 30);

    // What stands farther back, in the haze
    for (int i = row.Icons.size() - 1; i > 0; --i) {
        // Icons 1 and 2 stand one step out, 3 and 4 two steps, on alternating sides; the seed
        // decides which side comes first. With Aside set, all go right and each pair shares a
        // place.
        const int backSize = int(size * 0.86f), step = (i + 1) / 2, side = view.Aside || (i + seed) % 2 ? 1 : -1;
        const Relief back(icons.Shape(row.Icons[i], backSize), seed + i);
        back.Draw(canvas, int((view.W - backSize) / 2.f + side * step * view.W * (0.27f + view.Aside * 0.3f)),
            int(horizon + 0.05f * view.H) - backSize, Mix(ground, tint, 0.35f) * 0.42f, {}, 0.88f);
    }

    // The motif, its shadow towards us
    const Relief figure(icons.Shape(row.Icons[0], size), seed);
    // Starts at the horizon, so the shadow falls on the floor and not on the air behind.
    for (int y = int(horizon); y < view.H; ++y)
        for (int x = 0; x < view.W; ++x) {
            const float u = (x - left - size * 0.5f) / (size * 0.46f), v = (y - (top + size * 0.98f)) / (size * 0.09f);
            canvas.Lay(x, y, night * 0.5f, Smooth(1, 0.1f, u * u + v * v) * 0.8f);
        }
    // Haze 0 keeps the full tint and edge light; towards 1 the motif takes on the colour of the
    // air and loses that light.
    figure.Draw(canvas, left, top, Mix(tint, air * 0.8f, view.Haze), Mix(cold, ground, 0.4f) * (1 - view.Haze));

    // Mist over its feet, sparks, and the dark of the place around the view
    const Field mist = Clouds(view.W, view.H, size * 0.3f, seed + 90, 3);
    for (int y = 0; y < view.H; ++y)
        for (int x = 0; x < view.W; ++x) {
            const float low = Smooth(horizon - size * 0.12f, view.H * 1.02f, y);
            canvas.Lay(x, y, air * 0.42f, low * Smooth(0.35f, 0.85f, mist.At(x, y)) * 0.75f);
        }
    uint draw = seed;
    for (int spark = 0; spark < 26; ++spark) {
        const auto next = [&] {
            // Unsigned overflow is intended. The low 8 bits, which repeat soonest, are dropped,
            // and the other 24 give a number from 0 to below 1. One more or one fewer call moves
            // all sparks after it.
            draw = draw * 1664525u + 1013904223u;
            return (draw >> 8) / float(1 << 24);
        };
        const float x0 = lightX + (next() - 0.5f) * view.W * 0.9f, y0 = lightY + (next() - 0.6f) * size * 1.1f,
                    r = 1 + 2.2f * next() * next();
        // The box is clipped to the canvas. Four radii are enough: the glow there is down to 0.12
        // * exp(-3.2), about 0.005.
        for (int y = std::max(0, int(y0 - r * 4)); y < std::min<int>(view.H, y0 + r * 4); ++y)
            for (int x = std::max(0, int(x0 - r * 4)); x < std::min<int>(view.W, x0 + r * 4); ++x) {
                const float far = std::hypot(x - x0, y - y0) / r;
                canvas.Shine(x, y,
                    Mix(tint, Tone(1, 0.9f, 0.7f), 0.3f) * (std::exp(-far * far) + 0.12f * std::exp(-far * 0.8f)));
            }
    }
    // A second, thinner and darker frame, laid after the motif and so standing in front of it.
    FrameWithRock(canvas, Mix(night, air, 0.06f), 0.17f, seed + 60);
    for (int y = 0; y < view.H; ++y)
        for (int x = 0; x < view.W; ++x) {
            // Distance to the nearest edge, in units of 17 % of the width. The factors 1.3 and 1.5
            // let the dark reach less far in from the top and the bottom.
            const float edge =
                std::min({x / 1.f, view.W - 1.f - x, y * 1.3f, (view.H - 1 - y) * 1.5f}) / (view.W * 0.17f);
            canvas.Lay(x, y, night * 0.6f, Smooth(0.9f, -0.5f, edge) * 0.9f);
        }
    canvas.Brush(3);
    return canvas.Image();
}

// ---- Icons ----

QImage PaintInterfaceIcon(const PictureRow &row, const IconSet &icons)
{
    const int size = 64, inset = 4;
    Canvas canvas(size, size);
    const Field shape = icons.Shape(row.Icons[0], size - 2 * inset);
    for (int y = 0; y < shape.H; ++y)
        for (int x = 0; x < shape.W; ++x) canvas.Lay(x + inset, y + inset, row.Tint, shape.At(x, y));
    return canvas.Image();
}

// Distance to the edge of the tile in pixels, positive inside; each kind has its own outline.
float TileDepth(const QString &kind, float x, float y, float half)
{
    // The slanted edges are divided by the length of their normal to give true pixels: 1.085 is
    // the root of 1 + 0.42², and 0.7071 is 1 / √2. The last outline, a rounded square, serves all
    // other kinds; its depth never exceeds the corner radius, 13.8 for a half of 46, which is
    // still beyond the 9.2 where the groove in PaintIcon ends.
    const float u = std::abs(x), v = std::abs(y);
    if (kind == "state") return half - std::hypot(x, y);
    if (kind == "room") return std::min(half - u, (half * 1.02f - u * 0.42f - v) / 1.085f);
    if (kind == "item") return std::min({half - u, half - v, (half * 1.72f - u - v) * 0.7071f});
    const float corner = half * 0.30f, du = std::max(0.f, u - half + corner), dv = std::max(0.f, v - half + corner);
    return std::min({half - u, half - v, corner - std::hypot(du, dv)});
}

QImage PaintIcon(const PictureRow &row, const IconSet &icons)
{
    const int size = 96;
    Canvas canvas(size, size);
    const Tone tint(row.Tint), ground(row.Ground);
    const bool isCoin = row.Kind == "currency";
    const float half = size / 2.f - 2;

    if (!isCoin) {
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) {
                const float u = x + 0.5f - size / 2.f, v = y + 0.5f - size / 2.f,
                            depth = TileDepth(row.Kind, u, v, half);
                const float glow = std::exp(-(u * u + v * v) / (half * half * 0.55f));
                Tone tone =
                    Mix(ground, Tone(0.05f, 0.04f, 0.07f), 0.62f) * (1.05f - 0.35f * v / half) + tint * (0.26f * glow);
                // The frame covers the outer 4 to 5 pixels. Its bevel runs from 1.0 at the upper
                // left to 0.24 at the lower right.
                const float frame = Smooth(5.2f, 4.2f, depth), bevel = 0.62f - 0.38f * (u + 2 * v) / (3 * half);
                tone = Mix(tone, Mix(Tone(0.42f, 0.36f, 0.34f), tint, 0.38f) * bevel, frame);
                // A dark groove around depth 6, which parts the frame from the field.
                tone = tone * Mix(1, 0.45f, Smooth(3.2f, 1.0f, std::abs(depth - 6)));
                canvas.Lay(x, y, tone, Smooth(-0.5f, 0.8f, depth));
            }
    }
    const int motif = isCoin ? 84 : row.Kind == "state" || row.Kind == "room" ? 62 : 68;
    const auto draw = [&](const QString &icon, int side, int left, int top, Tone colour) {
        const Field shape = icons.Shape(icon, side);
        Field shadow(size, size);
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x) shadow.At(x + left, y + top) = shape.At(x, y);
        shadow = Blurred(shadow, 3);
        // The shadow falls one pixel right and two down; starting at 1 and 2 keeps its indices
        // from going negative.
        for (int y = 2; y < size; ++y)
            for (int x = 1; x < size; ++x) canvas.Lay(x, y, {0.02f, 0.015f, 0.03f}, shadow.At(x - 1, y - 2) * 1.1f);
        for (int y = 0; y < side; ++y)
            for (int x = 0; x < side; ++x) {
                // Up is -1 on an edge facing the upper left and 1 on the opposite one. The light
                // thus runs from 1.30 at the top to about 0.12 at the bottom.
                const float up = shape.Near(x - 1, y - 1) - shape.Near(x + 1, y + 1);  // light catches upper edges
                const float light = 0.92f - 0.42f * y / side - 0.38f * up;
                canvas.Lay(x + left, y + top, Lit(colour, light), shape.At(x, y));
            }
    };
    draw(row.Icons[0], motif, (size - motif) / 2, (size - motif) / 2, tint);
    // The small second icon covers pixels 56 to 91 both ways and, drawn last, lies over the motif.
    if (row.Icons.size() > 1) draw(row.Icons[1], 36, size - 40, size - 40, {0.93f, 0.87f, 0.8f});
    return canvas.Image();
}

}  // namespace

QImage Paint(const PictureRow &row, const IconSet &icons)
{
    // Tested before IsIcon, so "ui" gets the plain shape without a tile whatever IsIcon says.
    if (row.Kind == "ui") return PaintInterfaceIcon(row, icons);
    if (row.IsIcon()) return PaintIcon(row, icons);
    if (row.Kind == "logo") return PaintLogo(row, icons);
    if (row.Kind == "skyline") return PaintSkyline(row, icons);
    if (row.Kind == "rim") return PaintRim(row, icons);
    if (row.Kind == "square") return PaintSquare(row, icons);
    if (row.Kind == "house") return PaintHouse(row, icons);
    if (row.Kind == "place") return PaintView(row, icons, {900, 1600, 0.47f, 500, 0.505f, 0.6f, 0.38f});
    if (row.Kind == "scene") return PaintView(row, icons, {736, 440, 0.74f, 330, 0.90f, 0});
    // Every kind not named above ends here, a misspelt one too.
    return PaintFigure(row, icons, {480, 600, 452, 330, 8, 74});
}

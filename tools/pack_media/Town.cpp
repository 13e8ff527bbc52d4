/*
 * Paints the town square and the single house. The square is built from back to front, as sky, far
 * hills and ground, and its borders are then faded into the row's ground colour. The house is a
 * relief whose gaps become lit windows, on a canvas that stays clear around it.
 */
#include "Town.h"
#include "Night.h"
#include "Relief.h"

namespace {

constexpr int W = 1500, H = 1200;
constexpr float WellX = W / 2.f, WellFoot = 850, Brow = 560;
constexpr Night Above{WellX, 418, 112, Brow};

// Hills in the haze, and on them what is left of older towns.
void DrawFarLand(Canvas &canvas, const PictureRow &row, const IconSet &icons)
{
    const Field ridge = Clouds(W, 1, 260, row.Seed() + 30);
    const auto top = [&](int x) {
        // Around the middle the ridge lies near row 530; from 520 pixels to either side it is 70
        // higher, which leaves a dip over the well.
        return Brow - 30 - 70 * Smooth(60, 520, std::abs(x - WellX)) + 70 * (ridge.At(x, 0) - 0.5f);
    };
    // The colour depends on the row alone, so ruins and hill merge where they meet.
    const auto haze = [](int y) { return Mix(Night::Hills, Above.Sky(y), 0.22f); };
    const int places[] = {130, 250, 395, 1110, 1240, 1370}, size = 120;
    // Takes at most six icons, one for each place; further ones are ignored. The places leave the
    // middle free.
    for (int i = 0; i < std::min(int(row.Icons.size()), int(std::size(places))); ++i) {
        const Field body = Closed(icons.Shape(row.Icons[i], size), size * 0.022f);
        // The extra 26 rows sink the foot below the ridge, and the hill painted afterwards covers
        // it.
        const int left = places[i] - size / 2, up = int(top(places[i])) - size + 26;
        for (int y = 0; y < size; ++y)
            for (int x = 0; x < size; ++x) canvas.Lay(left + x, up + y, haze(up + y), body.At(x, y));
    }
    for (int x = 0; x < W; ++x)
        for (int y = int(top(x)); y < H; ++y) canvas.Lay(x, y, haze(y), Smooth(top(x), top(x) + 2, y));
}

// Grass around a paved square, which shines where the well's light falls. Mist lies on its far side.
void DrawGround(Canvas &canvas, Tone lamp, uint seed)
{
    const Field earth = Clouds(W, H, 60, seed, 2.2f), fine = Clouds(W, H, 14, seed + 1, 1.8f),
                mist = Clouds(W, H, 110, seed + 3, 4);
    for (int x = 0; x < W; ++x) {
        const float top = Brow - 36 * Smooth(120, 460, std::abs(x - WellX)) + 14 * (earth.At(x, 0) - 0.5f);
        for (int y = int(top); y < H; ++y) {
            // Equals 1 on an ellipse 560 wide and 330 high to each side of its centre at row 890.
            // Paving is full up to 0.8 and gone at 1; the clouds make the border ragged.
            const float edge =
                std::hypot((x - WellX) / 560, (y - WellFoot - 40) / 330) + 0.25f * (earth.At(x, y) - 0.5f);
            const float grass = 0.36f + 0.44f * earth.At(x, y) + 0.48f * (fine.At(x, y) - 0.5f);
            const float paved =
                Mix(Flagstones(9 * (x - WellX), y - 400, 520, seed), 0.7f, 0.3f) * (0.6f + 0.8f * fine.At(x, y));
            const float stone = Mix(grass, paved, Smooth(1, 0.8f, edge));
            const float light = Bell((x - WellX) / 330) * Bell((y - WellFoot + 20) / 190);
            const Tone tone = Tone(0.13f, 0.095f, 0.16f) * stone + lamp * (0.5f * light * stone * stone);
            // A band of mist around row 610, at most half opaque and broken up where the clouds
            // are thin.
            const float veil = 0.5f * Bell((y - Brow - 50) / 70) * Smooth(0.3f, 0.75f, mist.At(x, y));
            canvas.Lay(x, y, Mix(tone, Tone(0.42f, 0.30f, 0.44f), veil), Smooth(top - 1, top + 1.5f, y));
        }
    }
}

// How much light comes through the gaps of a shape: all of it through wide ones, a glimmer through joints.
Field Windows(const Field &shape, const Field &body)
{
    Field holes(shape.W, shape.H);
    for (size_t i = 0; i < holes.V.size(); ++i) holes.V[i] = body.V[i] - shape.V[i];
    // Depth tells wide gaps from joints: below 4.4 a point doesn't count as wide. The blur then
    // carries the wide mark out to the gap's own shallow edges, which would otherwise stay dim.
    Field wide = DepthInside(holes);
    for (float &depth : wide.V) depth = Smooth(4.4f, 5.4f, depth);
    wide = Blurred(wide, 4);
    // A joint far from any wide gap keeps a tenth of its light.
    for (size_t i = 0; i < holes.V.size(); ++i) holes.V[i] *= Mix(0.10f, 1, Smooth(0, 0.10f, wide.V[i]));
    return holes;
}

}  // namespace

QImage PaintSquare(const PictureRow &row, const IconSet &icons)
{
    Canvas canvas(W, H);
    Above.Paint(canvas, row.Seed());
    DrawFarLand(canvas, row, icons);
    DrawGround(canvas, row.Tint, row.Seed());
    canvas.Brush(2);
    // The picture shows fully up to 470 pixels from the middle and down to row 890, then fades to
    // the ground colour at the sides and the bottom. The top isn't faded. It comes after the
    // brush, so the brush doesn't touch the fade.
    for (int y = 0; y < H; ++y)
        for (int x = 0; x < W; ++x)
            canvas.Lay(
                x, y, row.Ground, 1 - Smooth(WellX, WellX - 280, std::abs(x - WellX)) * Smooth(H, WellFoot + 40, y));
    return canvas.Image();
}

QImage PaintHouse(const PictureRow &row, const IconSet &icons)
{
    const int size = 256;
    const Tone lamp(row.Tint), wall = Mix(Tone(0.46f, 0.37f, 0.44f), row.Ground, 0.28f), fire(1, 0.62f, 0.26f);
    const Field shape = icons.Shape(row.Icons[0], size);
    const Relief house(shape, row.Seed());
    const Field windows = Windows(shape, house.Body);
    // The blurred windows throw lamp light onto the stone around them.
    const Field spill = Blurred(windows, 9), soft = Blurred(house.Body, 3), panes = Clouds(size, size, 22, row.Seed());

    Canvas canvas(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Low runs from 0 at the top to nearly 1 at the bottom. Upper is positive where the
            // body begins on the way down, that is on roofs and ledges.
            const float low = float(y) / size,
                        upper = std::clamp(3 * (soft.Near(x, y + 2) - soft.Near(x, y - 2)), 0.f, 1.f);
            const Tone stone = Lit(wall, house.Light.At(x, y) * 0.8f)
                             + Tone(0.20f, 0.16f, 0.24f) * (upper + house.Edge.At(x, y))
                             + fire * (0.16f * low * low * shape.At(x, y)) + lamp * (0.6f * spill.At(x, y));
            const Tone pane = Mix(
                lamp * 0.55f, Mix(lamp, Night::Pale, 0.45f), Smooth(0.2f, 0.8f, panes.At(x, y) * 0.6f + low * 0.5f));
            // A flat shadow around row 0.93 * 256 = 238, laid first so that the house stands on
            // it.
            canvas.Lay(x, y, Night::Dark, 0.8f * Bell((x - size / 2.f) / (size * 0.3f)) * Bell((low - 0.93f) / 0.035f));
            canvas.Lay(x, y, Mix(stone, pane, windows.At(x, y)), house.Body.At(x, y));
        }
    canvas.Brush(1);
    return canvas.Image();
}

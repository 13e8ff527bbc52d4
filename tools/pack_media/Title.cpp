/*
 * Paints the three pictures of the title: a town under the night sky, a well with figures around
 * it, and the lettering. The first two share one canvas size and work from back to front, each
 * later layer covering the feet of the one before. Their figures are placed by Place, fetched by
 * ShapeAt and walked point by point by ForEach. PaintRim paints no sky, so its upper part stays
 * clear. The logo has a size of its own and gets its light from the slopes of the blurred letters.
 */
#include "Title.h"
#include "Night.h"
#include "Relief.h"
#include <QFont>
#include <QPainter>
#include <QPainterPath>
#include <cmath>

namespace {

constexpr int W = 900, H = 1600;
constexpr Night Above{470, 560, 215, 905};
// The mouth lies at 1030 - 172 = 858; the light on the figures and the glow of the well are both
// measured from there.
constexpr float WellX = 450, WellFoot = 1030, WellSize = 430, MouthY = WellFoot - WellSize * 0.40f;

// ---- far away

struct Place {
    float X, Foot;
    int Size;
    bool Mirrored = false;
};

Field ShapeAt(const Place &place, const QString &icon, const IconSet &icons)
{
    Field shape = icons.Shape(icon, place.Size);
    // Reverses each row in place, which relies on a row's values lying side by side.
    if (place.Mirrored)
        for (int y = 0; y < shape.H; ++y) std::reverse(&shape.At(0, y), &shape.At(0, y) + shape.W);
    return shape;
}

// Each point of the shape that lies on the canvas: its place in the shape and on the canvas.
template<class Draw> void ForEach(const Place &place, const Draw &draw)
{
    // X is the middle and Foot the lower edge: {215, 1035, 165} begins at column 215 - 82 = 133
    // and row 870. Both loops are clipped to the canvas, so the drawing function needs no checks
    // of its own.
    const int left = int(place.X) - place.Size / 2, top = int(place.Foot) - place.Size;
    for (int y = std::max(0, -top); y < place.Size && y + top < H; ++y)
        for (int x = std::max(0, -left); x < place.Size && x + left < W; ++x) draw(x, y, x + left, y + top);
}

// Dark against the sky. Here and there somebody is still awake.
void DrawHouse(Canvas &canvas, const Place &place, const Field &shape, float haze, Tone lamp, uint seed)
{
    const Field body = Closed(shape, shape.W * 0.022f);
    Field holes(shape.W, shape.H);
    // What closing the shape has filled in: its windows, doors and joints.
    for (size_t i = 0; i < holes.V.size(); ++i) holes.V[i] = body.V[i] - shape.V[i];
    const Field depth = DepthInside(holes);
    ForEach(place, [&](int x, int y, int px, int py) {
        const Tone stone = Mix(Mix(Night::Dark, Night::Hills, haze), Above.Sky(py), haze * 0.35f);
        canvas.Lay(px, py, stone * (1 - 0.25f * holes.At(x, y)), body.At(x, y));
        // Whole-number division gives one value to each cell of 26 by 30 pixels, so neighbouring
        // points light up together. The depth keeps narrow joints dark, as nothing shines below
        // 2.2.
        if (Grain(px / 26, py / 30, seed) > 0.42f)
            canvas.Lay(px, py, Mix(lamp, Night::Pale, 0.35f), Smooth(2.2f, 3.6f, depth.At(x, y)));
    });
}

// ---- at the well

// Dark, lit along the edge that faces the well, and by the moon from above.
void DrawWaiting(Canvas &canvas, const Place &place, const Field &shape, Tone lamp, uint seed)
{
    const Field body = Closed(shape, shape.W * 0.016f), soft = Blurred(body, std::max(2.f, shape.W * 0.018f));
    const Field lines = Blurred(shape, 1.2f), grain = Clouds(shape.W, shape.H, 22, seed);
    ForEach(place, [&](int x, int y, int px, int py) {
        // The blur falls off outwards, so these differences point away from the body: outX is
        // positive at a right edge, outY negative at an upper one.
        const float outX = soft.Near(x - 2, y) - soft.Near(x + 2, y), outY = soft.Near(x, y - 2) - soft.Near(x, y + 2);
        // The added 1 keeps the division below from dividing by zero at the mouth itself.
        const float wayX = WellX - px, wayY = MouthY - py, far = std::hypot(wayX, wayY) + 1;
        // The first compares the outward direction with the way to the mouth, so edges turned from
        // the well get none of its lamp. The second picks out upper edges for the moon.
        const float facing = std::clamp(4 * (outX * wayX + outY * wayY) / far, 0.f, 1.f),
                    upper = std::clamp(-4 * outY, 0.f, 1.f);
        const Tone tone = Mix(Tone(0.050f, 0.038f, 0.075f), Tone(0.10f, 0.07f, 0.13f), grain.At(x, y))
                        * Mix(0.55f, 1, lines.At(x, y));
        canvas.Lay(px, py, tone + lamp * (2 * facing * std::exp(-far / 420)) + Tone(0.19f, 0.16f, 0.22f) * upper,
            body.At(x, y));
    });
}

// Grass, and a paved way to the well that shines where its light falls.
void DrawGround(Canvas &canvas, Tone lamp, uint seed)
{
    const Field earth = Clouds(W, H, 60, seed, 2.2f), fine = Clouds(W, H, 14, seed + 1, 1.8f),
                bumps = Clouds(W, 1, 70, seed + 2);
    for (int x = 0; x < W; ++x) {
        // The ground is highest at the well. At the sides across is about 0.5 either way, which
        // puts it 150 * 0.25 = 37.5 pixels lower, apart from the bumps.
        const float across = (x - WellX) / W, top = 935 + 150 * across * across + 16 * (bumps.At(x, 0) - 0.5f);
        for (int y = int(top); y < H; ++y) {
            // Distance from the middle, divided by a width that grows downwards so that the way
            // broadens towards the viewer. The clouds fray its border.
            const float edge = std::abs(x - WellX - 40 * (earth.At(x, y) - 0.5f)) / (600 + (y - 935) * 1.4f)
                             + 0.08f * (fine.At(x, y) - 0.5f);
            const float grass = 0.36f + 0.44f * earth.At(x, y) + 0.48f * (fine.At(x, y) - 0.5f);
            const float paved = Flagstones(x - WellX, y - 900, 80, seed) * (0.75f + 0.5f * fine.At(x, y));
            // The limits run from high to low, so stone wins near the middle. At row 935, noise
            // aside, it is all paving up to 0.18 * 600 = 108 pixels from the centre and all grass
            // beyond 180.
            const float stone = Mix(grass, paved, Smooth(0.30f, 0.18f, edge));
            const float light = Bell((x - WellX) / 290) * Bell((y - WellFoot + 10) / 130);
            // Squaring the stone lets bright slabs shine much more than the dark joints between
            // them.
            const Tone tone = Tone(0.075f, 0.055f, 0.095f) * stone + lamp * (0.42f * light * stone * stone);
            // Darkens towards the bottom of the picture and adds a pale rim that fades within a
            // few rows of the upper edge.
            canvas.Lay(x, y,
                tone * Mix(1, 0.35f, Smooth(1040, 1500, y)) + Tone(0.12f, 0.09f, 0.13f) * std::exp(-(y - top) / 5),
                Smooth(top - 1, top + 1.5f, y));
        }
    }
}

// Whatever burns down there shines through every joint.
void DrawWell(Canvas &canvas, const Field &shape, Tone lamp, uint seed)
{
    const Relief well(shape, seed);
    // The place takes its size from the shape, since ForEach hands out coordinates up to that
    // size.
    ForEach({WellX, WellFoot, shape.W}, [&](int x, int y, int px, int py) {
        const float u = (px - WellX) / WellSize, v = (py - MouthY) / WellSize;
        // Light passes where the shape has gaps, but just around the middle: it is gone 0.26 *
        // 430, about 112 pixels, to either side. Below the mouth it sinks to about a third.
        const float open =
            (1 - shape.At(x, y)) * Smooth(0.26f, 0.20f, std::abs(u)) * Mix(1, 0.35f, Smooth(0.06f, 0.14f, v));
        const Tone stone = Lit(Tone(0.52f, 0.42f, 0.46f), well.Light.At(x, y) * 0.85f)
                         + Tone(0.25f, 0.22f, 0.35f) * well.Edge.At(x, y);
        const Tone light =
            lamp * (0.55f * Bell(4 * u) * Bell(3 * v)) + Mix(lamp, Night::Pale, 0.3f) * (0.9f * open * Bell(3.75f * v));
        canvas.Lay(px, py, stone + light, well.Body.At(x, y));
    });
}

}  // namespace

QImage PaintSkyline(const PictureRow &row, const IconSet &icons)
{
    const uint seed = row.Seed();
    Canvas canvas(W, H);
    Above.Paint(canvas, seed);

    struct Hill {
        float Haze, Height;
        std::vector<Place> Houses;
    };
    // clang-format off
    const Hill land[] = {
        {0.85f, 60, {{770, 862, 190}, {130, 866, 150}, {330, 858, 120}}},
        {0.50f, 34, {{180, 893, 200}, {690, 892, 170}, {840, 896, 150}, {50, 896, 140}}},
        {0.20f, 8, {{60, 915, 180, true}, {300, 915, 130}, {830, 918, 200}}},
    };
    // clang-format on
    const Field ridge = Clouds(W, int(std::size(land)), 260, seed + 30);
    // Runs on across the hills, so the icons fill the ten places from far to near.
    int house = 0;
    for (const Hill &hill : land) {
        for (const Place &place : hill.Houses) {
            // Leaves just the houses of this hill: the land is still painted when the icons have
            // run out. Icons beyond the tenth are ignored.
            if (house == row.Icons.size()) break;
            const Field shape = ShapeAt(place, row.Icons[house], icons);
            DrawHouse(canvas, place, shape, hill.Haze, row.Tint, seed + 100 + uint(house++));
        }
        // Laid after the houses, so the hill covers their feet and they seem to stand in it.
        for (int x = 0; x < W; ++x) {
            const float top = Above.Horizon - hill.Height + (ridge.At(x, int(&hill - land)) - 0.5f) * 60;
            for (int y = int(top); y < H; ++y)
                canvas.Lay(x, y, Mix(Night::Dark, Mix(Night::Hills, Above.Sky(y), hill.Haze * 0.35f), hill.Haze),
                    Smooth(top, top + 2, y));
        }
    }
    canvas.Brush(2);
    return canvas.Image();
}

QImage PaintRim(const PictureRow &row, const IconSet &icons)
{
    const uint seed = row.Seed();
    Canvas canvas(W, H);
    DrawGround(canvas, row.Tint, seed);
    const std::vector<Place> behind{{770, 1000, 500, true}, {735, 1010, 130}, {640, 1025, 90}, {850, 1045, 110}};
    const std::vector<Place> before{{215, 1035, 165}, {120, 1048, 170}, {30, 1062, 175, true}, {318, 1046, 62, true},
        {556, 648, 72, true}, {392, 636, 60}};
    // Icon 0 is the well. The next four stand behind it, up to six more in front; places without
    // an icon stay empty.
    int icon = 1;
    const auto draw = [&](const std::vector<Place> &places) {
        for (const Place &place : places) {
            if (icon == row.Icons.size()) return;
            DrawWaiting(canvas, place, ShapeAt(place, row.Icons[icon], icons), row.Tint, seed + uint(icon));
            ++icon;
        }
    };
    // The order makes the depth: the well covers those behind it and is covered by those before
    // it.
    draw(behind);
    DrawWell(canvas, icons.Shape(row.Icons[0], int(WellSize)), row.Tint, seed);
    draw(before);
    canvas.Brush(2);
    return canvas.Image();
}

// ---- the name

static Field Lettering(int width, int height, const QString &text, int left, int right, int line)
{
    QFont font("Rusch");
    font.setPixelSize(176);
    font.setBold(true);
    QPainterPath path;
    path.addText(0, 0, font, text);
    // With the default odd-even filling, places where outlines overlap would become holes.
    path.setFillRule(Qt::WindingFill);
    const QRectF box = path.boundingRect();
    QImage mask(width, height, QImage::Format_Grayscale8);
    mask.fill(0);
    QPainter painter(&mask);
    painter.setRenderHint(QPainter::Antialiasing);
    // These steps act on the path from last to first: its left edge moves to 0, it is scaled to
    // the wanted width, then it is set in place. The logo's name thus spans 836 - 24 = 812 pixels
    // however wide the font runs, with its baseline on the given row.
    painter.translate(left, line);
    painter.scale((right - left) / box.width(), (right - left) / box.width());
    painter.translate(-box.left(), 0);
    painter.fillPath(path, Qt::white);
    painter.end();
    Field letters(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) letters.At(x, y) = float(mask.constScanLine(y)[x]) / 255;
    return letters;
}

// Cast in the colour of the row, lit from above, with a shadow that keeps it readable on any ground.
QImage PaintLogo(const PictureRow &row, const IconSet &icons)
{
    const int width = 860, height = 300;
    const Tone tint(row.Tint), deep(row.Ground);
    Canvas canvas(width, height);
    Field letters = Lettering(width, height, "Cindervaults", 24, 836, 210);
    const Place perch{0, 0, 66, true};  // on the tip of the "l"
    const Field sitting = ShapeAt(perch, row.Icons[0], icons);
    // Joined to the letters before the blurs, so the figure shares their shadow and shading. The
    // larger value wins, which leaves the letters whole where both overlap.
    for (int y = 0; y < sitting.H; ++y)
        for (int x = 0; x < sitting.W; ++x)
            letters.At(x + 668, y + 42) = std::max(letters.At(x + 668, y + 42), sitting.At(x, y));

    const Field halo = Blurred(letters, 16), shadow = Blurred(letters, 5), soft = Blurred(letters, 3.2f);
    // Fixed seeds: the wear on the letters doesn't depend on the row's key.
    const Field chips = Clouds(width, height, 26, 5), dents = Clouds(width, height, 9, 6);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            // Taking the shadow from five rows higher makes it fall five rows lower.
            canvas.Lay(x, y, Night::Dark * 0.6f, std::min(0.92f, halo.At(x, y) * 1.5f + shadow.Near(x, y - 5) * 0.9f));
            const float right = soft.Near(x + 1, y) - soft.Near(x - 1, y),
                        down = soft.Near(x, y + 1) - soft.Near(x, y - 1);
            // Positive where the letter begins on the way right or down, so upper left edges turn
            // pale and lower right ones dark. Inside broad strokes it is near 0 and the cast
            // colour remains.
            const float slope = (right * 0.5f + down * 0.85f) * 3.4f;
            const Tone cast = Mix(Mix(tint, Night::Pale, 0.7f), Mix(tint, deep, 0.9f) * 0.85f, Smooth(70, 235, y));
            const Tone worn = cast * (0.78f + 0.25f * chips.At(x, y) + 0.18f * (dents.At(x, y) - 0.5f));
            canvas.Lay(x, y,
                Mix(worn, slope > 0 ? Tone(1, 0.98f, 0.88f) : deep * 0.3f, std::min(0.85f, std::abs(slope))),
                letters.At(x, y));
        }
    return canvas.Image();
}

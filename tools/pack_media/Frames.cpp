#include "Frames.h"
#include "Canvas.h"
#include <cmath>

namespace {

const Tone night(0.025f, 0.02f, 0.035f);

// A plate seen from above: `Cut` takes its corners off, `Round` softens what is left of them.
struct Plate {
    float W, H, Cut, Round;

    float Depth(float x, float y) const  // pixels to the nearest edge, positive inside
    {
        const float u = std::abs(x - W / 2) - W / 2 + Round, v = std::abs(y - H / 2) - H / 2 + Round;
        const float corner = (u + v + Cut) * 0.7071f;
        const float box = std::max(u, v) > 0 ? std::hypot(std::max(u, 0.f), std::max(v, 0.f)) : std::max(u, v);
        return Round - std::max(box, corner);
    }
    // How much an edge that falls off outwards catches the light from above left: -1..1.
    float Light(float x, float y) const
    {
        const float dx = Depth(x + 1, y) - Depth(x - 1, y), dy = Depth(x, y + 1) - Depth(x, y - 1);
        const float length = std::max(0.001f, std::hypot(dx, dy));
        return (dx * 0.45f + dy * 0.89f) / length;
    }
};

template<class Paint> QImage Draw(int width, int height, Paint paint)
{
    Canvas canvas(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) paint(canvas, x, y, x + 0.5f, y + 0.5f);
    return canvas.Image();
}

float Band(float from, float to, float depth)
{
    return Smooth(from - 0.6f, from + 0.6f, depth) * Smooth(to + 0.6f, to - 0.6f, depth);
}

// A slab of stone in a worn metal rim, with its shadow: 12 units around it belong to the shadow.
QImage Panel(const Palette &palette)
{
    const int size = 160, shadow = 24;
    const Plate plate{size - 2.f * shadow, size - 2.f * shadow, 26, 3};
    const Tone metal = Mix(Tone(palette["iron"]), Tone(palette["gold"]), 0.30f), stone(palette["stone"]),
               slate(palette["slate"]);
    return Draw(size, size, [&](Canvas &canvas, int x, int y, float px, float py) {
        const float u = px - shadow, v = py - shadow, depth = plate.Depth(u, v);
        const float away = -plate.Depth(u, v - 6);
        canvas.Lay(x, y, night * 0.3f, 0.62f * std::exp(-std::pow(std::max(0.f, away + 4) / 11, 2.f)));
        if (depth < -1) return;
        const float down = std::clamp(v / plate.H, 0.f, 1.f), light = plate.Light(u, v);
        Tone tone = Mix(Mix(slate, stone, 0.35f), stone * 0.86f, down);
        tone = tone * Mix(0.55f, 1, Smooth(7, 22, depth));                // the rim's shade on the stone
        tone = Mix(tone, metal * 0.55f, Band(11, 12.2f, depth) * 0.55f);  // an engraved line
        tone = Mix(tone, metal * (0.85f + 0.55f * light), Band(1.5f, 5.5f, depth));
        tone =
            Mix(tone, Mix(metal, Tone(1, 0.9f, 0.75f), 0.45f) * (0.7f + 0.5f * light), Band(2.6f, 3.6f, depth) * 0.8f);
        tone = Mix(tone, night, std::max(Band(-2, 1.5f, depth), Band(5.5f, 7, depth) * 0.75f));
        canvas.Lay(x, y, tone, Smooth(-0.7f, 0.7f, depth));
    });
}

// A pressed button has lost its lip and lies in its own shade.
QImage Button(bool isDown)
{
    const int size = 96;
    const float lip = isDown ? 2 : 7;
    const Plate body{float(size), size - (isDown ? 0 : 0.f), 12, 5}, face{float(size), size - lip, 12, 5};
    return Draw(size, size, [&](Canvas &canvas, int x, int y, float px, float py) {
        const float top = isDown ? 5 : 0, v = py - top;
        const Plate lower{body.W, body.H - top, body.Cut, body.Round},
            upper{face.W, face.H - top, face.Cut, face.Round};
        const float whole = lower.Depth(px, v), depth = upper.Depth(px, v), down = std::clamp(v / upper.H, 0.f, 1.f);
        if (whole < -1) return;
        float grey = Mix(0.40f, 0.30f, Smooth(size - 8.f, size, py));  // the lip
        if (depth > -0.7f) {
            float plate = isDown ? Mix(0.56f, 0.66f, down) : Mix(0.92f, 0.66f, down);
            plate += Band(1.6f, 3.2f, depth) * 0.30f * upper.Light(px, v) * (isDown ? -0.6f : 1);
            plate *= Mix(0.90f, 1, Smooth(3, 12, depth));
            grey = Mix(grey, plate, Smooth(-0.7f, 0.7f, depth));
        }
        grey = Mix(grey, 0.06f, Band(-2, 1.4f, whole));
        canvas.Lay(x, y, {grey, grey, grey}, Smooth(-0.7f, 0.7f, whole));
    });
}

// The ground of a row or card: flat, lit along its upper edge.
QImage Card()
{
    const int size = 64;
    const Plate plate{float(size), float(size), 12, 4};
    return Draw(size, size, [&](Canvas &canvas, int x, int y, float px, float py) {
        const float depth = plate.Depth(px, py), down = py / size;
        float grey = Mix(0.95f, 0.74f, down);
        grey += Band(0, 2, depth) * 0.35f * plate.Light(px, py);
        canvas.Lay(x, y, {grey, grey, grey}, Smooth(-0.7f, 0.7f, depth));
    });
}

// Let into the ground: fields and tracks.
QImage Hollow(int size, float cut, float round)
{
    const Plate plate{float(size), float(size), cut, round};
    return Draw(size, size, [&](Canvas &canvas, int x, int y, float px, float py) {
        const float depth = plate.Depth(px, py), light = plate.Light(px, py);
        float grey = 0.30f * Mix(0.45f, 1, Smooth(0, 14, plate.Depth(px, py - 4)));
        grey = Mix(grey, 0.62f - 0.38f * light, Band(0, 1.8f, depth));
        canvas.Lay(x, y, {grey, grey, grey}, Smooth(-0.7f, 0.7f, depth));
    });
}

// What moves in a track or fills it.
QImage Knob(int width, int height, float cut, float round)
{
    const Plate plate{float(width), float(height), cut, round};
    return Draw(width, height, [&](Canvas &canvas, int x, int y, float px, float py) {
        const float depth = plate.Depth(px, py);
        float grey = Mix(0.95f, 0.62f, py / height) + Band(1.5f, 4, depth) * 0.28f * plate.Light(px, py);
        grey = Mix(grey, 0.08f, Band(-2, 1.4f, depth));
        canvas.Lay(x, y, {grey, grey, grey}, Smooth(-0.7f, 0.7f, depth));
    });
}

// A line that thins out to the left; its mirror image ends it on the right.
QImage Line()
{
    return Draw(160, 6, [](Canvas &canvas, int x, int y, float px, float py) {
        const float part = px / 160, half = 0.4f + 1.1f * part;
        canvas.Lay(x, y, {1, 1, 1}, part * Smooth(half + 0.6f, half - 0.6f, std::abs(py - 3)));
    });
}

// Stone for large grounds, laid side by side.
QImage Stone()
{
    const int size = 256;
    const Field clouds = Clouds(2 * size, 2 * size, 70, 5), specks = Clouds(2 * size, 2 * size, 9, 6);
    const auto seamless = [&](const Field &field, int x, int y) {
        const float right = x / float(size), down = y / float(size);
        return Mix(Mix(field.At(x + size, y + size), field.At(x, y + size), right),
            Mix(field.At(x + size, y), field.At(x, y), right), down);
    };
    return Draw(size, size, [&](Canvas &canvas, int x, int y, float, float) {
        const float height =
            0.6f * seamless(clouds, x, y) + 0.4f * seamless(specks, x, y) + 0.12f * Grain(x, y, 3) - 0.56f;
        canvas.Lay(x, y, height > 0 ? Tone(0.75f, 0.65f, 0.85f) : night,
            std::min(0.5f, std::abs(height) * (height > 0 ? 0.35f : 1.2f)));
    });
}

// Light in the air, to be tinted.
QImage Glow()
{
    const int size = 256;
    return Draw(size, size, [&](Canvas &canvas, int x, int y, float px, float py) {
        const float far = std::hypot(px - size / 2.f, py - size / 2.f) / (size / 2.f);
        canvas.Lay(x, y, {1, 1, 1}, std::exp(-far * far * 5) * Smooth(1, 0.7f, far));
    });
}

// A bank of mist that goes on where it ends, thin at its upper and lower edge.
QImage Mist()
{
    const int width = 900, height = 220;
    const Field clouds = Clouds(2 * width, height, 90, 11, 2.4f);
    return Draw(width, height, [&](Canvas &canvas, int x, int y, float, float) {
        const float cloud = Mix(clouds.At(x + width, y), clouds.At(x, y), float(x) / width), down = float(y) / height;
        canvas.Lay(x, y, {1, 1, 1}, Smooth(0.36f, 0.72f, cloud) * Smooth(0, 0.45f, down) * Smooth(1, 0.6f, down));
    });
}

}  // namespace

std::vector<Order> FrameOrders(const Palette &palette)
{
    // clang-format off
    const std::pair<const char *, std::function<QImage()>> frames[] = {
        {"frame_panel", [&] { return Panel(palette); }},
        {"frame_button", [] { return Button(false); }},
        {"frame_button_down", [] { return Button(true); }},
        {"frame_card", Card},
        {"frame_field", [] { return Hollow(64, 12, 4); }},
        {"frame_track", [] { return Hollow(64, 0, 32); }},
        {"frame_fill", [] { return Knob(64, 64, 0, 32); }},
        {"frame_knob", [] { return Knob(56, 56, 24, 5); }},
        {"frame_line", Line},
        {"frame_stone", Stone},
        {"frame_glow", Glow},
        {"frame_mist", Mist},
    };
    // clang-format on
    QByteArray colours;
    for (const char *name : {"stone", "slate", "iron", "gold"}) colours += palette[name].name().toUtf8();
    std::vector<Order> orders;
    for (const auto &[name, draw] : frames)
        orders.push_back({QString("frames/%1.png").arg(name), name + colours, [draw] { return Packed(draw()); }});
    return orders;
}

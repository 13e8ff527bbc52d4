#pragma once
#include "Field.h"
#include <QColor>

struct Tone {
    float R = 0, G = 0, B = 0;
    Tone() = default;
    Tone(float r, float g, float b) : R(r), G(g), B(b) {}
    Tone(const QColor &colour) : R(colour.redF()), G(colour.greenF()), B(colour.blueF()) {}
    Tone operator*(float part) const { return {R * part, G * part, B * part}; }
    Tone operator+(Tone other) const { return {R + other.R, G + other.G, B + other.B}; }
};
inline Tone Mix(Tone a, Tone b, float part) { return a * (1 - part) + b * part; }

// The bytes of its file; none when it can't be made.
QByteArray Packed(const QImage &image, const char *format = "PNG", int quality = -1);

// A picture in the making: colours with cover, clear at first.
class Canvas {
public:
    Canvas(int width, int height) : W(width), H(height), tones(size_t(width) * height), cover(width, height) {}

    void Lay(int x, int y, Tone tone, float part)  // paint over what is there
    {
        const size_t i = size_t(y) * W + x;
        part = std::clamp(part, 0.f, 1.f);
        tones[i] = Mix(tones[i], tone, part);
        cover.V[i] = Mix(cover.V[i], 1, part);
    }
    void Shine(int x, int y, Tone tone)  // light on what is there
    {
        Tone &here = tones[size_t(y) * W + x];
        here = here + tone;
    }
    Tone &At(int x, int y) { return tones[size_t(y) * W + x]; }

    void Brush(int reach);  // broad strokes with sharp edges, as of oil on canvas
    QImage Image() const;

    const int W, H;

private:
    std::vector<Tone> tones;  // premultiplied
    Field cover;
};

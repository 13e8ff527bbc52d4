/*
 * Paints colours over in broad strokes, joins them with their cover into a QImage and encodes such
 * images as bytes. Brush reworks in place what Lay and Shine have left, so it has to come after
 * them; it leaves the cover alone, and outlines stay where they were. Image reads both and changes
 * neither.
 */
#include "Canvas.h"
#include <QBuffer>

QByteArray Packed(const QImage &image, const char *format, int quality)
{
    QBuffer packed;
    image.save(&packed, format, quality);
    return packed.data();
}

// Each point takes the colour of the calmest of its four neighbouring squares.
void Canvas::Brush(int reach)
{
    struct Sums {
        double R = 0, G = 0, B = 0, Light = 0, Squares = 0;
    };
    const int across = W + 1;
    // The extra first row and column stay zero. Each entry sums all points above and to the left
    // of it, so a square costs four look-ups however large the reach is.
    std::vector<Sums> sums(size_t(across) * (H + 1));
    for (int y = 0; y < H; ++y) {
        Sums row;
        for (int x = 0; x < W; ++x) {
            const Tone tone = At(x, y);
            const double light = tone.R * 0.3 + tone.G * 0.6 + tone.B * 0.1;
            row = {row.R + tone.R, row.G + tone.G, row.B + tone.B, row.Light + light, row.Squares + light * light};
            const Sums &above = sums[size_t(y) * across + x + 1];
            sums[size_t(y + 1) * across + x + 1] = {above.R + row.R, above.G + row.G, above.B + row.B,
                above.Light + row.Light, above.Squares + row.Squares};
        }
    }
    std::vector<Tone> painted(tones.size());
    for (int y = 0; y < H; ++y) {
        for (int x = 0; x < W; ++x) {
            double calmest = 1e9;
            for (int corner = 0; corner < 4; ++corner) {
                // Each square contains the point itself, so count is never 0 at a border. With
                // reach 2 and x = 5 the left squares span columns 3 to 5, the right ones 5 to 7.
                const int left = std::max(0, corner & 1 ? x : x - reach),
                          right = std::min(W, corner & 1 ? x + reach + 1 : x + 1);
                const int top = std::max(0, corner & 2 ? y : y - reach),
                          bottom = std::min(H, corner & 2 ? y + reach + 1 : y + 1);
                const double count = double(right - left) * (bottom - top);
                const auto over = [&](double Sums::*what) {
                    const auto at = [&](int px, int py) { return sums[size_t(py) * across + px].*what; };
                    return (at(right, bottom) - at(left, bottom) - at(right, top) + at(left, top)) / count;
                };
                // Mean of the squares less square of the mean: the variance of the light. A square
                // across an edge has more of it and loses, which keeps edges sharp.
                const double light = over(&Sums::Light), unrest = over(&Sums::Squares) - light * light;
                if (unrest >= calmest) continue;
                calmest = unrest;
                painted[size_t(y) * W + x] = Tone(over(&Sums::R), over(&Sums::G), over(&Sums::B));
            }
        }
    }
    for (int y = 0; y < H; ++y)  // no stairs along the strokes
        for (int x = 0; x < W; ++x) {
            const auto near = [&](int px, int py) {
                return painted[size_t(std::clamp(py, 0, H - 1)) * W + std::clamp(px, 0, W - 1)];
            };
            // The weights add up to 1, so even areas keep their brightness.
            At(x, y) = near(x, y) * 0.4f + (near(x - 1, y) + near(x + 1, y) + near(x, y - 1) + near(x, y + 1)) * 0.15f;
        }
}

QImage Canvas::Image() const
{
    QImage image(W, H, QImage::Format_ARGB32_Premultiplied);
    for (int y = 0; y < H; ++y) {
        auto *line = reinterpret_cast<QRgb *>(image.scanLine(y));
        for (int x = 0; x < W; ++x) {
            const Tone tone = tones[size_t(y) * W + x];
            const int alpha = int(std::clamp(cover.At(x, y), 0.f, 1.f) * 255 + 0.5f);
            // Premultiplied colour must not exceed its alpha, but Shine adds light without cover.
            // At cover 0.5 alpha is 128, and a tone of 0.6 is cut from 153 to 128.
            const auto part = [&](float value) { return std::clamp(int(value * 255 + 0.5f), 0, alpha); };
            line[x] = qRgba(part(tone.R), part(tone.G), part(tone.B), alpha);
        }
    }
    return image;
}

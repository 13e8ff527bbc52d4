/*
 * Paints a night sky pixel by pixel. Sky gives the colour for a height; Paint adds the moon's haze
 * and the stars, lays the disc over them and veils it all with clouds, so the order of the steps
 * decides what hides what. The fixed lengths suit a horizon at 905 and a moon of radius 215, and
 * most are scaled from there.
 */
#include "Night.h"

Tone Night::Sky(float y) const
{
    struct Stop {
        float At;
        Tone Colour;
    };
    static const Stop stops[] = {{0, {0.030f, 0.028f, 0.070f}}, {0.22f, {0.075f, 0.065f, 0.165f}},
        {0.42f, {0.20f, 0.13f, 0.27f}}, {0.53f, {0.42f, 0.22f, 0.30f}}, {0.575f, {0.72f, 0.38f, 0.27f}},
        {1.01f, {0.72f, 0.38f, 0.27f}}};
    // At y = Horizon this is 905 / 1600 = 0.566, between the stops 0.53 and 0.575.
    const float down = y * (905 / Horizon) / 1600;
    // The search skips the first stop, so below[-1] exists, and ends on the last one when no
    // earlier stop fits.
    const Stop *below =
        std::find_if(std::begin(stops) + 1, std::end(stops) - 1, [&](const Stop &stop) { return down <= stop.At; });
    const Stop &above = below[-1];
    return Mix(above.Colour, below->Colour, (down - above.At) / (below->At - above.At));
}

void Night::Paint(Canvas &canvas, uint seed) const
{
    const int W = canvas.W, H = canvas.H;
    const float low = Horizon / 905, near = MoonR / 215;  // to the title's sky
    const Field banks = Clouds(W, H, 210 * low, seed, 2.6f), wisps = Clouds(W, H, 90 * low, seed + 5, 3.5f),
                seas = Clouds(W, H, 120 * near, seed + 9);
    for (int y = 0; y < H; ++y)
        for (int x = 0; x < W; ++x) {
            const float far = std::hypot(x - MoonX, y - MoonY), outside = std::max(0.f, far - MoonR);
            Tone tone = Sky(y) + Tone(0.34f, 0.23f, 0.22f) * std::exp(-outside / (75 * near))
                      + Tone(0.15f, 0.11f, 0.18f) * std::exp(-far / 420);
            if (Grain(x / 2, y / 2, seed + 70) > 0.9988f && y < 800 * low)
                tone = tone + Tone(0.5f, 0.5f, 0.6f) * Grain(x / 2, y / 2, seed + 71);
            // Height of a ball's surface: 1 in the middle, 0 at the rim. The max keeps the root
            // from negative values outside the disc.
            const float round = std::sqrt(std::max(0.f, 1 - far * far / (MoonR * MoonR)));
            const Tone face =
                Mix(Tone(1, 0.95f, 0.82f), Tone(0.80f, 0.66f, 0.62f), 0.75f * Smooth(0.46f, 0.66f, seas.At(x, y)));
            tone = Mix(tone, face * (0.80f + 0.22f * round), Smooth(MoonR + 1.5f, MoonR - 1.5f, far));

            const float cloud = banks.At(x, y) * 0.75f + wisps.At(x, y) * 0.25f;
            const float height =
                std::min(1.f, 1.1f * Bell((y / low - 690) / 190.f) + 0.4f * Bell((y / low - 300) / 160.f));
            // Thick cloud lowers the factor from 0.90 to 0.25.
            const float shine =
                std::exp(-std::max(0.f, far - MoonR * 0.4f) / 240) * (0.90f - 0.65f * Smooth(0.54f, 0.70f, cloud));
            canvas.Lay(x, y,
                Mix(tone, Mix(Sky(y) * 0.75f, Tone(0.95f, 0.72f, 0.62f), shine),
                    0.92f * height * Smooth(0.50f, 0.74f, cloud)),
                1);
        }
}

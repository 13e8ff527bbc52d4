/*
 * Measures, levels and encodes stereo sound held as two sample vectors of equal length. Level asks
 * Loudness for the present value, which slides a window over Weighted copies of both sides, and
 * then scales the samples in place. Packed hands the samples to libsndfile, which writes the Ogg
 * Vorbis stream into a QBuffer through the callbacks of Memory. It changes no sample, so leveling
 * has to come before it.
 */
#include "Wave.h"
#include <QBuffer>
#include <algorithm>
#include <cmath>
#include <sndfile.h>

// The weighting of broadcast loudness at 44.1 kHz: a lift of the heights, then a cut of the lowest depths.
static std::vector<float> Weighted(const std::vector<float> &sound)
{
    struct Stage {
        double B0, B1, B2, A1, A2, Z1 = 0, Z2 = 0;
    };
    Stage stages[] = {
        {1.5308412300498355, -2.6509799951536985, 1.1690790799210682, -1.6636551132560204, 0.7125954280732254},
        {1.0, -2.0, 1.0, -1.9891696736297957, 0.9891990357870394}};
    std::vector<float> weighted = sound;
    for (Stage &s : stages)
        for (float &value : weighted) {
            const double in = value, out = s.B0 * in + s.Z1;
            // Z1 needs the Z2 of the sample before, so these two lines can't change places. The
            // filter memory is local to the call, which keeps left and right apart.
            s.Z1 = s.B1 * in - s.A1 * out + s.Z2;
            s.Z2 = s.B2 * in - s.A2 * out;
            value = float(out);
        }
    return weighted;
}

double Wave::Loudness(double windowSeconds) const
{
    const std::vector<float> left = Weighted(Left), right = Weighted(Right);
    // Never longer than the sound, never 0: 3 seconds ask for 132300 frames, but a sound of 50000
    // frames uses 50000.
    const size_t window = std::max<size_t>(1, std::min(Frames(), size_t(windowSeconds * Rate)));
    // The lower limit of 1e-12 keeps the logarithm finite: silence gives about -120.7.
    double sum = 0, loudest = 1e-12;
    for (size_t i = 0; i < Frames(); ++i) {
        sum += double(left[i]) * left[i] + double(right[i]) * right[i];
        if (i >= window)
            sum -= double(left[i - window]) * left[i - window] + double(right[i - window]) * right[i - window];
        loudest = std::max(loudest, sum / window);
    }
    return -0.691 + 10 * std::log10(loudest);
}

void Wave::Level(double decibels, double windowSeconds)
{
    const float gain = float(std::pow(10, (decibels - Loudness(windowSeconds)) / 20));
    const auto round = [](float value) {
        // Up to 0.6 a sample stays as it is; above that, tanh bends it toward 0.89 without a kink
        // at the knee. A sample of 1.0 becomes about 0.855, and copysign gives negative ones their
        // sign back.
        const float size = std::abs(value), knee = 0.6f, top = 0.89f;
        return size <= knee ? value
                            : std::copysign(knee + (top - knee) * std::tanh((size - knee) / (top - knee)), value);
    };
    for (std::vector<float> *side : {&Left, &Right})
        for (float &value : *side) value = round(value * gain);
}

// The encoder writes into memory: it doesn't tell when a disk has no room for the last bytes.
static SF_VIRTUAL_IO Memory()
{
    static constexpr auto to = [](void *buffer) { return static_cast<QBuffer *>(buffer); };
    SF_VIRTUAL_IO memory{};
    memory.get_filelen = [](void *buffer) { return sf_count_t(to(buffer)->size()); };
    memory.tell = [](void *buffer) { return sf_count_t(to(buffer)->pos()); };
    memory.write = [](const void *bytes, sf_count_t size, void *buffer) {
        return sf_count_t(to(buffer)->write(static_cast<const char *>(bytes), size));
    };
    return memory;
}

QByteArray Wave::Packed(double quality) const
{
    SF_INFO info{};
    info.samplerate = Rate;
    info.channels = 2;
    info.format = SF_FORMAT_OGG | SF_FORMAT_VORBIS;
    QBuffer packed;
    packed.open(QIODevice::WriteOnly);
    SF_VIRTUAL_IO memory = Memory();
    SNDFILE *out = sf_open_virtual(&memory, SFM_WRITE, &info, &packed);
    if (!out) return {};
    sf_command(out, SFC_SET_VBR_ENCODING_QUALITY, &quality, sizeof quality);
    std::vector<float> block;
    bool isWhole = true;
    for (size_t from = 0; from < Frames(); from += 4096) {  // the encoder takes only small pieces
        const size_t to = std::min(Frames(), from + 4096);
        block.clear();
        for (size_t i = from; i < to; ++i) {
            block.push_back(Left[i]);
            block.push_back(Right[i]);
        }
        isWhole &= sf_writef_float(out, block.data(), to - from) == sf_count_t(to - from);
    }
    // Closing writes the last of the stream, so it comes first, even after a failed piece, and
    // only then are the bytes read.
    return sf_close(out) == 0 && isWhole ? packed.data() : QByteArray();
}

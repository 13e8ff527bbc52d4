/*
 * Reads a sound's description line by line and computes its stereo samples. Read turns each line
 * into a setting or a layer, with faults reported by file and line. Play makes room for the latest
 * end plus an echo tail, mixes in each layer at its start and side, then adds the echo and fades
 * the end. Notes come from the orchestra; the other shapes are computed here sample by sample, the
 * same on every run.
 */
#include "Effects.h"
#include "Field.h"
#include "PackError.h"
#include <QFile>
#include <cmath>

namespace {

constexpr double circle = 6.283185307;

// Cuts what lies above one height and below another, both of which may move.
struct Filter {
    // Here `low` is the height above which sound is cut and `high` the one below which it is cut.
    // Two smoothing steps, a and b, take off the top; c and d follow what remains and are
    // subtracted to take off the bottom. The four values carry over from sample to sample, so each
    // layer needs a Filter of its own and must pass its samples in order.
    double Cut(double in, double low, double high)
    {
        const auto step = [](double hertz) { return 1 - std::exp(-circle * std::min(hertz, 20000.0) / Wave::Rate); };
        a += step(low) * (in - a);
        b += step(low) * (a - b);
        c += step(high) * (b - c);
        d += step(high) * (b - c - d);
        return b - c - d;
    }
    double a = 0, b = 0, c = 0, d = 0;
};

// Higher partials die away faster: halfway through, the lowest is at 0.22 of its strength and the
// highest at 0.0015. The phase must come unwrapped, since partials such as 2.76 would jump if it
// started again at each turn.
double Bell(double phase, double part)
{
    static const double partials[][3] = {{1, 1, 3}, {2.0, 0.6, 4}, {2.76, 0.45, 6}, {4.07, 0.25, 9}, {5.43, 0.2, 13}};
    double sum = 0;
    for (const auto &[height, strength, decay] : partials)
        sum += strength * std::sin(phase * height) * std::exp(-part * decay);
    return sum * 0.6;
}

std::vector<float> PlayLayer(const Effect::Layer &layer, uint seed)
{
    const size_t frames = size_t(layer.For * Wave::Rate);
    std::vector<float> sound(frames);
    Filter filter;
    double phase = 0;
    for (size_t i = 0; i < frames; ++i) {
        const double time = double(i) / Wave::Rate, part = time / layer.For;
        // Adding up small steps keeps the wave unbroken while the tone glides. Wobble sways the
        // pitch by 3 percent either way.
        phase += circle * layer.Tone.At(part) * (1 + 0.03 * (layer.Wobble > 0) * std::sin(circle * layer.Wobble * time))
               / Wave::Rate;
        const double turn = std::fmod(phase / circle, 1.0);
        const double raw = layer.Shape == "noise" ? 2 * Grain(int(i), 0, seed) - 1
                         : layer.Shape == "saw"   ? 2 * turn - 1
                         : layer.Shape == "bell"  ? Bell(phase, part)
                                                  : std::sin(phase);
        // Bell already decays by itself and only needs to end at zero. The others fade out over
        // their last eighth: at part 0.95 the second factor is 0.4.
        const double fall = layer.Shape == "bell" ? 1 - part : std::exp(-4 * part) * std::min(1.0, 8 * (1 - part));
        const double rise = std::min(1.0, time / std::max(1e-4, layer.Attack));
        sound[i] = float(filter.Cut(raw, layer.Low.At(part), layer.High.At(part)) * rise * fall * layer.Volume);
    }
    return sound;
}

// Four echoes of different length, thickened.
void AddRoom(std::vector<float> &sound, double room, int spread)
{
    // As long as the sound itself, so echoes past its end are lost; Play lengthens the wave
    // beforehand for that reason.
    std::vector<float> echo(sound.size());
    for (const int delay : {1557, 1617, 1491, 1422}) {
        const int length = delay + spread;
        std::vector<float> loop(length);
        float soft = 0;
        for (size_t i = 0; i < sound.size(); ++i) {
            // This slot still holds what was written `length` samples ago, so it must be read
            // before it is overwritten. Each round loses some treble through `soft`, and the
            // factor 0.82 lets the echo die out.
            float &kept = loop[i % length];
            echo[i] += kept * 0.25f;
            soft = Mix(kept, soft, 0.3f);
            kept = sound[i] + soft * 0.82f;
        }
    }
    for (const int length : {225 + spread, 556 + spread}) {
        std::vector<float> loop(length);
        for (size_t i = 0; i < echo.size(); ++i) {
            float &kept = loop[i % length];
            // A lone pulse of 1 comes out as -0.5 at once, then as 1, 0.5, 0.25 and so on, one
            // `length` apart.
            const float out = kept - 0.5f * echo[i];
            kept = echo[i] + 0.5f * kept;
            echo[i] = out;
        }
    }
    for (size_t i = 0; i < sound.size(); ++i) sound[i] += echo[i] * float(room);
}

Effect::Layer ReadLayer(const QStringList &words)
{
    Effect::Layer layer{words[0]};
    if (!QStringList{"noise", "sine", "saw", "bell", "note"}.contains(layer.Shape))
        throw PackError("unknown sound " + layer.Shape);
    const QHash<QString, double Effect::Layer::*> numbers{{"at", &Effect::Layer::At}, {"for", &Effect::Layer::For},
        {"attack", &Effect::Layer::Attack}, {"volume", &Effect::Layer::Volume}, {"side", &Effect::Layer::Side},
        {"wobble", &Effect::Layer::Wobble}};
    const QHash<QString, Effect::Glide Effect::Layer::*> glides{
        {"tone", &Effect::Layer::Tone}, {"low", &Effect::Layer::Low}, {"high", &Effect::Layer::High}};
    for (const QString &word : words.mid(1)) {
        const QString name = word.section('=', 0, 0), value = word.section('=', 1);
        if (numbers.contains(name)) layer.*numbers[name] = NumberIn(value);
        else if (glides.contains(name))
            layer.*glides[name] = {NumberIn(value.section('>', 0, 0)), NumberIn(value.section('>', -1))};
        else if (name == "program") layer.Program = int(NumberIn(value));
        else throw PackError("unknown word " + word);
    }
    return layer;
}

}  // namespace

// Glides by equal ratios, as pitch is heard: from 880 to 220 the middle is 440, not 550. The test
// for equal ends also keeps 0 to 0 from dividing by zero.
double Effect::Glide::At(double part) const { return From == To ? From : From * std::pow(To / From, part); }

Wave Effect::Play(const Orchestra &orchestra) const
{
    double seconds = 0;
    for (const Layer &layer : Layers) seconds = std::max(seconds, layer.At + layer.For);
    Wave wave(size_t((seconds + 1.2 * Room) * Wave::Rate));
    for (size_t l = 0; l < Layers.size(); ++l) {
        const Layer &layer = Layers[l];
        const size_t start = size_t(layer.At * Wave::Rate);
        const float right = float(0.5 + 0.5 * layer.Side), left = 1 - right;
        const auto add = [&](const std::vector<float> &from, std::vector<float> &to, float part) {
            // Start and length are rounded down separately and a note brings its own length, so
            // the wave's end is checked too.
            for (size_t i = 0; i < from.size() && start + i < to.size(); ++i) to[start + i] += from[i] * part;
        };
        if (layer.Shape == "note") {
            // 440 gives key 69 and 880 gives 81. A note uses only the start of its tone; glide,
            // filter, attack and wobble have no effect on it.
            const int key = int(std::lround(69 + 12 * std::log2(layer.Tone.From / 440)));
            const Wave note = orchestra.PlayNote(layer.Program, key, layer.Volume, layer.For);
            // The note is already stereo; doubling leaves both sides at full strength when Side is
            // 0.
            add(note.Left, wave.Left, 2 * left);
            add(note.Right, wave.Right, 2 * right);
        } else {
            const std::vector<float> sound = PlayLayer(layer, uint(l));
            add(sound, wave.Left, left);
            add(sound, wave.Right, right);
        }
    }
    AddRoom(wave.Left, Room, 0);
    // Other delays than on the left make the echo sound wide.
    AddRoom(wave.Right, Room, 23);
    // The last fiftieth of a second fades to zero, after the echo because that would otherwise
    // break off with a click. The minimum keeps very short waves from being indexed below 0.
    const size_t end = std::min<size_t>(wave.Frames(), Wave::Rate / 50);
    for (size_t i = 0; i < end; ++i) {
        wave.Left[wave.Frames() - 1 - i] *= float(i) / end;
        wave.Right[wave.Frames() - 1 - i] *= float(i) / end;
    }
    return wave;
}

Effect Effect::Read(const QString &name)
{
    QFile file(name);
    if (!file.open(QIODevice::ReadOnly)) throw PackError(name + ": " + file.errorString());
    Effect effect;
    int number = 0;
    for (const QString &line : QString::fromUtf8(file.readAll()).split('\n')) {
        ++number;
        const QStringList words = line.split(' ', Qt::SkipEmptyParts);
        // Counted before being skipped, so numbers match the file. Only a # in the first column
        // marks a comment.
        if (words.isEmpty() || line.startsWith('#')) continue;
        try {
            if (words[0] == "room") effect.Room = NumberIn(words.value(1));
            else if (words[0] == "louder") effect.Louder = NumberIn(words.value(1));
            else effect.Layers.push_back(ReadLayer(words));
        } catch (const PackError &error) {
            throw PackError(QString("%1:%2: %3").arg(name).arg(number).arg(error.what()));
        }
    }
    return effect;
}

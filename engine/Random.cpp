/*
 * Answers a draw from the first source that is there: the script, then the seeded generator, then
 * Qt's global one. Seed clears the script, so a script for a seeded run has to be set after it.
 */
#include "Random.h"
#include <QRandomGenerator>
#include <algorithm>
#include <optional>

static quint32 Rotated(quint32 value, int bits) { return value << bits | value >> (32 - bits); }

SeededRandom::SeededRandom(quint32 seed)
{
    // A Weyl sequence through a strong mixer: neighbouring seeds start far apart.
    for (quint32 &word : state) {
        seed += 0x9E3779B9u;
        quint32 mixed = seed;
        mixed = (mixed ^ mixed >> 16) * 0x85EBCA6Bu;
        mixed = (mixed ^ mixed >> 13) * 0xC2B2AE35u;
        // Each step of the mixer can be undone and the four seeds differ, so at most one word is
        // zero; an all-zero state would draw zeros for ever.
        word = mixed ^ mixed >> 16;
    }
}

quint32 SeededRandom::Draw()  // xoshiro128**
{
    const quint32 result = Rotated(state[1] * 5, 7) * 9;
    const quint32 shifted = state[1] << 9;
    state[2] ^= state[0];
    state[3] ^= state[1];
    state[1] ^= state[2];
    state[0] ^= state[3];
    state[2] ^= shifted;
    state[3] = Rotated(state[3], 11);
    return result;
}

int SeededRandom::Next(int min, int max)
{
    if (max <= min) return min;
    const quint64 span = quint64(qint64(max) - min);
    // The upper half of the product is the offset: from 1 to 7 the span is 6, and a draw of
    // 0x80000000 gives 3, so 4 comes out.
    return int(min + qint64(quint64(Draw()) * span >> 32));
}

// Divides by the largest possible draw, so that max itself can come out.
double SeededRandom::Range(double min, double max) { return min + (max - min) * (Draw() / 4294967295.0); }

namespace {
std::optional<SeededRandom> seeded;  // none: the machine's own source, since accounts get their passwords from here
std::deque<double> script;

double NextOfScript()
{
    const double drawn = script.front();
    script.pop_front();
    return drawn;
}
}

int Random::Next(int min, int max)
{
    if (max <= min) return min;
    // Limited first, then truncated: from 0 to 10, a scripted 12 gives 9 and 2.9 gives 2.
    if (!script.empty()) return int(std::clamp<double>(NextOfScript(), min, max - 1.0));
    return seeded ? seeded->Next(min, max) : int(min + QRandomGenerator::global()->bounded(qint64(max) - min));
}

double Random::Range(double min, double max)
{
    if (!script.empty()) return NextOfScript();
    return seeded ? seeded->Range(min, max) : min + (max - min) * QRandomGenerator::global()->generateDouble();
}

void Random::Seed(quint32 seed)
{
    seeded = SeededRandom(seed);
    script.clear();
}
void Random::Script(std::deque<double> draws) { script = std::move(draws); }
int Random::ScriptedLeft() { return int(script.size()); }
void Random::Reset()
{
    seeded.reset();
    script.clear();
}

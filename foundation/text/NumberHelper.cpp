/*
 * Rounds, limits, takes percentages, colours comparisons and draws random numbers. Rounding passes
 * through Round, which narrows to float, and Whole then brings the result into the range of int.
 * The seeded draws depend only on their arguments, whereas Dice draws from the shared Random.
 */
#include "NumberHelper.h"
#include "DebugHelper.h"
#include "Random.h"
#include "TextFormat.h"
#include <cmath>
#include <limits>

static int Whole(double value)  // truncates, saturates, NaN is 0
{
    // NaN passes through clamp unchanged, and casting it to int would be undefined.
    if (std::isnan(value)) return 0;
    return int(std::clamp<double>(value, std::numeric_limits<int>::min(), std::numeric_limits<int>::max()));
}

// Halves go to the even neighbour: 2.5 gives 2 and 3.5 gives 4. Above 16777216 a float can't hold
// every whole number.
float NumberHelper::Round(double value) { return std::nearbyint(float(value)); }
int NumberHelper::RoundToInt(double value) { return Whole(Round(value)); }
float NumberHelper::Floor(double value) { return std::floor(float(value)); }

qint64 NumberHelper::SafetyGainInt(qint64 a, qint64 b, qint64 max)
{
    // Added as unsigned, because signed overflow is undefined. For an a of 0 or more, a negative
    // sum then means either an overflow or a loss greater than a.
    const qint64 sum = qint64(quint64(a) + quint64(b));
    if (sum >= 0) return sum;
    // 5 and -8 give 0. max replaces only an overflowed sum; it doesn't cap one that fits.
    return b < 0 ? 0 : b == 0 ? a : max;
}

// 50 with 25 more is 62.5, which rounds to the even 62.
int NumberHelper::GainedPer(int val, int add) { return RoundToInt((float(add) + 100) * float(val) / 100); }
double NumberHelper::GainedPer(double val, double add) { return Round((add + 100) * val / 100); }

int NumberHelper::ReducedPer(int val, int add, int min)
{
    // min limits the percentage that stays, not the result: 50 less 120 per cent with a min of 10
    // gives 5.
    return RoundToInt(std::max(100 - float(add), float(min)) * float(val) / 100);
}

double NumberHelper::ReducedPer(double val, double add, double min)
{
    return Round(std::max(100 - add, min) * val / 100);
}
int NumberHelper::RatedPer(int val, int per) { return RoundToInt(float(val) * float(per) / 100); }
double NumberHelper::RatedPer(double val, double per) { return Round(val * per / 100); }

QString NumberHelper::PlusMinus(double value) { return (value > 0 ? "+" : "") + TextFormat::Number(value); }

QString NumberHelper::PMBody(int value, int comp, const QString &format)
{
    const QString text = TextFormat::Number(value, format);
    if (value == comp) return text;
    return (value > comp ? "<color=#0F0>" : "<color=#F00>") + text + "</color>";
}

QString NumberHelper::PMBody(double value, double comp, const QString &format)
{
    // Both are truncated before the comparison, so 3.9 against 3.2 shows 3 without a colour.
    return PMBody(Whole(value), Whole(comp), format);
}

int NumberHelper::Dice(int min, int max) { return Random::Next(min, max); }

int NumberHelper::TwoDice(int min, int max, int add, int gmin, int gmax)
{
    const int first = Dice(min, max);
    // With 1, 7 and an add of 2 the sum lies between 4 and 14 before the limits apply.
    return Range(gmin, first + Dice(min, max) + add, gmax);
}

int NumberHelper::SeedByString(const QString &body)
{
    quint32 sum = 0, position = 0;
    // "ABC" gives 0*65 + 1*66 + 2*67 = 200. The unsigned sum may wrap for long texts; a different
    // formula would change every draw seeded by a text.
    for (const QChar unit : body) sum += position++ * unit.unicode();
    return int(sum);
}

int NumberHelper::SeedByString(const QString &body, int min, int max) { return SeedRand(SeedByString(body), min, max); }

SeededRandom NumberHelper::RandomSeedByString(const QString &body, int add)
{
    // A different add gives the same text another seed.
    return SeededRandom(quint32(SeedByString(body)) + quint32(add));
}

int NumberHelper::SeedRand(int seed, int min, int max) { return SeededRandom(quint32(seed)).Next(min, max); }

void NumberHelper::NumLoop(int num, const std::function<void(int)> &action)
{
    // A num of 0 or less runs nothing.
    for (int i = 1; i <= num; ++i) {
        if (DebugHelper::CanUse) DebugHelper::L(TextFormat::Fill("NumLoop {0}/{1}", TextFormat::Texts(i, num)));
        action(i);
    }
}

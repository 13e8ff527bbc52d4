#pragma once
#include <QString>
#include <functional>

class SeededRandom;

// Numbers: rounding, limits, percentages and draws. Whole numbers are made in single precision, halves to the even
// neighbour; everything stays inside its type. Most callers use the short name N.
class NumberHelper {
public:
    static int RoundToInt(double value);
    static float Round(double value);
    static float Floor(double value);

    static int Range(int min, int value, int max) { return std::max(min, std::min(value, max)); }
    static double Range(double min, double value, double max) { return min > value ? min : value > max ? max : value; }
    static float Range(float min, float value, float max) { return min > value ? min : value > max ? max : value; }
    static bool InRange(double min, double value, double max) { return !(value > max || value < min); }
    static qint64 SafetyGainInt(qint64 a, qint64 b, qint64 max);  // max when the sum overflows

    static int GainedPer(int val, int add);  // val and add per cent more
    static double GainedPer(double val, double add);
    static int ReducedPer(int val, int add, int min = 0);  // add per cent less, at least min per cent stay
    static double ReducedPer(double val, double add, double min = 0);
    static int RatedPer(int val, int per);  // per per cent of val
    static double RatedPer(double val, double per);

    static QString PlusMinus(double value);                                  // "+5", "0", "-3"
    static QString PMBody(int value, int comp, const QString &format = "");  // green above comp, red below
    static QString PMBody(double value, double comp, const QString &format = "");

    static int Dice(int min = 0, int max = 100);  // max is never drawn
    static int TwoDice(int min, int max, int add, int gmin, int gmax);
    static int SeedByString(const QString &body);                    // from the UTF-16 units, positions from 0
    static int SeedByString(const QString &body, int min, int max);  // one draw
    static SeededRandom RandomSeedByString(const QString &body, int add = 0);
    static int SeedRand(int seed, int min, int max);  // one draw

    static void NumLoop(int num, const std::function<void(int)> &action);  // 1 to num, each with a debug line
};

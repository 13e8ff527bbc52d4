#pragma once
#include <QtGlobal>
#include <array>
#include <deque>

// A small fast generator with its own fixed algorithm: the same seed gives the same draws on every machine,
// and neighbouring seeds give unrelated ones.
class SeededRandom {
public:
    explicit SeededRandom(quint32 seed);
    int Next(int min, int max);            // min included, max excluded; min when max <= min
    double Range(double min, double max);  // both ends may be given

private:
    quint32 Draw();
    std::array<quint32, 4> state;
};

// The one generator of all unseeded draws. The game never seeds it; a test or a "--seed" run does.
class Random {
public:
    static int Next(int min, int max);
    static double Range(double min, double max);

    static void Seed(quint32 seed);
    // The next draws answer these numbers, in order (whole draws are kept inside their limits).
    static void Script(std::deque<double> draws);
    static int ScriptedLeft();
    static void Reset();  // back to an unpredictable start, without a script
};

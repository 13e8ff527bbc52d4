#pragma once
#include "Orchestra.h"

// A short sound, built up from layers as written in content/sounds/*.effect (see the README there).
struct Effect {
    struct Glide {
        double From = 0, To = 0;
        double At(double part) const;
    };
    struct Layer {
        QString Shape;  // noise sine saw bell note
        double At = 0, For = 0.2, Attack = 0.002, Volume = 0.7, Side = 0, Wobble = 0;
        Glide Tone{440, 440}, Low{18000, 18000}, High{20, 20};
        int Program = 0;
    };
    double Room = 0.15, Louder = 0;  // echo 0..1; decibels above the usual
    std::vector<Layer> Layers;

    Wave Play(const Orchestra &orchestra) const;
    static Effect Read(const QString &file);  // raises PackError with file and line
};

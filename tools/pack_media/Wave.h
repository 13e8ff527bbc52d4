#pragma once
#include <QString>
#include <vector>

// Stereo sound in the making.
struct Wave {
    static constexpr int Rate = 44100;
    explicit Wave(size_t frames = 0) : Left(frames), Right(frames) {}
    size_t Frames() const { return Left.size(); }

    double Loudness(double windowSeconds) const;        // as the ear weighs it, of the loudest stretch; decibels
    void Level(double decibels, double windowSeconds);  // to that loudness, its peaks rounded off below full scale
    QByteArray Packed(double quality) const;            // the bytes of an Ogg Vorbis file; none when it can't be made

    std::vector<float> Left, Right;
};

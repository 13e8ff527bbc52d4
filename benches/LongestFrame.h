#pragma once
#include "Bench.h"
#include "Stage.h"
#include <algorithm>

inline void DrawFrames(int frames)
{
    for (int i = 0; i < frames; ++i) {
        Stage::I().Step();
        Stage::I().Draw();
    }
}

// The longest of some drawn frames, each after what the player does in it, in frames of the usual length. The first run
// also reads code and pictures, which a player waits for once; of five more the median counts.
inline double LongestFrame(int frames, const std::function<void(int frame)> &act)
{
    std::vector<double> longest;
    for (int run = 0; run < 6; ++run) {
        double most = 0;
        for (int frame = 0; frame < frames; ++frame)
            most = std::max(most, Bench::ProcessorTime([&] {
                act(frame);
                DrawFrames(1);
            }));
        if (run > 0) longest.push_back(most);
    }
    std::sort(longest.begin(), longest.end());
    return longest[longest.size() / 2] / Stage::FrameLength;
}

#pragma once
#include <utility>

// How many reactions set each other off to get to the skill that runs now; 0 for one that a fighter used. A skill keeps
// its number over its waits.
class TriggerDepth {
public:
    static int Current() { return current; }
    explicit TriggerDepth(int depth) : before(std::exchange(current, depth)) {}
    ~TriggerDepth() { current = before; }
    TriggerDepth(const TriggerDepth &) = delete;

private:
    static inline int current = 0;
    int before;
};

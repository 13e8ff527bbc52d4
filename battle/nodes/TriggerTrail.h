#pragma once
#include <memory>
#include <utility>

// The reactions that led to the skill that runs now; none for one that a fighter used. A skill keeps its trail over its
// waits.
struct TriggerTrail {
    int Depth = 0;                    // how many set each other off to get here
    std::shared_ptr<int> Count = {};  // all that the first of them has brought about so far

    class Scope;  // what starts while one lives goes on from its trail
    static TriggerTrail &Current()
    {
        static TriggerTrail current;
        return current;
    }
};

class TriggerTrail::Scope {
public:
    explicit Scope(const TriggerTrail &trail) : before(std::exchange(Current(), trail)) {}
    ~Scope() { Current() = before; }
    Scope(const Scope &) = delete;

private:
    TriggerTrail before;
};

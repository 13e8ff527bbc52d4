#pragma once
#include <QtGlobal>
#include <algorithm>
#include <utility>
#include <vector>

struct StoredStateData;

// Finds the states of a list by a number: the hash of their key, or the address of their effect row. Made for lists
// that are rebuilt after every step of a fight: filling it costs no allocation once it has grown.
class StateIndex {
public:
    void Clear();
    void Add(quint64 key, StoredStateData *state);  // of several with one key the first stays
    StoredStateData *Find(quint64 key) const
    {
        if (count == 0) return nullptr;
        for (size_t at = Start(key);; at = (at + 1) & mask)
            if (!places[at].State || places[at].Key == key) return places[at].State;
    }

private:
    struct Slot {
        quint64 Key = 0;
        StoredStateData *State = nullptr;
    };
    size_t Start(quint64 key) const { return size_t((key * 0x9E3779B97F4A7C15u) >> 32) & mask; }
    void Grow();
    std::vector<Slot> places;  // at most half full
    size_t mask = 0, count = 0;
};

#include "StateIndex.h"

void StateIndex::Clear()
{
    if (count) std::fill(places.begin(), places.end(), Slot{});
    count = 0;
}

void StateIndex::Add(quint64 key, StoredStateData *state)
{
    if (2 * (count + 1) > places.size()) Grow();
    size_t at = Start(key);
    for (; places[at].State; at = (at + 1) & mask)
        if (places[at].Key == key) return;
    places[at] = {key, state};
    ++count;
}

void StateIndex::Grow()
{
    const std::vector<Slot> before = std::exchange(places, std::vector<Slot>(std::max<size_t>(64, places.size() * 2)));
    mask = places.size() - 1;
    count = 0;
    for (const Slot &slot : before)
        if (slot.State) Add(slot.Key, slot.State);
}

#pragma once
#include "Masters.h"
#include <unordered_map>

// The rows of a table by their whole "Order", the number that records keep; of equal ones the first. An Entry holds
// what is asked of a row all the time, made from it once.
template<class Entry> class RowsByOrder {
public:
    explicit RowsByOrder(const char *table) : table(table) {}
    Entry Find(int number)  // an empty one when there is none
    {
        if (loading != Masters::Loading()) Make();
        const auto found = entries.find(number);
        return found == entries.end() ? Entry{} : found->second;
    }

private:
    void Make()
    {
        entries.clear();
        for (ExMasterData *row : Masters::GetAll(table)) entries.try_emplace(int(row->Order()), Entry{row});
        loading = Masters::Loading();
    }
    QString table;
    std::unordered_map<int, Entry> entries;
    int loading = -1;  // the state of the tables that they were made from
};

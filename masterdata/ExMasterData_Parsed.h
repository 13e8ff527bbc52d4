#pragma once
#include "ExMasterData.h"
#include <optional>
#include <unordered_map>

// What was read out of a row's cells once and stays: lists, dates, conditions, and the nodes of a skill. Results of
// conditions, time windows and draws never stay.
struct ExMasterData::Parsed {
    struct Condition;
    struct Span { std::optional<DateTime> From, To; };

    std::unordered_map<int, QStringList> Lists;            // by column
    std::unordered_map<int, QList<QStringList>> SplitLists;
    std::optional<Span> Window;
    std::optional<MasterRows> Nodes[3];                    // Default, Lv1, Lv2
    std::optional<QHash<QString, double>> Values;          // of a dungeon
};

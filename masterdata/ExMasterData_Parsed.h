#pragma once
#include "ExMasterData.h"
#include <optional>
#include <unordered_map>

// What was read out of a row's cells once and stays: lists, dates, conditions, and the nodes of a skill. Results of
// conditions, time windows and draws never stay.
struct ExMasterData::Parsed {
    struct Span {
        std::optional<DateTime> From, To;
    };

    // One element of a condition cell, "Key:Sub,Text".
    struct Condition {
        QString Sub, Text;
        double Number = 0;
        bool IsNumber = false;
        const void *Test = nullptr;  // its row in the table of conditions

        bool Holds() const;
        int Whole() const;                                        // 0 and a warning for what is no number
        double Points(double (*of)(const ExMasterData *)) const;  // of the season row named by Sub; 0 without one
    };

    std::unordered_map<int, QStringList> Lists;  // by column
    std::unordered_map<int, QList<QStringList>> SplitLists;
    std::unordered_map<int, std::vector<Condition>> Conditions;
    std::optional<Span> Window;
    std::optional<MasterRows> Nodes[3];            // Default, Lv1, Lv2
    std::optional<QHash<QString, double>> Values;  // of a dungeon
};

inline ExMasterData::Parsed &ExMasterData::Cache() const
{
    if (!parsed) parsed = std::make_unique<Parsed>();
    return *parsed;
}

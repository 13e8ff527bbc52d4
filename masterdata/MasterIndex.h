#pragma once
#include "Masters.h"

// The rows of a table by the text in one column, for questions that rules ask all the time:
//
//   static MasterIndex effects("effect", "ParamKey");
//   effects.Rows(key)          // sorted by "Order"; an empty list when there is none
class MasterIndex {
public:
    MasterIndex(const char *table, const char *column) : table(table), column(column) {}
    const MasterRows &Rows(const QString &text)
    {
        if (loading != Masters::Loading()) Make();
        const auto found = rows.constFind(text);
        return found == rows.constEnd() ? none : *found;
    }
    ExMasterData *First(const QString &text)
    {
        const MasterRows &found = Rows(text);
        return found.isEmpty() ? nullptr : found.first();
    }

private:
    void Make();
    QString table;
    MasterColumn column;
    QHash<QString, MasterRows> rows;
    const MasterRows none;
    int loading = -1;  // the state of the tables that the index was made from
};

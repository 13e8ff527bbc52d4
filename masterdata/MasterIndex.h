#pragma once
#include "ExMasterData.h"

// The rows of a table by the text in one column, for questions that rules ask all the time:
//
//   static MasterIndex effects("effect", "ParamKey");
//   effects.Rows(key)          // sorted by "Order"; an empty list when there is none
class MasterIndex {
public:
    MasterIndex(const char *table, const char *column) : table(table), column(column) {}
    const MasterRows &Rows(const QString &text);
    ExMasterData *First(const QString &text);

private:
    void Make();
    QString table;
    MasterColumn column;
    QHash<QString, MasterRows> rows;
    int loading = -1;                          // the state of the tables that the index was made from
};

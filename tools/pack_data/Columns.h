#pragma once
#include "Cells.h"

// The tables of the game and their columns. A new column is one entry here.
struct Column {
    QString Name;
    Kind::Rule Rule;
    QString Of = {};
};

struct TableDescription {
    QString Name;
    QList<Column> Columns;  // beside ID, Order, Tag, Enable, CondBody and the designers' own names

    const Column *Find(const QString &column) const;
    static const QList<TableDescription> &All();
    static const TableDescription *Of(const QString &table);
    // Tables that aren't rows of the master data: the small ones with a condition map, the error texts, the townsfolk.
    static bool IsSmall(const QString &table) { return table == "league" || table == "newsprefab" || table == "union"; }
    static bool IsMaster(const QString &table) { return !IsSmall(table) && table != "error" && table != "townsfolk"; }
};

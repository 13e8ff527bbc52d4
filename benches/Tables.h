/*
 * Unpacks the game's tables, repeats their rows and registers the result with Masters, so that a
 * benchmark can see how cost grows with table length. Tables gives packed texts and Load reads
 * them back, in the form in which the game stores them.
 */
#pragma once
#include "ContentStore.h"
#include "Masters.h"
#include "NeoMasterObject.h"

// The game's tables as they were packed, or with every row ten times, each with an ID of its own.
inline QByteArrayList Tables(int times)
{
    QByteArrayList tables;
    const JsonDocument counts(ContentStore::Bytes("master-counts"));
    for (int i = 0; i < counts.Root().Size(); ++i) {
        const NeoMasterObject table = Json::Read<NeoMasterObject>(ContentStore::Bytes(counts.Root().KeyAt(i)));
        NeoMasterObject more = table;
        more.RecordNum *= times;
        more.ValueList.clear();
        for (int column = 0; column < table.ColumnNum; ++column)
            for (int copy = 0; copy < times; ++copy)
                for (int row = 0; row < table.RecordNum; ++row) {
                    // Cells lie column by column: with 3 rows, row 1 of column 2 is cell 1 + 2 * 3
                    // = 7. The loops keep this order for the longer table, so all copies of a
                    // column come before the next column.
                    const QString &cell = table.ValueList[row + column * table.RecordNum];
                    more.ValueList.append(
                        copy && table.KeyList[column] == "ID" ? cell + '-' + QString::number(copy) : cell);
                }
        tables.append(Json::Write(more));
    }
    return tables;
}

inline void Load(const QByteArrayList &tables)
{
    for (const QByteArray &table : tables) {
        QString name;
        const MasterRows rows = NeoMasterObject::ReadMasterList(table, name);
        Masters::AddTable(name, rows);
    }
}

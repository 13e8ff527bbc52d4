/*
 * Turns a delivered table, stored column by column, into one ExMasterData for each row.
 * ReadMasterList notes only where each cell begins in the JSON text, while GetMasterList works on
 * cells already held as text; both end in MakeRows. The rows of a table share one layout, which
 * holds the column names and the packed text.
 */
#include "NeoMasterObject.h"
#include "ContentStore.h"
#include "DebugHelper.h"
#include "ExMasterData.h"

DESCRIBE(NeoMasterObject, FIELDS(TableName, KeyList, ValueList, RecordNum, ColumnNum))

template<class Texts> MasterRows NeoMasterObject::MakeRows(const Texts &cells, const QByteArray &packed) const
{
    // Spare names and cells are let through, missing ones aren't. The product is taken in 64 bits,
    // as two large counts would overflow an int.
    if (RecordNum < 0 || ColumnNum < 0 || KeyList.size() < ColumnNum
        || qint64(cells.size()) < qint64(RecordNum) * ColumnNum) {
        DebugHelper::L("TableName = " + TableName);
        for (int k = 0; k < KeyList.size(); ++k) DebugHelper::L(QString("keylist[%1] = %2").arg(k).arg(KeyList[k]));
        for (int x = 0; x < ValueList.size(); ++x)
            DebugHelper::L(QString("valuelist[%1] = %2").arg(x).arg(ValueList[x]));
        throw ContentError(QString("The table %1 lacks cells: %2 columns and %3 rows with %4 names and %5 cells")
                               .arg(TableName)
                               .arg(ColumnNum)
                               .arg(RecordNum)
                               .arg(KeyList.size())
                               .arg(cells.size())
                               .toStdString());
    }
    static const MasterColumn id("ID");
    const auto layout = std::make_shared<MasterLayout>(KeyList.mid(0, ColumnNum));
    // The cells of a packed table point into this text. The layout shares its buffer, and each row
    // holds the layout, so the pointers stay valid after the caller's copy is gone.
    layout->Packed = packed;
    MasterRows rows;
    rows.reserve(RecordNum);
    for (int i = 0; i < RecordNum; ++i) {
        auto *row = new ExMasterData;
        row->MasterType = TableName;
        row->layout = layout;
        row->cells.reserve(ColumnNum);
        // With 3 rows, row 1 finds column 2 at 1 + 2 * 3 = 7.
        for (int j = 0; j < ColumnNum; ++j) row->cells.emplace_back(cells[i + qsizetype(j) * RecordNum]);
        row->ID = row->GetString(id);
        rows.append(row);
    }
    return rows;
}

MasterRows NeoMasterObject::GetMasterList() const { return MakeRows(ValueList, {}); }

MasterRows NeoMasterObject::ReadMasterList(const QByteArray &json, QString &tableName)
{
    NeoMasterObject table;
    std::vector<const char *> cells;  // where each begins
    JsonReader in(json);
    in.ForMembers([&](std::string_view name) {
        if (name == "TableName") table.TableName = in.TakeText();
        else if (name == "KeyList") Json::ReadFrom(in, table.KeyList);
        else if (name == "RecordNum") Json::ReadFrom(in, table.RecordNum);
        else if (name == "ColumnNum") Json::ReadFrom(in, table.ColumnNum);
        else if (name == "ValueList")
            in.ForElements([&] {
                cells.push_back(in.Rest().data());
                in.Skip();
            });
        else in.Skip();
    });
    in.Finish();
    tableName = table.TableName;
    // The counts are used only now, so the members may come in any order.
    return table.MakeRows(cells, json);
}

#include "NeoMasterObject.h"
#include "ContentStore.h"
#include "DebugHelper.h"
#include "ExMasterData.h"

DESCRIBE(NeoMasterObject, FIELDS(TableName, KeyList, ValueList, RecordNum, ColumnNum))

template<class CellAt> MasterRows NeoMasterObject::MakeRows(qint64 cells, const CellAt &cellAt) const
{
    if (RecordNum < 0 || ColumnNum < 0 || KeyList.size() < ColumnNum || cells < qint64(RecordNum) * ColumnNum) {
        DebugHelper::L("TableName = " + TableName);
        for (int k = 0; k < KeyList.size(); ++k) DebugHelper::L(QString("keylist[%1] = %2").arg(k).arg(KeyList[k]));
        for (qint64 x = 0; x < cells; ++x) DebugHelper::L(QString("valuelist[%1] = %2").arg(x).arg(cellAt(x)));
        throw ContentError(QString("The table %1 lacks cells: %2 columns and %3 rows with %4 names and %5 cells")
                               .arg(TableName).arg(ColumnNum).arg(RecordNum).arg(KeyList.size()).arg(cells).toStdString());
    }
    const auto layout = std::make_shared<MasterLayout>(KeyList.mid(0, ColumnNum));
    MasterRows rows;
    rows.reserve(RecordNum);
    for (int i = 0; i < RecordNum; ++i) {
        auto *row = new ExMasterData;
        row->MasterType = TableName;
        row->layout = layout;
        row->cells.resize(ColumnNum);
        rows.append(row);
    }
    for (int j = 0; j < ColumnNum; ++j)
        for (int i = 0; i < RecordNum; ++i) rows[i]->cells[j].Text = MasterData::WithLineBreaks(cellAt(i + qint64(j) * RecordNum));
    for (ExMasterData *row : std::as_const(rows)) row->ID = row->GetString("ID");
    return rows;
}

MasterRows NeoMasterObject::GetMasterList() const
{
    return MakeRows(ValueList.size(), [&](qint64 index) { return ValueList[index]; });
}

MasterRows NeoMasterObject::ReadMasterList(const QByteArray &json, QString &tableName)
{
    const auto table = Json::Read<NeoMasterObject>(json);
    tableName = table.TableName;
    return table.GetMasterList();
}

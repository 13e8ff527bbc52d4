#include "NeoMasterObject.h"
#include "ContentStore.h"
#include "DebugHelper.h"
#include "ExMasterData.h"

DESCRIBE(NeoMasterObject, FIELDS(TableName, KeyList, ValueList, RecordNum, ColumnNum))

MasterRows NeoMasterObject::GetMasterList() const
{
    const bool complete = RecordNum >= 0 && ColumnNum >= 0 && KeyList.size() >= ColumnNum
                       && ValueList.size() >= qint64(RecordNum) * ColumnNum;
    if (!complete) {
        DebugHelper::L("TableName = " + TableName);
        for (int k = 0; k < KeyList.size(); ++k) DebugHelper::L(QString("keylist[%1] = %2").arg(k).arg(KeyList[k]));
        for (int x = 0; x < ValueList.size(); ++x) DebugHelper::L(QString("valuelist[%1] = %2").arg(x).arg(ValueList[x]));
        throw ContentError(QString("The table %1 lacks cells: %2 columns and %3 rows with %4 names and %5 cells")
                               .arg(TableName).arg(ColumnNum).arg(RecordNum).arg(KeyList.size()).arg(ValueList.size()).toStdString());
    }
    const auto layout = std::make_shared<MasterLayout>(KeyList.mid(0, ColumnNum));
    MasterRows rows;
    rows.reserve(RecordNum);
    for (int i = 0; i < RecordNum; ++i) {
        auto *row = new ExMasterData;
        row->MasterType = TableName;
        row->layout = layout;
        row->cells.resize(ColumnNum);
        for (int j = 0; j < ColumnNum; ++j) row->cells[j].Text = MasterData::WithLineBreaks(ValueList[i + qint64(j) * RecordNum]);
        row->ID = row->GetString("ID");
        rows.append(row);
    }
    return rows;
}

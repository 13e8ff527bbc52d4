#pragma once
#include "Json.h"
#include <QStringList>

class ExMasterData;

// A designer table as it is delivered: the names of the columns, then every cell as text, column by column. The cell of
// row i in column j is ValueList[i + j * RecordNum].
class NeoMasterObject {
public:
    QString TableName;
    QStringList KeyList;
    QStringList ValueList;
    int RecordNum = 0;
    int ColumnNum = 0;
    RECORD

    QList<ExMasterData *> GetMasterList() const;  // new rows, the caller's; raises ContentError without cells
    // The same out of the packed text; each cell is read when the game first asks for it.
    static QList<ExMasterData *> ReadMasterList(const QByteArray &json, QString &tableName);

private:
    template<class Texts> QList<ExMasterData *> MakeRows(const Texts &cells, const QByteArray &packed) const;
};

#pragma once
#include "S.h"
#include "ToolWork.h"

// The movers bring exported sheets into the service: a request for each row, one after another, counted in the log.
// A row that fails is not sent again, and the others go on; one that changes nothing fails, too.
class GSS2DUV_Common : public ToolWork {
public:
    QString fileUsing;  // the sheet's text
    QString Memo;

    QStringList FileRows() const;  // a line feed at the end gives an empty last row
    static QStringList RowValues(const QString &row, QChar splitter) { return row.split(splitter); }
    QList<QStringList> GetToStringsList(QChar splitter) const;
    QStringList GetToStrings() const { return FileRows(); }
    int TotalNum() const { return int(FileRows().size()); }
    template<class T> static T ConvertFromJson(const QString &row) { return S::FromJson<T>(row); }
    template<class T> QList<T> GetToJsonList() const
    {
        QList<T> list;
        for (const QString &row : FileRows()) list.append(ConvertFromJson<T>(row));
        return list;
    }
};

// A mover that counts its replies.
class CountingMover : public GSS2DUV_Common {
public:
    int progress = 0, total = 0;  // total counts skipped rows too

protected:
    bool StartCounting();  // no, and a failure, for an empty sheet
    Replies Counted(const QString &subject);
};

// A banned key in each row.
class GSS2DUV_MoveBan : public CountingMover {
public:
    void _DoMove();
    void DoSendBan(const QString &key);
};

// A player's id first and the paid balance last in each row, with tabs between.
class GSS2DUV_MoveEconomy : public CountingMover {
public:
    QString OperatorTestToken = qEnvironmentVariable("CINDERVAULTS_TEST_TOKEN");
    void _DoMove();
    void DoSendEconomy(const QString &poster, int value);
};

// Each file is a ranking, named after its category: a packed JSON list of entries.
class GSS2DUV_MoveOlderRanking : public GSS2DUV_Common {
public:
    struct File {
        QString Name, Text;
    };
    struct SampleData {
        QString poster, body;  // the body is packed
        qint64 score = 0;
        RECORD
    };
    QList<File> Files;
    void DoMoveOlderRankings();

private:
    static QList<SampleData> UnpackedEntries(const File &file);  // raises for one that can't be read
    void Send(const QString &category, const SampleData &entry);
};

class GSS2DUV_ManualMoveSaveDataFromOlderDUV : public GSS2DUV_Common {
public:
    QString FilePath;
    void DoExport() {}  // the older service is gone
};

struct GSS2DUV_ProjectManager {
    GSS2DUV_MoveBan MoveBan;
    GSS2DUV_MoveEconomy MoveEco;
    GSS2DUV_MoveOlderRanking MoveRank;
};

#pragma once
#include "Masters.h"
#include "NeoMasterObject.h"
#include "Random.h"
#include "ServerTimeManager.h"
#include <gmock/gmock.h>

// Cases on tables of a few rows, written where they are tested:
//
//   Add("skill", {"ID;Order;Tag", "SK1;2;learn", "SK2;1;"});
class SmallTables : public testing::Test {
protected:
    void SetUp() override { Masters::Clear(); }
    void TearDown() override
    {
        Masters::Clear();
        Random::Reset();
        ServerTimeManager::Reset();
    }

    static NeoMasterObject Table(const QString &name, const QStringList &lines)
    {
        NeoMasterObject table;
        table.TableName = name;
        table.KeyList = lines.first().split(';');
        table.ColumnNum = int(table.KeyList.size());
        table.RecordNum = int(lines.size()) - 1;
        for (int column = 0; column < table.ColumnNum; ++column)
            for (int row = 1; row < lines.size(); ++row) table.ValueList.append(lines[row].split(';').value(column));
        return table;
    }
    static void Add(const QString &name, const QStringList &lines)
    {
        Masters::AddTable(name, Table(name, lines).GetMasterList());
    }

    // The clock at a Japan-time reading.
    static void SetNow(const char *japanTime)
    {
        ServerTimeManager::SetServerStartTime(DateTime::Parse(japanTime)->AddHours(-9).Marked(DateTime::Kind::Utc));
    }

    static std::string Ids(const MasterRows &rows)
    {
        QStringList ids;
        for (const ExMasterData *row : rows) ids.append(row ? row->ID : "-");
        return ids.join(' ').toStdString();
    }
    static std::string Id(const ExMasterData *row) { return row ? row->ID.toStdString() : "none"; }
};

// Counts what the log was told while it lives.
class Warnings {
public:
    Warnings()
    {
        count = 0;
        before = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &where, const QString &text) {
            if (type == QtWarningMsg) ++count;
            if (type == QtCriticalMsg) before(type, where, text);
        });
    }
    ~Warnings() { qInstallMessageHandler(before); }
    static int Count() { return count; }

private:
    static inline int count;
    static inline QtMessageHandler before;
};

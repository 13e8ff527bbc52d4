#include "L.h"
#include "Masters.h"
#include "Run.h"
#include "StoredCharaData.h"

// ---- statistics

void StoredCharaData::AddStatisticValue(const QString &key, double amount)
{
    if (!Statistic) Statistic = std::make_shared<StoredCharaStatisticData>();
    Statistic->AddValue(key, amount);
}

void StoredCharaData::SetMaxStatisticValue(const QString &key, double amount)
{
    if (!Statistic) Statistic = std::make_shared<StoredCharaStatisticData>();
    Statistic->SetMaxValue(key, amount);
}

// ---- the battle log, newest first

void StoredCharaData::AddBattleLogList(const QString &title, const QString &body)
{
    auto entry = std::make_shared<StoredBattleLogData>();
    entry->Title = title;
    entry->Body = body;
    if (!Run::LastCause.isEmpty()) entry->Body += "\n" + L::Z("(" + std::exchange(Run::LastCause, "") + ")", 12);
    BattleLogList.prepend(entry);
    SetBattleLogListMaxNum();
}

void StoredCharaData::AddBlankBattleLogList()
{
    auto entry = std::make_shared<StoredBattleLogData>();
    entry->IsBlank = true;
    BattleLogList.prepend(entry);
    SetBattleLogListMaxNum();
}

void StoredCharaData::SetBattleLogListMaxNum()
{
    const int most = Masters::Values.BattleLogMaxNum;
    if (BattleLogList.size() > most) BattleLogList.resize(most);
}

// ---- the other logs, oldest first

void StoredCharaData::AddCharaLog(int key, const QString &masterID, int number)
{
    auto row = std::make_shared<StoredCharaLogRowData>();
    row->EventKey = key;
    row->MasterID = masterID;
    row->MasterNo = number;
    CharaLogs.append(row);
    const qsizetype surplus = CharaLogs.size() - Masters::Values.BattleLogMaxNum;
    if (surplus > 0) CharaLogs.remove(0, surplus);
}

void StoredCharaData::AddAdventureLog(const QString &text)
{
    AdvLog.Gain(text);
    AdvLog.Limit(Masters::Values.CharaAdventureLogNumMax);
}

#include "L.h"
#include "MasterQuery.h"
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

std::shared_ptr<StoredCharaData::StoredCharaLogRowData> StoredCharaData::StoredCharaLogRowData::NewInstance(
    int key, const QString &masterID, int number)
{
    auto row = std::make_shared<StoredCharaLogRowData>();
    row->EventKey = key;
    row->MasterID = masterID;
    row->MasterNo = number;
    return row;
}

QString StoredCharaData::StoredCharaLogRowData::CharaLogBody() const
{
    const ExMasterData *row = Masters::GetByID(MasterID);
    return row ? L::F(L::S("TEXT_BODY_CHR_LOG_TYPE_" + QString::number(EventKey)), row->DispName(), MasterNo) : "";
}

void StoredCharaData::AddCharaLog(int key, const QString &masterID, int number)
{
    CharaLogs.append(StoredCharaLogRowData::NewInstance(key, masterID, number));
    const qsizetype surplus = CharaLogs.size() - Masters::Values.BattleLogMaxNum;
    if (surplus > 0) CharaLogs.remove(0, surplus);
}

void StoredCharaData::AddAdventureLog(const QString &text)
{
    AdvLog.Gain(text);
    AdvLog.Limit(Masters::Values.CharaAdventureLogNumMax);
}

// ---- the numbers of a fallen adventurer

QString StoredCharaData::GetAllLogForDefeat() const
{
    struct Line {
        const char *Format;
        QStringList Keys;
    };
    // clang-format off
    static const Line lines[] = {
        {"Damage : {0:N0}(Max: {1:N0} , Rooms: {2:N0})\n", {"DAMAGETOTAL", "DAMAGEMAX", "ROOMNUM"}},
        {"Kill: {0:N0}(Boss: {1:N0} , Conquest: {2:N0} , \nDisaster: {3:N0} , Corpse: {4:N0})\n",
         {"KILLTOTAL", "KILLBOSS", "KILLCONQUEST", "KILLDISASTER", "KILLPCORPSE"}},
        {"Pick: {0:N0}(Item: {1:N0} , Skill: {2:N0} ,\n Event: {3:N0} , Legendary: {4:N0})\n",
         {"PICKTOTAL", "PICKITEM", "PICKSKILL", "PICKEVENT", "PICKLEGEND"}},
        {"Skill: {0:N0} (Used: {1:N0})\n", {"USESKILLNUM", "USEDSKILLNUM"}},
        {"Hit: {0:N0} (Taken: {1:N0})\n", {"HITNUM", "TAKEHITNUM"}},
        {"Buff: {0:N0}\n", {"BUFFNUM"}},
        {"Debuff: {0:N0} (Taken: {1:N0})\n", {"DEBUFFNUM", "TAKEDEBUFFNUM"}},
        {"Miss: {0:N0} , Avoid: {1:N0} , Parry: {2:N0} , Resist: {3:N0}\n", {"MISSNUM", "AVOIDNUM", "PARRYNUM", "RESISTNUM"}},
    };
    // clang-format on
    QString told;
    for (const Line &line : lines) {
        QStringList amounts;
        for (const QString &key : line.Keys)
            amounts.append(TextFormat::Number(Statistic ? Statistic->GetValue(key) : 0));
        told += TextFormat::Fill(line.Format, amounts);
    }
    return L::CL(told, "FF0");
}

// ---- missions of this run alone

void StoredCharaData::AddSubMissions(const ExMasterData *mission) { SubMissions.AddNew(mission); }

void StoredCharaData::AddSubQuestOnInit()
{
    const ExMasterData *dungeon = ThisDungeon();
    const auto isForIt = [dungeon](const ExMasterData *mission) {
        if (mission->HasTag("Whole")) return true;
        if (!dungeon) return false;
        return mission->HasTag(dungeon->ID) || (mission->HasTag("SEDungeon") && dungeon->HasTag("SEDungeon"))
            || (mission->HasTag("LeagueDungeon") && dungeon->HasTag("LeagueDungeon"));
    };
    for (const ExMasterData *mission : MasterQuery::AvailableSubQuestList())
        if (isForIt(mission)) AddSubMissions(mission);
}

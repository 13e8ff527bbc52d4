#include "DateHelper.h"
#include "DebugHelper.h"
#include "ExMasterData.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "NumberEx.h"
#include "Run.h"
#include "ServerTimeManager.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "UserData.h"

namespace {

// The trigger of a mission, "Kill-Enemy-EN000001": a word and what it is about.
struct Task {
    const ExMasterData &Mission;
    QStringList Parts;

    int Count() const { return int(Parts.size()); }
    QString Part(int index) const { return Parts.value(index, ""); }
    const ExMasterData *Row(int index) const { return Masters::GetByID(Part(index)); }
    QString Name(int index) const
    {
        const ExMasterData *row = Row(index);
        return row ? row->DispName() : QString("");
    }
    QString Needed() const { return TextFormat::Number(Mission.NeedTriggerValue()); }
    QString Times(const QString &text) const { return text + ' ' + Needed() + '+'; }
};

const QString cond = "DC-Mission-Cond-";

QString UseOf(const Task &t)
{
    return t.Count() >= 2 && t.Row(1) ? L::S(cond + t.Part(0), t.Name(1), t.Needed()) : t.Mission.DispDesc();
}

QString JobScore(const Task &t)
{
    return t.Count() == 3 ? L::S(cond + t.Part(0), t.Name(1), t.Part(2)) : t.Mission.DispDesc();
}

QString ClearJobFloor(const Task &t)
{
    if (t.Count() == 4) return L::S(cond + "ClearJobFloor4", t.Name(2), t.Name(1), t.Part(3));
    return t.Count() == 3 ? L::S(cond + "ClearJobFloor3", t.Name(1), t.Part(2)) : QString("");
}

QString EnterFloor(const Task &t)
{
    static const QSet<QString> calendars{"Season", "Week1", "Week2"};
    if (t.Count() == 2) return L::S(cond + "EnterFloor2", t.Part(1));
    if (t.Count() != 3) return "";
    return calendars.contains(t.Part(1)) ? L::S(cond + "EnterFloor-" + t.Part(1), t.Part(2))
                                         : L::S(cond + "EnterFloor3", t.Name(1), t.Part(2));
}

QString EnterTimedFloor(const Task &t)
{
    if (t.Count() == 3) return L::S("DC-" + t.Part(0) + "-Jobs", t.Name(1), t.Part(2));
    return t.Count() == 2 ? L::S("DC-" + t.Part(0), t.Part(1)) : QString("");
}

QString Kill(const Task &t)
{
    static const QSet<QString> kinds{"FloorBoss", "Monster", "Disaster"};
    if (kinds.contains(t.Part(1))) return t.Times(L::S(cond + "Kill-" + t.Part(1)));
    if (t.Part(1) != "Enemy") return t.Mission.DispDesc();
    if (t.Count() == 4) return L::S(cond + "Kill-Enemy4", t.Name(3), t.Name(2));
    return t.Count() == 3 ? L::S(cond + "Kill-Enemy3", t.Name(2)) : QString("");
}

QString EnterRoom(const Task &t) { return t.Times(L::S(cond + "EnterRoom", L::S("NM-RoomColor-" + t.Part(1)))); }

QString EnterRoomState(const Task &t)
{
    const ExMasterData *state = MasterQuery::GetRoomStateByOrder(NumberEx::SafeIntParse(t.Part(1)));
    return t.Times(L::S(cond + "EnterRoomState", state ? state->DispName() : QString("")));
}

QString GainSP(const Task &t) { return t.Times(L::S(cond + "GainSP")); }
QString Death(const Task &t) { return t.Row(1) ? L::S(cond + "Death", t.Name(1)) : t.Mission.DispDesc(); }
QString Score(const Task &t)
{
    return t.Count() == 2 ? L::S(cond + "Score2", t.Name(1), t.Needed()) : L::S(cond + "Score1", t.Needed());
}
QString Versus(const Task &t)
{
    return t.Count() == 2 && t.Part(1) == "WinNum" ? L::S(cond + "Versus-WinNum2") : t.Mission.DispDesc();
}

QString Equip(const Task &t)
{
    static const QSet<QString> kinds{"Accessory", "Armor", "Legendary", "Weapon"};
    if (kinds.contains(t.Part(1))) return t.Times(L::S(cond + "Equip-" + t.Parts.last()));
    if (t.Part(1) != "Param") return t.Mission.DispDesc();
    const ExMasterData *effect = MasterQuery::GetParamByKey(t.Part(2));
    return t.Times(L::S(cond + "Equip-Param", effect ? effect->DispName() : QString("")));
}

QString GainedFreeVal(const Task &t)
{
    DebugHelper::L("GetMissionDesc().GainedFreeVal " + t.Part(1));
    return t.Row(1) ? L::S("DC-Collect-Body", t.Name(1), t.Needed()) : t.Mission.DispDesc();
}

using Describe = QString (*)(const Task &);
const QHash<QString, Describe> &Tasks()
{
    // clang-format off
    static const QHash<QString, Describe> tasks{
        {"JobScore", JobScore},
        {"UseSkill", UseOf},
        {"UseCampItem", UseOf},
        {"ClearJobFloor", ClearJobFloor},
        {"EnterFloor", EnterFloor},
        {"EnterSeasonFloor", EnterTimedFloor},
        {"EnterWeekFloor", EnterTimedFloor},
        {"EnterLeagueFloor", EnterTimedFloor},
        {"Kill", Kill},
        {"EnterRoom", EnterRoom},
        {"EnterRoomState", EnterRoomState},
        {"GainSP", GainSP},
        {"Death", Death},
        {"Score", Score},
        {"TotalScore", Score},
        {"Versus", Versus},
        {"Equip", Equip},
        {"GainedFreeVal", GainedFreeVal},
    };
    // clang-format on
    return tasks;
}

bool IsSubMission(const ExMasterData &mission) { return mission.HasTag("CharaSub") || mission.HasTag("SubQuest"); }

// What was counted so far: sub-missions belong to the adventurer on its run, the others to the player.
std::optional<double> Progress(const ExMasterData &mission, bool ofAdventurer)
{
    const auto in = [&](const StoredTriggeredMasterData &record) {
        const auto found = record.Values.find(mission.ID);
        return found == record.Values.end() ? std::nullopt : std::optional<double>(found->second);
    };
    if (mission.NeedTriggerValue() <= 1) return {};
    if (!IsSubMission(mission)) return UserData::ThisData() ? in(UserData::ThisData()->Missions) : std::nullopt;
    return ofAdventurer && Run::CurrentChara ? in(Run::CurrentChara->SubMissions) : std::nullopt;
}

// Shown when it comes within a year.
QString EndDate(const DateTime &end)
{
    const DateTime now = ServerTimeManager::Now();
    if (end >= now.AddDays(365)) return "";
    const QString date = DateHelper::GetDateString(ServerTimeManager::ToUniversal(end));
    return L::CL(L::C(" (～", date, " ", L::CL(DateHelper::TimeDiff(end, now), "F99"), ")"), "F90");
}

QString RewardLine(const ExMasterData &mission)
{
    return "\n→" + L::CL(mission.NewRewardBody(1), mission.NewRewardColor());
}
}

QString ExMasterData::GetMissionDesc() const
{
    const Task task{*this, TriggerKey().split('-')};
    const auto describe = Tasks().constFind(task.Part(0));
    return describe == Tasks().constEnd() ? L::S(cond + task.Part(0)) : (*describe)(task);
}

QString ExMasterData::GetMissionHeader() const
{
    const bool season = HasTag("Season");
    struct Kind {
        bool Is;
        const char *Word, *Color;
    };
    // clang-format off
    const Kind kinds[] = {
        {HasTag("Special"), "WORD_NAME_MISSION_TYPE_SPECIAL", "FB0"},
        {HasTag("SubQuest"), "WORD_NAME_MISSION_TYPE_SUBQUEST", "F0F"},
        {ParentID() == "Main" && !season, "WORD_NAME_MISSION_TYPE_MAIN", "FF0"},
        {ParentID() == "Daily", "WORD_NAME_MISSION_TYPE_DAILY", "0F0"},
        {ParentID() == "Weekly", "WORD_NAME_MISSION_TYPE_WEEKLY", "0F0"},
        {true, nullptr, "FFF"},
    };
    // clang-format on
    const Kind &kind = *std::find_if(std::begin(kinds), std::end(kinds), [](const Kind &each) { return each.Is; });
    QStringList words;
    if (season) words.append(L::S("WORD_NAME_MISSION_TYPE_SEASON"));
    if (season && HasTag("Special")) words.append(L::S("WD-Short-SeasonPass"));
    if (kind.Word) words.append(L::S(kind.Word));
    if (Repeatable()) words.append(L::S("WORD_NAME_MISSION_TYPE_REPEAT"));
    words.removeDuplicates();
    return words.isEmpty() ? QString("") : L::CL('[' + words.join('/') + ']', season ? "0FF" : kind.Color);
}

QString ExMasterData::GetMissionValueProgression(bool sublist) const
{
    const auto value = Progress(*this, sublist);
    if (!value) return "";
    const QString count = L::F("{0}/{1}", TextFormat::Number(*value, "0"), TextFormat::Number(NeedTriggerValue(), "0"));
    return L::F("<size=10>{1}\n{0}</size>", TextFormat::Number(*value / NeedTriggerValue(), "0.00%"), count);
}

QString ExMasterData::GetMissionValueRate() const
{
    const auto value = Progress(*this, true);
    return value ? L::F("{0}/{1}", *value, NeedTriggerValue()) : QString("");
}

QString ExMasterData::GetMissionTagIcons(bool sublist) const
{
    QString tags;
    if (HasTag("Special")) tags += L::CL("SP", "FB0");
    if (HasTag("Season")) tags += L::CL("SS", "0FF");
    if (ParentID() == "Weekly") tags += L::CL("WK", "0F0");
    if (HasTag("SubQuest")) tags += L::CL("SB", "F0F");
    if (HasTag("SubQuest") && !OnceOnly()) tags += L::CL("∞", "F0F");
    if (Repeatable()) tags += L::CL("∞", "FF0");
    return L::Z(GetMissionValueProgression(sublist) + '\n' + tags, 14);
}

QString ExMasterData::GetMissionListBody() const
{
    const ExMasterData *span = EnableSpan();
    return L::Z(GetMissionDesc() + (span ? EndDate(span->UniversalSpanTo()) : QString()) + RewardLine(*this), 14);
}

QString ExMasterData::GetMissionHelpDetail() const
{
    const ExMasterData *span = EnableSpan();
    return L::C(GetMissionHeader(), "\n", GetMissionDesc(), "\n", GetMissionValueRate(),
        span ? EndDate(span->UniversalSpanTo()) : QString(), RewardLine(*this));
}

QString ExMasterData::GetMissionListFilterBody() const
{
    return L::C(GetMissionHeader(), GetMissionDesc(), "→", NewRewardBody(1));
}

QString ExMasterData::GetMissionIcon() const
{
    const bool repeats = ParentID() == "Daily" || ParentID() == "Weekly";
    return L::S(HasTag("Season")    ? "WORD_IMAGE_MISSION_TYPE_SEASON"
                : HasTag("Special") ? "WORD_IMAGE_MISSION_TYPE_SPECIAL"
                : repeats           ? "WORD_IMAGE_MISSION_TYPE_DAILY"
                                    : "WORD_IMAGE_MISSION_TYPE_MAIN");
}

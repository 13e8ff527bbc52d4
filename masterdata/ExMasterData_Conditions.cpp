#include "DebugHelper.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "ExMasterData_Parsed.h"
#include "Masters.h"
#include "NumberEx.h"
#include "N.h"
#include "Run.h"
#include "ServerTimeManager.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "UserData.h"

using Condition = ExMasterData::Parsed::Condition;

namespace {

// What stands behind the comma, and what happens when it is no number.
enum Value { Any, Strict, Lenient };  // Strict raises an error, with Lenient the condition holds
// What has to be there; without it the condition fails before the value is looked at.
enum Needs { Nothing, Adventurer, Dungeon };

struct Rule {
    Value V = Any;
    Needs Where = Nothing;
    bool (*Holds)(const Condition &);
};

StoredCharaData &Chara() { return *Run::CurrentChara; }
StoredUserData2 &Save() { return *UserData::ThisData(); }
bool IsRow(const QString &id) { return Masters::GetByID(id) != nullptr; }

bool IsFloorTheme(const Condition &c)
{
    const ExMasterData *wanted = Masters::GetByID(c.Sub);
    const ExMasterData *theme = Chara().CurrentFloorTheme ? Chara().CurrentFloorTheme->ThisMaster() : nullptr;
    if (!wanted || !theme) return false;
    if (DebugHelper::CanUse)
        DebugHelper::L(
            "Cond.FloorTheme " + wanted->DispName() + ' ' + wanted->ID + ' ' + theme->DispName() + ' ' + theme->ID);
    return theme == wanted;
}

bool IsLastDigitOfWeek(const Condition &c)
{
    const int day = ServerTimeManager::CurrentSystemWeekStartDay().Day();
    DebugHelper::L("[191112 WD0] value=" + c.Text);
    DebugHelper::L("[191112 WD0] day=" + QString::number(day));
    DebugHelper::L("[191112 WD0] day01=" + QString::number(day % 10));
    return c.Text == QString::number(day % 10);
}

bool Always(const Condition &) { return true; }
bool Never(const Condition &) { return false; }

const QHash<QString, Rule> &Rules()
{
    using C = const Condition &;
    // clang-format off
    static const QHash<QString, Rule> rules{
        // the player's records, keys and finds
        {"BestScore", {Lenient, Nothing, [](C c) { return UserData::FreeVal("BestScore") >= c.Number; }}},
        {"MaxFloor", {Lenient, Nothing, [](C c) { return UserData::FreeVal("ClearedFloorMax") >= c.Number; }}},
        {"FreeValL", {Strict, Nothing, [](C c) { return UserData::FreeVal(c.Sub) <= c.Number; }}},
        {"FreeValG", {Strict, Nothing, [](C c) { return UserData::FreeVal(c.Sub) >= c.Number; }}},
        {"StrKeyH", {Any, Nothing, [](C c) { return UserData::HasStrKey(c.Text); }}},
        {"StrKeyN", {Any, Nothing, [](C c) { return !UserData::HasStrKey(c.Text); }}},
        {"Mission",
         {Any, Nothing, [](C c) { return UserData::ThisData() && Save().Missions.Finished.contains(c.Text); }}},
        {"Killed", {Any, Nothing, [](C c) { return UserData::HasEnemyToDict(c.Text); }}},
        {"PossSkillDict", {Any, Nothing, [](C c) { return UserData::HasSkillToDict(c.Text); }}},
        {"PossLegendary", {Any, Nothing, [](C c) { return UserData::HasLegendary(c.Text); }}},
        {"PossJob", {Any, Nothing, [](C c) { return IsRow(c.Text) && UserData::HasJob(c.Text); }}},
        {"NoPossJob", {Any, Nothing, [](C c) { return !IsRow(c.Text) || !UserData::HasJob(c.Text); }}},
        {"PossAmulet", {Any, Nothing, [](C c) { return UserData::HasAmulet(c.Text); }}},
        {"NoPossAmulet", {Any, Nothing, [](C c) { return !UserData::HasAmulet(c.Text); }}},
        {"PossFood", {Any, Nothing, [](C c) { return UserData::HasFood(c.Text); }}},
        {"NoPossFood", {Any, Nothing, [](C c) { return !UserData::HasFood(c.Text); }}},
        {"PossSkin", {Any, Nothing, [](C c) { return IsRow(c.Text) && UserData::HasSkin(c.Text); }}},
        {"NoPossSkin", {Any, Nothing, [](C c) { return !IsRow(c.Text) || !UserData::HasSkin(c.Text); }}},
        {"ClearDungeon", {Any, Nothing, [](C c) { return UserData::IsDungeonCleared(c.Text); }}},
        {"UserID", {Any, Nothing, [](C c) { return UserData::UserID() == c.Text; }}},
        // currencies; points of a season that isn't there are 0
        {"SeasonPointL", {Strict, Nothing, [](C c) { return c.Points(UserData::CurrentSeasonPoint) <= c.Number; }}},
        {"SeasonPointG", {Strict, Nothing, [](C c) { return c.Points(UserData::CurrentSeasonPoint) >= c.Number; }}},
        {"TSeasonPointL", {Strict, Nothing, [](C c) { return c.Points(UserData::TotalSeasonPoint) <= c.Number; }}},
        {"TSeasonPointG", {Strict, Nothing, [](C c) { return c.Points(UserData::TotalSeasonPoint) >= c.Number; }}},
        {"SumSS", {Lenient, Nothing, [](C c) { return UserData::CurrentSoulstone() >= c.Number; }}},
        {"SumGS", {Lenient, Nothing, [](C c) { return UserData::GoldenShard().Current() >= c.Number; }}},
        {"SumFoD", {Lenient, Nothing, [](C c) { return UserData::FoD().Current() >= c.Number; }}},
        {"GainedSoulstone", {Lenient, Nothing, [](C c) { return Save().Soulstone.gain < c.Number; }}},
        // capacities
        {"CharaCapMax", {Lenient, Nothing, [](C c) { return UserData::CHARA_NUM_MAX() < c.Number; }}},
        {"PartsCapMax", {Lenient, Nothing, [](C c) { return UserData::LAB_NUM_MAX() < c.Number; }}},
        {"BargainNum", {Lenient, Nothing, [](C c) { return UserData::BargainStockNum() < c.Number; }}},
        {"PossContractLimit", {Lenient, Nothing, [](C c) { return UserData::PossContractLimit() < c.Number; }}},
        {"DetentionMax", {Any, Nothing, [](C c) { return UserData::TempJailMax() < c.Whole(); }}},
        {"JailMax", {Any, Nothing, [](C c) { return UserData::JailMax() < c.Whole(); }}},
        {"CMarketMax", {Any, Nothing, [](C c) { return UserData::CorpseMarketLineupMax() < c.Whole(); }}},
        {"TradeinMax", {Any, Nothing, [](C c) { return UserData::TradeinCorpseLineupMax() < c.Whole(); }}},
        {"AdvPresetMax", {Any, Nothing, [](C c) { return UserData::AdventurePresetMax() < c.Whole(); }}},
        {"FreeLab", {Lenient, Nothing, [](C c) { return (c.Number > 0) == UserData::EnableFreeLab(); }}},
        {"LabSet", {Any, Nothing, [](C c) { return (c.Whole() < 1) == UserData::BuyableMaxNumLabSet(); }}},
        {"HasFHunt", {Strict, Nothing, [](C c) { return (c.Number > 0) == (Save().SeedForFriendHunt > 0); }}},
        // the adventurer on its run
        {"CFreeVal", {Strict, Adventurer, [](C c) { return Chara().FreeVals.Amount(c.Sub) == c.Number; }}},
        {"CFreeValL", {Strict, Adventurer, [](C c) { return Chara().FreeVals.Amount(c.Sub) <= c.Number; }}},
        {"CFreeValG", {Strict, Adventurer, [](C c) { return Chara().FreeVals.Amount(c.Sub) >= c.Number; }}},
        {"CStrKeyH", {Any, Adventurer, [](C c) { return Chara().FreeKeys.Has(c.Text); }}},
        {"CStrKeyN", {Any, Adventurer, [](C c) { return !Chara().FreeKeys.Has(c.Text); }}},
        {"CharaParamL",
         {Strict, Adventurer,
          [](C c) { return Chara().CharaBattler && Chara().CharaBattler->PVal(c.Sub) <= c.Number; }}},
        {"CharaParamG",
         {Strict, Adventurer,
          [](C c) { return Chara().CharaBattler && Chara().CharaBattler->PVal(c.Sub) >= c.Number; }}},
        // its dungeon
        {"CurrentFloorL", {Lenient, Dungeon, [](C c) { return Chara().CurrentFloor <= c.Number; }}},
        {"CurrentFloorG", {Lenient, Dungeon, [](C c) { return Chara().CurrentFloor >= c.Number; }}},
        {"DungeonValueL", {Lenient, Dungeon, [](C c) { return Chara().ThisDungeonValue(c.Sub) <= c.Number; }}},
        {"DungeonValueG", {Lenient, Dungeon, [](C c) { return Chara().ThisDungeonValue(c.Sub) >= c.Number; }}},
        {"C-Dungeon", {Any, Dungeon, [](C c) { return Chara().ThisDungeon()->ID == c.Text; }}},
        {"SE-Dungeon",
         {Any, Dungeon,
          [](C) { return Chara().ThisDungeonValue("SeasonPoint") > 0 && Chara().ThisDungeon()->IsActiveNow(); }}},
        {"FloorTheme", {Any, Dungeon, IsFloorTheme}},
        // clock, device and chance
        {"Weekday", {Any, Nothing, [](C c) { return ServerTimeManager::CurrentSystemDay().DayOfWeek() == c.Whole(); }}},
        {"WD0", {Any, Nothing, IsLastDigitOfWeek}},
        {"Online", {Any, Nothing, [](C c) { return (c.Whole() >= 1) == DeployManager::HasInternet(); }}},
        {"Platform", {Any, Nothing, [](C c) { return DeployManager::PlatformName() == c.Text; }}},
        {"Dice", {Strict, Nothing, [](C c) { return N::Dice(0, 100) >= c.Number; }}},
        {"!Dice", {Strict, Nothing, [](C c) { return N::Dice(0, 100) < c.Number; }}},
        {"IsAndroid", {Any, Nothing, Always}},
        {"IsMobile", {Any, Nothing, Always}},
        {"OpenedVersus", {Any, Nothing, Always}},
        {"UsedJob", {Any, Nothing, Always}},
        {"IsWeb", {Any, Nothing, Never}},
        {"IsIOS", {Any, Nothing, Never}},
        {"IsPCWin", {Any, Nothing, Never}},
        {"False", {Any, Nothing, Never}},
    };
    // clang-format on
    return rules;
}

const Rule unknown{Any, Nothing, Always};
// "FreeFlg…" is the name of a free value itself, or stands before ":" and the name.
const Rule freeFlag{Lenient, Nothing, [](const Condition &c) { return UserData::GetFreeValue(c.Sub) > c.Number; }};

Condition Parse(const QStringList &pieces)
{
    const QString &keyPart = pieces[0];
    const bool hasSub = keyPart.contains(':');
    Condition condition;
    condition.Text = pieces.value(1);
    condition.Sub = hasSub ? keyPart.section(':', -1) : "";
    condition.IsNumber = TextFormat::ParseNumber(condition.Text, condition.Number, true);
    if (keyPart.size() > 7 && keyPart.startsWith("FreeFlg")) {
        condition.Test = &freeFlag;
        if (!hasSub) condition.Sub = keyPart;
    } else {
        const auto rule = Rules().constFind(keyPart.section(':', 0, 0));
        condition.Test = rule == Rules().constEnd() ? &unknown : &*rule;
    }
    return condition;
}

}

int Condition::Whole() const { return NumberEx::SafeIntParse(Text); }

double Condition::Points(double (*of)(const ExMasterData *)) const
{
    const ExMasterData *season = Masters::GetByID(Sub);
    return season ? of(season) : 0;
}

bool Condition::Holds() const
{
    const Rule &rule = *static_cast<const Rule *>(Test);
    if (rule.Where != Nothing && !Run::CurrentChara) return false;
    if (rule.Where == Dungeon && !Run::CurrentChara->ThisDungeon()) return false;
    if (!IsNumber && rule.V == Lenient) return true;
    if (!IsNumber && rule.V == Strict)
        throw FormatError("A condition needs a number, not \"" + Text.toStdString() + '"');
    return rule.Holds(*this);
}

bool ExMasterData::IsInCond(const MasterColumn &key) const
{
    const QString &cell = GetString(key);
    if (cell.isEmpty() || cell == u"[]") return true;
    auto &conditions = Cache().Conditions;
    auto found = conditions.find(key.Index);
    if (found == conditions.end()) {
        std::vector<Condition> parsed;
        for (const QStringList &pieces : JsonStringArrayList(key)) parsed.push_back(Parse(pieces));
        found = conditions.emplace(key.Index, std::move(parsed)).first;
    }
    for (const Condition &condition : found->second)
        if (!condition.Holds()) return false;
    return true;
}

bool ExMasterData::IsViewCond() const
{
    static const MasterColumn column("ViewCond");
    return IsInCond(column);
}

// Where a designer's breakpoint goes: the validator's findings end here.
static void CheckAssertOutput(bool holds, const QString &failure) {}
static void CheckAssertOutputNotNull(const void *found, const QString &failure) {}

void ExMasterData::CheckValidCond(const MasterColumn &key) const
{
    QList<QStringList> conditions;
    try {
        conditions = JsonStringArrayList(key);
    } catch (const JsonError &error) {
        throw JsonError("Failed to check CondBody! @" + ID.toStdString() + ' ' + error.what());
    }
    static const QStringList hideOnceOwned{"NoPossJob", "NoPossAmulet", "NoPossSkin", "NoPossFood"};
    const auto failed = [&](const QString &text) { return QString("[Failed] %1.%2: %3").arg(MasterType, ID, text); };
    for (const QStringList &pieces : conditions) {
        const Condition c = Parse(pieces);
        const QString name = pieces[0].section(':', 0, 0);
        CheckAssertOutput(c.Test != &unknown, failed("Invalid Cond " + pieces[0] + ' ' + c.Text));
        if (hideOnceOwned.contains(name)) {
            CheckAssertOutput(c.Text == RewardMasterID(), failed("Unmatch cmid @" + c.Text));
            CheckAssertOutputNotNull(Masters::GetByID(c.Text), failed("Can not find cmid @" + c.Text));
        } else if (name == "FloorTheme") {
            CheckAssertOutputNotNull(Masters::GetByID(c.Sub), failed(ID + " has invalid cmid " + c.Sub + '@' + name));
        }
    }
}

MasterRows Masters::GetAllEnables(const QString &table)
{
    static const MasterColumn condition("CondBody");
    return GetByCond(table, [](const ExMasterData *row) { return row->IsActiveNow() && row->IsInCond(condition); });
}

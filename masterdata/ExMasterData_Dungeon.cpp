#include "BrackwellCommonException.h"
#include "ExMasterData.h"
#include "ExMasterData_Parsed.h"
#include "L.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "NumberEx.h"
#include "PossItems.h"
#include "RunConstants.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "S.h"
#include "UserData.h"
#include "N.h"

static int Add(int seed, int more) { return int(quint32(seed) + quint32(more)); }  // seeds wrap around

// ---- values that switch run rules on

double ExMasterData::DungeonValue(const QString &key) const
{
    auto &values = Cache().Values;
    if (!values) {
        static const MasterColumn column("DataJson");
        values.emplace();
        for (const QStringList &pieces : JsonStringArrayList(column))
            if (pieces.size() == 2 && !values->contains(pieces[0]))
                values->insert(pieces[0], NumberEx::SafeDoubleParse(pieces[1]));
    }
    return values->value(key);
}

PossItems ExMasterData::AllDungeonValue(std::optional<int> seedOfRun) const
{
    PossItems values;
    const bool isSeeded = DungeonValue("UseSeed") > 0;
    if (isSeeded && seedOfRun) values = ThisDungeonValueListForHunt(*seedOfRun);
    else if (isSeeded && DungeonValue("Week") > 0)
        values = ThisDungeonValueListForHunt(UserData::SeedForWeeklyDungeon(DungeonValue("Week") >= 2));
    else if (isSeeded && DungeonValue("IsHunt") > 0) values = ThisDungeonValueListForHunt(UserData::GetSeedForMyHunt());
    else if (isSeeded && DungeonValue("IsFHunt") > 0)
        values = ThisDungeonValueListForHunt(UserData::ThisData()->SeedForFriendHunt);
    for (const QStringList &pieces : JsonStringArrayList("DataJson"))  // of its own a seeded one has the first states
        if (pieces.size() == 2 && (!isSeeded || pieces[0].startsWith("DefStat:")))
            values.Gain(pieces[0], NumberEx::SafeDoubleParse(pieces[1]));
    return values;
}

// A seeded dungeon has one of the five modifiers that go by the draw modulo 5, and one of the three modulo 3.
double ExMasterData::ThisDungeonValueForHunt(int seed, const QString &key) const
{
    struct Modifier {
        int Modulo, Rest, PerRank;
    };
    static const QHash<QString, Modifier> modifiers{
        {"BossAcid", {5, 0, 20}},
        {"TempRemoveTurn", {5, 1, 1}},
        {"EnemyAcid", {5, 2, 4}},
        {"Exp", {5, 3, 15}},
        {"MoveCD+", {5, 4, 1}},
        {"Change", {3, 0, 20}},
        {"RoomFill", {3, 1, 20}},
        {"Stun", {3, 2, 1}},
    };
    const auto modifier = modifiers.constFind(key);
    if (modifier == modifiers.constEnd()) return DungeonValue(key);
    const int draw = N::SeedRand(Add(seed, RunConstants::SEED_ADD_FOR_DUNGEON_VALUE), 0, 100);
    return draw % modifier->Modulo == modifier->Rest ? Rank() * modifier->PerRank : 0;
}

PossItems ExMasterData::ThisDungeonValueListForHunt(int seed) const
{
    PossItems values;
    for (const char *key : {"BossAcid", "Change", "EnemyAcid", "Exp", "MoveCD+", "RoomFill", "Stun", "TempRemoveTurn"})
        if (const double value = ThisDungeonValueForHunt(seed, key); value > 0) values.Gain(key, value);
    return values;
}

// ---- rooms

MasterRows ExMasterData::RandomRoomState(int rank) const
{
    MasterRows states;
    for (const ExMasterData *entry : MasterQuery::GetDRoomStateList(ID)) {
        ExMasterData *state = Masters::GetByID(entry->BossID());
        if (state && state->Rank() <= rank && state->IsActiveNow() && state->IsInCond("CondBody")) states.append(state);
    }
    return states;
}

MasterRows ExMasterData::RandomFillRoomState() const
{
    MasterRows states = RandomRoomState(0);
    states.removeIf([](const ExMasterData *state) { return !state->FillLater(); });
    return states;
}

MasterRows ExMasterData::GetRandomRoomStatesForHuntList(int seed)
{
    return MasterQuery::GetDRoomStateSeededList("Hunt", 10, Add(seed, RunConstants::SEED_ADD_FOR_ROOMSTATE));
}

// The seed fixes which states are possible, not which of them comes.
int ExMasterData::RandomRoomStateForHunt(int seed) const
{
    const ExMasterData *entry = MasterQuery::GetRandomPick(GetRandomRoomStatesForHuntList(seed));
    const ExMasterData *state = entry ? Masters::GetByID(entry->BossID()) : nullptr;
    return state ? int(state->Order()) : 0;
}

int ExMasterData::FillLaterRoomStateForHunt(int) const { return 0; }

// ---- bosses

ExMasterData *ExMasterData::GetEnemyByRankSeed(int rank, int seed) const
{
    const QString parent = DungeonValue("UseSeed") > 0 ? "Hunt" : ID;
    const MasterRows rows = MasterQuery::GetDEnemyList(parent, rank);
    if (rows.isEmpty())
        throw BrackwellCommonException(
            QString("ExMasterData.GetEnemyByRankSeed() could not find data! parent=%1 rank=%2").arg(parent).arg(rank));
    const int index = N::SeedRand(seed, 0, int(rows.size()));
    if (ExMasterData *enemy = rows[index]->ThisBossEnemy()) return enemy;
    throw BrackwellCommonException(
        QString("ExMasterData.GetEnemyByRankSeed() could not find target! parent=%1 rank=%2 index=%3/%4")
            .arg(parent)
            .arg(rank)
            .arg(index)
            .arg(rows.size()));
}

ExMasterData *ExMasterData::Boss9F() const { return GetEnemyByRankSeed(9, N::Dice(0, 100)); }
ExMasterData *ExMasterData::Boss10F() const { return GetEnemyByRankSeed(10, N::Dice(0, 100)); }
ExMasterData *ExMasterData::Boss25F() const { return GetEnemyByRankSeed(25, N::Dice(0, 100)); }
ExMasterData *ExMasterData::Boss100F() const { return GetEnemyByRankSeed(100, N::Dice(0, 100)); }

ExMasterData *ExMasterData::CurrentEnemyBossForHunt(int seed, int floor) const
{
    if (floor % 100 == 0) return GetEnemyByRankSeed(100, Add(seed, RunConstants::SEED_ADD_FOR_BOSS_100));
    if (floor % 50 == 25) return GetEnemyByRankSeed(25, Add(seed, RunConstants::SEED_ADD_FOR_BOSS_25));
    if (floor % 10 == 9) return GetEnemyByRankSeed(9, Add(seed, RunConstants::SEED_ADD_FOR_BOSS_9));
    if (floor % 10 == 0) return GetEnemyByRankSeed(10, Add(seed, RunConstants::SEED_ADD_FOR_BOSS_10));
    return GetEnemyByRankSeed(1, Add(Add(seed, floor), RunConstants::SEED_ADD_FOR_BOSS_EACH_FLOOR));
}

// ---- hunts

QString ExMasterData::GetStrContentsInHuntDungeon(const ExMasterData *dungeon, int seed)
{
    static const std::pair<int, int> ranks[] = {{9, RunConstants::SEED_ADD_FOR_BOSS_9},
        {10, RunConstants::SEED_ADD_FOR_BOSS_10}, {25, RunConstants::SEED_ADD_FOR_BOSS_25},
        {100, RunConstants::SEED_ADD_FOR_BOSS_100}};
    QStringList bosses, rooms;
    for (const auto &[rank, more] : ranks)
        bosses.append(dungeon->GetEnemyByRankSeed(rank, Add(seed, more))->DispName());
    for (const ExMasterData *entry : GetRandomRoomStatesForHuntList(seed))
        if (const ExMasterData *state = entry->ThisBossEnemy()) rooms.append(state->DispName());
    const ExMasterData *reward = MasterQuery::GetFreeCurrencyForHuntRewards(seed);
    const QString comma = L::S("LB-Comma");
    return L::S("DC-Dtl-HuntInfo", bosses.join(comma), rooms.join(comma),
        reward ? L::Items("1", ' ' + reward->DispName()) : QString(""));
}

int ExMasterData::GetSeedForHuntByGSSID(const QString &userID)
{
    constexpr qint64 ticksOfDay = 86400 * DateTime::TicksPerSecond;
    const DateTime week = ServerTimeManager::GetWeekStartTime(ServerTimeManager::CurrentSystemDay());
    return Add(S::ConvertToInt(userID), int(week.Ticks() / ticksOfDay));
}

#include "Run.h"
#include "ContentStore.h"
#include "DeployManager.h"
#include "L.h"
#include "MasterQuery.h"
#include "RowsByOrder.h"
#include "StoredCharaData.h"
#include <QDebug>

bool Run::InRoom(RoomKey state) { return CurrentChara && !InTown && CurrentChara->ContainCurrentRoomState(state); }
int Run::RoomColor() { return CurrentChara ? CurrentChara->CurrentAffectedRoomColor() : 0; }
ThemeKey Run::Theme() { return CurrentChara ? CurrentChara->CurrentThemedFloorParam() : ThemeKey(); }
double Run::DungeonValue(DungeonKey key) { return CurrentChara ? CurrentChara->ThisDungeonValue(key) : 0; }

void Run::Count(const char *statistic)
{
    if (CurrentChara) CurrentChara->AddStatisticValue(statistic, GainAchiveCount);
}

void Run::GetErrorOnBattleFunc(const std::exception &failure, const QString &phase)
{
    qWarning().noquote() << "[" + phase + "]" << failure.what();
    BattleFailed.Invoke(QString::fromUtf8(failure.what()));
}

ExMasterData *Run::DungeonOfType(int type)
{
    static RowsByOrder<ExMasterData *> dungeons("dungeon");
    return dungeons.Find(type);
}

static const ExMasterData *Dungeon() { return Run::CurrentChara ? Run::CurrentChara->ThisDungeon() : nullptr; }

int Run::CurrentDifficulty() { return Dungeon() ? Dungeon()->Rank() : 1; }
double Run::CurrentMaxScore() { return Dungeon() ? Dungeon()->ScoreMax() : 9'999'999; }

int Run::GainFoDInThisFloor(const QString &roomtype)
{
    using Amount = int GameVariables::*;
    struct Row {
        const char *RoomType;
        Amount Normal, Nightmare, Hell, Diff4;
    };
    using V = GameVariables;
    // clang-format off
    static const Row rows[] = {
        {ROOM_TYPE_BOSS, &V::GainFoDByNormalBoss, &V::GainFoDByNormalBossNightmare, &V::GainFoDByNormalBossHell, &V::GainFoDByNormalBossDiff4},
        {ROOM_TYPE_CONQUEST, &V::GainFoDByConquest, &V::GainFoDByConquestNightmare, &V::GainFoDByConquestHell, &V::GainFoDByConquestDiff4},
        {ROOM_TYPE_DISASTER, &V::GainFoDByDisaster, &V::GainFoDByDisasterNightmare, &V::GainFoDByDisasterHell, &V::GainFoDByDisasterDiff4},
        {ROOM_TYPE_SEASON_BOSS, &V::GainFoDBySeason, &V::GainFoDBySeasonNightmare, &V::GainFoDBySeasonHell, &V::GainFoDBySeasonDiff4},
        {ROOM_TYPE_BATTLE_PROPHET, &V::GainFoDByProphet, &V::GainFoDByProphetNightmare, &V::GainFoDByProphetHell, &V::GainFoDByProphetDiff4},
        {ROOM_TYPE_DUNGEON_BOSS_BATTLE, &V::GainFoDByProphet, &V::GainFoDByProphetNightmare, &V::GainFoDByProphetHell, &V::GainFoDByProphetDiff4},
        {ROOM_TYPE_ROAMER, &V::GainFoDByVersus, &V::GainFoDByVersusNightmare, &V::GainFoDByVersusHell, &V::GainFoDByVersusDiff4},
    };
    // clang-format on
    for (const Row &row : rows) {
        if (roomtype != row.RoomType) continue;
        const int difficulty = CurrentDifficulty();
        const Amount amount = difficulty == 2                    ? row.Nightmare
                            : difficulty == 3                    ? row.Hell
                            : difficulty == 4 || difficulty == 5 ? row.Diff4
                                                                 : row.Normal;
        return Masters::Values.*amount;
    }
    return 0;
}

bool Run::CanTeleport()
{
    if (!CurrentChara || !CurrentChara->CharaBattler) return false;
    return InRoom("RoomBranch") || CurrentChara->CharaBattler->HasParam("Teleport");
}

QString Run::CurrentRoomRecentEvent() { return CurrentChara ? CurrentChara->NewRecentRoomType() : ""; }

// ---- names

QString Run::JobRankingKey(const QString &id)
{
    return id.startsWith('@') ? id.mid(1) : DeployManager::Values.ScoreKey + "." + id;
}

QString Run::CurrentDungeonNameForShare() { return Dungeon() ? Dungeon()->DispName() + " " : ""; }

QString Run::DungeonNameForShare(int type)
{
    const ExMasterData *dungeon = DungeonOfType(type);
    return dungeon ? dungeon->DispName() + " " : "";
}

QString Run::DungeonNameForShareWithColor(int type)
{
    const ExMasterData *dungeon = DungeonOfType(type);
    return dungeon ? L::CL(dungeon->DispName(), dungeon->EffectTextColor()) : "";
}

QString Run::GetRandomDefaultName()
{
    return MasterQuery::GetRandomPick(
        ContentStore::Text(DeployManager::IsJp() ? "names_ja" : "names_en").trimmed().split(','));
}

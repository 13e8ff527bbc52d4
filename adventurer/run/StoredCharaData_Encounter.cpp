/*
 * Brings the enemy into a room when a fight is due. _GoProgressRoom_Battle takes the type of the
 * newest event, looks for its row in EnemyKind::All, lets the row's Find choose from the enemy
 * table and its Set make the fighter, then has AfterSetEnemyBattleInit prepare both sides. A new
 * kind of fight is a new row.
 */
#include "BrackwellCommonException.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "UserData.h"

// Who waits in a room, by the type of its first event. The enemies of event scenes, prophets' halls and dungeon bosses
// come when their event opens.
struct StoredCharaData::EnemyKind {
    const char *RoomType;
    const char *Place;  // named when there is nobody; "": then the room is quiet
    // A plain function pointer, so the lambdas in the table cannot capture and get the run as an
    // argument. May return null.
    ExMasterData *(*Find)(StoredCharaData &);
    // Called with an enemy that is not null.
    void (*Set)(StoredCharaData &, const ExMasterData *);

    static const EnemyKind All[];
    static void SetNormal(StoredCharaData &run, const ExMasterData *enemy) { run.SetCurrentEnemyBattlerNormal(enemy); }
    static void SetBoss(StoredCharaData &run, const ExMasterData *enemy);
};

// Bosses of the first floors grow into their hit points.
void StoredCharaData::EnemyKind::SetBoss(StoredCharaData &run, const ExMasterData *enemy)
{
    // A disaster in the boss's place has BossFlg 4 and so is worth 5000.
    run.SetCurrentEnemyBattler(enemy, run.CurrentEnemyLevelBoss(), enemy->BossFlg() == 2 ? 10'000 : 5000, true);
    if (run.CurrentFloor > 8) return;
    StoredBattlerData &boss = *run.CurrentEnemyBattler;
    // The share is (3 * floor + 8) / 32: 11/32 on floor 1, 20/32 on floor 4 (3200 points become
    // 2000) and the whole on floor 8, so nothing jumps on floor 9.
    boss.SetMaxHP(N::Round(boss.HP() * (3 * run.CurrentFloor + 8) / 32));
    boss.SetHP(boss.MaxHP());
}

static bool BossIsDisaster(const StoredCharaData &run, const QString &roomType)
{
    return roomType == Run::ROOM_TYPE_BOSS && run.GetSpreadCurseValue("FSP00046") > 0;
}

// clang-format off
const StoredCharaData::EnemyKind StoredCharaData::EnemyKind::All[] = {
    {Run::ROOM_TYPE_BATTLE, "", [](StoredCharaData &run) { return run.CurrentEnemyNormal(); }, SetNormal},
    {Run::ROOM_TYPE_RISKY, "", [](StoredCharaData &run) { return run.CurrentEnemyNormal(); }, SetNormal},
    {Run::ROOM_TYPE_SPECIAL_BATTLE, "dWNIGcGC", [](StoredCharaData &run) { return run.CurrentEnemySpecial(); },
     [](StoredCharaData &run, const ExMasterData *enemy) { run.SetCurrentEnemyBattler(enemy, run.CurrentEnemyLevelNormal(), enemy->Rank() * 200, false); }},
    {Run::ROOM_TYPE_BOSS, "meNzyJWl",
     [](StoredCharaData &run) { return BossIsDisaster(run, Run::ROOM_TYPE_BOSS) ? run.CurrentEnemyDisastger() : run.CurrentEnemyBoss(); }, SetBoss},
    {Run::ROOM_TYPE_CONQUEST, "Nn1rHE3q", [](StoredCharaData &run) { return run.CurrentEnemyConquest(); },
     [](StoredCharaData &run, const ExMasterData *enemy) {
         run.SetCurrentEnemyBattler(enemy, run.CurrentEnemyLevelConquest(), 50'000, true);
         if (run.ContainCurrentRoomState("RoomTreasure")) run.AddLastEvent(Run::ROOM_TYPE_CORPSE_LEGEND);
     }},
    {Run::ROOM_TYPE_DISASTER, "PVqy0d46", [](StoredCharaData &run) { return run.CurrentEnemyDisastger(); },
     [](StoredCharaData &run, const ExMasterData *enemy) {
         run.SetCurrentEnemyBattler(enemy, run.CurrentEnemyLevelDisaster(), 200'000, true);
         // Done in Set, so the count survives when no disaster is found.
         UserData::SetFreeValue("Glyph", 0);
     }},
    {Run::ROOM_TYPE_BATTLE_PROPHET, "cd1hsrZE", [](StoredCharaData &run) { return run.CurrentEnemyProphet(); },
     [](StoredCharaData &run, const ExMasterData *enemy) { run.SetCurrentEnemyBattlerProphet(enemy); }},
    {Run::ROOM_TYPE_SEASON_BOSS, "QQmyxP7R", [](StoredCharaData &run) { return run.CurrentEnemySeasonBoss(); },
     [](StoredCharaData &run, const ExMasterData *enemy) { run.SetCurrentEnemyBattler(enemy, run.CurrentEnemyLevelElite(), 20'000, true); }},
};
// clang-format on

void StoredCharaData::_GoProgressRoom_Battle()
{
    // An enemy already present is kept and not prepared again; a second pass would double effects
    // such as those of RoomTrial.
    if (CurrentEnemyBattler) return;
    // Read once, before Set may append an event: the conquest row does so, and the loop must go on
    // comparing the old type.
    const QString type = NewRecentRoomType();
    for (const EnemyKind &kind : EnemyKind::All) {
        if (type != kind.RoomType) continue;
        if (const ExMasterData *enemy = kind.Find(*this)) kind.Set(*this, enemy);
        else if (*kind.Place)
            throw BrackwellCommonException(QString("[GoProgressRoom] No Enemy found! @")
                                           + (BossIsDisaster(*this, type) ? "ZvwglzpV" : kind.Place));
    }
    // Skipped for a quiet room and for a type without a row.
    if (CurrentEnemyBattler) AfterSetEnemyBattleInit();
}

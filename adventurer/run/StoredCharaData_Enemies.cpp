/*
 * Chooses enemies, gives them level, strength and changes, and readies both sides for the first
 * blow. The CurrentEnemy... methods pick a row of the enemy table and may return null.
 * SetCurrentEnemyBattler turns a row into the fighter held in CurrentEnemyBattler, and
 * AfterSetEnemyBattleInit then applies room, curses and the hero's own parameters. That last
 * method depends heavily on its order, because shields, barriers and states are set, added to and
 * scaled in turn.
 */
#include "BrackwellCommonException.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PP.h"
#include "Run.h"
#include "StoredCharaData.h"

// ---- levels: by the rooms behind and by the floor

namespace {

// PerRooms is how many rooms make one level, PerFloor how many levels a floor is worth, and Less
// is taken off the floor's part.
struct LevelRule {
    float PerRooms, PerFloor;
    int Less;
};
using ByDifficulty = LevelRule[5];
// One row for each difficulty from 1 to 5. Further down, fewer rooms make a level and a floor
// counts for more.
constexpr ByDifficulty normal = {{5, 3, 2}, {3.5, 4, 3}, {2.5, 5, 3}, {2, 6, 3}, {2, 7, 3}};
constexpr ByDifficulty disaster = {{4, 3, 0}, {2.5, 4, 0}, {1.5, 6, 0}, {1.5, 8, 0}, {1.5, 10, 0}};
constexpr ByDifficulty conquest = {{4.5, 3, 1}, {3, 4, 1}, {2, 6, 1}, {2, 8, 1}, {2, 10, 1}};
constexpr ByDifficulty elite = {{4, 3, 1}, {3, 4, 1}, {2, 6, 1}, {2, 8, 1}, {2, 10, 1}};

int LevelBy(const ByDifficulty &rules, const StoredCharaData &run)
{
    const int difficulty = Run::CurrentDifficulty();
    // A difficulty outside 2 to 5 uses the first row, so the index stays within the table.
    const LevelRule &rule = rules[difficulty >= 2 && difficulty <= 5 ? difficulty - 1 : 0];
    return run.GetCurrentEnemyLevel(rule.PerRooms, rule.PerFloor, rule.Less);
}

ExMasterData *OneOf(const Masters::Condition &condition) { return Masters::GetOneByCond("enemy", condition, true); }

}

int StoredCharaData::GetCurrentEnemyLevel(float pdiv, float fmlt, int fmin) const
{
    // The higher of two measures, so hurrying down does not keep enemies weak. With {5, 3, 2} on
    // floor 5 after 40 rooms, the rooms give 40 / 5 + 1 = 9 and the floor 5 * 3 - 2 = 13: level
    // 13. After 70 rooms it is 15.
    return int(std::max(N::Round(ProgressSum / pdiv) + 1, CurrentFloor * fmlt - fmin));
}

int StoredCharaData::CurrentEnemyLevelNormal() const { return LevelBy(normal, *this); }
int StoredCharaData::CurrentEnemyLevelConquest() const { return LevelBy(conquest, *this); }
int StoredCharaData::CurrentEnemyLevelDisaster() const { return LevelBy(disaster, *this); }
int StoredCharaData::CurrentEnemyLevelElite() const { return LevelBy(elite, *this); }

int StoredCharaData::CurrentEnemyLevelBoss() const
{
    const int level = CurrentEnemyLevelNormal();
    return GetSpreadCurseValue("FSP00016") > 0 ? N::Int(level * 1.15) : level;  // Old Masters
}

// ---- who it is

ExMasterData *StoredCharaData::CurrentEnemyNormal() const
{
    // The range of ranks moves up with the floor; the upper bound is left out. Floor 1 gives rank
    // 1, floor 5 gives 3 to 5, and from floor 11 on it stays at 6 to 10.
    const int least = std::min(6, N::Int((CurrentFloor + 1) * 0.5));
    const int rank = N::Dice(least, std::min(11, CurrentFloor + 1));
    const ExMasterData *dungeon = ThisDungeon();
    const MasterRows special = dungeon ? dungeon->SpecialEnemyInThisDungeon() : MasterRows();
    return OneOf([&](const ExMasterData *row) {
        // A SeasonOnly enemy appears only where the dungeon lists it. The cast merely fits the
        // pointer to the list's type; nothing is written through it.
        return row->Rank() == rank && (!row->HasTag("SeasonOnly") || special.contains(const_cast<ExMasterData *>(row)));
    });
}

ExMasterData *StoredCharaData::CurrentEnemySpecial() const
{
    return OneOf([](const ExMasterData *row) { return row->BossFlg() == 8; });
}

ExMasterData *StoredCharaData::CurrentEnemyProphet() const
{
    return Masters::GetOneByCond("enemy", [](const ExMasterData *row) { return row->BossFlg() == 5; });
}

ExMasterData *StoredCharaData::CurrentEnemySeasonBoss() const
{
    return OneOf([&](const ExMasterData *row) {
        // Those with flag 10 join in from floor 25.
        return row->AllowPop() && (row->BossFlg() == 9 || (row->BossFlg() == 10 && CurrentFloor >= 25));
    });
}

// The colour that the run has seen most often calls its own; who also came through colourless rooms as often, the other
// one.
ExMasterData *StoredCharaData::BossByColor(int bossFlg)
{
    while (MiasmaColors.size() < 8) MiasmaColors.append(0);
    // Entry 0 counts colourless rooms and is left out. Among equals max_element takes the first,
    // so the lower colour wins.
    const auto most = std::max_element(MiasmaColors.cbegin() + 1, MiasmaColors.cend());
    const int color = int(most - MiasmaColors.cbegin());
    const MasterRows bosses = Masters::GetByCond(
        "enemy", [&](const ExMasterData *row) { return row->BossFlg() == bossFlg && row->BossColor() == color; });
    // No boss of that colour: the flag alone decides.
    if (bosses.isEmpty()) return OneOf([&](const ExMasterData *row) { return row->BossFlg() == bossFlg; });
    // With 3 colourless rooms and 5 of the leading colour the first boss comes; with 5 and 5, the
    // last. A run without any tally also gets the last one, of colour 1. If the colour has a
    // single boss, both are the same.
    return MiasmaColors[0] < *most ? bosses.first() : bosses.last();
}

ExMasterData *StoredCharaData::CurrentEnemyConquest() { return BossByColor(3); }
ExMasterData *StoredCharaData::CurrentEnemyDisastger() { return BossByColor(4); }

void StoredCharaData::SetFloorBossList()
{
    const auto isFloorBoss = [](const ExMasterData *row) { return row->BossFlg() == 1; };
    // The list is kept once it is long enough, so floors keep their bosses during a run. If the
    // table has more floor bosses than the list, it is built anew as a whole, not extended.
    if (FlrBossList.size() >= Masters::GetByCond("enemy", isFloorBoss).size()) return;
    FlrBossList.clear();
    for (const ExMasterData *boss : Masters::GetByCond("enemy", isFloorBoss, true)) FlrBossList.append(boss->ID);
}

ExMasterData *StoredCharaData::CurrentEnemyBossForHunt(int floor) const
{
    return ThisDungeon() ? ThisDungeon()->CurrentEnemyBossForHunt(SeedForDungeon, floor) : nullptr;
}

ExMasterData *StoredCharaData::CurrentEnemyDungeonBoss() const
{
    const ExMasterData *dungeon = ThisDungeon();
    // A seeded dungeon takes the boss that its seed gives for floor 25; without a dungeon the
    // result is null.
    return dungeon && dungeon->DungeonValue("UseSeed") <= 0 ? dungeon->Boss25F() : CurrentEnemyBossForHunt(25);
}

ExMasterData *StoredCharaData::CurrentEnemyBoss()
{
    const ExMasterData *dungeon = ThisDungeon();
    // The cases go by precedence. A seed decides for all floors; otherwise floors ending in 9 and
    // 0 have the dungeon's own bosses, and the rest go by the list.
    if (dungeon && dungeon->DungeonValue("UseSeed") > 0) return CurrentEnemyBossForHunt(CurrentFloor);
    if (dungeon && CurrentFloor % 10 == 9) return dungeon->Boss9F();
    if (dungeon && CurrentFloor % 10 == 0) return dungeon->Boss10F();
    if (KilledBossList.size() >= 8) KilledBossList.clear();
    SetFloorBossList();
    // Floor 3 and floor 28 both give place 2. Floor 25 gives -1 and so null, which
    // _GoProgressRoom_Battle reports as an error if it was looking for a boss.
    const int place = CurrentFloor % 25 - 1;
    return place >= 0 && place < FlrBossList.size() ? Masters::GetByID(FlrBossList[place]) : nullptr;
}

// ---- making the enemy

void StoredCharaData::SetCurrentEnemyBattler(const ExMasterData *enemy, int level, int score, bool isBoss)
{
    auto fighter = std::make_shared<StoredBattlerData>();
    fighter->IsEnemy = true;
    fighter->IsBoss = isBoss;
    fighter->Init(enemy->DispName(), enemy->DispImage());
    fighter->EnemyID = enemy->ID;
    CurrentEnemyBattler = fighter;
    fighter->SetSkillsForEnemy();
    // Must precede SetEnemyBattlerEffects, which rates the shield by the fighter's level.
    fighter->SetLevel(level);
    // The table gives hit points for the enemy's default level; they are converted to the level it
    // has here.
    fighter->SetMaxHP(StoredBattlerData::LevelRatedValue(enemy->HP(), level, enemy->DefaultLevel()));
    fighter->SetHP(fighter->MaxHP());
    fighter->SetPossScore(score);
    SetEnemyBattlerEffects(*fighter);
}

void StoredCharaData::SetCurrentEnemyBattlerCommon(const ExMasterData *enemy, int level, int score, bool isBoss)
{
    SetCurrentEnemyBattler(enemy, level, score, isBoss);
    const ExMasterData *blessing = Masters::GetByID("FT0024");
    // Normal enemies and prophets pass through here; bosses, conquests and disasters are set
    // directly and miss this bonus.
    if (blessing && CurrentThemedFloorParam() == "GoodDirection")
        CurrentEnemyBattler->AddFoodParam("Critical", blessing->LevelPower1());
}

void StoredCharaData::SetCurrentEnemyBattlerNormal(const ExMasterData *enemy, double levelRate)
{
    // levelRate is a percentage: level 20 at 150 becomes 30. The score is 100 for each rank.
    SetCurrentEnemyBattlerCommon(
        enemy, N::Int(CurrentEnemyLevelNormal() * levelRate / 100), enemy->Rank() * 100, false);
}

void StoredCharaData::SetCurrentEnemyBattlerProphet(const ExMasterData *enemy)
{
    SetCurrentEnemyBattlerCommon(enemy, CurrentEnemyLevelDisaster(), 100'000, true);
}

static void Dazzle(StoredBattlerData &fighter)
{
    // Lasts 1 to 5 turns, as the 6 is left out.
    if (Run::InRoom("RoomDazzling")) fighter.AddNewParam("Invincible", 1, N::Dice(1, 6));
}

void StoredCharaData::SetCurrentEnemyBattlerVersus()
{
    // CurrentEnemyBattler must be there already: this fighter is not made from the enemy table but
    // uses its own shield and barrier.
    StoredBattlerData &enemy = *CurrentEnemyBattler;
    enemy.IsEnemy = true;
    enemy.SetShield(enemy.MyShield());
    enemy.SetBarrier(enemy.PVal("Barrier"));
    Dazzle(enemy);
    StirJealousy(enemy);
}

void StoredCharaData::StirJealousy(StoredBattlerData &wanderer) const
{
    if (GetSpreadCurseValue("FSP00061") <= 0) return;  // Jealous Colleagues
    wanderer.AddFoodParam("Enpowered", 50);
    wanderer.AddFoodParam("DamageReduce", 25);
}

void StoredCharaData::SetEnemyBattlerEffects(StoredBattlerData &fighter) const
{
    // Null for an adventurer met as an enemy, who goes by its own parameters in the other branch.
    if (const ExMasterData *enemy = fighter.ThisEnemy()) {
        if (enemy->DefShield() > 0) {
            const double shield =
                StoredBattlerData::LevelRatedValue(enemy->DefShield(), fighter.Level(), enemy->DefaultLevel());
            fighter.SetShield(shield);
            // The old entries go first because ApplyEnemyMod calls this again; otherwise the
            // shield would pile up with each change.
            fighter.RemoveTempParam("Shield");
            fighter.RemoveFoodParam("Shield");
            fighter.AddFoodParam("Shield", shield);
        }
        if (enemy->DefBarrier() > 0) fighter.SetBarrier(enemy->DefBarrier());
    } else {
        fighter.SetShield(fighter.MyShield());
        if (fighter.HasP("Barrier")) fighter.SetBarrier(fighter.PVal("Barrier"));
    }
    Dazzle(fighter);
    if (ContainCurrentRoomState("RoomGlyph"))
        fighter.SetBarrier(fighter.Barrier() + Masters::Values.RoomStateGlyphAddBarrierValue);
    // Adds to the barrier at hand, unlike the lines that set it, so whoever calls this a second
    // time must clear the barrier before.
    fighter.SetBarrier(fighter.Barrier() + 2 * GetSpreadCurseValue("Barrier"));
}

// ---- changed enemies

bool StoredCharaData::IsChangedRoom() const
{
    // The die is thrown only if the room itself does not force the change.
    return ContainCurrentRoomState("RoomChange") || ThisDungeonValue("Change") > N::Dice()
        || GetSpreadCurseValue("Change") > 0;
}

void StoredCharaData::ApplyEnemyMod(const ExMasterData &mod)
{
    StoredBattlerData &enemy = *CurrentEnemyBattler;
    for (const StateRecord &state : mod.MiscStateIn()) enemy.AddFoodParam(state->ParamKey, state->value);
    enemy.SetCurrentParamList();
    // Starts from the present hit points, as the score below starts from the present score, so
    // several changes in a row multiply.
    enemy.SetMaxHP(N::RatedPer(enemy.HP(), double(mod.HP())));
    enemy.SetHP(enemy.MaxHP());
    if (mod.ParamBase() > 0)
        enemy.AddFoodParam("Enpowered", N::RatedPer(enemy.GetBaseParamValue("STR"), double(mod.ParamBase())));
    enemy.SetPossScore(N::RatedPer(enemy.PossScore(), mod.ScoreRate()));
    if (enemy.HasP("BuffMirroring")) {
        // Temporary states of the hero are copied with value and remaining turns; later changes on
        // either side are not shared.
        const auto states = CharaBattler->TempParamList;
        for (const StateRecord &state : states) enemy.AddNewParam(state->Key(), state->value, state->LastTurn);
    }
    enemy.SetCurrentParamList();
    enemy.SetBarrier(0);  // what it begins with comes anew
    SetEnemyBattlerEffects(enemy);
}

void StoredCharaData::SetEnemyBattlerForMod()
{
    // May return null, and nothing keeps it from returning the same change twice.
    const auto pick = [] {
        return Masters::GetOneByCond(
            "enemymod", [](const ExMasterData *row) { return row->IsActiveNow() && row->IsInCond("CondBody"); }, true);
    };
    if (const ExMasterData *mod = pick()) {
        CurrentEnemyBattler->ByName = L::F(mod->DispName(), CurrentEnemyBattler->ByName);
        // Name and EnemyMod tell of this first change alone; the further ones of RoomLab act
        // without showing.
        CurrentEnemyBattler->EnemyMod = std::make_shared<MasterID>(mod->ID);
        ApplyEnemyMod(*mod);
    }
    if (ContainCurrentRoomState("RoomLab"))
        for (int count = 0; count < Masters::Values.RoomStateLabEnemyModAmount; ++count)
            if (const ExMasterData *mod = pick()) ApplyEnemyMod(*mod);

    StoredBattlerData &enemy = *CurrentEnemyBattler;
    if (!enemy.ThisEnemy()) return;  // an adventurer's own guard counts the changes already
    // Added once, after all changes: ApplyEnemyMod sets the barrier to 0 each time, which would
    // wipe out anything added in between.
    enemy.SetBarrier(enemy.Barrier() + enemy.FoodVal("Barrier"));
    enemy.SetShield(
        enemy.Shield() + StoredBattlerData::LevelRatedValue(enemy.FoodVal("ShieldPLv"), int(enemy.Level())));
}

// ---- both get ready

bool StoredCharaData::IsStruckFirst() const
{
    const bool surprised = N::Dice() < Masters::Values.EnemyFirststrikeDefaultRate
                        || (CurrentEnemyBattler && CurrentEnemyBattler->HasP("Firststrike"))
                        || ContainCurrentRoomState("RoomClosed");
    // One guard is enough to cancel all causes: even in RoomClosed a hero with Alert is not
    // surprised.
    return surprised && !CharaBattler->HasP("Alert") && !ContainCurrentRoomState("RoomTorch")
        && !ContainCurrentRoomState("RoomChamber") && !ContainCurrentRoomState("RoomNest");
}

void StoredCharaData::SetOwnShield()
{
    StoredBattlerData &hero = *CharaBattler;
    // The curse comes before KeepShield. With KeepShield and a parameter of 100, a remaining
    // shield of 120 stays, while one of 80 is renewed.
    if (GetSpreadCurseValue("FSP00020") > 0) hero.SetShield(0);  // Left the Shield at Home
    else if (!hero.HasP("KeepShield") || hero.PVal("Shield") > hero.Shield()) hero.SetShield(hero.MyShield());
}

static void ApplyRoom(StoredCharaData &run, StoredBattlerData &enemy)
{
    const auto setHP = [&enemy](double value) {
        enemy.SetMaxHP(value);
        enemy.SetHP(enemy.MaxHP());
    };
    // Comes before the factors, as doubling 0 would leave the enemy dead.
    if (enemy.IsDead()) setHP(1);
    if (run.ContainCurrentRoomState("RoomTrial")) {
        setHP(enemy.HP() * 2);
        enemy.SetPossScore(enemy.PossScore() * 2);
        run.CharaBattler->TempParamList.clear();
        run.CharaBattler->SetCurrentParamList();
    }
    // After a trial this works on the doubled value: 1000 becomes 2000 and then 1000 again, while
    // the score stays doubled.
    if (run.ContainCurrentRoomState("RoomPeace")) setHP(N::Round(enemy.HP() * 0.5));
}

void StoredCharaData::AfterSetEnemyBattleInit()
{
    if (!CharaBattler) throw BrackwellCommonException("AfterSetEnemyBattleInit() can not find CharaBattler!");
    StoredBattlerData &hero = *CharaBattler;
    StoredBattlerData *enemy = CurrentEnemyBattler.get();
    Run::LastAttacker.reset();
    // RoomTrial clears the hero's temporary states, so this has to run before Pursuit and the
    // dazzle are granted below.
    if (enemy) ApplyRoom(*this, *enemy);
    // In RoomVast the count starts at the sum needed to run away; elsewhere it starts at 0.
    hero.SetCanRunawayCount(ContainCurrentRoomState("RoomVast") ? Masters::Values.NeedRunAwayCountSum : 0);
    // The disguise comes before the changes, so a changed enemy's new name is built around the
    // cat's.
    if (enemy && hero.HasP("GoldenCat") && !hero.HasP("Observation")) {
        enemy->ByName = L::S("WORD_NAME_CAT");
        enemy->DispImage = L::S("WORD_IMAGE_CAT");
    }
    if (hero.HasP("Firststrike2") && hero.PVal("Firststrike2") > N::Dice())
        for (const auto &skill : std::as_const(hero.Skills)) skill->ReduceCooldown(1, 0);
    if (IsStruckFirst()) hero.SetActOrder(hero.ActOrder() + 1);
    SetOwnShield();
    if (hero.HasP("Pilgrimage")) hero.AddNewParam("Pursuit", StoredBattlerData::LevelRatedValue(10, hero.Level()), 10);
    if (enemy && ContainCurrentRoomState("RoomTwilight")) enemy->StealAllStates(true, true);
    if (enemy && IsChangedRoom()) SetEnemyBattlerForMod();
    // After both shields are complete, changes included: 200 becomes 50. Placed earlier, it would
    // miss what is added later.
    if (ContainCurrentRoomState("RoomZone"))
        for (StoredBattlerData *fighter : {&hero, enemy})
            if (fighter) fighter->SetShield(N::Round(fighter->Shield() * 0.25));

    // Nothing is carried over from the last fight. The curse leaves it at 0, and Sprout grants the
    // gain a second time.
    hero.SetBarrier(0);
    if (GetSpreadCurseValue("FSP00021") <= 0 && hero.HasP("Barrier")) {  // Open Door
        hero.GainBarrier(hero.PVal("Barrier"));
        if (hero.HasP("Sprout")) hero.GainBarrier(hero.PVal("Barrier"));
    }
    Dazzle(hero);
    // The list must hold something, since the die needs a valid index from 0 to size - 1.
    if (enemy && !enemy->FoodParamList.isEmpty() && ContainCurrentRoomState("RoomDispel"))
        enemy->FoodParamList.removeAt(N::Dice(0, int(enemy->FoodParamList.size())));
    if (enemy) enemy->SetCurrentParamList();  // what it got above counts from the first blow
    // Checked again because halving or a change may have brought the hit points down to 0 since
    // ApplyRoom.
    if (enemy && enemy->HP() <= 0) {
        enemy->SetMaxHP(1);
        enemy->SetHP(1);
    }
    // Set last, when the preparation has gone through without throwing.
    PP::Set(Run::PLAYER_PREFS_KEY_IN_BATTLE + OpenKey, true);
}

// ---- how often rooms hold one

int StoredCharaData::CurrentEnemyAppearRate() const
{
    const GameVariables &values = Masters::Values;
    const StoredBattlerData &hero = *CharaBattler;
    // Stealth at this level rules out encounters whatever Smell adds.
    if (hero.ReachesLevel2("Stealth")) return 0;
    int rate = values.DefaultEnemyAppearRate + values.StealthWorkValue * std::min(hero.Levels("Stealth"), 2)
             + values.SmellWorkValue * std::min(hero.Levels("Smell"), 2);
    // Smell weighs more than its levels: one level counts 1 + 3 = 4 times SmellWorkValue, two or
    // more count 5 times.
    return hero.HasP("Smell") ? rate + 3 * values.SmellWorkValue : rate;
}

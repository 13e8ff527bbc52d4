/*
 * Tests how rooms and floors choose and strengthen an enemy, and what the start of a battle does
 * to both sides. The tests write the fields of Run::CurrentChara that a choice depends on, such as
 * dungeon, floor or room, and then ask for a level, a row or a rate, or call Start. Start works on
 * the enemy already in place, the fixture's foe or one put there by SetCurrentEnemyBattlerCommon,
 * so room and enemy have to be set before it. Draws are scripted where one outcome is wanted and
 * seeded in loops where the whole range is.
 */
#include "BattleSteps.h"
#include "battle/FightTest.h"
#include "N.h"
#include <set>

// Who waits in the rooms, how strong, and what both sides bring to the first turn.
class Enemies : public FightTest {
protected:
    static StoredCharaData &Chara() { return *Run::CurrentChara; }
    static void Start() { Chara().AfterSetEnemyBattleInit(); }
    static const ExMasterData *Enemy(int bossFlg, int color)
    {
        return Masters::GetOneByCond(
            "enemy", [=](const ExMasterData *row) { return row->BossFlg() == bossFlg && row->BossColor() == color; });
    }
    // No surprise, no change of the enemy.
    static std::deque<double> Calm() { return {99, 99}; }
};

TEST_F(Enemies, GrowWithTheRoomsAndTheFloors)
{
    struct Case {
        int Dungeon, Floor, Rooms, Normal, Conquest, Disaster, Elite;
    };
    // Dungeon 0, floor 1 is there with 0, 10 and 25 rooms: the normal level goes 1, 3, 6. The lead
    // of the harder kinds is not a fixed sum: at 0 rooms they have 2, 3 and 2, at 10 rooms all
    // four kinds have 3.
    for (const Case &c : {Case{0, 1, 0, 1, 2, 3, 2}, {0, 3, 12, 7, 8, 9, 8}, {0, 1, 25, 6, 7, 7, 7},
             {0, 1, 10, 3, 3, 3, 3}, {1, 10, 0, 37, 39, 40, 39}, {2, 10, 0, 47, 59, 60, 59}}) {
        Chara().ThisDungeonTypes = c.Dungeon;
        Chara().CurrentFloor = c.Floor;
        Chara().ProgressSum = c.Rooms;
        EXPECT_EQ(Chara().CurrentEnemyLevelNormal(), c.Normal) << c.Dungeon << " " << c.Floor << " " << c.Rooms;
        EXPECT_EQ(Chara().CurrentEnemyLevelConquest(), c.Conquest) << c.Dungeon << " " << c.Floor << " " << c.Rooms;
        EXPECT_EQ(Chara().CurrentEnemyLevelDisaster(), c.Disaster) << c.Dungeon << " " << c.Floor << " " << c.Rooms;
        EXPECT_EQ(Chara().CurrentEnemyLevelElite(), c.Elite) << c.Dungeon << " " << c.Floor << " " << c.Rooms;
    }
    // Uses what the last case left behind, dungeon 2, floor 10 and no rooms, where the normal
    // level is 47: 47 * 1.15 = 54.05, so 54. A case added at the end of the table changes this
    // number.
    Curse("FSP00016");
    EXPECT_EQ(Chara().CurrentEnemyLevelBoss(), 54) << "47 and 15 per cent";
}

TEST_F(Enemies, ComeByRankAndKind)
{
    // Collects the ranks of 100 seeded draws. Comparing whole sets checks both ways: no rank from
    // outside the range comes, and none inside it is missing. The floor stays set afterwards, so
    // the checks of colours below run on floor 30.
    const auto ranks = [](int floor) {
        Chara().CurrentFloor = floor;
        std::set<int> found;
        for (int seed = 0; seed < 100; ++seed) {
            Random::Seed(seed);
            found.insert(Chara().CurrentEnemyNormal()->Rank());
        }
        return found;
    };
    EXPECT_EQ(ranks(1), (std::set{1}));
    EXPECT_EQ(ranks(4), (std::set{2, 3, 4}));
    EXPECT_EQ(ranks(30), (std::set{6, 7, 8, 9, 10}));

    // The colour most seen; the first of its conquerors, or the last when colourless rooms were as many.
    Chara().MiasmaColors = {0, 0, 0};
    EXPECT_EQ(Chara().CurrentEnemyConquest()->BossColor(), 1);
    // 4 is there twice, the others once each. The row awaited has BossColor 3, so the numbers in
    // this list are not those of the column.
    Chara().MiasmaColors = {2, 1, 0, 4, 4};
    // Compares pointers, so it has to be the very row that Enemy finds, not one that looks the
    // same.
    EXPECT_EQ(Chara().CurrentEnemyDisastger(), Enemy(4, 3));

    std::set<QString> bosses;
    for (int floor = 1; floor <= 24; ++floor) {
        Chara().CurrentFloor = floor;
        // Leaves out floors 9, 10, 19 and 20, so 24 - 4 = 20 floors are asked, and a set of 20
        // means that no boss came twice.
        if (floor % 10 != 9 && floor % 10 != 0) bosses.insert(Chara().CurrentEnemyBoss()->ID);
    }
    EXPECT_EQ(bosses.size(), 20u) << "every floor another one";
    // Counted the same way this is the 22nd floor with such a boss, and the first of the list is
    // expected there.
    Chara().CurrentFloor = 26;
    EXPECT_EQ(Chara().CurrentEnemyBoss()->ID, Chara().FlrBossList[0]);
    // A copy, not a reference: otherwise the list would be compared with itself after the second
    // call.
    const StringSet order = Chara().FlrBossList;
    Chara().SetFloorBossList();
    EXPECT_EQ(Chara().FlrBossList, order) << "kept for the whole run";
}

TEST_F(Enemies, WaitInSoManyRooms)
{
    const auto level2 = [](ParamKey key) { return EffectRows::Row(key)->NeedLevel2(); };
    static const auto Rate = [] { return Chara().CurrentEnemyAppearRate(); };
    // NeedLevel2 gives the value from which an effect has its second level. Stealth at that value
    // brings the rate to 0 even with Smell, which alone raises it to 7500 + 6000 = 13500. These
    // helpers are static because a lambda can use static locals without capturing them.
    static const auto Level2 = level2;
    // clang-format off
    const Answer answers[] = {
        {"as a rule", WHEN(return Rate()), 7500},
        {"for the quiet", WHEN(Give(hero, "Stealth"); return Rate()), 6000},
        {"for the silent", WHEN(Give(hero, "Stealth", Level2("Stealth")); Give(hero, "Smell"); return Rate()), 0},
        {"for the smelly", WHEN(Give(hero, "Smell"); return Rate()), 7500 + 4 * 1500},
    };
    // clang-format on
    Check(answers);
}

// A row names the case, the steps before Start, the differences expected after it and the scripted
// draws. An empty text means that nothing may differ. For the quick hand the first draw, 49, is
// below the 50 of Firststrike2, so the cooldown of 3 is down to 2; this row needs a third draw. In
// the zone a quarter of a shield is left: 20 becomes 5 and 40 becomes 10.
TEST_F(Enemies, BothGetReady)
{
    // clang-format off
    const Change changes[] = {
        {"calmly", AFTER(), "", Calm()},
        {"what it lost is whole again", AFTER(Give(hero, "Shield", 20)), "hero shield=20", Calm()},
        {"a kept shield stays", AFTER(Give(hero, "Shield", 20); Give(hero, "KeepShield"); hero->SetShield(30)), "", Calm()},
        {"no shield under a curse", AFTER(hero->SetShield(5); Curse("FSP00020")), "hero shield=0", Calm()},
        {"barriers anew", AFTER(Give(hero, "Barrier", 2); hero->SetBarrier(1)), "hero barrier=2", Calm()},
        {"a quick hand", AFTER(Hold(hero, "SK000001", 3); Give(hero, "Firststrike2", 50)), "hero SK000001=cd2 lv0", {49, 99, 99}},
        {"twilight takes over", AFTER(SetRoom("RoomTwilight"); GiveFor(hero, "Critical", 5, 3)), "foe Critical=5x3, hero -Critical", Calm()},
        {"a truce halves it", AFTER(SetRoom("RoomPeace")), "foe HP=50, foe MaxHP=50", Calm()},
        {"a trial doubles it and ends the hero's states", AFTER(SetRoom("RoomTrial"); GiveFor(hero, "Critical", 5, 3)), "foe HP=200, foe MaxHP=200, hero -Critical", Calm()},
        {"a zone weakens shields", AFTER(SetRoom("RoomZone"); Give(hero, "Shield", 20); foe->SetShield(40)), "foe shield=10, hero shield=5", Calm()},
    };
    // clang-format on
    CheckChanges(changes, [](const Fighter &, const Fighter &) { Start(); });
}

// Most fights end with their second turn.
TEST_F(Enemies, HaveAMoveByTheirSecondTurn)
{
    for (const ExMasterData *row : Masters::GetAll("enemy")) {
        Chara().SetCurrentEnemyBattlerCommon(row, 1, 0, false);
        StoredBattlerData &enemy = *Chara().CurrentEnemyBattler;
        // Passes a single turn, and just for those with nothing to use at first. A row that still
        // has no move after it fails.
        if (!enemy.NextUsingSkill()) enemy.PastBattlerTurn();
        EXPECT_TRUE(enemy.NextUsingSkill()) << row->DispName().toStdString() << " " << row->ID.toStdString();
    }
}

// There cooldowns stand still, and all moves return when none is left.
TEST_F(Enemies, KeepTheirMovesInASilentRoom)
{
    SetRoom("RoomSilent");
    for (const ExMasterData *row : Masters::GetAll("enemy")) {
        if (!row->PossSkills().contains("SK009142")) continue;  // Shove
        // Enough health to outlast forty turns without a pause for healing.
        hero->SetMaxHP(1e9), hero->SetHP(1e9);
        // The same seed for each enemy, so that a failure does not depend on which rows came
        // before it.
        Random::Seed(1);
        Chara().SetCurrentEnemyBattlerCommon(row, 1, 0, false);
        int shoves = 0;
        for (int turn = 0; turn < 40; ++turn) {
            // The pick has to come before the act, which carries out what was picked. The turn is
            // not ended here, the loop just goes on to the next pick.
            BattleSteps::PickForEnemy();
            BattleSteps::ActAsEnemy([] {});
            const auto &used = Chara().CurrentEnemyBattler->LastUsedSkill;
            // LastUsedSkill can be null, which counts as no shove. Up to 24 shoves in 40 turns
            // pass; more would mean that the other moves do not come back.
            shoves += used && used->SkillID == "SK009142";
        }
        EXPECT_LT(shoves, 25) << row->DispName().toStdString();
    }
}

TEST_F(Enemies, MayStrikeFirst)
{
    struct Case {
        const char *Room;
        const char *Held;
        int Draw;
        bool First;
    };
    // The first two cases mark the border: a draw of 5 is too high, 4 is enough. Alert and
    // RoomTorch refuse even the 4, while RoomClosed needs no luck and accepts 99.
    for (const Case &c : {Case{"", "", 5, false}, {"", "", 4, true}, {"", "Alert", 4, false},
             {"RoomClosed", "", 99, true}, {"RoomTorch", "", 4, false}}) {
        // Starts afresh for each case, since the room and the state held would otherwise stay for
        // the next one.
        SetUp();
        if (*c.Room) SetRoom(QString(c.Room));
        if (*c.Held) Give(hero, QString(c.Held));
        Random::Script({double(c.Draw), 99});
        Start();
        EXPECT_EQ(hero->ActOrder(), c.First) << c.Room << c.Held << c.Draw;
        // Drops draws that were not used, so that they do not reach the next SetUp.
        Random::Script({});
    }
}

TEST_F(Enemies, AreChangedByMods)
{
    // An empty table, so that the room finds nothing to change the enemy with. GameContent::Load
    // below brings the rows back, and the loop depends on it.
    Masters::AddTable("enemymod", {});
    SetRoom("RoomChange");
    Start();
    EXPECT_EQ(foe->EnemyMod, nullptr) << "no mod, no change";
    GameContent::Load();
    std::set<QString> mods;
    for (int seed = 0; seed < 100; ++seed) {
        SetUp();
        SetRoom("RoomChange");
        Random::Seed(seed);
        Start();
        ASSERT_TRUE(foe->EnemyMod && foe->EnemyMod->ThisMaster());
        const ExMasterData &mod = *foe->EnemyMod->ThisMaster();
        // The foe has 100 health, so the percentage of the mod is also the health expected. A mod
        // that rounds to 0 still leaves 1.
        EXPECT_EQ(foe->MaxHP(), std::max(1.f, N::Round(double(mod.HP())))) << "of 100";
        for (const StateRecord &state : mod.MiscStateIn())
            EXPECT_TRUE(foe->HasP(state->Key())) << state->ParamKey.toStdString();
        mods.insert(mod.ID);
    }
    EXPECT_GT(mods.size(), 5u);
}

// Above what the enemy has without the change, and what the room gives counts once.
TEST_F(Enemies, AChangeBringsItsGuard)
{
    const ExMasterData *shielded = Masters::GetByID("EN000103"), *guarded = Masters::GetByID("EN000214");
    ASSERT_TRUE(shielded->DefShield() && guarded->DefBarrier());
    // Barrier first, then shield, for the mods that bring one: EM000018 adds 10 to the shield and
    // nothing to the barrier.
    const std::map<QString, std::pair<double, double>> guards{
        {"EM000007", {3, 0}}, {"EM000018", {0, 10}}, {"EM000019", {4, 0}}};
    std::set<QString> seen;
    for (int seed = 0; seed < 1000; ++seed) {
        SetUp();
        // The remainder by 2 picks the enemy and that by 3 the room, so six seeds in a row meet
        // all six pairs.
        const ExMasterData *row = seed % 2 ? guarded : shielded;
        const bool hasGlyphs = seed % 3 == 1, isDead = seed % 3 == 2;
        if (hasGlyphs) SetRoom("RoomGlyph");
        if (isDead) SetRoom("RoomZone");
        Chara().CurrentRoom->AddRoomState(32);  // changed
        Chara().SetCurrentEnemyBattlerCommon(row, 1, 0, false);
        Random::Seed(seed);
        Start();
        const StoredBattlerData &enemy = *Chara().CurrentEnemyBattler;
        const QString mod = enemy.EnemyMod->ID;
        const auto [barrier, shield] = guards.contains(mod) ? guards.at(mod) : std::pair(0., 0.);
        EXPECT_EQ(enemy.Barrier(), row->DefBarrier() + barrier + 20 * hasGlyphs) << mod.toStdString();
        // The zone quarters the sum, not just the enemy's own part: with EM000018 it is (DefShield
        // + 10) * 0.25, rounded. The barrier above is not weakened.
        EXPECT_EQ(enemy.Shield(), N::Round((row->DefShield() + shield) * (isDead ? 0.25 : 1))) << mod.toStdString();
        // The enemy's own value must not take in what the mod adds, or the guard would be counted
        // twice.
        EXPECT_EQ(enemy.FoodVal("Shield"), row->DefShield()) << mod.toStdString();
        if (guards.contains(mod)) seen.insert(row->ID + mod);
    }
    // Two enemies with three guarding mods each. Fewer would mean that some sum above was never
    // tried.
    EXPECT_EQ(seen.size(), 6u);
}

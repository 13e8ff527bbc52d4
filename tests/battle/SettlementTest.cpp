/*
 * Checks how a fight is wound up: experience, levels, perks, loot, captures, floors and log
 * entries after a victory, an escape or a defeat. SetUp puts a dead foe into an ordinary battle
 * room, so a test needs just to change what matters to it and call BattleSettlement, directly or
 * through Win or Gained. The results are read from the run held in Run::CurrentChara, from the
 * fighters and from UserData. Draws are scripted with the experience first, and a fixed seed
 * serves those that follow.
 */
#include "BattleSettlement.h"
#include "FightTest.h"
#include "PP.h"

// How battles end. The hero is of level 10, and so is the foe: 300 points of experience when the draw is 100.
class SettlementTest : public FightTest {
protected:
    void SetUp() override
    {
        FightTest::SetUp();
        Random::Seed(1);  // for the draws that no case scripts: now and then they would leave a corpse
        Chara().OpenKey = "run";
        Chara().JobID = Masters::GetFirst("job")->ID;
        Chara().CurrentFloor = 3;
        for (const Fighter &fighter : {hero, foe}) fighter->SetLevel(10);
        // Puts the hero at the very start of level 10, so that the plain 300 points do not reach
        // the next level, and sets the experience to a known amount.
        hero->SetExp(hero->NeedExpPrev());
        hero->SetCurrentParamList();
        foe->EnemyID = Masters::GetOneByCond("enemy", [](const ExMasterData *row) { return row->Rank() == 1; })->ID;
        foe->SetHP(0);
        EnterRoom(Run::ROOM_TYPE_BATTLE);
    }
    static StoredCharaData &Chara() { return *Run::CurrentChara; }
    static void EnterRoom(const char *type)
    {
        // The old events go first, so that the room has this one event and the settlement cannot
        // take it for another kind of room.
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent(type, 0);
    }
    static double Gained(const Fighter &hero)
    {
        // Measures a difference, so it works from whatever experience the hero has at the time,
        // and a case can prepare the fighters first.
        const double before = hero->Exp();
        Random::Script({100, 99});  // experience, no capture by itself
        BattleSettlement::FinishBattleScreen();
        return hero->Exp() - before;
    }
    // The draws that matter come first; the others are always the same.
    static void Win(const std::deque<double> &draws = {})
    {
        // Seeded anew on each call, so that the draws beyond the script do not depend on what
        // earlier cases have used up.
        Random::Seed(1);
        Random::Script(draws);
        BattleSettlement::FinishBattleScreen();
    }
    // One point short, so that the smallest gain brings a new level.
    static void BeforeALevel() { Chara().CharaBattler->SetExp(Chara().CharaBattler->NeedExpNext() - 1); }
    // All three are needed: the flag on the enemy, the kind of room, and the floor from which the
    // run is to go on.
    static void MeetBoss(int floor)
    {
        Chara().CurrentEnemyBattler->IsBoss = true;
        Chara().CurrentFloor = floor;
        EnterRoom(Run::ROOM_TYPE_BOSS);
    }
    // Dresses the hero in a single item with a single state of value 1, replacing whatever was
    // worn. The returned record is shared with the item, so a caller can read from it what the
    // settlement has done to the value.
    static StateRecord Wear(ParamKey key)
    {
        const auto item = std::make_shared<StoredEquipData>();
        item->States.append(EffectRows::Row(key)->StateFromThis());
        item->States.first()->value = 1;
        Chara().CharaBattler->Equips = {item};
        return item->States.first();
    }
    // Joins the kinds in the order in which the room holds them, so comparing the text also checks
    // the order. A room without events gives an empty text.
    static std::string Events()
    {
        QStringList types;
        for (const auto &event : Chara().CurrentRoom->NewRoomEvents) types.append(event->RoomType);
        return types.join(' ').toStdString();
    }
};

TEST_F(SettlementTest, APlainVictory)
{
    // Marks the run as being in battle; the settlement has to clear the mark, as checked below.
    PP::Set("InBattle:run");
    Random::Script({100, 99});
    EXPECT_EQ(BattleSettlement::FinishBattleScreen(), 1);
    EXPECT_EQ(hero->Exp() - hero->NeedExpPrev(), 300);
    EXPECT_EQ(Events(), "");
    EXPECT_EQ(Chara().CurrentFloor, 3);
    EXPECT_EQ(Chara().Statistic->GetValue("KILLTOTAL"), 1);
    EXPECT_FALSE(PP::Get("InBattle:run"));
    EXPECT_TRUE(UserData::CanSave);
}

// Changes are taken from the plain 300: 50 more in a hundred gives 450, 30 less gives 210, and a
// risky room doubles it to 600. A peaceful room or a foe six levels below still leaves 1 point,
// while the curse takes even that. One level below already costs more than half, 135.
TEST_F(SettlementTest, WhatAVictoryIsWorth)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return Gained(hero)), 300},
        {"with experience", WHEN(Give(hero, "Experience", 50); return Gained(hero)), 450},
        {"forgetful", WHEN(Give(hero, "Forget", 30); return Gained(hero)), 210},
        {"risky", WHEN(EnterRoom(Run::ROOM_TYPE_RISKY); return Gained(hero)), 600},
        {"on thorns", WHEN(Give(hero, "Roadofthorns"); return Gained(hero)), 600},
        {"tired after 25 rooms", WHEN(Chara().ProgressInFloor = 25; return Gained(hero)), 270},
        {"in a peaceful room", WHEN(SetRoom("RoomPeace"); return Gained(hero)), 1},
        {"over somebody weaker", WHEN(foe->SetLevel(9); return Gained(hero)), 135},
        {"over somebody much weaker", WHEN(foe->SetLevel(4); return Gained(hero)), 1},
        {"under a curse", WHEN(Curse("FSP00072"); return Gained(hero)), 0},
    };
    // clang-format on
    Check(answers);
}

TEST_F(SettlementTest, ANewLevelHealsHalfASecondLater)
{
    hero->SetExp(hero->NeedExpNext() - 1);
    hero->SetHP(10);
    Random::Script({100, 99});
    // The settlement returns 1 for a plain victory; here half a second more is added for the
    // healing to come.
    EXPECT_EQ(BattleSettlement::FinishBattleScreen(), 1.5);
    EXPECT_EQ(hero->Level(), 11);
    EXPECT_EQ(Events(), "coapse");
    // The level counts at once but the HP do not: they are still 10 until the clock has moved on.
    EXPECT_EQ(hero->HP(), 10);
    // Just past the half second, so that the delayed healing has run.
    Frame::I().Run(0.51);
    EXPECT_EQ(hero->HP(), 150);
}

TEST_F(SettlementTest, AFloorBossOpensTheNextFloor)
{
    foe->IsBoss = true;
    EnterRoom(Run::ROOM_TYPE_BOSS);
    // A value other than zero, to show that the count of rooms starts again on the new floor.
    Chara().ProgressInFloor = 20;
    BattleSettlement::FinishBattleScreen();
    EXPECT_EQ(Chara().CurrentFloor, 4);
    EXPECT_EQ(Chara().ProgressInFloor, 0);
    EXPECT_EQ(Chara().ProgressRooms.size(), 6);
    EXPECT_EQ(Chara().KilledBossList, QList<QString>{foe->EnemyID});
    EXPECT_THAT(Events(), testing::HasSubstr("corpse-eq"));
}

// Pairs of rows stand on both sides of a limit: growth works on 19 and not on 20, and blasphemy
// raises a skill from 1 to 2 on 49 but drops it to 0 on 50. Growth itself is one entry in the food
// list, hence 1 without luck and 2 with it. Embezzling needs a new level, so the same draw of 24
// does nothing without one. Cristic09 skips the next floor if it is odd: 2 leads to 4, while 3
// leads to 4 as usual.
TEST_F(SettlementTest, PerksOfALevelAndOfAVictory)
{
    // clang-format off
    const Answer answers[] = {
        {"growth", WHEN(Give(hero, "Growth"); Wear("Luck"); BeforeALevel(); Win({100, 19}); return hero->FoodParamList.size()), 2},
        {"no growth", WHEN(Give(hero, "Growth"); Wear("Luck"); BeforeALevel(); Win({100, 20}); return hero->FoodParamList.size()), 1},
        {"embezzling", WHEN(Give(hero, "Embezzle"); const auto worn = Wear("AddAction"); BeforeALevel(); Win({100, 24}); return worn->value), 2},
        {"only with a level", WHEN(Give(hero, "Embezzle"); const auto worn = Wear("AddAction"); Win({100, 24}); return worn->value), 1},
        {"blasphemy rewarded", WHEN(Give(hero, "Blasphemy"); Hold(hero, "SK000001")->SkillLevelPlus = 1; Win({100, 0, 49}); return hero->Skills[0]->SkillLevelPlus), 2},
        {"blasphemy punished", WHEN(Give(hero, "Blasphemy"); Hold(hero, "SK000001")->SkillLevelPlus = 1; Win({100, 0, 50}); return hero->Skills[0]->SkillLevelPlus), 0},
        {"a dance of ten turns", WHEN(Give(hero, "Yogini"); Win(); return hero->TempParamList.isEmpty() ? 0 : hero->TempParamList[0]->LastTurn), 10},
        {"study", WHEN(Give(hero, "Study"); Win(); return hero->PVal("IncPower")), 5},
        {"a soul eaten", WHEN(Give(hero, "Souleater"); hero->SetHP(1); Win(); return hero->MaxHP() - hero->HP()), 0},
        {"a leap over an odd floor", WHEN(Give(hero, "Cristic09"); MeetBoss(2); Win(); return Chara().CurrentFloor), 4},
        {"none over an even one", WHEN(Give(hero, "Cristic09"); MeetBoss(3); Win(); return Chara().CurrentFloor), 4},
    };
    // clang-format on
    Check(answers);
}

// Yes-or-no answers count as 1 and 0. In the rows on chance the third draw decides the capture,
// and of the two values tried 0 succeeds and 1 fails. A foe that has Capture is taken without this
// luck, unless the curse forbids it.
TEST_F(SettlementTest, DropsAndCaptures)
{
    // clang-format off
    const Answer answers[] = {
        {"no soulstones", WHEN(Win(); return UserData::EnoughSoulstone(1)), 0},
        {"soulstones", WHEN(Give(foe, "DropSoulstone"); Win(); return UserData::EnoughSoulstone(1)), 1},
        {"no fragments", WHEN(Win(); return UserData::FoD().Enough(1)), 0},
        {"fragments", WHEN(Give(foe, "DropFoD"); Win(); return UserData::FoD().Enough(1)), 1},
        {"captured by chance", WHEN(Win({100, 99, 0}); return UserData::ThisData()->TempJails.size()), 1},
        {"or not", WHEN(Win({100, 99, 1}); return UserData::ThisData()->TempJails.size()), 0},
        {"captured by a skill", WHEN(Give(foe, "Capture"); Win({100, 99}); return UserData::ThisData()->TempJails.size()), 1},
        {"not under a curse", WHEN(Give(foe, "Capture"); Curse("FSP00039"); Win({100, 99}); return UserData::ThisData()->TempJails.size()), 0},
    };
    // clang-format on
    Check(answers);
}

// Loot has a fixed order: corpse, legend, equipment, skill. Special rooms add their own follow-up
// event, and some of these come once: the prophet's is left out when KilledProphet is already set,
// and the opening of the conquest when the KillSatan key exists.
TEST_F(SettlementTest, WhatTheRoomHoldsAfterwardsAndInWhichOrder)
{
    // clang-format off
    const struct { const char *When; void (*Before)(const Fighter &hero, const Fighter &foe); QStringList Events; } cases[] = {
        {"all kinds of loot", AFTER(Give(hero, "Glint"); Give(hero, "Rummage"); Give(hero, "Ancientbox"); BeforeALevel()),
         {Run::ROOM_TYPE_CORPSE, Run::ROOM_TYPE_CORPSE_LEGEND, Run::ROOM_TYPE_CORPSE_EQUIP, Run::ROOM_TYPE_CORPSE_SKILL}},
        {"a conqueror", AFTER(EnterRoom(Run::ROOM_TYPE_CONQUEST)), {Run::ROOM_TYPE_EVENT_BY_MASTER}},
        {"the first prophet", AFTER(EnterRoom(Run::ROOM_TYPE_BATTLE_PROPHET)), {Run::ROOM_TYPE_AFTER_PROPHET}},
        {"a later one", AFTER(EnterRoom(Run::ROOM_TYPE_BATTLE_PROPHET); UserData::SetFreeValue("KilledProphet", 1)), {}},
        {"a dungeon's boss", AFTER(EnterRoom(Run::ROOM_TYPE_DUNGEON_BOSS_BATTLE)), {Run::ROOM_TYPE_DUNGEON_BOSS_AFTER}},
        {"the hundredth floor's", AFTER(EnterRoom(Run::ROOM_TYPE_DUNGEON_BOSS_100_BATTLE)), {Run::ROOM_TYPE_DUNGEON_BOSS_100_AFTER, Run::ROOM_TYPE_HALL_OF_FAME}},
        {"the tenth floor's, for the first time", AFTER(MeetBoss(10); Chara().AlreadyVersusRegistered = true), {Run::ROOM_TYPE_CORPSE_EQUIP, Run::ROOM_TYPE_OPENED_CONQUEST}},
        {"and again", AFTER(MeetBoss(10); Chara().AlreadyVersusRegistered = true; UserData::SetStrKey("KillSatan")), {Run::ROOM_TYPE_CORPSE_EQUIP}},
    };
    // clang-format on
    for (const auto &test : cases) {
        // Builds a new fight for each case, so that perks, rooms and levels from the case before
        // do not add events to this one.
        SetUp();
        test.Before(hero, foe);
        // A new level would put a corpse into the room and spoil the exact list. The flag is set
        // by the case itself, so this has to come after Before.
        if (foe->IsBoss) hero->SetLevel(50);  // who gains no level by it
        Win({100});
        EXPECT_EQ(Events(), test.Events.join(' ').toStdString()) << test.When;
    }
}

TEST_F(SettlementTest, ADungeonsBossClearsIt)
{
    EnterRoom(Run::ROOM_TYPE_DUNGEON_BOSS_BATTLE);
    // Asked beforehand as well, so that the test cannot pass on a dungeon that was cleared
    // already.
    EXPECT_FALSE(UserData::IsDungeonCleared(Chara().ThisDungeonID()));
    Win();
    EXPECT_TRUE(UserData::IsDungeonCleared(Chara().ThisDungeonID()));
}

TEST_F(SettlementTest, InVersusEveryRivalIsAFloorAndGivesNoExperience)
{
    // The run stores a dungeon by the Order of its row, not by its ID.
    Chara().ThisDungeonTypes =
        int(Masters::GetOneByCond("dungeon", [](const ExMasterData *row) { return row->ForVersus(); })->Order());
    foe->EnemyID = "";
    const double before = hero->Exp();
    Win();
    // The room is the ordinary battle room of SetUp, yet the floor goes from 3 to 4, which a plain
    // victory elsewhere does not bring.
    EXPECT_EQ(Chara().CurrentFloor, 4);
    EXPECT_EQ(hero->Exp(), before);
}

TEST_F(SettlementTest, Escapes)
{
    Chara().CurrentScore = 1005;
    GiveFor(hero, "Runaway", 1, 1);
    EXPECT_EQ(BattleSettlement::RunawayBattleScreen(), 1);
    // An escape costs a tenth of the score: 1005 - 100.5 = 904.5, and the half is rounded to the
    // even number.
    EXPECT_EQ(Chara().CurrentScore, 904);  // 904.5 to the even neighbour
    EXPECT_EQ(Events(), "");
    EXPECT_FALSE(hero->HasP("Runaway"));
    // With Withdrawal the second escape takes nothing from the 904 and also heals, from 1 HP to
    // the full MaxHP.
    Give(hero, "Withdrawal");
    hero->SetHP(1);
    BattleSettlement::RunawayBattleScreen();
    EXPECT_EQ(Chara().CurrentScore, 904);
    EXPECT_EQ(hero->HP(), hero->MaxHP());
}

TEST_F(SettlementTest, Defeats)
{
    // Both causes of death are set at once, to see which of them the log names.
    hero->GainFreeKeys("PDead");
    hero->GainFreeKeys("SDead");
    BattleSettlement::DefeatAtBattle();
    EXPECT_EQ(Events(), "defeat");
    EXPECT_EQ(Chara().CharaLogs.last()->MasterID, foe->EnemyID);
    EXPECT_THAT(UserData::ThisData()->AdvLog.List().last().toStdString(), testing::HasSubstr("SLAIN"))
        << "a deadly blow wins over stone";
    foe->EnemyID = "";  // another adventurer
    BattleSettlement::DefeatAtBattle();
    EXPECT_THAT(UserData::ThisData()->AdvLog.List().last().toStdString(), testing::HasSubstr(",Foe,3,"));
}

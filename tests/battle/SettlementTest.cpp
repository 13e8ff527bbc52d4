#include "BattleSettlement.h"
#include "FightTest.h"
#include "PPFlgHelper.h"

// How battles end. The hero is of level 10, and so is the foe: 300 points of experience when the draw is 100.
class SettlementTest : public FightTest {
protected:
    void SetUp() override
    {
        FightTest::SetUp();
        Chara().OpenKey = "run";
        Chara().JobID = Masters::GetFirst("job")->ID;
        Chara().CurrentFloor = 3;
        for (const Fighter &fighter : {hero, foe}) fighter->SetLevel(10);
        hero->SetExp(hero->NeedExpPrev());
        hero->SetCurrentParamList();
        foe->EnemyID = Masters::GetOneByCond("enemy", [](const ExMasterData *row) { return row->Rank() == 1; })->ID;
        foe->SetHP(0);
        EnterRoom(Run::ROOM_TYPE_BATTLE);
    }
    static StoredCharaData &Chara() { return *Run::CurrentChara; }
    static void EnterRoom(const char *type)
    {
        Chara().CurrentRoom->ClearEvents();
        Chara().CurrentRoom->AddEvent(type, 0);
    }
    static double Gained(const Fighter &hero)
    {
        const double before = hero->Exp();
        Random::Script({100, 99});  // experience, no capture by itself
        BattleSettlement::FinishBattleScreen();
        return hero->Exp() - before;
    }
    static std::string Events()
    {
        QStringList types;
        for (const auto &event : Chara().CurrentRoom->NewRoomEvents) types.append(event->RoomType);
        return types.join(' ').toStdString();
    }
};

TEST_F(SettlementTest, APlainVictory)
{
    PPFlgHelper::Set("InBattle:run");
    Random::Script({100, 99});
    EXPECT_EQ(BattleSettlement::FinishBattleScreen(), 1);
    EXPECT_EQ(hero->Exp() - hero->NeedExpPrev(), 300);
    EXPECT_EQ(Events(), "");
    EXPECT_EQ(Chara().CurrentFloor, 3);
    EXPECT_EQ(Chara().Statistic->GetValue("KILLTOTAL"), 1);
    EXPECT_FALSE(PPFlgHelper::Get("InBattle:run"));
    EXPECT_TRUE(UserData::CanSave);
}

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
    EXPECT_EQ(BattleSettlement::FinishBattleScreen(), 1.5);
    EXPECT_EQ(hero->Level(), 11);
    EXPECT_EQ(Events(), "coapse");
    EXPECT_EQ(hero->HP(), 10);
    Frame::I().Run(0.51);
    EXPECT_EQ(hero->HP(), 150);
}

TEST_F(SettlementTest, AFloorBossOpensTheNextFloor)
{
    foe->IsBoss = true;
    EnterRoom(Run::ROOM_TYPE_BOSS);
    Chara().ProgressInFloor = 20;
    BattleSettlement::FinishBattleScreen();
    EXPECT_EQ(Chara().CurrentFloor, 4);
    EXPECT_EQ(Chara().ProgressInFloor, 0);
    EXPECT_EQ(Chara().ProgressRooms.size(), 6);
    EXPECT_EQ(Chara().KilledBossList, QList<QString>{foe->EnemyID});
    EXPECT_THAT(Events(), testing::HasSubstr("corpse-eq"));
}

TEST_F(SettlementTest, Escapes)
{
    Chara().CurrentScore = 1005;
    GiveFor(hero, "Runaway", 1, 1);
    EXPECT_EQ(BattleSettlement::RunawayBattleScreen(), 1);
    EXPECT_EQ(Chara().CurrentScore, 904);  // 904.5 to the even neighbour
    EXPECT_EQ(Events(), "");
    EXPECT_FALSE(hero->HasP("Runaway"));
    Give(hero, "Withdrawal");
    hero->SetHP(1);
    BattleSettlement::RunawayBattleScreen();
    EXPECT_EQ(Chara().CurrentScore, 904);
    EXPECT_EQ(hero->HP(), hero->MaxHP());
}

TEST_F(SettlementTest, Defeats)
{
    hero->GainFreeKeys("PDead");
    hero->GainFreeKeys("SDead");
    BattleSettlement::DefeatAtBattle();
    EXPECT_EQ(Events(), "defeat");
    EXPECT_EQ(Chara().CharaLogs.last()->MasterID, foe->EnemyID);
    EXPECT_THAT(UserData::ThisData()->AdvLog.List().last().toStdString(), testing::HasSubstr("SLAIN"))
        << "a deadly blow wins over stone";
}

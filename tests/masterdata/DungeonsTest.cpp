#include "SmallProfile.h"
#include "MasterQuery.h"

class Dungeons : public SmallProfile {};

TEST_F(Dungeons, ValuesComeFromTheRowOrFromTheSeed)
{
    Add("dungeon", {"ID;Rank;DataJson", R"(DG1;1;["PutRS3,40","Karma","Stun,7"])",
                       R"(DG2;3;["UseSeed,1","Stun,7","Karma,1","DefStat:Luck,5"])"});
    const ExMasterData *plain = Masters::GetByID("DG1"), *seeded = Masters::GetByID("DG2");
    EXPECT_EQ(plain->DungeonValue("PutRS3"), 40);
    EXPECT_EQ(plain->DungeonValue("Karma"), 0) << "a key without a number is no value";
    EXPECT_EQ(plain->AllDungeonValue().size(), 2u);
    EXPECT_EQ(seeded->ThisDungeonValueForHunt(5, "Karma"), 1);
    EXPECT_EQ(seeded->AllDungeonValue().size(), 1u) << "what everybody sets out with";
    for (int seed = 0; seed < 50; ++seed) {
        int byFive = 0, byThree = 0;
        for (const char *key : {"EnemyAcid", "MoveCD+", "TempRemoveTurn", "BossAcid", "Exp"})
            byFive += seeded->ThisDungeonValueForHunt(seed, key) > 0;
        for (const char *key : {"Stun", "Change", "RoomFill"})
            byThree += seeded->ThisDungeonValueForHunt(seed, key) > 0;
        EXPECT_EQ(byFive, 1) << seed;
        EXPECT_EQ(byThree, 1) << seed;
    }
}

TEST_F(Dungeons, BossesOfAHuntByFloor)
{
    Add("enemy", {"ID", "EN1", "EN9", "EN10", "EN25", "EN100"});
    Add("denemy", {"ID;ParentID;Rank;BossID", "D1;Hunt;1;EN1", "D2;Hunt;9;EN9", "D3;Hunt;10;EN10", "D4;Hunt;25;EN25",
                      "D5;Hunt;100;EN100"});
    Add("dungeon", {"ID;DataJson", R"(DG1;["UseSeed,1"])", "DG2;[]"});
    const ExMasterData *hunt = Masters::GetByID("DG1");
    struct Case {
        int Floor;
        std::string Boss;
    };
    for (const Case &c : {Case{1, "EN1"}, {19, "EN9"}, {20, "EN10"}, {50, "EN10"}, {25, "EN25"}, {75, "EN25"},
             {150, "EN10"}, {100, "EN100"}})
        EXPECT_EQ(Id(hunt->CurrentEnemyBossForHunt(7, c.Floor)), c.Boss) << c.Floor;
    EXPECT_THROW(Masters::GetByID("DG2")->Boss9F(), std::runtime_error);
}

TEST_F(Dungeons, DevelopedPartsComeOutOfAStockThatIsFixedInAdvance)
{
    Add("effect", {"ID;ParamKey", "EF1;STR"});
    Add("lab", {"ID;Order;ParamKey;DefaultValue;Rarity;AllowPop", "LB1;1;STR;1;1;1", "LB2;2;STR;2;2;1",
                   "LB3;3;STR;3;3;1", "LB4;4;STR;4;4;1"});
    const auto first = MasterQuery::GetNewRandomLabByDev(2);
    ASSERT_TRUE(first);
    EXPECT_EQ(first->EffectID, "EF1");
    EXPECT_EQ(Save().DevLabPartsStock["2"].size(), 9);
    EXPECT_EQ(Save().DevLabPartsStock["4"].size(), 10);
    const auto next = Save().DevLabPartsStock["2"].first();
    EXPECT_EQ(MasterQuery::GetNewRandomLabByDev(2), next);
    EXPECT_EQ(MasterQuery::GetNewRandomLabByDev(5), nullptr);
    Add("lab", {"ID;Order;ParamKey;DefaultValue;Rarity;AllowPop"});
    const QByteArray before = Json::Write(Save().DevLabPartsStock);
    EXPECT_EQ(MasterQuery::GetNewRandomLabByDev(2), nullptr) << "a stock that can't be filled up";
    EXPECT_EQ(Json::Write(Save().DevLabPartsStock), before);
}

TEST_F(Dungeons, RoomStatesOfAHuntAreTheSameForItsSeed)
{
    QStringList lines{"ID;Order;ParentID"};
    for (int i = 1; i <= 30; ++i) lines.append(QString("DR%1;%1;Hunt").arg(i));
    Add("droomstate", lines);
    const std::string states = Ids(ExMasterData::GetRandomRoomStatesForHuntList(5));
    EXPECT_EQ(Ids(ExMasterData::GetRandomRoomStatesForHuntList(5)), states);
    EXPECT_NE(Ids(ExMasterData::GetRandomRoomStatesForHuntList(6)), states);
    EXPECT_EQ(ExMasterData::GetRandomRoomStatesForHuntList(5).size(), 10);
}

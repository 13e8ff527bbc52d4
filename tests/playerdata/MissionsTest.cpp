/*
 * Deals missions from a small master table, feeds them trigger values and checks progress, rewards
 * and resets. Each test works on the profile that LiveProfile provides, and Keys turns a mission
 * record into one line of text, so a single comparison covers progress, rewards due and finished
 * missions. Sub-missions of an adventurer are held in a record of the same type and are read the
 * same way.
 */
#include "LiveProfile.h"
#include "ToastManager.h"

class MissionsTest : public LiveProfile {
protected:
    void SetUp() override
    {
        LiveProfile::SetUp();
        Add("season", {"ID;Order", "SE1;1"});
        Add("mission",
            {"ID;Order;ParentID;Rarity;TriggerKey;NeedTriggerValue;Repeatable;OnceOnly;RewardType;RewardMasterID;"
             "RewardAmount;Tag",
                "ONCE;1;Main;0;Kill;3;0;0;Soulstone;;12.5;", "AGAIN;2;Main;0;Kill;2;1;0;Food;FO1;1;",
                "VERSIONED;3;Main;0;Kill-v7;1;0;0;FoD;;1;", "SEASON;4;Weekly;9;Pick;1;0;0;FoD;;1;Season,SE1",
                "D1a;5;Daily;1;X;1;0;0;FoD;;1;", "D1b;6;Daily;1;X;1;0;0;FoD;;1;", "D3;7;Daily;3;X;1;0;0;FoD;;1;",
                "S1;8;SE1;1;X;1;0;0;FoD;;1;", "S2;9;SE1;2;X;1;0;0;FoD;;1;", "W1;10;Weekly;1;X;1;0;0;FoD;;1;",
                "SUB;11;;0;Kill;1;0;0;GoldShard;;3;", "SUBONCE;12;;0;Kill;1;0;1;GoldShard;;3;"});
        Add("job", {"ID;Order"});
        Add("span", {"ID;Order"});
        // The stock is static, so toasts of an earlier test would be counted here too.
        ToastManager::BodyStock.clear();
    }
    // Gives "id=progress" for the running missions, then the ones dealing, then the finished ones,
    // parted by bars. The order of Values is part of the result: a mission that starts again moves
    // to the end.
    static std::string Keys(const StoredTriggeredMasterData &missions)
    {
        QStringList keys;
        for (const auto &[id, progress] : missions.Values) keys << id + "=" + QString::number(progress);
        return (keys.join(' ') + " | " + missions.Dealing.join(' ') + " | " + missions.Finished.join(' '))
            .toStdString();
    }
    std::string Keys() { return Keys(Save().Missions); }
};

TEST_F(MissionsTest, MainAndSeasonMissionsStartOnce)
{
    UserData::AddMainMissions();
    UserData::AddMissionsValue("Kill", 1);
    UserData::AddMainMissions();
    EXPECT_EQ(Keys(), "ONCE=1 AGAIN=1 VERSIONED=0 SEASON=0 |  | ");
}

TEST_F(MissionsTest, AReachedMissionIsPaidIntoTheGiftBox)
{
    UserData::AddMainMissions();
    UserData::AddMissionsValue("Kill", 2);
    EXPECT_EQ(Keys(), "ONCE=2 VERSIONED=0 SEASON=0 AGAIN=0 |  | ") << "the repeatable one starts again";
    // ONCE needs 3 and AGAIN needs 2, so a value of 5 completes both. With the earlier completion
    // of AGAIN that makes three gifts and three toasts, though 5 would cover AGAIN twice over.
    UserData::SetMissionsValue("Kill", 5);
    EXPECT_EQ(Keys(), "VERSIONED=0 SEASON=0 AGAIN=0 |  | ONCE");
    EXPECT_EQ(ToastManager::BodyStock.size(), 3);

    ASSERT_EQ(Save().GiftBox.size(), 3);
    const auto &first = Save().GiftBox[0], &second = Save().GiftBox[1];
    EXPECT_EQ(first->openkey + first->category + first->content, "AGAINFoodFO1");
    EXPECT_EQ(second->openkey + second->category + second->content, "ONCESoulstone12.5");
    // ONCE stands in Finished, which keeps it from being dealt a second time.
    UserData::AddMainMissions();
    EXPECT_EQ(Keys(), "VERSIONED=0 SEASON=0 AGAIN=0 |  | ONCE");
}

TEST_F(MissionsTest, ARunCountsForItsVersionAndItsSubMissions)
{
    const auto chara = std::make_shared<StoredCharaData>(), other = std::make_shared<StoredCharaData>();
    // The version completes the trigger key: a "Kill" in a run of v7 also counts for "Kill-v7".
    chara->ThisScoreVersion = "v7";
    Save().Charas = {chara, other};
    Run::CurrentChara = chara;
    UserData::AddMainMissions();
    for (const char *id : {"SUB", "SUBONCE"}) chara->SubMissions.AddNew(Row(id));
    UserData::AddMissionsValue("Kill", 1);
    EXPECT_EQ(Keys(), "ONCE=1 AGAIN=1 SEASON=0 |  | VERSIONED SUB SUBONCE");
    // Both sub-missions need one kill. SUB starts again at 0, while SUBONCE, marked OnceOnly,
    // stays finished.
    EXPECT_EQ(Keys(chara->SubMissions), "SUB=0 |  | SUBONCE");
    EXPECT_EQ(Keys(other->SubMissions), "SUB=0 |  | SUBONCE") << "paying it runs on the whole roster";
}

TEST_F(MissionsTest, DaysAndWeeksDealOutAnew)
{
    auto &missions = Save().Missions;
    missions.Values["S2"] = 4;
    missions.Values["ONCE"] = 2;
    missions.Finished = {"D1a", "D1b", "W1", "AGAIN"};
    missions.Dealing = {"D3"};
    UserData::ResetDailyMissions();
    // The four are S1, S2, ONCE and one of D1a and D1b. S2 falls from 4 to 0 because the season's
    // missions are dealt anew along with the daily ones, while the main mission keeps its 2.
    ASSERT_EQ(missions.Values.size(), 4u) << Keys();
    EXPECT_TRUE(missions.Values.contains("D1a") != missions.Values.contains("D1b"))
        << "one of each rarity, up to the first without any";
    EXPECT_TRUE(missions.Values.contains("S1") && missions.Values["S2"] == 0 && missions.Values["ONCE"] == 2);
    EXPECT_EQ(missions.Finished, QStringList({"W1", "AGAIN"}));
    EXPECT_EQ(missions.Dealing, QStringList("D3")) << "a reward that is due stays due";

    // W1 was still in Finished, so the weekly reset has to clear it there before it can be dealt
    // again.
    UserData::ResetWeeklyMissions();
    EXPECT_TRUE(missions.Values.contains("W1"));
    SetNow("2023-01-14 12:00:00");
    missions.Values.erase("W1");
    UserData::ResetWeeklyMissions();
    EXPECT_FALSE(missions.Values.contains("W1")) << "before the first week nothing is dealt";
}

TEST_F(MissionsTest, CooldownsGoByTheServicesClock)
{
    EXPECT_TRUE(UserData::CheckRetakeTime("Chat"));
    UserData::SetRetakeTime("Chat", 60);
    EXPECT_FALSE(UserData::CheckRetakeTime("Chat"));
    SetNow("2026-01-14 12:01:01");
    EXPECT_TRUE(UserData::CheckRetakeTime("Chat"));
}

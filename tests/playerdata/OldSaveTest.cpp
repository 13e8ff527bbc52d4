/*
 * Reads old saves from JSON and checks the profile they are converted to. One test passes a save
 * with nearly every kind of entry, including nulls, empty strings and doubles, and follows each to
 * its new place. The other passes an empty object and checks the values a new player starts with.
 * No fixture is needed, as the conversion returns the profile it makes.
 */
#include "Machine.h"
#include "StoredUserData.h"
#include "UserData.h"
#include <gmock/gmock.h>

static UserData::Profile Convert(const char *json)
{
    return UserData::ConvertUserDataTo2(Json::Read<StoredUserData>(json));
}

TEST(OldSave, BecomesTodaysSave)
{
    const auto save = Convert(
        R"({"OpenKey":"player1","UserID":"another","PurchaseSoulstone":120,"GainedSoulstone":30,"UsedSoulstone":100,
        "FlagmentOfDeath":{"Gained":9,"Purchased":5,"Used":2,"Paid":1},"PlaySec":3000,"GlyphFlgs":3,"FreeValues":{"PlaySec":10,"Shells":4},
        "GainedJob":["JB1","JB2",""],"JobRemovels":{"JB1":{"States":[{"ParamKey":"STR","EffectID":"EF1","value":2},null,{"ParamKey":"VIT","EffectID":"EF2","value":3}]},
        "JB3":{"States":[{"ParamKey":"STR","EffectID":"EF1","value":1}]}},
        "MainMissions":{"Values":{"MS1":3,"MS2":1},"Dealing":["MS3"],"Finished":["MS4"]},"DailyMissions":{"Values":{"MS1":5},"Dealing":["MS5"],"Finished":[]},
        "Stone1000AppearTime":"03/15/2019 17:04:09","LastSelectedJob":"JB2","GainedSeasonPoint":{"SE1":7},
        "GainedFood":["FO1",""],"FinishedTutorials":[0,-1,2],"ClearedDungeon":["DG1",""],"KilledSatan":true,"UseRanking":false,"Gifts":[{"openkey":"g"}],
        "Charas":[{"ByName":"Agnes"}],"TempPurchasing":[{"OpenKey":"paid"}],"JobPreset":{"JB1":{"ConsumableID":"SK1"}},"PossLabParts":[{"OpenKey":"part"}],
        "DevLabPartsStock":{"2":[{"OpenKey":"offer"}]},"PartsBargainList":["LB1"],"Analytics":{"Values":{"KILLTOTAL":8}}})");
    // OpenKey is the identity that counts; the differing UserID is dropped.
    EXPECT_EQ(save->UserID, "player1");
    // 120 purchased and 30 gained, less 100 used, leave 50. The JSON has no entry for golden
    // shards; their 120 equals the purchased soulstones.
    EXPECT_EQ(save->Soulstone.Current(), 50);
    EXPECT_EQ(save->GoldenShard.Current(), 120);
    EXPECT_EQ(save->FlagOfDeath.Current(), 7);
    EXPECT_EQ(save->ThisPlaySec(), 10) << "a free value of the same name wins";
    EXPECT_EQ(save->FreeVals.Amount("Glyph"), 3);
    EXPECT_EQ(save->FreeVals.Amount("Shells"), 4);

    // JB1 and JB2 come from GainedJob, whose empty entry is dropped. JB3 is known just from its
    // remodels and still gets a record.
    ASSERT_EQ(save->JobList.size(), 3);
    // The null between the two states is skipped, so the second part is EF2.
    EXPECT_EQ(save->JobDataByID("JB1")->Remodels.size(), 2) << "each old state is one part";
    EXPECT_EQ(save->JobDataByID("JB1")->Remodels[1]->EffectID, "EF2");
    EXPECT_EQ(save->JobDataByID("JB2")->Remodels.size(), 0);
    EXPECT_EQ(save->JobDataByID("JB3")->Remodels.size(), 1);

    // MS1 stands in both old lists, with 3 and with 5. One entry remains, with 5, and the two
    // Dealing lists are joined.
    EXPECT_EQ(save->Missions.Values["MS1"], 5);
    EXPECT_EQ(save->Missions.Dealing, (QList<QString>{"MS3", "MS5"}));
    EXPECT_EQ(save->PossKeys.GetDate("Stone1000"), DateTime(2019, 3, 15, 17, 4, 9));
    EXPECT_EQ(save->PossKeys.Get("LastJob"), "JB2");
    EXPECT_EQ(save->SeasonPoint.Amount("SE1"), 7);
    // The first two keys are there without an entry in the JSON. The empty food and the tutorials
    // 0 and -1 leave no key, but the empty dungeon does leave "Clear-".
    EXPECT_THAT(save->StrSet, testing::ElementsAre("LocalNotice", "UseNetwork", "Food-FO1", "Tutorial-2", "KillSatan",
                                  "Clear-DG1", "Clear-"));
    // The old gift isn't carried over.
    EXPECT_TRUE(save->GiftBox.isEmpty());

    ASSERT_TRUE(save->Charas.size() == 1 && save->TempPurchasing.size() == 1 && save->PossLabParts.size() == 1);
    EXPECT_EQ(save->Charas[0]->ByName, "Agnes");
    EXPECT_EQ(save->TempPurchasing[0]->OpenKey, "paid");
    EXPECT_EQ(save->JobPreset["JB1"]->ConsumableID, "SK1");
    EXPECT_EQ(save->PossLabParts[0]->OpenKey, "part");
    EXPECT_EQ(save->DevLabPartsStock["2"].value(0)->OpenKey, "offer");
    EXPECT_EQ(save->PartsBargainList, QStringList("LB1"));
    EXPECT_EQ(save->Analytics.Values["KILLTOTAL"], 8);
}

TEST(OldSave, AnEmptyOneBeginsLikeANewPlayer)
{
    const auto save = Convert("{}");
    EXPECT_EQ(save->UserID.size(), 16);
    EXPECT_TRUE(save->Charas.isEmpty() && save->JobList.isEmpty());
    // The stored dates are measured against local time; against UTC the difference would be off by
    // the zone's offset.
    const DateTime now = DateTime::FromUnix(Machine::I().UtcNow()).ToLocal();
    const double minutes = save->PossKeys.GetDate("Stone1000").SecondsSince(now) / 60;
    EXPECT_TRUE(minutes > 14 && minutes < 60) << minutes;
    // A hundredth of an hour leaves 36 seconds for the clock to move between conversion and check.
    EXPECT_NEAR(save->PossKeys.GetDate("Stone100").SecondsSince(now) / 3600, 16, 0.01);
}

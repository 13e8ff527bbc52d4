/*
 * Checks the records kept about a player: the adventure log, the roster, best scores,
 * achievements, the union, hunts and statistics. The tests write through UserData, move the clock
 * with SetNow where a waiting time matters, and read back either the answer or the stored form.
 * Texts come from terms imported for the test, and achievements from what GamesPlatform was told.
 * Both outlive a test, so the fixture resets them before the profile is taken down.
 */
#include "DeployManager.h"
#include "Frame.h"
#include "GamesPlatform.h"
#include "LiveProfile.h"
#include "m_union.h"
#include "TermStore.h"

class PlayerRecords : public LiveProfile {
protected:
    void TearDown() override
    {
        TermStore::I().Reset();
        GamesPlatform::Reset();
        LiveProfile::TearDown();
    }
};

TEST_F(PlayerRecords, TheAdventureLogSpeaksOfTwentyLines)
{
    // An entry holds the term's key and then its arguments. {0} is the job, shown by its master
    // name, {1} the adventurer and {2} the place, itself a term.
    TermStore::I().Import("Key,Type,Desc,English\nTEXT_BODY_ADV_LOG_START2,,,{1} the {0} enters "
                          "{2}\nMasterName-JB1,,,Thief\nHOME,,,the Well\n");
    Add("job", {"ID;Order", "JB1;1"});
    UserData::AddAdventureLog({"OLD"});
    // With "OLD" that makes 21 entries, and the oldest falls out.
    for (int i = 1; i <= 20; ++i) UserData::AddAdventureLog({"START2", "JB1", i == 20 ? "Ann, Lee" : "Ann", "HOME"});
    EXPECT_EQ(Save().AdvLog.size(), 20);
    // Neither appended line can be shown: the first has no readable date, the second lacks
    // arguments its text needs.
    Save().AdvLog.append("yesterday,START2,JB1,Bo,HOME");
    Save().AdvLog.append("01/14/2026 11:30:00,START2,JB1");
    SetNow("2026-01-14 15:00:01");
    const QStringList lines = UserData::GetAdventureLogs();
    EXPECT_EQ(lines.size(), 20) << "lines that make no sense are left out";
    // The newest entry comes first. Commas part the fields of an entry, so the one in the name is
    // kept as a full-width comma.
    EXPECT_EQ(lines[0], "[3hour]Ann， Lee the Thief enters the Well");
    EXPECT_EQ(lines[1], "[3hour]Ann the Thief enters the Well");
}

TEST_F(PlayerRecords, TheRosterGoesByIdentity)
{
    Add("dungeon", {"ID;Order", "DG1;0"});
    const auto chara = [](const char *key) {
        auto made = std::make_shared<StoredCharaData>();
        made->OpenKey = key;
        return made;
    };
    const auto a = chara("a"), b = chara("b");
    UserData::AddNewChara(a);
    UserData::AddNewChara(b);
    EXPECT_EQ(Save().Charas.first(), b);
    EXPECT_TRUE(Save().AdvLog[0].endsWith(",START2,,,DG1"));
    UserData::DeleteChara(chara("c"));
    // A different object with the same OpenKey removes the adventurer, so identity is the key and
    // not the pointer. The unknown "c" before it changes nothing.
    UserData::DeleteChara(chara("a"));
    EXPECT_EQ(Save().Charas, Records<StoredCharaData>{b});
}

TEST_F(PlayerRecords, BestScoresOnlyGrow)
{
    UserData::SetBestScore("v1", "JB1", 100);
    // One call feeds three records: overall, by version, and by version and job. 70 is the best of
    // v2 but leaves the overall 100 as it is.
    UserData::SetBestScore("v2", "JB1", 70);
    EXPECT_EQ(UserData::FreeVal("BestScore"), 100);
    EXPECT_EQ(UserData::FreeVal("BestScorev2"), 70);
    EXPECT_EQ(UserData::FreeVal("BestScorev2JB1"), 70);
}

TEST_F(PlayerRecords, AchievementsAreReportedFromTheirThresholdOn)
{
    TermStore::I().Import("Key,Type,Desc,English\nKEY_PLATFORM_ACHIVE_ROAMER,,,roamers\n");
    // One short of the threshold after the first kill, with 99, and on it after the second, with
    // 100. The report goes out over later frames, so the frames have to run before the platform is
    // looked at.
    UserData::SetFreeValue("KillRoamerCount", 98);
    UserData::GainKillRoamer();
    Frame::I().Run(1);
    EXPECT_FALSE(GamesPlatform::Achievements().contains("roamers"));
    UserData::GainKillRoamer();
    for (int i = 0; i < 3; ++i) Frame::I().Run(1);
    EXPECT_EQ(GamesPlatform::Achievements()["roamers"], 100);
}

TEST_F(PlayerRecords, AUnionIsChosenForAWeek)
{
    m_union chosen;
    chosen.Order = 3;
    EXPECT_TRUE(UserData::CanChangeUnion());
    UserData::SetChangeUnion(&chosen);
    EXPECT_EQ(UserData::GetUnionNo(), 3);
    SetNow("2026-01-21 11:59:59");
    EXPECT_FALSE(UserData::CanChangeUnion());
    SetNow("2026-01-21 12:00:01");
    EXPECT_TRUE(UserData::CanChangeUnion());
    DeployManager::DebugMode = true;
    UserData::SetChangeUnion(&chosen);
    // The flag is off again before the question is asked, so the shorter wait was fixed when the
    // union was chosen. 31 seconds later it is over.
    DeployManager::DebugMode = false;
    SetNow("2026-01-21 12:00:32");
    EXPECT_TRUE(UserData::CanChangeUnion());
    SetNow("2027-01-21 12:00:00");
    UserData::SetChangeUnion(&chosen);
    SetNow("2026-01-21 12:00:00");
    // The choice dates from a year ahead of the clock. Without this case the player would be
    // locked out for that year and a week.
    EXPECT_TRUE(UserData::CanChangeUnion()) << "the clock was ahead";
}

TEST_F(PlayerRecords, HuntsChangeOnWednesdayMorning)
{
    EXPECT_EQ(UserData::StrUntilUpdateHunt(), "6day");
    SetNow("2026-01-14 04:00:00");
    // It is a Wednesday, and the change is due about 05:00.
    EXPECT_EQ(UserData::StrUntilUpdateHunt(), "1hour");
    UserData::SetFriendSeedForHunt("Bo", 7);
    UserData::RemoveFriendSeedForHunt();
    EXPECT_EQ(Save().SeedForFriendHunt, 0);
    EXPECT_EQ(Save().NameFriendHunt, "");
}

TEST_F(PlayerRecords, OthersSeeANameAndAPicture)
{
    Add("job", {"ID;Order;Image", "JB2;2;two", "JB1;1;one"});
    EXPECT_EQ(UserData::UserByName(), "No Name");
    // With no avatar chosen the job with the lowest Order stands in, though JB2 is the first row.
    EXPECT_EQ(UserData::AvatarImagePath(), Row("JB1")->DispImage());
    UserData::SetPossKey(UserData::KEY_AVATAR_JOB, "JB2");
    EXPECT_EQ(UserData::AvatarImagePath(), Row("JB2")->DispImage());
}

// ---- statistics

TEST_F(PlayerRecords, StatisticsStopAtTheirMost)
{
    using Key = UserData::ANALYTICS_KEY;
    UserData::AnalyticsAddValue(Key::KILLTOTAL, 999'999'999'999);
    UserData::AnalyticsAddValue(Key::KILLTOTAL, 1);
    EXPECT_EQ(UserData::GetAnalyticsValue(Key::KILLTOTAL), 999'999'999'999);
    EXPECT_EQ(Save().Analytics.Values.begin()->first, "KILLTOTAL");
    UserData::AnalyticsSetJobValue("JB1", Key::SCORE, 50);
    // A job's value keeps its highest, so 20 doesn't replace 50.
    UserData::AnalyticsSetJobValue("JB1", Key::SCORE, 20);
    EXPECT_EQ(UserData::GetAnalyticsJobValue("JB1", Key::SCORE), 50);
    EXPECT_EQ(UserData::GetAnalyticsJobValue("JB2", Key::SCORE), 0);
    EXPECT_EQ(Save().Analytics.Jobs.size(), 1u) << "asking makes no record";
}

TEST_F(PlayerRecords, TheClearRateCountsThreeMarksForEachJobAndDungeon)
{
    Add("job", {"ID;Order;Tag", "JB1;1;Ranking", "JB2;2;Ranking", "JB3;3;"});
    Add("dungeon",
        {"ID;Order;Tag;ListVisible", "DG1;1;ClearRate;1", "DG2;2;ClearRate;1", "DG3;3;ClearRate;0", "DG4;4;;1"});
    for (const char *mark : {"DG1", "DG1-Last", "DG3", "DG4"}) UserData::AnalyticsSetJobCleared("JB1", mark);
    UserData::AnalyticsSetJobCleared("JB3", "DG1");
    EXPECT_EQ(UserData::GetClearPoint(), 2);
    // Two jobs tagged Ranking, two visible dungeons tagged ClearRate and three marks make 12. Two
    // marks count, DG1 and DG1-Last of JB1. DG3 isn't visible, DG4 has no tag, and JB3 isn't a
    // ranking job.
    EXPECT_FLOAT_EQ(UserData::GetClearRate(), 2.0f / 12);
    Masters::Clear();
    Add("job", {"ID;Order"});
    Add("dungeon", {"ID;Order"});
    EXPECT_EQ(UserData::GetClearRate(), 0) << "never a division by nothing";
}

/*
 * Tests what a run writes down and tells: its logs, the summary after a defeat, the records for
 * the ranking, its side missions, and the questions that lists ask of Run. SetUp imports two texts
 * and makes one adventurer that both chara and Run::CurrentChara point to, so a change through one
 * is seen by the functions that use the other. Records for others are written as JSON and read
 * back, so the tests see what a reader gets.
 */
#include "MasterQuery.h"
#include "RealRun.h"
#include "ServerStoredRankingData.h"
#include "TermStore.h"
#include <set>

class RunLogs : public RealRun {
protected:
    void SetUp() override
    {
        RealRun::SetUp();
        TermStore::I().SetLanguage("English");
        // The expected names and sentences below come from these two texts. The second is in
        // quotes because it has a comma in it, which would otherwise end the column.
        TermStore::I().Import(
            "Key,English\nMasterName-DG000000,The Well\nTEXT_BODY_CHR_LOG_TYPE_2,\"{0}, floor {1}.\"\n");
        chara = Run::CurrentChara = NewAdventurer();
    }
    void TearDown() override
    {
        // LastCause is static and would outlive the test.
        Run::LastCause = "";
        TermStore::I().Reset();
        // A member of the fixture lives until after TearDown, so the adventurer is let go here,
        // before the base takes down what is under it.
        chara.reset();
        RealRun::TearDown();
    }
    Adventurer chara;
};

TEST_F(RunLogs, KeepTheNewest)
{
    // Titles 0 to 18, then a blank entry and 20 make 21, one more than is kept. The newest stands
    // first, so 0 has dropped off the end and 1 is last.
    for (int i = 0; i < 19; ++i) chara->AddBattleLogList(QString::number(i), "");
    chara->AddBlankBattleLogList();
    Run::LastCause = "Poison";
    chara->AddBattleLogList("20", "Died");
    EXPECT_EQ(chara->BattleLogList.size(), 20);
    // The entry takes the cause of death into its body and empties LastCause, so that the next
    // entry does not repeat it.
    EXPECT_EQ(chara->BattleLogList.first()->Body, "Died\n<size=12>(Poison)</size>");
    EXPECT_TRUE(chara->BattleLogList[1]->IsBlank);
    EXPECT_EQ(chara->BattleLogList.last()->Title, "1");
    EXPECT_EQ(Run::LastCause, "");

    // This log runs the other way, with the newest last: of 0 to 20 the 0 goes, and the first is
    // 1.
    for (int i = 0; i < 21; ++i) chara->AddCharaLog(2, "DG000000", i);
    EXPECT_EQ(chara->CharaLogs.size(), 20);
    EXPECT_EQ(chara->CharaLogs.first()->MasterNo, 1);
    EXPECT_EQ(chara->CharaLogs.last()->CharaLogBody(), "The Well, floor 20.");
    // An entry whose row does not exist gives an empty text instead of failing.
    chara->AddCharaLog(0, "EN-GONE", 0);
    EXPECT_EQ(chara->CharaLogs.last()->CharaLogBody(), "");

    // 0 to 20 leave 1 to 20. Adding 1 again neither moves it to the end nor pushes another out.
    for (int i = 0; i < 21; ++i) chara->AddAdventureLog(QString::number(i));
    chara->AddAdventureLog("1");
    EXPECT_EQ(chara->AdvLog.size(), 20);
    EXPECT_EQ(chara->AdvLog[0], "1") << "known already: it keeps its place";
}

TEST_F(RunLogs, TheFallenIsSummedUp)
{
    chara->AddStatisticValue("DAMAGETOTAL", 1'234'567.8);
    chara->SetMaxStatisticValue("DAMAGEMAX", 900);
    // The lower value must not replace the 900. The total is added up instead and shown rounded:
    // 1,234,567.8 becomes 1,234,568.
    chara->SetMaxStatisticValue("DAMAGEMAX", 12);
    const QString told = chara->GetAllLogForDefeat();
    EXPECT_TRUE(told.startsWith(
        "<color=#FF0>Damage : 1,234,568(Max: 900 , Rooms: 0)\nKill: 0(Boss: 0 , Conquest: 0 , \nDisaster: 0"))
        << told.toStdString();
    // Without statistics the summary shows zeros and must not follow the null pointer.
    chara->Statistic.reset();
    EXPECT_TRUE(chara->GetAllLogForDefeat().contains("Damage : 0(Max: 0"));
}

TEST_F(RunLogs, OthersSeeTheAdventurerNotItsRun)
{
    chara->CurrentScore = 4321;
    chara->CurrentFloor = 12;
    chara->LastMessage = "Dig deeper.";
    // With no enemy there is no slayer. The next lines put one in place, and its name appears in
    // the record.
    EXPECT_EQ(chara->GetRankingData("")->Slayer, "");
    chara->CurrentEnemyBattler = std::make_shared<StoredBattlerData>();
    chara->CurrentEnemyBattler->ByName = "Rat";
    const auto row = Json::Read<ServerStoredRankingData>(chara->GetRankingData("key")->StoredJson().toUtf8());
    // Joins five columns into one text, so that one comparison finds a value in the wrong column
    // too.
    EXPECT_EQ(
        row.StockKey + row.DispName + row.JobID + row.Comment + row.Slayer, QString("keyAgnesJB000001Dig deeper.Rat"));
    EXPECT_EQ(row.Score, 4321);
    EXPECT_EQ(row.Floor, 12);
    EXPECT_EQ(row.Skills.size(), 4);

    // Gives the live run a curse, a log entry and a passing state, so that their absence from the
    // clone proves something.
    chara->SpreadCurses.Gain("FSP00013", 1);
    chara->AddBattleLogList("a", "b");
    chara->CharaBattler->AddNewParamAbsolute("Poison", 5, 3);
    const auto clone = Json::Read<Adventurer>(chara->GetCloneForRanknigData().toUtf8());
    EXPECT_EQ(clone->ByName, "Agnes");
    EXPECT_EQ(clone->CharaBattler->Skills.size(), 4);
    EXPECT_EQ(clone->CharaBattler->Equips.size(), 3);
    EXPECT_TRUE(clone->CharaBattler->TempParamList.isEmpty() && clone->BattleLogList.isEmpty()
                && clone->ProgressRooms.isEmpty());
    EXPECT_FALSE(clone->ExistsSpreadCurse() || clone->CurrentRoom || clone->Statistic);
    // The clone has to be stripped as a copy. If the adventurer itself were emptied, publishing
    // would end its run.
    EXPECT_TRUE(chara->ExistsSpreadCurse() && chara->CurrentRoom && chara->Statistic) << "the run goes on";
}

TEST_F(RunLogs, SubMissionsBelongToTheDungeon)
{
    // MAIN has no SubQuest in its tag and DONE is already finished, so neither may come. The
    // others differ in the dungeon or kind of dungeon named after SubQuest.
    Add("mission", {"ID;Order;Tag;CondBody;Enable", "WHOLE;1;SubQuest Whole", "HERE;2;SubQuest DG000000",
                       "THERE;3;SubQuest DG000001", "SEASON;4;SubQuest SEDungeon", "LEAGUE;5;SubQuest LeagueDungeon",
                       "MAIN;6;Whole", "DONE;7;SubQuest Whole"});
    owner.Data2->Missions.Finished.append("DONE");
    const auto missions = [&](int dungeon) {
        // Emptied before each question, or the missions of the dungeon asked before would be
        // counted again. The ids come in the order of the rows, not of the alphabet.
        chara->SubMissions = {};
        chara->ThisDungeonTypes = dungeon;
        chara->AddSubQuestOnInit();
        QStringList ids;
        for (const auto &[id, value] : chara->SubMissions.Values) ids << id;
        return ids.join(' ').toStdString();
    };
    EXPECT_EQ(missions(0), "WHOLE HERE SEASON");
    EXPECT_EQ(missions(2), "WHOLE LEAGUE");
    EXPECT_EQ(missions(9999), "WHOLE") << "no such dungeon";
}

// Strangers ask for the same again, also those whose favour an older save has among the finished.
TEST_F(RunLogs, EveryFavourIsPaidEachTimeThatItIsDone)
{
    Run::CurrentChara = chara;
    const MasterRows favours = MasterQuery::GetAllCharaSubQuest();
    EXPECT_GE(favours.size(), 8);
    for (int round = 1; round <= 3; ++round) {
        // Ends when no favour is left to draw, so one that was taken must not be offered again
        // while it is open. The assertion stops the test if a favour was not entered, which could
        // otherwise be drawn without end.
        while (const ExMasterData *favour = MasterQuery::GetRandomSubQuest(&chara->SubMissions)) {
            chara->AddSubMissions(favour);
            ASSERT_TRUE(chara->SubMissions.Values.contains(favour->ID)) << favour->ID.toStdString();
        }
        // Reports the full amount needed for each favour, which finishes them all and makes room
        // for the next round.
        for (const ExMasterData *favour : favours)
            UserData::AddMissionsValue(favour->TriggerKey(), favour->NeedTriggerValue());
        for (const ExMasterData *favour : favours)
            EXPECT_EQ(
                std::ranges::count(owner.Data2->GiftBox, favour->ID, [](const auto &gift) { return gift->openkey; }),
                round)
                << favour->ID.toStdString();
    }
}

// ---- what lists and fights ask of the run

TEST_F(RunLogs, DeathFragmentsByRoomAndDifficulty)
{
    struct Case {
        const char *Room;
        int Normal, Nightmare, Hell, Fourth, Fifth;
    };
    for (const Case &c :
        {Case{"boss", 1, 3, 3, 3, 3}, {"conquest", 4, 10, 10, 10, 10}, {"disaster", 10, 30, 30, 30, 30},
            {"seasonboss", 10, 30, 30, 30, 30}, {"pbattle", 5, 15, 15, 15, 15}, {"d-boss-battle", 5, 15, 15, 15, 15},
            {"roamer", 5, 10, 15, 15, 15}, {"battle", 0, 0, 0, 0, 0}, {"", 0, 0, 0, 0, 0}}) {
        // The place in this array is the rank. 0, 1 and 6 all give the normal amount, so a rank
        // beyond the known ones counts as normal. For the roamer rank 2 gives 10 and rank 3 gives
        // 15.
        const int amounts[] = {c.Normal, c.Normal, c.Nightmare, c.Hell, c.Fourth, c.Fifth, c.Normal};
        for (int rank = 0; rank <= 6; ++rank) {
            // Replaces the row of the dungeon, so that the rank is the one thing that changes
            // between two questions.
            Add("dungeon", {"ID;Order;Rank", "DG;0;" + QString::number(rank)});
            EXPECT_EQ(Run::GainFoDInThisFloor(c.Room), amounts[rank]) << c.Room << rank;
        }
    }
}

TEST_F(RunLogs, QuestionsOfTheLists)
{
    EXPECT_EQ(Run::JobRankingKey("JB000001"), "Score-v1.0.0.JB000001");
    // A key that starts with @ is already whole: the sign is cut off and nothing is put before it.
    EXPECT_EQ(Run::JobRankingKey("@Old.League"), "Old.League");
    EXPECT_FALSE(Run::CanTeleport());
    Give(chara, "Teleport", 1);
    EXPECT_TRUE(Run::CanTeleport());
    // The blank at the end belongs to the result; the coloured form below has none.
    EXPECT_EQ(Run::CurrentDungeonNameForShare(), "The Well ");
    EXPECT_EQ(Run::DungeonNameForShareWithColor(0), "<color=#FC6>The Well</color>");
    EXPECT_EQ(Run::DungeonNameForShare(9999), "");
    std::set<QString> names;
    for (int i = 0; i < 50; ++i) names.insert(Run::GetRandomDefaultName());
    EXPECT_GT(names.size(), 10u);
    // Counts the names that are empty or have blanks at their ends.
    EXPECT_EQ(std::count_if(names.begin(), names.end(),
                  [](const QString &name) { return name.isEmpty() || name != name.trimmed(); }),
        0);

    // Without a run these questions are still asked. They must answer with their defaults, not
    // follow the null pointer.
    Run::CurrentChara.reset();
    EXPECT_FALSE(Run::CanTeleport());
    EXPECT_EQ(Run::CurrentDifficulty(), 1);
    EXPECT_EQ(Run::CurrentMaxScore(), 9'999'999);
    EXPECT_EQ(Run::CurrentDungeonNameForShare() + Run::CurrentRoomRecentEvent(), "");
}

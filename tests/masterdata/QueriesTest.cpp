#include "SmallTables.h"
#include "BMQ.h"
#include "MQ.h"

class Queries : public SmallTables {};

TEST_F(Queries, TwoWeightedDrawsWithTheirOwnEdges)
{
    struct Case {
        std::vector<int> Weights;
        int Draw;
        std::string Fair, Favouring;
    };
    for (const Case &c : {Case{{3, 0, 1}, 2, "R0", "R0"}, {{3, 0, 1}, 3, "R2", "R0"}, {{0, 5}, 0, "R1", "R0"},
             {{0, 5}, 1, "R1", "R1"}, {{1, 1}, 1, "R1", "R0"}, {{0, 0}, 0, "R1", "R0"}, {{}, 0, "none", "none"}}) {
        Masters::Clear();
        QStringList lines{"ID;Order;Weight"};
        for (size_t i = 0; i < c.Weights.size(); ++i) lines.append(QString("R%1;%1;%2").arg(i).arg(c.Weights[i]));
        Add("lot", lines);
        Random::Script({double(c.Draw), double(c.Draw)});
        EXPECT_EQ(Id(MasterQuery::DoGacha(Masters::GetAll("lot"), "Weight")), c.Fair)
            << testing::PrintToString(c.Weights) << c.Draw;
        EXPECT_EQ(Id(MasterQuery::DoGachaMaster(Masters::GetAll("lot"), "Weight")), c.Favouring)
            << testing::PrintToString(c.Weights) << c.Draw;
        Random::Reset();
    }
}

TEST_F(Queries, StatesForFoundItemsFallBackInSteps)
{
    Add("effect", {"ID;UseInEquip;AllowPop;Rarity;JobCategory;PosCategory", "EF1;1;1;1;1;0", "EF2;1;1;1;2;2",
                      "EF3;0;1;2;1;0", "EF4;1;1;3;1;1"});
    struct Case {
        int Rarity;
        QList<int> Categories;
        int Slot;
        std::deque<double> Draws;
        std::string Found;
    };
    for (const Case &c : {Case{1, {1}, 1, {0, 1, 50}, "EF1"},  // the first drawn slot fits
             Case{1, {1}, 1, {1, 1, 50, 40}, "EF2"},           // nothing in these slots: any of the rarity
             Case{2, {1}, 0, {0, 0}, "none"}}) {
        Random::Script(c.Draws);
        EXPECT_EQ(Id(MasterQuery::RandomItemEffect(c.Rarity, c.Categories, c.Slot)), c.Found);
        EXPECT_EQ(Random::ScriptedLeft(), 0);
    }
    Random::Script({0, 0, 9, 8, 7});
    EXPECT_EQ(Id(MasterQuery::RandomItemEffect(2, 0)), "EF4") << "a forged state may have any rarity in the end";
}

TEST_F(Queries, ACorpseWithoutAFittingSkillIsAnError)
{
    Add("skill", {"ID;Rarity;JobCategory;Tag", "SK1;1;1;learn", "SK2;1;2;unlearned", "SK3;1;1;"});
    EXPECT_EQ(Id(MasterQuery::GetRandomSkillPickup(1, {1})), "SK1");
    EXPECT_EQ(Id(MasterQuery::GetRandomSkillPickup(1, {2})), "SK2") << "tags are found inside longer words";
    try {
        MasterQuery::GetRandomSkillPickup(4, {1, 3});
        FAIL();
    } catch (const std::exception &error) {
        EXPECT_STREQ(error.what(), "MQ.GetRandomSkillPickup could not find record! rarity=4 category=[1,3]");
    }
}

TEST_F(Queries, SeasonsByWindowAndKind)
{
    SetNow("2024/06/01 12:00:00");
    Add("span", {"ID;SpanFrom;SpanTo", "NOW;2024/05/01 00:00:00;2024/07/01 00:00:00",
                    "SOON;2024/06/01 12:01:00;2024/07/01 00:00:00", "OPEN;;2030/01/01 00:00:00"});
    Add("season", {"ID;Order;Visible;Enable;ForVersus", "SE3;3;NOW;SOON;0", "SE5;5;NOW;NOW;0", "SE9;9;NOW;NOW;1",
                      "SE1;1;SOON;OPEN;0"});
    EXPECT_EQ(Id(MasterQuery::CurrentSeasonEvent()), "SE3");
    EXPECT_EQ(Id(MasterQuery::RecentSeasonEvent()), "SE9");
    EXPECT_EQ(Id(MasterQuery::CurrentSeasonEventInShop()), "SE5");
    EXPECT_EQ(Id(MasterQuery::CurrentVersusEvent()), "SE9");
    EXPECT_EQ(Ids(MasterQuery::IncomingSeasonEvents()), "SE3") << "a span without a start is never announced";
}

TEST_F(Queries, LabOffersChangeWithTheGameDay)
{
    QStringList lines{"ID;Order;ParamKey;DefaultValue;Rarity;AllowPop"};
    for (int i = 0; i < 200; ++i) lines.append(QString("LB%1;%1;STR;%1.5;1;1").arg(i));
    Add("lab", lines);
    SetNow("2024/03/06 04:59:00");
    const QString lateNight = MasterQuery::SeedKeyForRandomLab(2);
    EXPECT_EQ(lateNight, "03/05/2024 00:00:00-666");
    const std::string offers = Ids(MasterQuery::GetRandomLabsByRank(1, 2));
    EXPECT_EQ(Ids(MasterQuery::GetRandomLabsByRank(1, 2)), offers);
    EXPECT_EQ(MasterQuery::GetNewRandomLabByRank(1, 2), MasterQuery::GetNewRandomLabByRank(1, 2));
    SetNow("2024/03/06 05:00:00");
    EXPECT_NE(MasterQuery::SeedKeyForRandomLab(2), lateNight);
    EXPECT_NE(Ids(MasterQuery::GetRandomLabsByRank(1, 2)), offers);
    EXPECT_EQ(MasterQuery::GetNewRandomLabByRank(3, 2), nullptr);
    EXPECT_EQ(Id(MasterQuery::GetLabPartsByKeyValue("STR", 7.5)), "LB7");
    EXPECT_EQ(MasterQuery::GetLabPartsByKeyValue("STR", 7), nullptr);
}

TEST_F(Queries, FloorThemesRollTheirLevelOnceForTheCall)
{
    Add("theme", {"ID;Rarity;Rank", "FT1;1;6", "FT2;2;6", "FT3;3;1", "FT4;1;7"});
    Add("dungeon", {"ID;Rank;Fthemes", "DG1;2;FT3,FT2,GONE,FT1,FT4"});
    struct Case {
        std::deque<double> Draws;
        std::string Open;
    };
    for (const Case &c : {Case{{40}, "FT1"}, {{39, 99}, "FT2 FT1"}, {{0, 0, 0}, "FT3 FT2 FT1"}}) {
        Random::Script(c.Draws);
        EXPECT_EQ(Ids(MasterQuery::GetAllAvailableFloorThemes(Masters::GetByID("DG1"), 3)), c.Open);
        EXPECT_EQ(Random::ScriptedLeft(), 0);
    }
}

TEST_F(Queries, SmallTablesHaveOpenSpansAndStrictEnds)
{
    Add("span", {"ID;SpanFrom;SpanTo", "SP1;2024/06/01 12:00:00;2024/06/02 12:00:00", "SP2;soon;later"});
    struct Case {
        const char *Now, *Span;
        bool Open;
    };
    for (const Case &c : {Case{"2024/06/01 12:00:00", "SP1", false}, {"2024/06/01 12:00:01", "SP1", true},
             {"2024/06/02 12:00:00", "SP1", false}, {"2024/06/01 12:00:00", "SP2", true},
             {"2024/06/01 12:00:00", "GONE", true}}) {
        SetNow(c.Now);
        EXPECT_EQ(BMS::IsInSpan(c.Span), c.Open) << c.Now << c.Span;
    }
    BMS::Install(R"({"league":[{"ID":"LG1"}],"newsprefab":[],"union":[{"ID":"UN1","Order":4,"Image":"a"}]})");
    EXPECT_EQ(BMS::Get<m_union>("UN1")->Order, 4);
    EXPECT_EQ(BMS::Get<m_union>("LG1"), nullptr);
    BMS::Install("{}");
}

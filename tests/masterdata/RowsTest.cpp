#include "SmallTables.h"
#include "TextFormat.h"

class Rows : public SmallTables {};

TEST_F(Rows, NumbersAreReadInOneFormEverywhere)
{
    struct Case {
        const char *Cell;
        double Number;
        int Whole;
        bool Flag;
        int Warned;
    };
    for (const Case &c : {Case{"3.9", 3.9, 3, true, 0}, {"-3.9", -3.9, -3, true, 0}, {"-0.5", -.5, 0, true, 0},
             {"12,13", 1213, 1213, true, 0}, {" 1e3 ", 1000, 1000, true, 0}, {"0", 0, 0, false, 0},
             {"", 0, 0, false, 3}, {"abc", 0, 0, false, 3}, {"99999999999", 99999999999, 2147483647, true, 0}}) {
        Masters::Clear();
        Add("job", {"ID;Price", QString("JB1;") + c.Cell});
        const Warnings warnings;
        const ExMasterData *row = Masters::GetByID("JB1");
        EXPECT_EQ(row->Price(), c.Number) << c.Cell;
        EXPECT_EQ(row->GetInt("Price"), c.Whole) << c.Cell;
        EXPECT_EQ(row->GetBool("Price"), c.Flag) << c.Cell;
        EXPECT_EQ(warnings.Count(), c.Warned) << c.Cell;
    }
    const Warnings warnings;
    EXPECT_EQ(Masters::GetByID("JB1")->SellPrice(), 0);
    EXPECT_EQ(warnings.Count(), 0) << "a column that the table doesn't have is silent";
}

TEST_F(Rows, TextsTagsAndDates)
{
    Add("mission", {"ID;Tag;Text;When", "MS1;SeasonSpecial;Slay it.__It sleeps.;2020/04/01 05:00:00", "MS2;;;soon"});
    const ExMasterData *first = Masters::GetByID("MS1"), *second = Masters::GetByID("MS2");
    EXPECT_EQ(first->GetString("Text"), "Slay it.\nIt sleeps.");
    EXPECT_TRUE(first->HasTag("Season"));
    EXPECT_TRUE(first->HasTag(""));
    EXPECT_FALSE(second->HasTag(""));
    EXPECT_EQ(first->GetDate("When"), DateTime(2020, 4, 1, 5));
    EXPECT_EQ(first->GetDate("Never"), DateTime());
    EXPECT_THROW(second->GetDate("When"), FormatError);
}

TEST_F(Rows, ListsSplitAsTheirReadersExpect)
{
    Add("job",
        {"ID;Skills;States;Numbers;Broken;Count", "JB1;JB1,,NO;[\"k1,3\",\"\",\"k1,5\",\"k2\"];7, 8,x,-2;[oops;5"});
    const ExMasterData *row = Masters::GetByID("JB1");
    EXPECT_EQ(Ids(row->SeparatedMasterIDs("Skills")), "JB1");
    EXPECT_EQ(row->JsonStringArrayList("States"), (QList<QStringList>{{"k1", "3"}, {"k1", "5"}, {"k2"}}));
    EXPECT_EQ(row->JsonIntSplitList("Numbers"), (QList<int>{7, 8, -2}));
    EXPECT_TRUE(row->JsonStringList("Nothing").isEmpty());
    EXPECT_THROW(row->JsonStringList("Count"), JsonError) << "a number is no list";
    EXPECT_THROW(row->JsonStringList("Broken"), JsonError);
    EXPECT_THROW(row->JsonStringList("Broken"), JsonError) << "also the second time";
}

TEST_F(Rows, AScreensOwnTextStaysWithItsRow)
{
    Add("job", {"ID;Order", "JB1;1", "JB2;2"});
    Masters::GetByID("JB1")->SetCell("SelBody", "Knight +2");
    EXPECT_EQ(Masters::GetByID("JB1")->GetString("SelBody"), "Knight +2");
    EXPECT_EQ(Masters::GetByID("JB2")->GetString("SelBody"), "");
}

TEST_F(Rows, TiersOfAState)
{
    Add("effect", {"ID;UseLevel;NeedLevel1;NeedLevel2;LevelPower0;LevelPower1;LevelPower2", "EF1;1;2;5;10;20;40",
                      "EF2;0;2;5;10;20;40"});
    struct Case {
        const char *ID;
        double Level;
        int Current, Total;
    };
    for (const Case &c : {Case{"EF1", 1, 10, 10}, {"EF1", 2, 20, 30}, {"EF1", 5, 40, 70}, {"EF2", 9, 10, 10}}) {
        EXPECT_EQ(Masters::GetByID(c.ID)->LeveledCurrentValue(c.Level), c.Current);
        EXPECT_EQ(Masters::GetByID(c.ID)->LeveledCurrentValueTotal(c.Level), c.Total);
    }
}

TEST_F(Rows, SpansIncludeTheirEndsAndStayClosedWithoutDates)
{
    Add("span", {"ID;SpanFrom;SpanTo", "SP1;2024/03/05 05:00:00;2024/03/06 05:00:00", "SP2;;2030/01/01 00:00:00",
                    "SP3;2020/01/01 00:00:00;never", "SP4;2024/03/05 05:00:00;2024/03/06 05:00:00+09:00"});
    Add("season", {"ID;Enable", "SE1;SP1", "SE2;SP2", "SE3;SP3", "SE4;", "SE5;SP99", "SE6;SP4"});
    struct Case {
        const char *Now;
        std::string Active;
    };
    for (const Case &c : {Case{"2024/03/05 04:59:59", "SE4 SE5"}, {"2024/03/05 05:00:00", "SE1 SE4 SE5 SE6"},
             {"2024/03/05 20:00:01", "SE1 SE4 SE5"}, {"2024/03/06 05:00:01", "SE4 SE5"}}) {
        SetNow(c.Now);
        EXPECT_EQ(Ids(Masters::GetByCond("season", &ExMasterData::IsActiveNow)), c.Active) << c.Now;
    }
    EXPECT_EQ(Masters::GetByID("SP2")->ThisSpanFrom(), DateTime());
    EXPECT_EQ(Masters::GetByID("SP3")->UniversalSpanTo(), DateTime::Max());
    EXPECT_THROW(Masters::GetByID("SP3")->ThisSpanTo(), FormatError);
}

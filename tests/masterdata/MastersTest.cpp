#include "SmallTables.h"
#include "ContentStore.h"
#include "Frame.h"
#include "Machine.h"
#include "MasterIsNullException.h"
#include <QTemporaryDir>

class Tables : public SmallTables {};

TEST_F(Tables, ComeSortedWithTiesInTheirOwnOrder)
{
    Add("food", {"ID;Order;Tag", "A;2;x", "B;1;", "C;2;x", "D;1;xy"});
    Add("amulet", {"ID"});
    EXPECT_EQ(Ids(Masters::GetAll("food")), "B D A C");
    EXPECT_EQ(Ids(Masters::GetAllWithTag("food", "x")), "D A C");
    EXPECT_EQ(Id(Masters::GetFirst("food")), "B");
    EXPECT_EQ(Id(Masters::GetOneByKey("food", "Tag", "x")), "A");
    EXPECT_EQ(Masters::GetFirst("amulet"), nullptr);
    EXPECT_THROW(Masters::GetAll("jobs"), MasterIsNullException) << "a table that was never loaded";
    MasterRows mine = Masters::GetAll("food");
    mine.clear();
    EXPECT_EQ(Masters::GetAll("food").size(), 4) << "lists belong to the caller";
}

TEST_F(Tables, ShuffleDrawsOnceForEachRowThatIsLeft)
{
    Add("food", {"ID;Order", "A;4", "B;3", "C;2", "D;1"});
    QStringList asked;
    const auto notC = [&](const ExMasterData *row) {
        asked.append(row->ID);
        return row->ID != "C";
    };
    Random::Script({50, 7, 50});
    EXPECT_EQ(Ids(Masters::GetByCond("food", notC, true)), "B A D");
    EXPECT_EQ(asked, (QStringList{"A", "B", "C", "D"}));
    EXPECT_EQ(Random::ScriptedLeft(), 0);
    EXPECT_EQ(Ids(Masters::GetByCond(
                  "food", notC, false, true, [](const ExMasterData *row) { return row->ID == "B" ? 0 : 1; })),
        "B A D");
}

TEST_F(Tables, OfTwoRowsWithOneIdTheLaterCounts)
{
    Add("job", {"ID;Price", "X;1", ";5"});
    Add("skill", {"ID;Price", "X;2"});
    EXPECT_EQ(Masters::GetByID("X")->MasterType, "skill");
    EXPECT_EQ(Masters::GetAll("job").size(), 2);
    EXPECT_EQ(Masters::GetByID(""), nullptr);
    EXPECT_EQ(Masters::GetJsonLoadedMastersNum(), R"({"job":2,"skill":1})");
}

// A content folder with these tables and the tuning record.
class Loading : public Tables {
protected:
    void SetUp() override
    {
        Tables::SetUp();
        before = Machine::I().Content;
        Machine::I().Content = QDir(folder.path());
        Write("NewestGameVariables", R"({"RerollCost":7,"PriceShopItem":[0,10]})");
    }
    void TearDown() override
    {
        Machine::I().Content = before;
        ContentStore::Reload();
        Tables::TearDown();
    }
    void Write(const QString &key, const QByteArray &text)
    {
        QFile file(folder.filePath(key));
        file.open(QIODevice::WriteOnly);
        file.write(text);
        file.close();
        ContentStore::Reload();
    }
    bool Load(const QStringList &names)
    {
        masters.MasterNames = names;
        std::optional<bool> answer;
        masters.Init([&](bool result) { answer = result; });
        EXPECT_FALSE(answer) << "the answer comes on a later frame";
        Frame::I().Run(1. / 60);
        return answer.value();
    }
    QTemporaryDir folder;
    QDir before;
    Masters masters;
};

TEST_F(Loading, TakesTheTablesAndThenTheTuningRecord)
{
    Write("job", Json::Write(Table("job", {"ID;Order", "JB1;1"})));
    EXPECT_TRUE(Load({"job"}));
    EXPECT_TRUE(masters.MasterPrepared);
    EXPECT_EQ(Masters::Values.RerollCost, 7);
    EXPECT_EQ(Masters::Values.ForgeCost, 5) << "what the record leaves out keeps its value";
    EXPECT_EQ(GameVariables::PriceAt(Masters::Values.PriceShopItem, 12), 10) << "beyond the end the last entry counts";
    EXPECT_EQ(GameVariables::PriceAt(Masters::Values.JailMarketBuyPrices, 1), std::numeric_limits<int>::max())
        << "nothing is for sale without prices";
    EXPECT_TRUE(Load({})) << "without tables the tuning record is loaded all the same";
}

TEST_F(Loading, EndsAtTheFirstTableThatFails)
{
    NeoMasterObject torn = Table("skill", {"ID;Order", "SK1;1", "SK2;2"});
    torn.ValueList.removeLast();
    Write("job", Json::Write(Table("job", {"ID;Order", "JB1;1"})));
    Write("skill", Json::Write(torn));
    Write("effect", "{\"TableName\":");
    for (const char *bad : {"skill", "effect", "missing"}) {
        const Warnings warnings;
        EXPECT_FALSE(Load({"job", bad, "food"})) << bad;
        EXPECT_FALSE(masters.MasterPrepared);
        EXPECT_EQ(Id(Masters::GetByID("JB1")), "JB1") << "what came before stays";
        EXPECT_EQ(warnings.Count(), 1) << bad;
    }
}

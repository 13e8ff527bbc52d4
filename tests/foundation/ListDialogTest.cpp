#include "TestMain.h"
#include "ExDD2.h"
#include "Preferences.h"
#include "RowExDD2.h"

class ListDialogTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Preferences::DeleteAll();
        Make("Item { width: 450; height: 800; AssetBundleManager { } TextureManager { } ListDialog { } }");
    }
    static ExDD2::Records Records(int count)
    {
        ExDD2::Records records;
        for (int i = 0; i < count; ++i) {
            records.append(std::make_shared<RowDataExDD2>());
            records.last()->idx = i;
            records.last()->DispName = QString::number(i);
            records.last()->FilterText = i % 2 ? "ゆうれい SWORD" : "ほね axe";
        }
        return records;
    }
    static int Back(const RowDataExDD2 &a, const RowDataExDD2 &b) { return b.idx - a.idx; }
    static int Forth(const RowDataExDD2 &a, const RowDataExDD2 &b) { return a.idx - b.idx; }
    static QString First() { return ExDD2::Instance()->CurrentList.value(0)->DispName; }
};

TEST_F(ListDialogTest, LongListsComeInPagesOfFifty)
{
    ExDD2::Start()->SetList(Records(120))->Open();
    Stage::I().Step(2);
    EXPECT_FALSE(Shows("previous"));
    Tap("next");
    Tap("next");
    EXPECT_EQ(ExDD2::Instance()->CurrentList.size(), 20);
    EXPECT_EQ(First(), "100");
    EXPECT_EQ(ExDD2::Instance()->LblPage->Body, "3/3");
    EXPECT_FALSE(Shows("next"));
    EXPECT_FALSE(Shows("sort"));
}

TEST_F(ListDialogTest, TheFilterFoldsCaseAndKatakanaAndWantsEveryWord)
{
    const auto records = Records(120);
    records[0]->FilterText = "";
    ExDD2::Start()->SetList(records)->SetUseFilter(true)->Open();
    ExDD2 *dialog = ExDD2::Instance();
    dialog->DoSetPage(2);
    struct Case {
        QString Typed;
        int Pages;
        int OnPage;
    };
    for (const auto &[typed, pages, onPage] : {Case{"sword ユウレイ", 2, 50}, {"sword ほね", 1, 1}, {"", 3, 50}}) {
        dialog->GMOQuickFilter->SetText(typed);
        EXPECT_EQ(dialog->MaxPage, pages) << typed.toStdString();
        EXPECT_EQ(dialog->CurrentList.size(), onPage) << typed.toStdString();
        EXPECT_EQ(dialog->CurrentPage, 0);
    }
}

TEST_F(ListDialogTest, OrdersComeInTurnAndTheChosenOneIsRemembered)
{
    const auto open = [] {
        ExDD2::Start()
            ->SetList(Records(5))
            ->SetSort("A", Forth)
            ->SetSort("B", Back)
            ->SetSort("C", Forth)
            ->SetSortHistory("test")
            ->Open();
        Stage::I().Step(2);
        return ExDD2::Instance()->CurrentSortKey;
    };
    EXPECT_EQ(open(), "A");
    Tap("sort");
    EXPECT_EQ(First(), "4");
    EXPECT_EQ(open(), "B");
    EXPECT_EQ(First(), "4");
    Tap("sort");
    Tap("sort");
    EXPECT_EQ(open(), "A");
    Preferences::Set("ExDD2:Sort:test", "of another language");
    EXPECT_EQ(open(), "A");

    ExDD2::Start()->SetList(Records(5))->SetSort("only", Back)->Open();
    Tap("sort");
    EXPECT_EQ(ExDD2::Instance()->CurrentSortKey, "only");
}

TEST_F(ListDialogTest, TicksCountOnEveryPageAndBehindTheFilter)
{
    const auto records = Records(60);
    records[1]->UseBtn = false;
    int told = 0, done = 0;
    ExDD2::Start()
        ->SetList(records)
        ->SetOnTglCheck([&](RowExDD2 *) { ++told; })
        ->SetBalk("Sell", [&] { done = int(ExDD2::SelectedList().size()); })
        ->Open();
    Stage::I().Step(2);
    Stage::I().Tap(records[0]->ThisRow->GMOCheck);
    EXPECT_FALSE(records[1]->ThisRow->GMOCheck->isVisible());
    Tap("next");
    Stage::I().Tap(records[55]->ThisRow->GMOCheck);
    EXPECT_EQ(told, 2);
    Tap("balk");
    EXPECT_EQ(done, 2);
    EXPECT_EQ(ExDD2::UnselectedList().size(), 58);
    Tap("close");
    EXPECT_FALSE(Shows("list"));
}

TEST_F(ListDialogTest, ARowMaySetTheDialogUpAnew)
{
    QString chosen;
    ExDD2::Start()
        ->SetList(Records(3))
        ->SetOnClickRecord([&](RowExDD2 *row) {
            chosen = row->ThisData->DispName;
            ExDD2::Start()->SetList(Records(2))->Open();
        })
        ->Open();
    Stage::I().Step(2);
    Stage::I().Tap(ExDD2::Instance()->DataList[2]->ThisRow->Object());
    EXPECT_EQ(chosen, "2");
    EXPECT_EQ(ExDD2::Instance()->CurrentList.size(), 2);
}

#include "TestMain.h"
#include "DialogManager.h"
#include "ExDropdownManager.h"
#include "TextField.h"

class DropdownDialogTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Make("Item { width: 450; height: 800; AssetBundleManager { } TextureManager { } DropdownDialog { } "
             "MessageDialog { } }");
        answers.clear();
    }
    static RowList<RowDataExDropdown> Choices(int count)
    {
        RowList<RowDataExDropdown> rows;
        for (int i = 0; i < count; ++i) {
            rows.append(std::make_shared<RowDataExDropdown>());
            rows.last()->InnerKey = rows.last()->Body = "key" + QString::number(i);
            rows.last()->IconName = "ui_star";
        }
        return rows;
    }
    void Open(const RowList<RowDataExDropdown> &rows, bool closer = true)
    {
        ExDropdownManager::OpenDialog(
            rows,
            [this](bool chosen, const QString &key) {
                answers << (chosen ? "+" : "-") + key + (IsOpen() ? " open" : " closed");
            },
            closer);
        Stage::I().Step(10);
    }
    static bool IsOpen() { return Stage::I().Find("dropdown")->isVisible(); }
    QStringList answers;
};

TEST_F(DropdownDialogTest, TheDialogClosesBeforeTheAnswerOnlyWhenItIsToldTo)
{
    auto rows = Choices(3);
    Open(rows);
    Stage::I().Tap(rows[1]->Parent);
    Open(rows = Choices(3), false);
    Stage::I().Tap(rows[2]->Parent);
    Stage::I().Tap(Stage::I().Find("cancel"));
    Stage::I().Tap(QPointF(225, 4));
    EXPECT_EQ(answers, QStringList({"+key1 closed", "+key2 open", "- open", "- open"}));
    ExDropdownManager::SetNum(3, 10);
    EXPECT_EQ(ExDropdownManager::Instance()->LblNum->Body, "3/10");
    ExDropdownManager::CloseDialog();
    EXPECT_EQ(ExDropdownManager::Instance()->LblNum->Body, "");
}

TEST_F(DropdownDialogTest, AnAnswerMayOpenTheDialogAgain)
{
    auto rows = Choices(2);
    ExDropdownManager::OpenDialog(
        rows, [&](bool, const QString &) { Open(Choices(4)); }, true);
    Stage::I().Step(10);
    Stage::I().Tap(rows[0]->Parent);
    Stage::I().Step(10);
    EXPECT_TRUE(IsOpen());
    EXPECT_EQ(ExDropdownManager::Instance()->Grid->GridRows.size(), 4);
}

TEST_F(DropdownDialogTest, ARowWithAButtonAnswersOnlyToThatAndToAHeldFinger)
{
    auto rows = Choices(2);
    rows[0]->BtnBody = "Take";
    rows[0]->HelpBody = "What it is";
    QString held;
    rows[0]->OnLongTag = [&](const QString &key) { held = key; };
    Open(rows, false);
    const QPointF middle = Stage::I().MiddleOf(rows[0]->Parent);
    Stage::I().Tap(middle);
    EXPECT_EQ(answers, QStringList());
    Stage::I().Tap(Stage::I().Find("button"));
    EXPECT_EQ(answers, QStringList({"+key0 open"}));
    Stage::I().Press(middle);
    Stage::I().Step(25);
    Stage::I().Release(middle);
    EXPECT_EQ(held, "key0");
    Stage::I().Tap(Stage::I().Find("help"));
    EXPECT_EQ(DialogManager::Instance()->LblBody->Text(), "What it is");
}

TEST_F(DropdownDialogTest, MoreThanFiftyRowsLoseTheirIcons)
{
    for (const int count : {50, 51}) {
        const auto rows = Choices(count);
        Open(rows);
        EXPECT_EQ(rows[0]->IconName.isEmpty(), count > 50);
    }
}

TEST_F(DropdownDialogTest, TheQuickFilterWantsEveryWordAsItIsWritten)
{
    const auto rows = Choices(10);
    rows[0]->FilterText = "Old Sword";
    rows[1]->FilterText = "Old Axe";
    Open(rows);
    auto *filter = qobject_cast<TextField *>(Stage::I().Find("filter"));
    const auto shown = [&] {
        QString found;
        for (const auto &row : rows.first(3)) found += row->Parent->isVisible() ? '1' : '0';
        return found;
    };
    for (const auto &[typed, rowsLeft] : {std::pair{"Old", "110"}, {"Sword Old", "100"}, {"old", "000"}, {"", "111"}}) {
        filter->SetText(typed);
        EXPECT_EQ(shown(), rowsLeft) << typed;
    }
}

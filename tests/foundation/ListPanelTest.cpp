#include "TestMain.h"
#include "GridExDropdownRow.h"
#include "GridPanelBase.h"
#include "SceneObject.h"

class ListPanelTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        MakeList();
    }
    void MakeList()
    {
        scene = Make("Item { width: 450; height: 800;"
                     " GameList { id: list; objectName: 'list'; width: 400; height: 300; Column { id: rows; "
                     "objectName: 'rows'; width: 400 } }"
                     " Item { id: busy; visible: false }"
                     " GridPanelBase { gridList: rows; scrollForInit: list; goIndicator: busy; rowPrefab: Component { "
                     "DropdownRow { } } } }");
        panel = SceneObject::Get<GridPanelBase>(scene);
        rows = Stage::I().Find("rows");
    }
    static RowList<RowDataExDropdown> Records(int count, const QString &name = "row")
    {
        RowList<RowDataExDropdown> records;
        for (int i = 0; i < count; ++i) {
            records.append(std::make_shared<RowDataExDropdown>());
            records.last()->Body = name + QString::number(i);
        }
        return records;
    }
    int Made() const { return int(rows->childItems().size()); }
    int Shown() const
    {
        int shown = 0;
        for (const QQuickItem *row : rows->childItems()) shown += row->isVisible();
        return shown;
    }
    QQuickItem *scene = nullptr, *rows = nullptr;
    QPointer<GridPanelBase> panel;
};

TEST_F(ListPanelTest, ALongListIsMadeInStretchesAndAppearsAsOne)
{
    panel->UseIndicator = true;
    panel->SetData(Records(25));
    for (const int made : {1, 11, 21, 25}) {
        EXPECT_EQ(Made(), made);
        EXPECT_EQ(Shown(), 0);
        EXPECT_TRUE(panel->GOIndicator->isVisible());
        Stage::I().Step();
    }
    EXPECT_EQ(Shown(), 25);
    EXPECT_TRUE(panel->UnderLoading);
    Stage::I().Step();
    EXPECT_FALSE(panel->UnderLoading);
    EXPECT_FALSE(panel->GOIndicator->isVisible());
}

TEST_F(ListPanelTest, WithoutRowsAFillStillEnds)
{
    panel->SetData(Records(0));
    Stage::I().Step();
    EXPECT_TRUE(panel->UnderLoading);
    Stage::I().Step();
    EXPECT_FALSE(panel->UnderLoading);

    SceneObject::SetActive(rows, false);
    for (const bool hasContainer : {true, false}) {
        if (!hasContainer) panel->GridList = nullptr;
        panel->SetData(Records(3));
        Stage::I().Step(2);
        EXPECT_EQ(Made(), 0);
        EXPECT_FALSE(panel->UnderLoading);
    }
}

TEST_F(ListPanelTest, ANewerFillOvertakesARunningOneWithAllItsObjects)
{
    QQmlComponent end(Stage::I().Engine());
    end.setData("import QtQuick\nItem { objectName: 'end'; height: 20 }", {});
    panel->SuffixPrefab = {&end};
    for (const bool async : {false, true}) {
        panel->UseIndicator = true;
        panel->Async = async;
        panel->SetData(Records(25, "old"));
        Stage::I().Step();
        panel->SetData(Records(3, "new"));
        Stage::I().Step(40);
        EXPECT_EQ(Shown(), 4);
        int ends = 0;
        for (const QQuickItem *row : rows->childItems()) {
            ends += row->objectName() == "end";
            if (const auto *shown = SceneObject::Get<GridExDropdownRow>(row)) {
                EXPECT_TRUE(shown->ThisData->Body.startsWith("new"));
            }
        }
        EXPECT_EQ(ends, 1);
    }
}

TEST_F(ListPanelTest, ARowStandsInItsPlaceFromItsFirstPictureOn)
{
    Stage::I().Open({.Headless = false, .RootLayer = ""});  // the window itself asks for frames
    MakeList();
    int pictures = 0, misplaced = 0;
    QObject::connect(Stage::I().Window(), &QQuickWindow::beforeSynchronizing, scene, [&] {
        const auto children = rows->childItems();
        for (int i = 1; i < children.size(); ++i) misplaced += children[i]->isVisible() && children[i]->y() <= 0;
        ++pictures;
    });
    panel->Async = true;
    panel->SetData(Records(5));
    while (panel->UnderLoading) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    EXPECT_GE(pictures, 5);
    EXPECT_EQ(misplaced, 0);
}

TEST_F(ListPanelTest, APanelThatGoesWhileItFillsLeavesNothingBehind)
{
    panel->Async = true;
    panel->SetData(Records(25));
    Stage::I().Step(3);
    SceneObject::Destroy(scene);
    Stage::I().Step(60);
    EXPECT_FALSE(panel);
}

TEST_F(ListPanelTest, ARefillReturnsToThePlaceInTheList)
{
    const auto fill = [&] {
        panel->SetData(Records(30));
        Stage::I().Step(3);
    };
    fill();
    panel->ScrollForInit->SetVertical(0.25);
    panel->ResetPlaceScroll = true;
    fill();
    EXPECT_NEAR(panel->ScrollForInit->Vertical(), 0.25, 0.001);
    panel->ResetPlaceScroll = false;
    fill();
    EXPECT_EQ(panel->ScrollForInit->Vertical(), 1);
}

TEST_F(ListPanelTest, AListMovesAsSoonAsItsRowsNeedItAndShowsTheFirstOnesThatStay)
{
    const auto &list = *qobject_cast<ScrollView *>(Stage::I().Find("list"));
    const auto pull = [&] {
        Stage::I().Press({100, 280});
        for (int y = 280; y >= 40; y -= 20) {
            Stage::I().MoveTo({100, double(y)});
            Stage::I().Step();
        }
        const double moved = list.contentY();
        Stage::I().Release({100, 40});
        Stage::I().Step(120);
        return moved;
    };
    for (const auto &[count, moves] : {std::pair(2, false), {20, true}}) {
        panel->SetData(Records(count));
        Stage::I().Step(10);
        EXPECT_EQ(pull() > 0, moves) << count;
    }
    for (const auto &row : panel->GridRows.mid(1)) row->setVisible(false);  // as a filter does
    Stage::I().Step(120);
    EXPECT_EQ(list.contentY(), 0);
}

TEST_F(ListPanelTest, ARowThatIsUsedAgainForgetsItsText)
{
    for (const bool isRule : {false, true, false}) {  // the line between two groups
        const auto records = Records(1);
        if (isRule) records[0]->Body.clear();
        panel->SetData(records);
        Stage::I().Step(3);
        EXPECT_EQ(records[0]->Parent->property("isRule"), isRule);
    }
}

TEST_F(ListPanelTest, ATapTellsTheRecordWhichMayFillTheListAnew)
{
    const auto records = Records(3);
    QString tapped;
    records[1]->OnTapEvent = [&](bool, RowDataBase *row) {
        panel->SetData(Records(2, "other"));
        tapped = static_cast<RowDataExDropdown *>(row)->Body;
    };
    panel->SetData(records);
    Stage::I().Step(3);
    Stage::I().Tap(records[0]->Parent);
    EXPECT_EQ(tapped, "");
    Stage::I().Tap(records[1]->Parent);
    EXPECT_EQ(tapped, "row1");
    Stage::I().Step(3);
    EXPECT_EQ(Shown(), 2);
}

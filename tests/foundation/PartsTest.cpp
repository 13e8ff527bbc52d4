/*
 * Tests four separate parts of the user interface: a message that types itself, a list of recent
 * menus, numbered panels and a scroll view that stops on pages. Each test builds its part from
 * QML, calls it directly and reads the result from its fields or from the items it shows. Where
 * something moves, frames are stepped until it has had time to arrive.
 */
#include "TestMain.h"
#include "GrandMenuReminder.h"
#include "PanelRotater.h"
#include "Preferences.h"
#include "SceneObject.h"
#include "ScrollSnapSelector.h"
#include "VCDungeonEventMsg.h"

using PartsTest = StageTest;

TEST_F(PartsTest, AMessageTypesItselfOut)
{
    auto *message = SceneObject::Get<VCDungeonEventMsg>(
        Make("Item { GameLabel { id: label } VCDungeonEventMsg { lblBody: label } }"));
    message->SetData(" \n<b>one</b>\ntwo\n ");
    // Blanks and line breaks at both ends are cut off, and five spaces go in before the inner line
    // break. That makes 19 characters.
    EXPECT_EQ(message->Body, "<b>one</b>     \ntwo");
    Stage::I().Step();
    EXPECT_EQ(message->LblBody->Text(), "") << "no flash of the whole text";
    Stage::I().Step(30);
    // After 31 frames fewer than 8 of the 19 characters may stand there. After 131 the text has to
    // be complete.
    EXPECT_LT(message->LblBody->Text().size(), 8);
    Stage::I().Step(100);
    EXPECT_EQ(message->LblBody->Text(), message->Body);
}

TEST_F(PartsTest, TheLastThreeMenusAreAtHand)
{
    // The recent menus are kept in the preferences, so entries of an earlier run would spoil the
    // list.
    Preferences::DeleteAll();
    QQuickItem *row =
        Make("Row { GrandMenuReminder { buttonList: ["
             "Component { Item { objectName: 'short A' } }, Component { Item { objectName: 'short D' } }] } }");
    auto *menus = SceneObject::Get<GrandMenuReminder>(row);
    // A button is matched with a menu by object name, so these two names must equal the ones
    // opened below.
    menus->ButtonList[0]->setObjectName("A");
    menus->ButtonList[1]->setObjectName("D");
    QQuickItem opened;
    for (const char *name : {"A", "B", "C", "D(Clone)", "B"}) {
        opened.setObjectName(name);
        menus->OnAddRecent(&opened);
    }
    // The newest comes first and three are kept, so D pushes A out. The ending "(Clone)" is
    // dropped, and opening B again does not move it.
    EXPECT_EQ(Preferences::Text("RecentMenu"), R"(["D","C","B"])");
    // Of the three menus only D has a button in the list. The size is asserted first because the
    // next line reads the first child.
    ASSERT_EQ(row->childItems().size(), 1);
    EXPECT_EQ(row->childItems()[0]->objectName(), "short D");
}

TEST_F(PartsTest, OnePanelShowsAtATime)
{
    // Opening a number without a panel reports a failure, and these two are announced as expected.
    const ExpectedFailure one("no panel 7"), other("no panel -2");
    auto *panels = SceneObject::Get<PanelRotater>(Make(R"(Item {
        PanelRotater { id: panels }
        Item { NumberedPanel { rotater: panels; number: 1 } }
        Item { NumberedPanel { rotater: panels; number: 0 } }
    })"));
    const auto shown = [&] {
        // Panels are looked up by number and not by order of declaration: number 1 is declared
        // first, yet "01" means that number 1 shows.
        return QString("%1%2").arg(panels->Panel(0)->isVisible()).arg(panels->Panel(1)->isVisible());
    };
    // An unknown number hides both panels and is still kept as the current index.
    for (const auto &[index, visible] : {std::pair{1, "01"}, {0, "10"}, {7, "00"}, {-2, "00"}}) {
        panels->OpenPanel(index);
        EXPECT_EQ(shown(), visible);
        EXPECT_EQ(panels->CurrentIdx, index);
    }
}

TEST_F(PartsTest, AScrollViewComesToRestOnPages)
{
    auto *view =
        qobject_cast<ScrollSnapSelector *>(Make("ScrollSnapSelector { width: 100; height: 50; flickableDirection: "
                                                "Flickable.HorizontalFlick; Item { width: 400; height: 50 } }"));
    // A content of 400 in a view of 100 makes four pages with indexes 0 to 3. The position times 3
    // is rounded: 0.6 gives 1.8 and so page 2, 0.4 gives 1.2 and so page 1.
    for (const auto &[released, page] : {std::pair{0.6, 2}, {0.4, 1}, {1.0, 3}}) {
        view->SetHorizontal(released);
        view->UpdateIndex();
        EXPECT_EQ(view->hIndex, page);
    }
    // The index stops at the first page at once, while the view itself needs frames to get there.
    view->AddX(-10);
    EXPECT_EQ(view->hIndex, 0);
    Stage::I().Step(60);
    EXPECT_EQ(view->Horizontal(), 0);
    view->AddX(10);
    Stage::I().Step(60);
    EXPECT_EQ(view->Horizontal(), 1);

    auto *single = qobject_cast<ScrollSnapSelector *>(
        Make("ScrollSnapSelector { width: 100; height: 50; horizontalPages: 1; flickableDirection: "
             "Flickable.HorizontalFlick; Item { width: 400; height: 50 } }"));
    // With a single page there is no distance between pages to divide by, so any position has to
    // lead to page 0 and a snap position of 0.
    single->SetHorizontal(0.5);
    single->UpdateIndex();
    EXPECT_EQ(single->hIndex, 0);
    EXPECT_EQ(single->GetSnapPosition().x(), 0);
}

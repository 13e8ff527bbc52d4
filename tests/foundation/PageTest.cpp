/*
 * Checks that parts of a scene are made only when they are needed. A panel's page comes into being
 * when PanelRotater opens its number, and an OnDemand block when code asks for a singleton it
 * provides.
 */
#include "OnDemand.h"
#include "PanelRotater.h"
#include "Singleton.h"
#include "town/ArrivedTown.h"

class PageTest : public ArrivedTown {};

TEST_F(PageTest, APageIsMadeWhenItFirstShowsAndHasTwoWaysBack)
{
    QQuickItem *scene = Make(R"(Item {
        id: scene
        property int closings: 0
        anchors.fill: parent
        PanelRotater { id: panels }
        TownPanel {
            rotater: panels
            number: 3
            GamePage {
                objectName: "page"
                title: "A page"
                tools: GameButton { icon: "ui_help"; small: true }
                buttons: [GameButton { objectName: "one" }, GameButton { visible: false }, GameButton { objectName: "two" }]
                onClosed: ++scene.closings
                GameRow { anchors.fill: parent }
            }
        }
    })");
    EXPECT_FALSE(Stage::I().Find("page"));
    SceneObject::Get<PanelRotater>(scene)->OpenPanel(3);
    Settle();
    Photograph("page");
    EXPECT_GT(Find("one")->width(), 190);
    EXPECT_EQ(Find("one")->width(), Find("two")->width());
    Tap("page/close");
    Back();
    EXPECT_EQ(scene->property("closings").toInt(), 2);
}

TEST_F(PageTest, AManagerIsMadeForWhoeverAsksForIt)
{
    Make(R"(OnDemand { provides: ["PanelRotater"]; Item { objectName: "late"; PanelRotater { } } })");
    EXPECT_FALSE(Stage::I().Find("late"));
    // Asking for the instance is what builds the block, including the item around the manager.
    EXPECT_TRUE(Singleton<PanelRotater>::Instance());
    EXPECT_TRUE(Stage::I().Find("late"));
}

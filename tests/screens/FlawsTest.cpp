/*
 * Builds one small scene that mixes flawed items with ones that must pass, and compares the whole
 * report as a single string. An extra line therefore fails the test as a missing one does, and so
 * does another order.
 */
#include "Flaws.h"
#include "TestMain.h"
#include <gmock/gmock.h>

using Flaws = StageTest;

TEST_F(Flaws, EachKindIsFoundAndWhatScrollsOrHidesIsNone)
{
    Make(R"(Item {
        GameLabel { objectName: "key"; text: "Take LB-Town-Gifts" }
        GameLabel { objectName: "long"; width: 40; text: "Far too long"; wrapMode: Text.NoWrap; elide: Text.ElideRight }
        GameButton { objectName: "astray"; x: 430; text: "Go" }
        GameButton { objectName: "low"; y: 720; text: "Go" }
        GameButton { x: 430; visible: false }
        GameList { width: 100; height: 100; GameButton { y: 900 } }
        Item { objectName: "root"; Item { objectName: "banner"; y: 750; width: 450; height: 50 } }
    })");
    Settle();
    // The button at y 900 is absent because its list, 100 high, is judged in its place.
    EXPECT_EQ(FlawsOnScreen().join('\n').toStdString(),
        "key: raw key in \"Take LB-Town-Gifts\"\nlong: cut off \"Far too long\"\nastray: outside the canvas\n"
        "low: under the banner");
}

/*
 * Tests the test stage itself: that mistakes in QML and exceptions in actions fail a case, and
 * that scripts and scenes are cleaned up properly. Failures are provoked and caught with
 * EXPECT_NONFATAL_FAILURE, which fails if they don't come.
 */
#include "SceneObject.h"
#include "Frame.h"
#include "TestMain.h"
#include <gtest/gtest-spi.h>

using WiringTest = StageTest;

TEST_F(WiringTest, AForgottenWidgetFailsTheCase)
{
    EXPECT_NONFATAL_FAILURE(Make("Item { DialogManager { } }"), "Required property goPanel");
}

TEST_F(WiringTest, SoDoErrorsInQmlAndActionsThatThrow)
{
    EXPECT_NONFATAL_FAILURE(Make("Item { width: nobody.width }"), "ReferenceError");
    EXPECT_NONFATAL_FAILURE(Frame::Guard("An action", [] { throw std::runtime_error("no luck"); }), "no luck");
}

// The temporary ends at once without its failure having come, and that must be reported.
TEST_F(WiringTest, AFailureThatWasExpectedMustCome) { EXPECT_NONFATAL_FAILURE(ExpectedFailure("never"), "never"); }

TEST_F(WiringTest, ScriptsSurviveTheCollector)
{
    const QQuickItem *item = Make(R"(Item {
        property int kept
        function keep() {
            const all = [], last = { number: 0 }
            for (let i = 0; i < 20; ++i) {
                last.number = i
                { const each = i; all.push(() => each); gc() }
            }
            kept = all.length
        }
        Component.onCompleted: { for (let times = 0; times < 8; ++times) keep() }
    })");
    EXPECT_EQ(item->property("kept"), 20);
}

TEST_F(WiringTest, TheDelegatesOfARepeaterGoWithTheirScene)
{
    QQuickItem *scene = Make("Item { Repeater { model: 3; Item { objectName: 'spark' } } }");
    int deleted = 0;
    for (QQuickItem *child : scene->childItems())
        if (child->objectName() == "spark") QObject::connect(child, &QObject::destroyed, [&] { ++deleted; });
    // The delegates are the scene's child items, so they must go with it. The step after this
    // leaves time for deletions put off until the next frame.
    SceneObject::Destroy(scene);
    Stage::I().Step();
    EXPECT_EQ(deleted, 3);
}

#include "TestMain.h"
#include <QScreen>

class WindowTest : public StageTest {};

TEST_F(WindowTest, OpensWithinTheScreenFrameIncluded)
{
    Stage::I().Open({.Headless = false, .RootLayer = ""});
    Stage::I().Step();
    const QQuickWindow &window = *Stage::I().Window();
    const QSize screen = window.screen()->availableSize(), frame = window.frameGeometry().size();
    ASSERT_LE(screen.height(), 800) << "the screen of this case is to be too small";
    EXPECT_EQ(frame.boundedTo(screen), frame);
    EXPECT_NEAR(window.width() * 800., window.height() * 450., 450) << "a unit more or less";
}

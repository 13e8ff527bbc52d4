#include "EndWatch.h"
#include "SceneObject.h"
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

struct Witness : Behaviour {
    using Behaviour::Behaviour;
    void OnQuit() override { std::fputs("All is saved.", stderr); }
};

// Qt says one of these, then ends the program without another word.
TEST_F(WindowTest, ALostDisplayLeavesTimeToSave)
{
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    for (const char *farewell : {"The X11 connection broke (error 1). Did the X11 server die?",
             "The Wayland connection broke. Did the Wayland compositor die?",
             "The Wayland connection experienced a fatal error: Protocol error"}) {
        const auto lose = [=] {
            const EndWatch watch;
            SceneObject::Add<Witness>(Stage::I().Canvas());
            qWarning("%s", farewell);
        };
        EXPECT_EXIT(lose(), testing::ExitedWithCode(1), "All is saved") << farewell;
    }
}

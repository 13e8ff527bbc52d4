/*
 * Tests the real window, not the headless one: its size on the screen, the resolution it draws in,
 * when the game rests and what happens when the display is lost. Some states can't be had from the
 * desktop at will, so cases set them through Qt's private interfaces, such as the screen's scale
 * and whether the window is exposed. The OpenGL case and the one for a lost display run in a
 * process of their own.
 */
#include "EndWatch.h"
#include "Frame.h"
#include "SceneObject.h"
#include "TestMain.h"
#include "operators/GameProcess.h"
#include <QDeadlineTimer>
#include <QSGTextureProvider>
#include <QScopeGuard>
#include <QScreen>
#include <private/qhighdpiscaling_p.h>
#include <private/qwindow_p.h>
#include <qpa/qplatformwindow.h>
#include <qpa/qwindowsysteminterface.h>

class WindowTest : public StageTest {};

TEST_F(WindowTest, OpensWithinTheScreenFrameIncluded)
{
    Stage::I().Open({.Headless = false, .RootLayer = ""});
    Stage::I().Step();
    const QQuickWindow &window = *Stage::I().Window();
    const QSize screen = window.screen()->availableSize(), frame = window.frameGeometry().size();
    ASSERT_LE(screen.height(), 800) << "the screen of this case is to be too small";
    // The smaller of both sizes, taken for width and height apart, equals the frame only if it
    // fits in both.
    EXPECT_EQ(frame.boundedTo(screen), frame);
    EXPECT_NEAR(window.width() * 800., window.height() * 450., 450) << "a unit more or less";
}

TEST_F(WindowTest, OnAScaledDesktopItDrawsNoMoreThanTheWindowHasAndFollowsTheScale)
{
    const auto scaleTo = [](double factor) {
        QHighDpiScaling::setScreenFactor(Stage::I().Window()->screen(), factor);
#if QT_VERSION >= QT_VERSION_CHECK(6, 5, 0)  // each window keeps it since then, and the desktop tells of a change
        qt_window_private(Stage::I().Window())->updateDevicePixelRatio();
#endif
    };
    // Puts the scale back even when an ASSERT leaves the case early, as the screen outlives it.
    const auto unscale = qScopeGuard([&] { scaleTo(1); });
    scaleTo(2);
    Stage::I().Open({.Headless = false, .RootLayer = ""});
    const QQuickWindow &window = *Stage::I().Window();
    const QQuickItem &canvas = *Stage::I().Canvas();
    const QSize pixels = window.size() * 2;
    ASSERT_TRUE(Stage::I().StepUntil([&] { return window.isExposed(); })) << "OpenGL draws nothing before";
    ASSERT_EQ(Stage::I().Picture().size(), pixels);
    // Draws first, so the texture belongs to the current settings. Without a texture the canvas
    // goes straight to the window, whose pixels then count.
    const auto drawn = [&] {
        Stage::I().Picture();
        return canvas.isTextureProvider() ? canvas.textureProvider()->texture()->textureSize() : pixels;
    };
    const int half = window.height() / 2;
    // The software renderer would need longer for a smaller picture.
    const bool isSoftware = window.rendererInterface()->graphicsApi() == QSGRendererInterface::Software;
    const int fewest = isSoftware ? pixels.height() : 2 * half;
    // At a window height of 700 there are 1400 pixels: a limit of 1399 lines still draws all 1400,
    // a limit of 350 draws 700. The software renderer stays at 1400 for both.
    for (const auto &[lines, inPixels] : {std::pair(pixels.height() - 1, pixels.height()), {half, fewest}}) {
        Stage::I().SetHighestPicture(lines);
        EXPECT_EQ(drawn().height(), inPixels);
    }

    scaleTo(1);  // the window keeps its pixels
    ASSERT_EQ(window.size(), pixels);
    // Sent by hand, as a frame would, so the canvas takes up the new scale before it is measured.
    emit Stage::I().Window()->afterAnimating();
    EXPECT_EQ(canvas.mapRectToScene(canvas.boundingRect()).toRect().size(), pixels);
    drawn();  // all comes to rest a frame later
    ASSERT_EQ(drawn().height(), isSoftware ? pixels.height() : half);
    QQuickItem *wall = Make("Rectangle { width: 450; height: 800; color: 'red' }");
    drawn();
    wall->setOpacity(0.5);
    const QImage picture = Stage::I().Picture();
    // Half of red over black is about 128, and this close to the lower right corner it shows only
    // if the canvas reaches that far.
    EXPECT_NEAR(picture.pixelColor(picture.width() - 9, picture.height() - 9).red(), 128, 1) << "it fills the window";
    EXPECT_FALSE(QQuickWindowPrivate::get(&window)->dirtyItemList) << "the same would be drawn again";

    scaleTo(2);  // on Wayland it keeps its size instead
    // The platform's window counts in pixels. Twice as many at twice the scale leave the size in
    // units as it was.
    window.handle()->setGeometry({{}, pixels * 2});
    ASSERT_EQ(window.size(), pixels);
    emit Stage::I().Window()->afterAnimating();
    EXPECT_EQ(drawn().height(), fewest);
}

// The case before, on a display of its own.
TEST_F(WindowTest, InOpenGLTheSmallerPictureHasAsManyPixelsAsItShould)
{
    const GameDisplay display;
    // Starts this same test program again with only that case, since the environment has to choose
    // the renderer before the program starts. The emptied exit file keeps the child from touching
    // the one of this process.
    GameProcess tests({"--gtest_filter=WindowTest.OnAScaledDesktop*"},
        {{"DISPLAY", display.Name}, {"TESTS_IN_OPENGL", "1"}, {"QSG_RENDER_LOOP", "basic"},
            {"ASAN_OPTIONS", "detect_leaks=0"}, {"TEST_PREMATURE_EXIT_FILE", ""}},
        QCoreApplication::applicationFilePath());
    EXPECT_EQ(tests.Status(), 0) << tests.Said;
    // A filter that matches nothing also ends with status 0, so the number of cases is checked as
    // well.
    EXPECT_NE(tests.Said.find("PASSED  ] 1 test"), std::string::npos) << "it ran";
}

struct Witness : Behaviour {
    using Behaviour::Behaviour;
    void OnPaused(bool paused) override { IsPaused = paused; }
    // Written to stderr because a death test compares only what the child writes there.
    void OnQuit() override { std::fputs("All is saved.", stderr); }
    bool IsPaused = false;
};

TEST_F(WindowTest, TheGameRestsWhileNobodySeesIt)
{
    Stage::I().Open({.Headless = false, .RootLayer = ""});
    QQuickWindow &window = *Stage::I().Window();
    const Witness &witness = *SceneObject::Add<Witness>(Stage::I().Canvas());
    const auto isReached = [](auto done, qint64 patience) {
        const QDeadlineTimer end(patience);
        while (!done() && !end.hasExpired()) QCoreApplication::processEvents(QEventLoop::AllEvents, 20);
        // Asked once more, so that something done just as the time ran out still counts.
        return done();
    };
    // Waits for the wanted state, then watches the frame count. Awake, a frame must come within 30
    // seconds; paused, none may come for 200 milliseconds, so there the answer "not reached" is
    // the right one.
    const auto turns = [&](bool paused) {
        if (!isReached([&] { return witness.IsPaused == paused; }, 30'000)) return false;
        const qint64 before = Frame::I().Count();
        return isReached([&] { return Frame::I().Count() > before; }, paused ? 200 : 30'000) != paused;
    };
    EXPECT_TRUE(turns(false));
    window.showMinimized();
    EXPECT_TRUE(turns(true));
    window.showNormal();
    EXPECT_TRUE(turns(false));

    // Wayland only shows it no more, then again. Some desktops draw even a hidden window each second or two, with many
    // frames of a fast display in between.
    const auto setRate = [&](double rate) {
        QWindowSystemInterface::handleScreenRefreshRateChange(window.screen(), rate);
        // The change of rate is only queued, and flushing makes it count before the next line
        // runs.
        QWindowSystemInterface::flushWindowSystemEvents();
    };
    const auto show = [&](bool shown) {
        // The flag has to be set before the event, as whoever handles the event asks the window
        // whether it is exposed.
        QWindowPrivate::get(&window)->exposed = shown;
        QExposeEvent event(shown ? QRegion(0, 0, window.width(), window.height()) : QRegion());
        QCoreApplication::sendEvent(&window, &event);
    };
    const double usualRate = window.screen()->refreshRate();
    constexpr int rate = 240;
    setRate(rate);
    for (int i = 0; i < 3; ++i) {
        show(true);
        show(false);
        // Two seconds' worth of frames pass in a moment. Their number alone must not pause the
        // game while hardly any time has gone by.
        for (int frame = 0; frame < 2 * rate; ++frame) emit window.afterAnimating();
        EXPECT_FALSE(witness.IsPaused);
    }
    EXPECT_TRUE(turns(true));
    show(true);
    EXPECT_TRUE(turns(false));
    setRate(usualRate);
}

// Qt says one of these, then ends the program without another word.
TEST_F(WindowTest, ALostDisplayLeavesTimeToSave)
{
    // This style starts the program anew for the child instead of only forking it, which would be
    // unreliable with other threads running.
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    for (const char *farewell : {"The X11 connection broke (error 1). Did the X11 server die?",
             "The Wayland connection broke. Did the Wayland compositor die?",
             "The Wayland connection experienced a fatal error: Protocol error"}) {
        const auto lose = [=] {
            const EndWatch watch;
            SceneObject::Add<Witness>(Stage::I().Canvas());
            qWarning("%s", farewell);
        };
        // Nothing in lose() ends the program, so both the saving and the exit with code 1 must
        // follow from the warning alone.
        EXPECT_EXIT(lose(), testing::ExitedWithCode(1), "All is saved") << farewell;
    }
}

/*
 * Drives pointer, finger and key input through the stage and checks what areas, lists and the
 * polled input make of it. Most cases build a scene with Make, attach Listen to the areas by name,
 * send input and compare the words that were heard. Listening has to begin before the input, since
 * nothing earlier is recorded. The number of steps between inputs is part of several cases,
 * because lists glide and new objects refuse presses for a time. One case opens a real window for
 * fingers, and the last throws from a handler in a scene file.
 */
#include "TestMain.h"
#include "Button.h"
#include "Frame.h"
#include "PointerInput.h"
#include "SceneObject.h"
#include "ScrollView.h"
#include <QPointingDevice>
#include <QQmlExpression>
#include <qpa/qwindowsysteminterface.h>

class PointerTest : public StageTest {
protected:
    // What an area told, in order.
    QStringList *Listen(PointerArea *area)
    {
        // The handlers copy this pointer and not the list, so what they add shows up in the list
        // the caller reads.
        auto *heard = new QStringList;
        kept.append(std::shared_ptr<QStringList>(heard));
        QObject::connect(area, &PointerArea::down, [=] { *heard << "down"; });
        QObject::connect(area, &PointerArea::up, [=] { *heard << "up"; });
        QObject::connect(area, &PointerArea::entered, [=] { *heard << "entered"; });
        QObject::connect(area, &PointerArea::exited, [=] { *heard << "exited"; });
        QObject::connect(area, &PointerArea::clicked, [=] { *heard << "clicked"; });
        return heard;
    }
    // Gives null when the object is missing or of another type. The callers use the result
    // unchecked, so the name must exist in the current scene.
    template<class T> T *Named(const char *name) { return qobject_cast<T *>(Stage::I().Find(name)); }

private:
    // Keeps the lists as long as the fixture, so they outlive a scene that a case deletes on the
    // way.
    QList<std::shared_ptr<QStringList>> kept;
};

TEST_F(PointerTest, AClickIsAReleaseOnTheAreaThatWasPressed)
{
    Make("Item { PointerArea { objectName: 'a'; width: 100; height: 100 }"
         "       PointerArea { objectName: 'b'; x: 100; width: 100; height: 100 } }");
    const QStringList *a = Listen(Named<PointerArea>("a")), *b = Listen(Named<PointerArea>("b"));

    Stage::I().Tap({50, 50});
    EXPECT_EQ(*a, QStringList({"entered", "down", "up", "clicked"}));

    Stage::I().Press({50, 50});
    Stage::I().MoveTo({150, 50});
    EXPECT_EQ(b->value(0), "entered") << "a held finger that slides onto an object is noticed";
    Stage::I().Release({150, 50});
    // Skips the four words of the tap before. The pointer was still over a, so no second "entered"
    // comes. The area that was pressed gets the "up" although the release is elsewhere, but no
    // click, and b hears neither.
    EXPECT_EQ(a->mid(4), QStringList({"down", "exited", "up"}));
    EXPECT_EQ(*b, QStringList({"entered"}));
}

TEST_F(PointerTest, TouchesReachWhatThePlayerSees)
{
    // Each item lies above the area called below, and Reaches tells whether a tap gets through to
    // it. An area that gives no clicks still stops the tap, while a hidden or disabled one does
    // not. The clipped one shows only 10 by 10, so the tap at 50 misses it.
    struct Case {
        const char *What;
        const char *Above;
        bool Reaches;
    };
    // clang-format off
    const Case cases[] = {
        {"a picture", "Rectangle { width: 100; height: 100 }", true},
        {"another area", "PointerArea { width: 100; height: 100 }", false},
        {"an area that gives no clicks", "PointerArea { width: 100; height: 100; interactable: false }", false},
        {"a hidden area", "PointerArea { width: 100; height: 100; visible: false }", true},
        {"an untouchable area", "PointerArea { width: 100; height: 100; enabled: false }", true},
        {"an area clipped away", "Item { clip: true; width: 10; height: 10; PointerArea { width: 100; height: 100 } }", true},
    };
    // clang-format on
    for (const Case &each : cases) {
        QQuickItem *scene =
            Make(QByteArray("Item { PointerArea { objectName: 'below'; width: 100; height: 100 }") + each.Above + "}");
        const QStringList *heard = Listen(Named<PointerArea>("below"));
        Stage::I().Tap({50, 50});
        EXPECT_EQ(heard->contains("clicked"), each.Reaches) << each.What;
        EXPECT_EQ(heard->contains("entered"), each.Reaches) << each.What;
        // The next round looks for the same name, so the old scene has to go first.
        delete scene;
    }
}

TEST_F(PointerTest, ADragThatScrollsAListGivesNoClick)
{
    // Twenty rows of 50 are 1000 high in a list of 200, so there is room to scroll. The press at
    // 75 lands on row1, which reaches from 50 to 100.
    Make("ScrollView { objectName: 'list'; width: 200; height: 200; Column { Repeater { model: 20;"
         " Button { objectName: 'row' + index; width: 200; height: 50 } } } }");
    Stage::I().Step();
    const QStringList *row = Listen(Named<PointerArea>("row1"));
    Stage::I().Press({50, 75});
    for (int y = 75; y > 20; y -= 5) {
        Stage::I().MoveTo({50, double(y)});
        Stage::I().Step();
    }
    Stage::I().Release({50, 20});
    EXPECT_EQ(row->count("clicked"), 0);
    // The press must end exactly once, whether the list has taken the drag over or not.
    EXPECT_EQ(row->count("up"), 1);
    // Position 1 is the upper end. Without this check the missing click might only mean that
    // nothing had moved.
    EXPECT_LT(Named<ScrollView>("list")->Vertical(), 1);
}

TEST_F(PointerTest, ATapOnAGlidingListStopsItAndChoosesNothing)
{
    Make("ScrollView { id: list; objectName: 'list'; width: 200; height: 200; property int clicks;"
         " Column { Repeater { model: 200; Button { width: 200; height: 50; onClicked: ++list.clicks } } } }");
    Stage::I().Step();
    const auto &list = *Named<ScrollView>("list");
    Stage::I().Press({50, 180});
    // Twenty pixels in each frame are fast enough to leave the list gliding after the release.
    for (int y = 180; y > 20; y -= 20) {
        Stage::I().MoveTo({50, double(y)});
        Stage::I().Step();
    }
    Stage::I().Release({50, 20});
    Stage::I().Step(10);
    // Compares two frames in a row to be sure the list is still moving. If it were at rest, the
    // next tap would rightly count as a click.
    const double before = list.contentY();
    Stage::I().Step();
    ASSERT_GT(list.contentY(), before) << "it glides";
    Stage::I().Tap(QPointF(50, 100));
    EXPECT_EQ(list.property("clicks"), 0);
    const double stopped = list.contentY();
    // The same tap on the resting list is an ordinary click and must not move it.
    Stage::I().Tap(QPointF(50, 100));
    EXPECT_EQ(list.contentY(), stopped);
    EXPECT_EQ(list.property("clicks"), 1);
}

TEST_F(PointerTest, PolledInputReadsTrueForOneFrameWhateverHasThePress)
{
    Make("Button { width: 100; height: 100 }");
    EXPECT_FALSE(PointerInput::WentDown());
    Stage::I().Press({50, 50});
    Stage::I().Step();
    // The press shows as new in the first frame after it and no longer in the second, while IsHeld
    // stays true until the release.
    EXPECT_TRUE(PointerInput::WentDown() && PointerInput::IsHeld());
    EXPECT_EQ(PointerInput::TouchCount(), 1);
    EXPECT_EQ(PointerInput::Position(), QPointF(50, 50));
    Stage::I().Step();
    EXPECT_FALSE(PointerInput::WentDown());
    EXPECT_TRUE(PointerInput::IsHeld());
    Stage::I().Release({50, 50});
    EXPECT_FALSE(PointerInput::IsHeld());

    // Four calls, one frame apart, each add 1 if they see the key as new. A sum of 1 means that
    // exactly one frame saw it, neither none nor two.
    int frames = 0;
    for (int i = 1; i <= 4; ++i)
        Frame::I().Delay(i * Stage::FrameLength, [&] { frames += PointerInput::KeyWentDown(Qt::Key_Escape); });
    Stage::I().Key(Qt::Key_Escape);
    Stage::I().Step(4);
    EXPECT_EQ(frames, 1);
    EXPECT_FALSE(PointerInput::IsKeyHeld(Qt::Key_Escape));
}

TEST_F(PointerTest, FingersPressAndCountAsTheMouseDoes)
{
    Stage::I().Open({.Headless = false, .RootLayer = ""});  // fingers need a window
    // Away from the corner of the screen, window and global positions differ, so mixing them up
    // would miss the buttons.
    Stage::I().Window()->setPosition(170, 30);
    Make("Item { Button { objectName: 'a'; width: 100; height: 100 }"
         "       Button { objectName: 'b'; x: 200; width: 100; height: 100 } }");
    const QStringList *a = Listen(Named<PointerArea>("a")), *b = Listen(Named<PointerArea>("b"));
    // Owned by the application, so the device outlives this case. It has to be registered before
    // it can send events.
    auto *screen = new QPointingDevice("screen", 1, QInputDevice::DeviceType::TouchScreen,
        QPointingDevice::PointerType::Finger, QInputDevice::Capability::Position, 5, 0, {}, {}, qApp);
    QWindowSystemInterface::registerInputDevice(screen);
    Stage::I().Step(3);
    // Takes one state for each finger on the screen. The place in the list gives both the id and
    // the position: the first finger is at x 50 on a, the second at x 250 on b. A finger that only
    // rests still has to be named, as Stationary.
    const auto touch = [=](std::initializer_list<QEventPoint::State> states) {
        QList<QWindowSystemInterface::TouchPoint> points;
        for (const auto state : states) {
            QWindowSystemInterface::TouchPoint point;
            point.id = int(points.size());
            point.state = state;
            point.area = QRectF(Stage::I().Window()->mapToGlobal(QPointF(50 + 200 * points.size(), 50)), QSizeF(1, 1));
            points << point;
        }
        // Synchronous delivery handles the event before the call returns, so the checks can follow
        // without a step.
        QWindowSystemInterface::handleTouchEvent<QWindowSystemInterface::SynchronousDelivery>(
            Stage::I().Window(), screen, points);
    };
    const QStringList tapped{"entered", "down", "up", "clicked"};
    touch({QEventPoint::Pressed});
    EXPECT_TRUE(PointerInput::IsHeld());
    touch({QEventPoint::Released});
    EXPECT_EQ(*a, tapped);

    touch({QEventPoint::Pressed});
    touch({QEventPoint::Stationary, QEventPoint::Pressed});
    EXPECT_EQ(PointerInput::TouchCount(), 2);
    touch({QEventPoint::Stationary, QEventPoint::Released});
    EXPECT_EQ(*b, tapped) << "while another finger rests";
    EXPECT_EQ(PointerInput::TouchCount(), 1);
    touch({QEventPoint::Released});
    EXPECT_FALSE(PointerInput::IsHeld());
    // The first finger rested on a while the second tapped b. Its release gives a second "up" but
    // no second click.
    EXPECT_EQ(a->count("clicked"), 1);
    EXPECT_EQ(a->count("up"), 2);
}

// A hand that rolls a little pulls the list, which returns, and goes on tapping meanwhile.
TEST_F(PointerTest, ARolledTapLeavesTheNextOnesTheirRows)
{
    // Three rows are 150 high and fit into the list, thirty are 1500 and can scroll. A pulled list
    // has to come back in both cases.
    for (const int rows : {3, 30}) {
        SCOPED_TRACE(rows);
        const std::unique_ptr<QQuickItem> scene(
            Make("ScrollView { id: list; width: 200; height: 200; property int clicks;"
                 " Column { Repeater { model: "
                 + QByteArray::number(rows) + "; Button { width: 200; height: 50; onClicked: ++list.clicks } } } }"));
        Stage::I().Step();
        Stage::I().Press({50, 60});
        // Pulls down by 18 pixels from the upper end, where the list has nothing more to show.
        for (int y = 60; y <= 78; y += 6) {
            Stage::I().MoveTo({50, double(y)});
            Stage::I().Step();
        }
        Stage::I().Release({50, 78});
        for (int tap = 0; tap < 12; ++tap) {
            Stage::I().Step(13);
            Stage::I().Tap(QPointF(50, 75));
        }
        // Each of the twelve taps has to count, and the rolled press itself must add none.
        EXPECT_EQ(scene->property("clicks").toInt(), 12);
    }
}

// A hand that taps on and on, faster than anybody reads, and one that waits a little before each tap.
TEST_F(PointerTest, WhatIsNewTakesNoPressBeforeItIsRead)
{
    // The yes button fills only the upper 80 of the question's 100, which leaves room for a tap
    // beside it at 90.
    Make("Item { Button { objectName: 'old'; width: 100; height: 100 }"
         "       Item { objectName: 'question'; x: 200; width: 100; height: 100;"
         "           Button { objectName: 'yes'; width: 100; height: 80 } }"
         "       ScreenCover { objectName: 'fade'; visible: false; x: 200; width: 100; height: 100 } }");
    const QStringList *old = Listen(Named<PointerArea>("old")), *yes = Listen(Named<PointerArea>("yes"));
    const auto tapAfter = [](int frames, QPointF place) {
        Stage::I().Step(frames - 2);  // the tap takes two itself
        Stage::I().Tap(place);
    };
    // Pairs the frames between taps with the number of taps still refused once the cover is gone.
    // At 13 frames the taps after about 13, 26, 39 and 52 are refused and the one at 65 counts; at
    // 36 frames the first one counts.
    for (const auto &[frames, unread] : {std::pair(13, 4), {24, 2}, {29, 1}, {36, 0}}) {
        SCOPED_TRACE(frames);
        const auto before = yes->count("down");
        Stage::I().Find("fade")->setVisible(true);
        PointerArea::LetRead(Stage::I().Find("question"));
        // Time under the cover does not count as reading: 65 frames pass here at the fastest pace,
        // and four more taps are still refused afterwards.
        for (int i = 0; i < 5; ++i) tapAfter(frames, {250, 50});
        Stage::I().Find("fade")->setVisible(false);
        for (int i = 0; i < unread; ++i) tapAfter(frames, {250, 50});
        EXPECT_EQ(yes->count("down"), before);
        tapAfter(frames, {250, 50});
        EXPECT_EQ(yes->count("clicked"), before + 1);
    }
    const auto before = yes->count("clicked");
    PointerArea::LetRead(Stage::I().Find("question"));
    // The tap on the old button does not hold up the question, whose button takes a press 18
    // frames later.
    tapAfter(15, {50, 50});
    EXPECT_EQ(old->count("clicked"), 1) << "what was there before reacts at once";
    tapAfter(18, {250, 50});
    EXPECT_EQ(yes->count("clicked"), before + 1);
    PointerArea::LetRead(Stage::I().Find("question"));
    // A tap on the unread question itself makes the wait longer. The next one comes 36 frames
    // after LetRead, which was enough in the last round above, and is refused.
    tapAfter(24, {250, 90});  // beside the button
    tapAfter(12, {250, 50});
    EXPECT_EQ(yes->count("clicked"), before + 1);
}

TEST_F(PointerTest, WhatOpensOverAHeldButtonKeepsItsClick)
{
    Make("Item { Button { objectName: 'b'; width: 100; height: 100; onDown: dialog.visible = true }"
         "       PointerArea { id: dialog; visible: false; width: 100; height: 100 } }");
    const QStringList *heard = Listen(Named<PointerArea>("b"));
    Stage::I().Tap({50, 50});
    // The dialog covers the button during the press, so the pointer leaves it before the release.
    // The button still gets its "up" but no click.
    EXPECT_EQ(*heard, QStringList({"entered", "down", "exited", "up"}));
}

TEST_F(PointerTest, AHeldButtonThatIsHiddenGivesUpItsPress)
{
    QQuickItem *button = Make("Button { objectName: 'b'; width: 100; height: 100 }");
    const QStringList *heard = Listen(Named<PointerArea>("b"));
    Stage::I().Press({50, 50});
    // Hiding has to end the press by itself, since the release comes while the button is inactive.
    // When it is shown again it must not look pressed.
    SceneObject::SetActive(button, false);
    Stage::I().Release({50, 50});
    SceneObject::SetActive(button, true);
    EXPECT_EQ(heard->count("up"), 1);
    EXPECT_EQ(heard->count("clicked"), 0);
    EXPECT_FALSE(Named<Button>("b")->IsPressed());
}

// Throws from a method that scene files can call. Q_OBJECT in a source file needs the moc include
// at the end.
class Clumsy : public Behaviour {
    Q_OBJECT
public:
    using Behaviour::Behaviour;
    Q_INVOKABLE void Stumble() { throw std::runtime_error("on purpose"); }
};

TEST_F(PointerTest, AnErrorInAHandlerOfASceneFileEndsOnlyThatHandler)
{
    const ExpectedFailure failure("Clumsy failed");
    // Must come before Make, as the scene text imports this module.
    qmlRegisterType<Clumsy>("Test", 1, 0, "Clumsy");
    // The error is thrown below twenty nested script calls, so it has to pass through them all.
    // The click is counted first and therefore stays counted.
    Make("import Test\nButton { id: button; objectName: 'b'; width: 100; height: 100; property int clicks: 0; Clumsy { "
         "id: clumsy }"
         " function deeper(n) { if (n) deeper(n - 1); else clumsy.Stumble() }"
         " onClicked: { ++clicks; deeper(20) } }");
    // Repeated many times, so that anything a failed handler left behind in the script engine
    // would add up.
    for (int i = 0; i < 500; ++i) Stage::I().Tap({50, 50});
    EXPECT_EQ(Named<Button>("b")->property("clicks").toInt(), 500);
    // Script must still run properly afterwards: with 500 clicks the three numbers become 500,
    // 1000 and 1500.
    EXPECT_EQ(
        QQmlExpression(qmlContext(Named<Button>("b")), Named<Button>("b"), "[1, 2, 3].map(n => n * clicks).join()")
            .evaluate(),
        QVariant("500,1000,1500"));
}
#include "PointerTest.moc"

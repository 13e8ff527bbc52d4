/*
 * Drives the message, question and text dialogs through buttons, back key and direct calls, and
 * collects the answers in said. A message or question runs its callback a frame after closing, a
 * new opening replaces the callback of the one before, and what lies beneath a dialog must stay
 * out of reach. The text dialog differs: it answers at once. The frame counts matter, so a Step
 * added or removed can change what a test proves.
 */
#include "TestMain.h"
#include "BrackwellInitializer.h"
#include "ConfirmManager.h"
#include "DialogManager.h"
#include "Frame.h"
#include "InputTextConfirmManager.h"
#include "SceneObject.h"
#include <QKeyEvent>

class DialogsTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Make("Item { width: 450; height: 800; CancelOperationManager { } DialogStack { } }");
        Stage::I().Step();
    }
    void TearDown() override
    {
        // The switch is shared by the whole program, so it is put back here even when an assertion
        // has ended the test early.
        BrackwellInitializer::UseAutoTest = false;
        StageTest::TearDown();
    }
    template<class T> static bool IsOpen() { return SceneObject::IsActive(T::Instance()->GOPanel); }

    QStringList said;
    std::function<void()> Say(const char *word)
    {
        return [=, this] { said << word; };
    }
    std::function<void(bool)> Answer(const char *word)
    {
        return [=, this](bool result) { said << word + QString(result ? " yes" : " no"); };
    }
};

TEST_F(DialogsTest, AMessageIsAnsweredOnceAndAFrameAfterItCloses)
{
    DialogManager::OpenDialog("first", "OK", Say("first"));
    DialogManager::OpenDialog("second", "OK", [this] {
        said << "second";
        DialogManager::OpenDialog("third", "OK", Say("third"));
    });
    EXPECT_EQ(DialogManager::Instance()->LblBody->Text(), "second");
    // Closing only queues the answer. During the next frame that answer opens the third message,
    // which must not be closed by the one that is just ending.
    DialogManager::Instance()->CloseDialog();
    EXPECT_EQ(said, QStringList());
    Stage::I().Step();
    EXPECT_EQ(said, QStringList("second")) << "the callback that was replaced never runs";
    EXPECT_TRUE(IsOpen<DialogManager>()) << "a callback may open the next message";
    Tap("ok");
    DialogManager::Instance()->CloseDialog();
    Stage::I().Step();
    EXPECT_EQ(said, QStringList({"second", "third"}));
}

TEST_F(DialogsTest, AQuestionIsAnsweredByItsButtonsAndByTheBackKey)
{
    ConfirmManager::OpenDialog("first", "Yes", "No", Answer("first"));
    ConfirmManager::OpenDialog("second", "Yes", "No", Answer("second"), "figure_chest");
    EXPECT_FALSE(ConfirmManager::Instance()->Img->IsBlank());
    ConfirmManager::Instance()->CloseDialog(true);
    EXPECT_EQ(said, QStringList());
    Stage::I().Step();
    EXPECT_EQ(said.takeFirst(), "second yes");

    ConfirmManager::OpenDialog("third", "Yes", "No", Answer("third"));
    EXPECT_TRUE(ConfirmManager::Instance()->Img->IsBlank()) << "no picture of an earlier question";
    Tap("cancel");
    Stage::I().Key(Qt::Key_Escape);
    EXPECT_EQ(said, QStringList("third no")) << "the key does nothing to a closed one";
    // The dialog is already closed, but its last callback is kept and can be called once more by
    // code, this time with yes.
    ConfirmManager::Instance()->CloseDialog(true);
    Stage::I().Step();
    EXPECT_EQ(said, QStringList({"third no", "third yes"})) << "its callback stays";
    ConfirmManager::OpenDialog("fourth", "Yes", "No", Answer("fourth"));
    Stage::I().Key(Qt::Key_Escape);
    Stage::I().Step();
    EXPECT_EQ(said.last(), "fourth no");
}

TEST_F(DialogsTest, TheDialogThatOpenedLastIsOnTopForTapsAndForTheBackKey)
{
    for (const bool byKey : {false, true}) {
        said.clear();
        ConfirmManager::OpenDialog("question", "OK", "No", Answer("question"));
        DialogManager::OpenDialog("message", "OK", Say("message"));
        Settle();
        if (byKey) Back();
        else Stage::I().Tap(DialogManager::Instance()->LblOK);
        Settle();
        EXPECT_EQ(said, QStringList("message"));
        // The message went first, so the next back key falls to the question and answers it with
        // no.
        Back();
        EXPECT_EQ(said, QStringList({"message", "question no"}));
    }
}

// On a slow frame a second tap comes before the first one has done anything.
TEST_F(DialogsTest, UntilAnAnswerHasRunNothingBelowIsReached)
{
    // A button over the whole screen that also listens to the back key; input that gets past a
    // dialog shows up as below.
    auto *below = qobject_cast<Button *>(Make(
        "Button { id: below; z: -1; width: 450; height: 800; CancelOperation { onTargetAction: below.clicked() } }"));
    QObject::connect(below, &Button::clicked, below, [this] { said << "below"; });
    const auto press = [](QEvent::Type type) {
        QKeyEvent event(type, Qt::Key_Escape, Qt::NoModifier);
        QCoreApplication::sendEvent(Stage::I().Window(), &event);
    };
    // The second opening notes the same words as a yes to the first, so one set of expectations
    // serves both.
    const std::function<Button *()> openings[] = {
        [this] {
            ConfirmManager::OpenDialog("buy", "Yes", "No", Answer("buy"));
            return ConfirmManager::Instance()->LblOK.data();
        },
        [this] {
            DialogManager::OpenDialog("paid", "OK", Say("buy yes"));
            return DialogManager::Instance()->LblOK.data();
        },
    };
    for (const auto &open : openings) {
        // The point is kept rather than the button, because the same spot is tapped again after
        // the dialog has gone and must then hit the button below.
        const QPointF ok = (Settle(), Stage::I().MiddleOf(open()));
        Settle();
        press(QEvent::KeyPress);
        press(QEvent::KeyRelease);
        // The answer has not run yet during these events, as the empty list further down shows;
        // together they may yield just one.
        for (int tap = 0; tap < 3; ++tap) {
            Stage::I().Press(ok);
            Stage::I().Release(ok);
            press(QEvent::KeyPress);
            press(QEvent::KeyRelease);
        }
        // Pressing by code passes over the hit test, and even that must have no effect yet.
        below->Press();
        EXPECT_EQ(said, QStringList());
        Stage::I().Step(3);
        EXPECT_EQ(said, QStringList("buy yes"));
        Stage::I().Tap(ok);
        EXPECT_EQ(said, QStringList({"buy yes", "below"}));
        Back();
        EXPECT_EQ(said, QStringList({"buy yes", "below", "below"}));
        said.clear();
    }
}

TEST_F(DialogsTest, ADialogThatIsNotWantedAnswersWithoutShowing)
{
    // With false as the first argument nothing is shown, but the callback still waits a frame, and
    // the question counts as answered with yes.
    DialogManager::OpenDialog(false, "text", "OK", Say("read"));
    ConfirmManager::OpenDialog(false, "text", "Yes", "No", Answer("asked"));
    EXPECT_FALSE(IsOpen<DialogManager>() || IsOpen<ConfirmManager>());
    EXPECT_EQ(said, QStringList());
    Stage::I().Step();
    EXPECT_EQ(said, QStringList({"read", "asked yes"}));
}

TEST_F(DialogsTest, TheAutomaticTestAnswersEveryOpeningOnce)
{
    BrackwellInitializer::UseAutoTest = true;
    Frame::I().TimeScale = 0;
    ConfirmManager::OpenDialog("first", "Yes", "No", Answer("first"));
    DialogManager::OpenDialog("text", "OK", Say("read"));
    Stage::I().Step(10);
    ConfirmManager::Instance()->CloseDialog(false);
    ConfirmManager::OpenDialog("second", "Yes", "No", Answer("second"));
    // By the end of this, 21 frames have passed since the first question and 11 since the second.
    // The timer of the first must not answer the second; another 30 frames bring its own yes.
    Stage::I().Step(11);
    EXPECT_EQ(said, QStringList({"first no", "read"})) << "the first opening's time is up, the second one's isn't";
    Stage::I().Step(30);
    EXPECT_EQ(said, QStringList({"first no", "read", "second yes"}));
}

TEST_F(DialogsTest, ATypedTextIsHandedOverAtOnceAndKept)
{
    const auto answer = [this](bool result, const QString &text) { said << (result ? "yes " : "no ") + text; };
    InputTextConfirmManager::OpenIPFDialog("Name?", "OK", "Cancel", answer, "Ann", "a name");
    Stage::I().Type("a");
    // Ann with a typed a is Anna. Refusing still hands the text over, and the next opening, which
    // gives no text, starts with it.
    InputTextConfirmManager::Instance()->CloseDialog(false);
    EXPECT_EQ(said.takeFirst(), "no Anna");
    InputTextConfirmManager::OpenIPFDialog("Name?", "OK", "Cancel", answer);
    EXPECT_EQ(InputTextConfirmManager::Instance()->IPFBody->Placeholder(), "");
    Stage::I().Key(Qt::Key_Return);
    EXPECT_EQ(said, QStringList("yes Anna"));
    EXPECT_FALSE(IsOpen<InputTextConfirmManager>());
}

TEST_F(DialogsTest, NoTextReachesBeyondItsDialog)
{
    // The screen is 450 wide, so a size of 900, 3000 letters without a space and tags left open
    // strain the layout all at once.
    const QString hostile =
        "<size=900><color=#F00>" + QString("W").repeated(3000) + "\n<b>" + QString("{0}<size=900>").repeated(300);
    const QRectF screen(0, 0, 450, 800);
    const QString coloured = QString("A <color=#F80>coloured</color> word. ").repeated(5);
    for (const QString &text : {QString(""), QString("short"), coloured, hostile}) {
        ConfirmManager::OpenDialog(text, text, text, {});
        Stage::I().Step(60);
        const Label *body = ConfirmManager::Instance()->LblBody;
        EXPECT_LE(body->width(), 400) << qPrintable(text.left(10));
        EXPECT_LE(body->contentWidth(), body->width() + 1) << qPrintable(text.left(10));
        const QQuickItem *ok = ConfirmManager::Instance()->LblOK, *cancel = ConfirmManager::Instance()->LblCancel;
        for (const QQuickItem *button : {ok, cancel}) {
            const QRectF place = button->mapRectToItem(Stage::I().Canvas(), QRectF(QPointF(), button->size()));
            EXPECT_TRUE(screen.contains(place)) << qPrintable(text.left(10));
        }
        EXPECT_FALSE(
            ok->mapRectToItem(cancel, QRectF(QPointF(), ok->size())).intersects(QRectF(QPointF(), cancel->size())));
        Tap("ok");
        EXPECT_FALSE(IsOpen<ConfirmManager>());
    }
}

TEST_F(DialogsTest, WhatADialogCoversIsOutOfReachUntilItCloses)
{
    QQuickItem *beneath = Make("GameButton { z: -1; objectName: 'beneath'; text: 'Pay' }");
    QObject::connect(qobject_cast<Button *>(beneath), &Button::clicked, Say("paid"));
    DialogManager::OpenDialog("text", "OK");
    Stage::I().Tap(beneath);
    EXPECT_EQ(said, QStringList());
    DialogManager::Instance()->CloseDialog();
    // No Step stands between closing and tapping: the dialog gives up its hold at once, though it
    // can still be seen.
    Stage::I().Tap(beneath);
    EXPECT_EQ(said, QStringList("paid")) << "while the dialog still fades";
}

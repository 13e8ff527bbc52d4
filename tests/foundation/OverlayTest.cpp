/*
 * Drives the covers that lie over a scene (fade, loading overlay and touch blocker) together with
 * the back key and the guarded button. The fixture builds one item with the managers in it, and
 * the tests reach them through static calls and their instances. Time passes only as frames are
 * stepped, 60 to the second, so frame counts stand for durations: a fade of 0.3 s takes 18 frames.
 * Callbacks write words into a shared list, whose order shows what was answered and when.
 */
#include "TestMain.h"
#include "ButtonEventSafeHandler.h"
#include "CancelOperationManager.h"
#include "FadeManager.h"
#include "LoadingManager.h"
#include "PP.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "TextField.h"
#include "UntouchableManager.h"

class OverlayTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Make("Item { width: 450; height: 800; CancelOperationManager { } FadeCover { } LoadingOverlay { } TouchBlocker "
             "{ } }");
        // One frame passes before a test begins, so the managers have been through a step when
        // they are first used.
        Stage::I().Step();
    }
    // Opacity is read from the colour of the cover, not from the item's own opacity.
    static double Alpha() { return FadeManager::Instance()->ImgFade->property("color").value<QColor>().alphaF(); }
    static bool Covers() { return SceneObject::IsActive(FadeManager::Instance()->ImgFade); }
    static bool Loads() { return SceneObject::IsActive(LoadingManager::Instance()->GOPanel); }
    std::function<void()> Say(const char *word)
    {
        // The copy captures the word pointer and this, so the callback must not outlive the
        // fixture.
        return [=, this] { said << word; };
    }
    QStringList said;
};

// ---- fades

TEST_F(OverlayTest, ABlackFadeWorksBehindTheBlack)
{
    FadeManager::BlackFadeInOut(Say("black"), Say("clear"));
    EXPECT_TRUE(Covers()) << "from the first frame on";
    // Nine frames are half of the 18 that the darkening takes. The black then stays for about 6
    // frames and the clearing takes another 18, some 42 in all.
    Stage::I().Step(9);
    EXPECT_NEAR(Alpha(), 0.5, 0.01);
    Stage::I().Step(10);
    EXPECT_EQ(Alpha(), 1);
    EXPECT_EQ(said, QStringList("black"));
    Stage::I().Step(4);
    EXPECT_EQ(Alpha(), 1) << "0.1 s for the work behind it";
    Stage::I().Step(20);
    EXPECT_FALSE(Covers());
    // The cover is already gone one frame before the last callback is checked.
    Stage::I().Step();
    EXPECT_EQ(said, QStringList({"black", "clear"}));
    // Both callbacks may be left out.
    FadeManager::BlackFadeInOut();
    Stage::I().Step(60);
    EXPECT_FALSE(Covers());
}

TEST_F(OverlayTest, AFadeThatWasOvertakenStillAnswersButNoLongerPaints)
{
    FadeManager::OpenFade(0.3, Qt::black, Say("dark"));
    Stage::I().Step(6);
    // This starts 6 frames into the 18 of the first fade, which has 12 frames to go. From here on
    // only the newer fade sets the colour.
    FadeManager::CloseFade(0.6, Qt::white, Say("clear"));
    EXPECT_EQ(Alpha(), 1) << "uncovering begins opaque";
    // 18 frames end the first fade, so it answers, and are half of the 36 that the second one
    // needs.
    Stage::I().Step(18);
    EXPECT_EQ(said, QStringList("dark"));
    EXPECT_NEAR(Alpha(), 0.5, 0.01);
    FadeManager::OpenFade(1);
    // The closing fade had 18 frames left and answers within these 30. It must not hide the cover
    // at its end, because the cover now belongs to the newest fade.
    Stage::I().Step(30);
    EXPECT_EQ(said, QStringList({"dark", "clear"}));
    EXPECT_TRUE(Covers());
    EXPECT_EQ(FadeManager::Instance()->TargetColor, QColor(Qt::white));
}

TEST_F(OverlayTest, AFadeBackWaitsForTheNewScene)
{
    FadeManager::OpenFade(0.1);
    Stage::I().Step(10);
    Scenes::I().Load("gallery");
    // Asked for while the scene is still loading, so the 6 frames of this fade may not start
    // counting yet. Otherwise the half-built scene would show through.
    FadeManager::CloseFade(0.1, Qt::black, Say("clear"));
    while (Scenes::I().IsLoading()) {
        EXPECT_EQ(Alpha(), 1);
        Stage::I().Step();
    }
    EXPECT_EQ(Scenes::I().Current(), "gallery");
    Stage::I().Step(10);
    EXPECT_FALSE(Covers());
    EXPECT_EQ(said, QStringList("clear"));
}

// ---- loading overlay and blocker

TEST_F(OverlayTest, TheBarShowsItsPartOrCreepsByItself)
{
    const LoadingManager *overlay = LoadingManager::Instance();
    LoadingManager::OpenLoading("Reading");
    // The label is rounded to two decimals while the slider keeps the exact part.
    LoadingManager::ProgressNotifier()(0.123456);
    EXPECT_EQ(overlay->LblPercent->Text(), "12.35%");
    EXPECT_FLOAT_EQ(overlay->SliderPercent->Value(), 0.123456);
    // With true the bar advances without a notifier. It starts again from 0 and stands at three
    // quarters after 180 frames, or 3 s.
    LoadingManager::OpenLoading("Asking", true);
    EXPECT_EQ(overlay->SliderPercent->Value(), 0);
    Stage::I().Step(180);
    EXPECT_NEAR(overlay->SliderPercent->Value(), 0.75, 0.001);
    LoadingManager::CloseLoading(Say("ready"));
    EXPECT_EQ(overlay->LblPercent->Text(), "100.00%");
    // A close fills the bar at once but keeps the overlay up for a moment: it is still there after
    // 5 frames and gone by the eighth.
    Stage::I().Step(5);
    EXPECT_TRUE(Loads());
    Stage::I().Step(3);
    EXPECT_FALSE(Loads());
    EXPECT_EQ(said, QStringList("ready"));
}

TEST_F(OverlayTest, APendingCloseHidesTheOverlayUnlessANewSceneHasComeMeanwhile)
{
    LoadingManager::OpenLoading("first");
    LoadingManager::CloseLoading(Say("first"));
    // Opening again within the same scene does not call off the close that is already waiting.
    LoadingManager::OpenLoading("second");
    Stage::I().Step(8);
    EXPECT_FALSE(Loads());

    LoadingManager::OpenLoading("old scene");
    UntouchableManager::DisableTouch();
    // The callback opens an overlay on behalf of the new scene. A close requested by the old scene
    // still answers, but may not take that overlay away.
    Scenes::I().Load("gallery", [] { LoadingManager::OpenLoading("new scene"); });
    Stage::I().Step(2);
    LoadingManager::CloseLoading(Say("late"));
    Stage::I().Step(10);
    EXPECT_EQ(said.last(), "late");
    EXPECT_TRUE(Loads()) << "the new scene's own";
    // The touch block set before the change of scene must not linger in the new one.
    EXPECT_FALSE(SceneObject::IsActive(UntouchableManager::Instance()->GOTarget));
}

TEST_F(OverlayTest, EveryCoverTakesTouches)
{
    // The negative z puts the button beneath the covers, so a tap at its place meets the cover
    // first.
    auto *button = qobject_cast<Button *>(Make("GameButton { z: -1; y: 300; text: 'Pay' }"));
    QObject::connect(button, &Button::clicked, Say("paid"));
    // clang-format off
    const struct { std::function<void()> Open, Close; } covers[] = {
        {[] { FadeManager::OpenFade(0.3); }, [] { FadeManager::CloseFade(0); }},
        {[] { LoadingManager::OpenLoading(""); }, [] { LoadingManager::CloseLoading(); }},
        {UntouchableManager::DisableTouch, UntouchableManager::EnableTouch},
    };
    // clang-format on
    for (const auto &[open, close] : covers) {
        said.clear();
        open();
        // No frame is stepped between opening and tapping: a cover has to block from the moment it
        // opens, even a fade that is hardly visible yet.
        Stage::I().Tap(button);
        EXPECT_EQ(said, QStringList());
        close();
        // Ten frames outlast the short wait of a closing loading overlay.
        Stage::I().Step(10);
        Stage::I().Tap(button);
        EXPECT_EQ(said, QStringList("paid"));
    }
}

// ---- back key

TEST_F(OverlayTest, TheBackKeyCancelsWhatWasActivatedLast)
{
    // The second item starts hidden, so its operation does not take part until the item is shown.
    Make("Item { Item { objectName: 'a'; CancelOperation { } } Item { objectName: 'b'; visible: false; CancelOperation "
         "{ } } }");
    QQuickItem *b = Stage::I().Find("b");
    for (const char *name : {"a", "b"})
        QObject::connect(
            SceneObject::Get<CancelOperation>(Stage::I().Find(name)), &CancelOperation::targetAction, Say(name));
    const auto press = [this] {
        said.clear();
        Stage::I().Key(Qt::Key_Escape);
        return said.join(' ');
    };
    EXPECT_EQ(press(), "a");
    SceneObject::SetActive(b, true);
    EXPECT_EQ(press(), "b");
    // Hiding an item withdraws its operation, and the one activated before it gets the key again.
    SceneObject::SetActive(b, false);
    EXPECT_EQ(press(), "a");

    PP::Set("NoCancelShortcut");
    // The preference is read only in this call. Deleting it therefore changes nothing until the
    // call is made again.
    CancelOperationManager::SetUseCanceling();
    EXPECT_EQ(press(), "");
    PP::Del("NoCancelShortcut");
    EXPECT_EQ(press(), "");
    CancelOperationManager::SetUseCanceling();
    EXPECT_EQ(press(), "a");
    CancelOperationManager::SetDisabled(true);
    EXPECT_EQ(press(), "");
}

TEST_F(OverlayTest, KeysReachOnlyWhatStandsAboveACover)
{
    // The item lies beneath the overlay through its negative z, though its field keeps the focus
    // it was given before the overlay opened.
    Make(
        "Item { z: -1; GameTextField { objectName: 'field'; focus: true } CancelOperation { objectName: 'beneath' } }");
    auto *field = qobject_cast<TextField *>(Stage::I().Find("field"));
    field->forceActiveFocus();
    Stage::I().Type("a");
    int beneath = 0, above = 0;
    QObject::connect(
        SceneObject::Get<CancelOperation>(field->parentItem()), &CancelOperation::targetAction, [&] { ++beneath; });
    LoadingManager::OpenLoading("");
    Stage::I().Type("b");
    Stage::I().Key(Qt::Key_Escape);
    EXPECT_EQ(field->Text(), "a");
    EXPECT_EQ(beneath, 0);

    // Made later and without a lower z, the dialog stands above the overlay, so the back key
    // reaches its operation.
    QQuickItem *dialog = Make("Item { CancelOperation { } }");
    QObject::connect(SceneObject::Get<CancelOperation>(dialog), &CancelOperation::targetAction, [&] { ++above; });
    Stage::I().Key(Qt::Key_Escape);
    EXPECT_EQ(above, 1);
}

TEST_F(OverlayTest, AGuardedButtonActsOnceASecond)
{
    Make("Item { ButtonEventSafeHandler { btnTarget: pay } GameButton { id: pay; objectName: 'pay'; text: 'Pay' } }");
    QQuickItem *pay = Stage::I().Find("pay");
    auto *guard = SceneObject::Get<ButtonEventSafeHandler>(pay->parentItem());
    int paid = 0;
    QObject::connect(guard, &ButtonEventSafeHandler::clickEvent, [&] { ++paid; });
    // Three taps fall within one second, and only the first gets through.
    for (int i = 0; i < 3; ++i) Stage::I().Tap(pay);
    EXPECT_EQ(paid, 1);
    Stage::I().Step(60);
    Stage::I().Tap(pay);
    EXPECT_EQ(paid, 2);
    // Hiding and showing ends the running wait. The count of 3 also shows that the click is not
    // connected twice, which would give 4.
    SceneObject::SetActive(pay->parentItem(), false);
    SceneObject::SetActive(pay->parentItem(), true);
    Stage::I().Tap(pay);
    EXPECT_EQ(paid, 3) << "a new showing begins anew, and hears each click once";
}

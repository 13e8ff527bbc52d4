/*
 * Plays the start of the whole game, from the first scene over the title into the town, and checks
 * what the player is asked or told on the way. A test sets the language, clock, preferences or
 * operators' settings through the fixture, calls Start, waits at the title and answers the dialogs
 * it expects. A second Start in the same test is a restart over the same data folder, so what the
 * first one stored decides what the next one asks. Whatever a start has to find must therefore be
 * set before it.
 */
#include "StartedGame.h"
#include "GamesPlatform.h"
#include "L.h"

using StartTest = StartedGame;

TEST_F(StartTest, AFirstStartLeadsToTheTownAndTheNextOneGoesOnThere)
{
    Start();
    ArriveAtTitle();
    EXPECT_EQ(Question(), L::S("TEXT_ALERT_FOR_TRANSLATE_VOLUNTEER"));
    Answer(false);
    EXPECT_EQ(Title().LblBtnStartGame->Body, "WD-Btn-StartNewGame");
    Tap("start");
    EXPECT_EQ(Question(), L::S("DC-Cfm-EULA"));
    // Declining opens the document instead of ending the start. Closing it brings the same
    // question back, so only agreement leads on.
    Answer(false);
    StageTest::Tap("document/close");
    EXPECT_EQ(Question(), L::S("DC-Cfm-EULA")) << "it asks until the player agrees";
    Answer(true);
    ASSERT_TRUE(ReachScene("town", 10)) << State().toStdString();
    EXPECT_LT(Frame::I().RealTime(), 9) << "nothing but the search for saves takes seconds";
    const QString player = UserData::UserID();

    // The agreement and the account were stored by the first start. That is why no question comes,
    // the button has another label and the user ID stays the same.
    Start();
    ArriveAtTitle();
    EXPECT_EQ(Question(), "");
    EXPECT_EQ(Title().LblBtnStartGame->Body, "WD-Btn-StartLoadGame");
    Tap("start");
    ASSERT_TRUE(ReachScene("town", 5)) << State().toStdString();
    EXPECT_EQ(UserData::UserID(), player);
}

TEST_F(StartTest, TheInvitationFollowsTheLanguageAndTheTermsMayBeReadAtLeisure)
{
    language = "French";
    Start();
    ArriveAtTitle();
    TapRow(2);
    // The choice of a language makes the title begin anew, so the test waits for the invitation
    // and then arrives at the title a second time.
    ASSERT_TRUE(Stage::I().StepUntil([] { return Question() == L::S("TEXT_ALERT_FOR_TRANSLATE_VOLUNTEER"); }));
    ArriveAtTitle();
    Answer(false);
    Tap("start");
    Answer(false);
    // 7200 steps pass with the document open. The start must still accept the answer afterwards
    // and not count the reading as a start that hangs.
    Stage::I().Step(60 * 120);
    StageTest::Tap("document/close");
    Answer(true);
    EXPECT_TRUE(ReachScene("town", 10));
}

TEST_F(StartTest, LetsPlayersOfOtherLanguagesChoose)
{
    language = "French";
    Start();
    ArriveAtTitle();
    EXPECT_EQ(Question(), "") << "the invitation waits for the choice";
    ASSERT_TRUE(Shows("dropdown"));
    EXPECT_FALSE(Shows("cancel"));
    Back();
    ASSERT_TRUE(Shows("dropdown")) << "without a choice there is no way out";
    // A QPointer turns null when its object is destroyed. The wait below thus ends only when the
    // old title is gone and another one has taken its place.
    const QPointer<ControllerTitle> before = &Title();
    TapRow(0);
    ASSERT_TRUE(Stage::I().StepUntil([&] { return !before && ControllerTitle::Instance(); })) << "it begins anew";
    ArriveAtTitle();
    EXPECT_FALSE(Shows("dropdown"));
    EXPECT_EQ(L::S("WD-Btn-StartNewGame"), "はじめから");

    // The machine still reports French. No dropdown may appear, because the choice made before the
    // restart counts for more than the machine's language.
    Start();
    ArriveAtTitle();
    EXPECT_FALSE(Shows("dropdown"));
    EXPECT_TRUE(DeployManager::IsJp());
}

// ---- starts that fail

TEST_F(StartTest, AnImpossibleDateEndsTheStartAndTheNextTryCanSucceed)
{
    KnowTheGame();
    // This is 23:53:20 UTC on the 30th, and nine hours later, at UTC+9, it is the date and time
    // noted here.
    utc = 1'577'750'000;  // 2019-12-31 08:53
    Start();
    ASSERT_TRUE(Reach("Failed"));
    EXPECT_TRUE(Message().contains("[LoadClock.Now]")) << Message().toStdString();
    EXPECT_TRUE(Message().contains("/14)") && Message().contains(UserData::UserID()));
    EXPECT_TRUE(Message().endsWith("\n\n" + L::S("Err-INI-CLK-001")) && !Message().contains("connection"));
    // The machine's clock reads this member at each call, so the next try sees 2026 without
    // another Start.
    utc = 1'768'446'000;
    Answer(true);
    ArriveAtTitle();
    EXPECT_EQ(Message(), "");
}

TEST_F(StartTest, AStartThatHangsIsGivenUpOnce)
{
    KnowTheGame();
    GamesPlatform::SetAuthenticated(false);
    GamesPlatform::Delay = 1000;
    Start();
    ASSERT_TRUE(Reach("Failed", 40));
    EXPECT_TRUE(Message().contains(" - Timeout]") && Message().contains("connection")) << Message().toStdString();
    // A condition that stays false makes StepUntil a plain wait, here of 40 seconds. The failure
    // must stay as it is meanwhile.
    Stage::I().StepUntil([] { return false; }, 40);  // the player takes a walk
    EXPECT_EQ(State(), "Failed");
    Answer(true);
    ArriveAtTitle();
    // Waits once more as long, so that a timer left over from the first try would show itself by a
    // message.
    Stage::I().StepUntil([] { return false; }, 40);
    EXPECT_EQ(Message(), "");
}

TEST_F(StartTest, WithoutAnAnswerFromTheServiceThePlayerStillArrives)
{
    KnowTheGame();
    for (const bool isSilent : {false, true}) {
        SCOPED_TRACE(isSilent ? "it accepts and says nothing" : "it refuses everything");
        service->Local()->Do([=](GameServer &server) { server.FailNext = isSilent ? 0 : 1'000'000; });
        Start();
        Http::AnswerDelay = isSilent ? 1000 : 0;
        const double begin = Frame::I().RealTime();
        ArriveAtTitle();
        Tap("start");
        ASSERT_TRUE(Reach("SeasonPanel")) << State().toStdString() << Question().toStdString();
        EXPECT_LT(Frame::I().RealTime() - begin, 35) << "silence is waited for once, not at every step";
    }
}

TEST_F(StartTest, SettingsThatCannotBeReadChangeNothing)
{
    KnowTheGame();
    // Four kinds of bad settings: nothing at all, an array instead of an object, JSON that breaks
    // off, and whole JSON whose values have the wrong types.
    for (const char *text : {"", "[]", R"({"ClosingVersion":)",
             R"({"ClosingVersion":{"deep":[1]},"MaintenanceTo":"never","Sec.Wait.Start":"soon"})"}) {
        SCOPED_TRACE(text);
        Announce(text);
        Start();
        ArriveAtTitle();
        Tap("start");
        EXPECT_TRUE(ReachScene("town", 10)) << Question().toStdString();
    }
}

TEST_F(StartTest, TheLogIsSwitchedOnByHandAndThenBeginsWithTheStart)
{
    KnowTheGame();
    Start();
    ArriveAtTitle();
    EXPECT_FALSE(DebugHelper::CanUse);
    // The text itself doesn't matter. It only prepares the switch: CanUse stays false in the first
    // scene until the End key is pressed.
    Preferences::Set(ControllerInit::PREFS_LOG, "anything");
    Start();
    ASSERT_TRUE(ReachScene("start"));
    EXPECT_FALSE(DebugHelper::CanUse);
    Stage::I().Key(Qt::Key_End);
    EXPECT_TRUE(DebugHelper::CanUse);
    Start();
    ASSERT_TRUE(ReachScene("title"));
    EXPECT_TRUE(DebugHelper::CanUse);
    // CanUse is static and would stay on for later tests in the same process, so the test puts
    // back the value it found.
    DebugHelper::CanUse = false;
}

// ---- the operators' notice

TEST_F(StartTest, AnErrorBeforeTheContentIsLoadedOffersAPageThatOpens)
{
    // Opens the stage without loading a scene, unlike Start, so that the error dialog has to
    // manage before the content is there.
    Stage::I().Open({.Headless = true});
    ASSERT_TRUE(Stage::I().StepUntil([] { return SceneObject::FindActive<DialogManager>(); }));
    bool wentOn = false;
    DeployManager::OpenErrorDialog("X-1", "", [&] { wentOn = true; });
    Settle();
    EXPECT_FALSE(Question().contains("http")) << Question().toStdString();
    Answer(true);
    EXPECT_TRUE(Message().contains("start the game again")) << Message().toStdString();
    EXPECT_FALSE(wentOn) << "which may quit the game, before the page is read";
    Answer(true);
    EXPECT_TRUE(wentOn);
    // The page was shown as a message inside the game, so no link went to the machine.
    EXPECT_TRUE(Machine::I().OpenedLinks.isEmpty());
}

TEST_F(StartTest, AnEmergencyNoticeOutlivesTheStartAndCanBeReadAgain)
{
    KnowTheGame();
    Announce(
        R"({"Emerge.From":"2026-01-15 11:00:00","Emerge.To":"2026-01-15 13:00:00","Emerge.Body.En":"The rope is being mended.",
               "Emerge.URL.En":"https://cindervaults.invalid/rope"})");
    Start();
    ArriveAtTitle();
    EXPECT_EQ(Question(), "The rope is being mended.");
    Answer(false);
    EXPECT_EQ(Question(), "");
    Tap("notice");
    EXPECT_EQ(Question(), "The rope is being mended.");
    Answer(true);
    EXPECT_EQ(Machine::I().OpenedLinks, QStringList{"https://cindervaults.invalid/rope"});

    // One without a page has one button, and one in a single language is for everybody.
    Announce(
        R"({"Emerge.From":"2026-01-15 11:00:00","Emerge.To":"2026-01-15 13:00:00","Emerge.Body":"綱を修理しています。"})");
    Start();
    ArriveAtTitle();
    EXPECT_EQ(Question(), "");
    EXPECT_EQ(Message(), "綱を修理しています。");
    Answer(true);
    EXPECT_EQ(Message(), "");
}

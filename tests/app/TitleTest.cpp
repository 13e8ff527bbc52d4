/*
 * Presses the start button of the title under all kinds of trouble, and tries the title's login,
 * report, menu, prologue and credits. OpenTitle announces the operators' settings before it starts
 * the game, and a test then causes its trouble in the running game by static hooks and flags. On a
 * trouble the state goes to Error, and the answer to the dialog leads back to Idle, from where the
 * same button must work again. Times in the settings are nine hours ahead of UTC, and the game's
 * clock stands inside the spans that are meant to hold.
 */
#include "BrackwellInitializer.h"
#include "L.h"
#include "Label.h"
#include "StartedGame.h"
#include "StoredUserData2.h"
#include "TextField.h"
#include "ToastManager.h"
#include "UDL.h"
#include "UserReport.h"
#include "PP.h"

class TitleTest : public StartedGame {
protected:
    void SetUp() override
    {
        StartedGame::SetUp();
        KnowTheGame();
    }
    void TearDown() override
    {
        // A test that ends early by an ASSERT may leave a hook in OnEntered that refers to its
        // local variables. It is cleared before the game is closed.
        BrackwellInitializer::ForceErrorCode = "";
        StateMachine::OnEntered = {};
        StartedGame::TearDown();
    }
    void OpenTitle(const QString &settings = "{}")
    {
        // Comes before Start, so that this start reads it. The default of an empty object also
        // takes back what an earlier call announced.
        Announce(settings);
        Start();
        ArriveAtTitle();
    }
};

// Starts the search for saves and calls itself again 0.05 seconds later, so the search doesn't
// come to an end. Nothing in here stops the chain, so its entry in the table of troubles has no
// cure.
static void SearchWithoutEnd()  // for saves
{
    UDL::Instance()->StartLoadFirst();
    Frame::I().Delay(0.05, SearchWithoutEnd);
}

// Whatever can keep a player from the town shows its code and what to do; then the start button works again.
TEST_F(TitleTest, EveryTroubleHasItsCodeAndAWayOn)
{
    // Cause runs at the title, just before the button is pressed, and Cure after the error was
    // answered. An empty Cause means that the settings alone make the trouble, and an empty Cure
    // that it lasts.
    struct Trouble {
        const char *Code, *Settings;
        std::function<void()> Cause, Cure;
    };
    // clang-format off
    const Trouble troubles[] = {
        {"TTL-MNT-002", R"({"MaintenanceFrom":"2026-01-15 11:00:00","MaintenanceTo":"2026-01-15 12:01:00","MaintenanceVerTo":"99999"})",
         {}, [] { Stage::I().StepUntil([] { return false; }, 60); }},
        {"TTL-TMO-001", R"({"Sec.Wait.Start":"2"})", [] { Masters::Instance()->MasterPrepared = false; }, [] { Masters::Instance()->MasterPrepared = true; }},
        {"TTL-MST-011", "{}", [] { Masters::Instance()->MasterPrepared = false; }, [] { Masters::Instance()->MasterPrepared = true; }},
        {"TTL-USR-011", "{}", [] { BrackwellInitializer::ForceErrorCode = "Usr.Aft.001"; }, [] { BrackwellInitializer::ForceErrorCode = ""; }},
        // These last.
        {"TTL-MNT-001", R"({"ClosingVersion":"10400"})", {}, {}},
        {"TTL-USR-002", "{}", SearchWithoutEnd, {}},
        {"TTL-BND-002", "{}", [] { DUVManager::S()->SetBanned(UserData::UserID(), UserData::UserPS(), ""); }, {}},
    };
    // clang-format on
    for (const auto &[code, settings, cause, cure] : troubles) {
        SCOPED_TRACE(code);
        OpenTitle(settings);
        // Done only now because it must hit the start that follows, not the way to the title. The
        // tables, for example, are loaded by then and are only marked as missing.
        if (cause) cause();
        Tap("start");
        ASSERT_TRUE(Stage::I().StepUntil([] { return !Question().isEmpty(); }, 20)) << State().toStdString();
        EXPECT_EQ(State(), "Error");
        // The help text is found by the code: TTL-MNT-002 has its text under HELP-TTL-MNT-002. A
        // new code needs such a text, or this check fails.
        const QString help = L::S(QString("HELP-") + code);
        EXPECT_TRUE(!help.isEmpty() && Question().contains(code) && Question().contains(help))
            << Question().toStdString();
        Settle();
        Answer(false);
        EXPECT_EQ(State(), "Idle");
        if (cure) cure();
        Tap("start");
        if (cure) EXPECT_TRUE(ReachScene("town", 20)) << State().toStdString() << Question().toStdString();
        else EXPECT_TRUE(Stage::I().StepUntil([] { return !Question().isEmpty(); }, 20));
    }
    // Reads the question left by the last entry of the table, so the ban has to stay last. The
    // first press gave TTL-BND-002, and the second finds the ban that was stored on this device.
    EXPECT_TRUE(Question().contains("TTL-BND-005")) << "a ban is remembered";
    EXPECT_TRUE(PP::Get("Banned"));
}

// It is told once. The next start reads what was bought elsewhere, or goes on as one without a service does.
TEST_F(TitleTest, AServiceThatFailsAfterTheLoginKeepsNobodyOnTheTitle)
{
    // Sets how many of the coming requests the server fails. A million stands for a service that
    // is gone, and 0 brings it back.
    const auto fail = [this](int times) { service->Local()->Do([=](GameServer &server) { server.FailNext = times; }); };
    const auto stayAway = [=] { fail(1'000'000); };
    const auto showPage = [] {
        Http::Transport = [](const HttpRequest &, const Http::OnReply &answer) {
            answer({200, "Back soon"});
            return true;
        };
    };
    const struct {
        const char *Name;
        std::function<void()> Trouble;
        bool Returns;
    } cases[] = {
        {"it stays away", stayAway, false}, {"a page answers for it", showPage, false}, {"it returns", stayAway, true}};
    for (const auto &[name, trouble, returns] : cases) {
        SCOPED_TRACE(name);
        // The case before may have left the server failing, and the title and the purchase below
        // need one that answers.
        fail(0);
        OpenTitle();
        // Books a purchase at the service directly, past the running game. Paid shards above 0 can
        // later only come from reading it there.
        DUVManager::S()->AddPay("r", UserData::UserID(), UserData::UserPS(), "", "", "SS000001", 1, 120, 0, {});
        // The trouble starts as the state Purchase is entered. The login before it has succeeded
        // by then, which sets these cases apart from a service that was never there.
        StateMachine::OnEntered = [&](const QString &state) {
            if (state == "Purchase") trouble();
        };
        Tap("start");
        ASSERT_TRUE(Stage::I().StepUntil([] { return !Question().isEmpty(); }, 20)) << State().toStdString();
        EXPECT_TRUE(Question().contains("TTL-PCS-002") && Question().contains(L::S("HELP-TTL-PCS-002")));
        Settle();
        Answer(false);
        // Without this the second press would enter Purchase, call the trouble again and undo the
        // fail(0) below.
        StateMachine::OnEntered = {};
        if (returns) fail(0);
        Tap("start");
        ASSERT_TRUE(ReachScene("town", 20)) << State().toStdString() << Question().toStdString();
        // Only the service that returned could tell of the purchase. In the other two cases the
        // player gets to the town without it.
        EXPECT_EQ(UserData::GoldenShard().paid > 0, returns);
    }
}

// The message names the news, and its button opens them; the start button asks the operators' settings anew.
TEST_F(TitleTest, AMaintenanceThatEndsEarlyLetsPlayersInAtOnce)
{
    // The maintenance lasts until the next day, so waiting doesn't end it within this test. Only
    // the new announcement further down does.
    OpenTitle(R"({"MaintenanceFrom":"2026-01-15 11:00","MaintenanceTo":"2026-01-16 11:00","MaintenanceVerTo":"99999",
        "Emerge.From":"2026-01-15 11:00","Emerge.To":"2026-01-16 11:00","Emerge.Body.En":"The well is being dredged."})");
    EXPECT_EQ(Message(), "The well is being dredged.");
    Answer(false);
    Tap("start");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Question().contains("TTL-MNT-002"); }, 20));
    Settle();
    // Accepting opens the news, while declining would only close the message. The emergency notice
    // comes first in them.
    Answer(true);
    EXPECT_TRUE(Message().startsWith("The well is being dredged.")) << Message().toStdString();
    EXPECT_TRUE(Message().contains("The Long Wake has begun"));
    Photograph("maintenance-news");
    Answer(true);
    EXPECT_EQ(State(), "Idle");

    Announce("{}");
    Tap("start");
    EXPECT_TRUE(ReachScene("town", 20)) << Question().toStdString();
}

TEST_F(TitleTest, WithoutAServerTheNewsOfAMaintenanceSaySo)
{
    const char *closed =
        R"({"MaintenanceFrom":"2026-01-15 11:00","MaintenanceTo":"2026-01-16 11:00","MaintenanceVerTo":"99999"})";
    OpenTitle(closed);
    // The title was opened once with a server that answers, and now it opens again with one that
    // fails. The maintenance is still known at the second opening, but the news can't be fetched
    // any more.
    service->Local()->Do([](GameServer &server) { server.FailNext = 1'000'000; });
    OpenTitle(closed);
    Tap("start");
    ASSERT_TRUE(Stage::I().StepUntil([] { return Question().contains("TTL-MNT-002"); }, 20));
    Settle();
    Answer(true);
    EXPECT_EQ(Message(), L::S("HELP-TWN-NWS-001"));
}

// Prepares a save with a fight that was broken off: a fighter with a score of 1000 and a
// preference that marks it as being in battle. The next start takes 100 off and leaves 900. The
// tests check that failed starts and restarts don't take it again.
struct ClosedFightTest : TitleTest {
    void SetUp() override
    {
        TitleTest::SetUp();
        OpenTitle();
        Tap("start");
        // The town is reached first, so that the fighter is added to a save the game has really
        // made.
        ASSERT_TRUE(ReachScene("town", 20));
        const auto fighter = std::make_shared<StoredCharaData>();
        fighter->Init("Ann", "JB000001", "", "", "");
        fighter->CurrentScore = 1000;
        UserData::AddNewChara(fighter);
        PP::Set("InBattle:" + fighter->OpenKey);
        UserData::SaveDataImmediately();
    }
    void FailToStart(int times)
    {
        // The start gives up after 9 seconds, well within the 20 that the loop below waits for its
        // message.
        OpenTitle(R"({"Sec.Wait.Start":"9"})");
        // From Purchase on, answers come far too late. The save is loaded and the fight paid for
        // by then, so the start fails after the cost and not before it.
        StateMachine::OnEntered = [](const QString &state) {
            if (state == "Purchase") Http::AnswerDelay = 1000;
        };
        for (int time = 0; time < times; ++time) {
            Tap("start");
            ASSERT_TRUE(Stage::I().StepUntil([] { return !Question().isEmpty(); }, 20)) << State().toStdString();
            EXPECT_TRUE(Question().contains("TTL-TMO-001"));
            Settle();
            Answer(false);
            // Holds after every failed try. If each start took its share, the second round would
            // already show less than 900.
            EXPECT_EQ(UserData::ThisData()->Charas.first()->CurrentScore, 900);
        }
        StateMachine::OnEntered = {};
        Http::AnswerDelay = 0;
    }
};

TEST_F(ClosedFightTest, ItCostsOnceHoweverOftenTheStartFails)
{
    FailToStart(3);
    Behaviour::TellQuit();  // the player gives up for now
    OpenTitle();
    Tap("start");
    ASSERT_TRUE(ReachScene("town", 20));
    EXPECT_EQ(UserData::ThisData()->Charas.first()->CurrentScore, 900);
}

TEST_F(ClosedFightTest, WhatItCostIsReadOnceWhenTheTownHasToldEverythingElse)
{
    // The copy is made while the score is still 1000. Bringing it back after a failed start lets
    // the fight be paid for a second time, so two messages about the same fight could be waiting
    // for the town.
    UDL::Instance()->DoLocalBackupRotation(SaveCopy(UserData::ThisData()));
    FailToStart(1);
    UDL::Instance()->UseAsCurrentSaveData("BKU1");  // which costs anew, from the score of before
    // The start button comes after the restored save is loaded, so that the start works with that
    // save.
    ASSERT_TRUE(Stage::I().StepUntil([] { return UDL::IsLoadFinished(); }));
    Tap("start");
    ASSERT_TRUE(ReachScene("town", 20));
    // Gives the town a message of its own to tell. The toast about the fight has to wait until
    // that one is answered.
    DeployManager::CompleteOfflineMode = true;
    ArriveInTown();
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_OFFLINE_RESTRICT"));
    EXPECT_FALSE(Shows("toast"));
    Answer(true);
    ASSERT_TRUE(Shows("toast"));
    EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().startsWith("Ann "));
    EXPECT_EQ(ToastManager::BodyStock.size(), 0) << "told once";
}

// What keeps a player from starting is in the save and in the errors of its loading.
TEST_F(TitleTest, AReportFromTheTitleHoldsTheSave)
{
    OpenTitle();
    // Goes from the options to the report, confirms two questions, types the text and waits for
    // either kind of dialog, because a failure comes as a question and a success as a message.
    const auto send = [](const char *more) {
        Tap("options");
        Tap("options/version");
        for (int question = 0; question < 2; ++question) Answer(true);
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("input/field"); }, 10));
        Tap("field");
        Stage::I().Type(more);
        Tap("input/ok");
        ASSERT_TRUE(Stage::I().StepUntil([] { return !(Message() + Question()).isEmpty(); }, 10));
    };
    ReportService::Fails = true;
    send("It doesn't");
    EXPECT_TRUE(Question().contains("HDR-BGR-001")) << Question().toStdString();
    Answer(false);
    ReportService::Fails = false;
    // Only the rest is typed. The report must hold both parts, so the field has to keep its text
    // after a failed sending and lose nothing of it.
    send(" start");
    EXPECT_TRUE(Message().endsWith(folder.absoluteFilePath("reports"))) << Message().toStdString();
    QDir report(folder.filePath("reports"));
    ASSERT_TRUE(report.cd(report.entryList(QDir::Dirs | QDir::NoDotAndDotDot).value(0)));
    EXPECT_TRUE(report.exists("userdata.json") && report.exists("errors.json"));
    QFile text(report.filePath("report.json"));
    ASSERT_TRUE(text.open(QFile::ReadOnly));
    EXPECT_TRUE(text.readAll().contains("It doesn't start")) << "what didn't arrive needn't be written again";
}

TEST_F(TitleTest, OperatorsComeInDuringMaintenance)
{
    OpenTitle();
    // The ID exists only after a first opening, so the title is opened twice: once to learn it and
    // once with settings that name it as AdminID. The same ClosingVersion stops other players with
    // TTL-MNT-001.
    const QString id = UserData::UserID();
    OpenTitle(R"({"ClosingVersion":"10400","AdminID":")" + id + "\"}");
    Tap("start");
    EXPECT_TRUE(ReachScene("town", 20)) << Question().toStdString();
}

TEST_F(TitleTest, TablesMayComeUntilTheSixthLook)
{
    OpenTitle();
    Masters::Instance()->MasterPrepared = false;
    Tap("start");
    ASSERT_TRUE(Reach("Master"));
    // After 3.3 seconds without tables the start is still waiting in Master and shows no error.
    // Tables that never come end in TTL-MST-011, as the table of troubles shows.
    Stage::I().StepUntil([] { return false; }, 3.3);
    EXPECT_EQ(State(), "Master") << Question().toStdString();
    Masters::Instance()->MasterPrepared = true;
    EXPECT_TRUE(ReachScene("town", 5));
}

// ---- without a network

TEST_F(TitleTest, TheFirstStartOfAVersionHasToBeOnline)
{
    // Set before the title opens, so this version has never been online on this device.
    reachable = false;
    OpenTitle();
    EXPECT_NEAR(ServerTimeManager::Now2().Get().ToUnix(), utc, 5) << "the device's clock stands in";
    Tap("start");
    EXPECT_EQ(Message(), L::S("TEXT_ERROR_ONCE_LAUNCH_ONLINE"));
    Answer(true);
    EXPECT_EQ(State(), "Idle");
    // The game asks for the network anew at each press, so no restart is needed here.
    reachable = true;
    Tap("start");
    EXPECT_TRUE(ReachScene("town", 10));
}

TEST_F(TitleTest, LaterOnesMayBeOffline)
{
    // One start with a network has to succeed first. Without it the offline mode isn't offered, as
    // the test above shows.
    OpenTitle();
    Tap("start");
    ASSERT_TRUE(ReachScene("town", 10));

    reachable = false;
    OpenTitle();
    Tap("start");
    EXPECT_EQ(Question(), L::S("TEXT_CONFIRM_OFFLINE_MODE"));
    // Declining settles nothing, so HasInternet keeps following the machine's network.
    Answer(false);
    EXPECT_EQ(State(), "Idle");
    reachable = true;
    EXPECT_TRUE(DeployManager::HasInternet()) << "nothing is settled yet";
    reachable = false;

    Tap("start");
    // Accepting settles it for this run of the game. The network that comes back below no longer
    // changes what HasInternet says.
    Answer(true);
    EXPECT_TRUE(ReachScene("town", 10)) << State().toStdString() << Question().toStdString();
    reachable = true;
    EXPECT_FALSE(DeployManager::HasInternet()) << "until the game is started again";
}

// ---- another device's account

TEST_F(TitleTest, LoggingInGoesOnWithThatAccountsSave)
{
    OpenTitle();
    Tap("start");
    ASSERT_TRUE(ReachScene("town", 10));
    const QString id = UserData::UserID(), password = UserData::UserPS();
    // Empty until the upload has answered, which keeps "no answer yet" apart from "failed".
    std::optional<bool> uploaded;
    UserData::SaveGSSWeb([&](bool ok) { uploaded = ok; });
    ASSERT_TRUE(Stage::I().StepUntil([&] { return uploaded.has_value(); }) && *uploaded);

    // Makes a second device out of the first. The game is closed so that it can't write its files
    // again, and then everything but the server's database goes, including the files whose names
    // continue server.db.
    Quit();
    for (const QString &file : QDir(folder.path()).entryList(QDir::Files))
        if (!file.startsWith("server.db")) QFile::remove(folder.filePath(file));
    Preferences::Reload();
    KnowTheGame();
    OpenTitle();
    EXPECT_NE(UserData::UserID(), id);
    Tap("login");
    EXPECT_EQ(Message(), L::S("TEXT_BODY_ABOUT_LOGIN"));
    Answer(true);
    qobject_cast<TextField *>(Stage::I().Find("user"))->SetText(id);
    qobject_cast<TextField *>(Stage::I().Find("password"))->SetText(password);
    Tap("doLogin");
    EXPECT_FALSE(Question().isEmpty());
    // The login replaces the save, so the search for saves that the title began has to be over
    // before the question is accepted.
    ASSERT_TRUE(Stage::I().StepUntil(UDL::IsLoadFinished))
        << "the search for saves has ended when a player has typed all that";
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return !Message().isEmpty(); })) << Question().toStdString();
    EXPECT_EQ(Message(), L::S("DC-Alt-AfterDownloadBKCode"));
    EXPECT_EQ(UserData::UserID(), id);
}

// ---- the menu

TEST_F(TitleTest, TheMenuOpensWhatItSays)
{
    // The order is that of the rows in the menu, as TapRow counts them: Prologue is row 0 and
    // Artist row 6.
    enum Row { Prologue, Support, Privacy, News, Cache, Thanks, Artist };
    OpenTitle();
    const auto choose = [](Row row) {
        Tap("menu");
        TapRow(row);
    };

    const std::shared_ptr<NewsList> list = Title().News->list;
    ASSERT_FALSE(list->isEmpty());
    // Empties the list that the title holds and keeps its content, which is put back further down.
    // This plays a title that got no news.
    const NewsList news = std::exchange(*list, {});
    choose(News);
    EXPECT_TRUE(ToastManager::Instance()->LblBody->Text().contains(L::S("TEXT_ERROR_GET_SERVER_DATA")));
    EXPECT_TRUE(Shows("dropdown")) << "without news the menu stays";
    *list = news;
    TapRow(News);
    EXPECT_EQ(ExDropdownManager::Instance()->Grid->GridRows.size(), news.size());
    ExDropdownManager::CloseDialog();

    choose(Artist);
    EXPECT_TRUE(Question().contains(L::S("URL_ARTIST")));
    Answer(false);
    EXPECT_TRUE(Shows("dropdown"));
    EXPECT_EQ(Machine::I().OpenedLinks, QStringList());
    // The declined link left the menu open, so the row is tapped directly. Choose would tap the
    // menu button first.
    TapRow(Privacy);
    StageTest::Tap("pageClose");
    EXPECT_FALSE(Shows("dropdown"));
    choose(Support);
    EXPECT_TRUE(Question().endsWith(L::S("WORD_SUPPORT")));
    Answer(false);
    choose(Cache);
    EXPECT_EQ(ToastManager::Instance()->LblBody->Text(), L::S("TEXT_ALERT_AFTER_CLEAR_CACHE"));
}

// Both pages are opened twice, because the second opening shows whether the animation was put back
// to its beginning.
TEST_F(TitleTest, PrologueAndCreditsBeginAnewAtEveryOpening)
{
    OpenTitle();
    const auto passes = [](double seconds) { Stage::I().StepUntil([] { return false; }, seconds); };
    for (int time = 0; time < 2; ++time) {
        Title().OpenPrologue();
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("closePrologue"); }));
        EXPECT_LT(Title().MskPrologue->y(), -690);
        passes(20);
        const double place = Title().MskPrologue->y();
        EXPECT_GT(place, -500);
        // The mask moves down over lines that must not move with it, so the label goes the
        // opposite way by the same amount. With the mask at -500 the label stands at 500.
        EXPECT_NEAR(Title().LblPrologue->y(), -place, 0.01) << "the lines stand still";
        Tap("closePrologue");
        passes(1);
        // One second after closing, the mask may have moved by less than 3. An animation that ran
        // on would be further, and would disturb the next opening.
        EXPECT_NEAR(Title().MskPrologue->y(), place, 3) << "it stops with the page";
        EXPECT_TRUE(Shows("start"));
    }
    for (int time = 0; time < 2; ++time) {
        Title().OpenSpecialThanks();
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("closeCredits"); }));
        const auto *roll = qobject_cast<ScrollView *>(Stage::I().Find("credits"));
        ASSERT_TRUE(roll);
        // 1 is the top of the roll. Half of it has passed after about 30 seconds, so the whole
        // takes about a minute.
        EXPECT_NEAR(roll->Vertical(), 1, 0.001);
        passes(30.5);
        EXPECT_NEAR(roll->Vertical(), 0.5, 0.02);
        Tap("closeCredits");
        passes(1);
    }
}

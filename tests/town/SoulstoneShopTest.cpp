/*
 * Plays the soulstone shop through its real screens against a local server and checks what the
 * player is credited with. The fixture goes from the title to the town and opens the shop; the
 * tests then buy by tapping, disturb requests through the transport hook, restart the game, or
 * exchange the server's file while it is down. They judge the result by the paid balance, the
 * codes in the question dialogs and the purchases still waiting in the user data. Helpers that
 * restart the game end with the shop open, which most steps rely on.
 */
#include "BannerAdsManager.h"
#include "ControllerTown.h"
#include "GameDatabase.h"
#include "L.h"
#include "LoadingManager.h"
#include "PowerCut.h"
#include "Random.h"
#include "StonePurchaseManager.h"
#include "StoredUserData2.h"
#include "S.h"
#include "SaveCopy.h"
#include "app/StartedGame.h"
#include <QScopedValueRollback>
#include <gmock/gmock.h>

using testing::HasSubstr;

class SoulstoneShopTest : public StartedGame {
protected:
    // REFUSED answers with status 500 before the request gets to the server. ANSWER_LOST lets the
    // server do its work and hides the reply, so game and server disagree about what happened.
    enum Trouble { NONE, REFUSED, ANSWER_LOST };

    void SetUp() override
    {
        StartedGame::SetUp();
        KnowTheGame();
        RestartIntoShop();
    }
    void TearDown() override
    {
        // The flag is static and would otherwise make purchases fail in the tests that follow.
        StonePurchaseManager::ForceFail = false;
        StartedGame::TearDown();
    }

    void RestartIntoShop()
    {
        Start();
        ArriveAtTitle();
        Tap("start");
        // This condition also acts: while the game is being stepped it closes the season panel,
        // which would otherwise keep the town from becoming idle.
        const auto arrived = [] {
            if (State() == "SeasonPanel" && Find("close")) StageTest::Tap("close");
            return Scenes::I().Current() == "town" && State() == "Idle";
        };
        ASSERT_TRUE(Stage::I().StepUntil(arrived)) << State().toStdString();
        Calm();
        Enter();
        if (!Message().isEmpty()) Answer(true);  // the notice of the first visit
        ASSERT_TRUE(Find("soulstonePanel"));
    }
    static void Enter()
    {
        // The shop button may be out of reach until the menu is opened; tapping the menu only when
        // needed avoids toggling it.
        if (!Find("soulstones")) StageTest::Tap("menu");
        StageTest::Tap("soulstones");
        Calm();
    }
    static void Calm()  // no overlay stays
    {
        ASSERT_TRUE(Stage::I().StepUntil([] { return !LoadingManager::Instance()->GOPanel->isVisible(); }));
        StageTest::Settle();
    }
    static void Press(const char *button)
    {
        StageTest::Tap(button);
        Calm();
    }
    static void Buy(const char *pack)
    {
        StageTest::Tap(pack);
        Press("store/pay");
    }
    static void BuyAHundred()
    {
        Buy("SS000001");
        EXPECT_EQ(Message(), L::S("TEXT_ALERT_BUY_SHOPITEM"));
        Answer(true);
    }
    // Looks for the code anywhere in the question, then declines the offer, so a failed purchase
    // stays as it is until the test resends it.
    static void Fails(const char *code)
    {
        EXPECT_THAT(Question().toStdString(), HasSubstr(code));
        Answer(false);
    }
    // What happens to requests of one action from now on.
    static void Disturb(const QString &action, Trouble trouble)
    {
        // Being static, the flag is shared by all copies of the hook. It is set while the hook
        // sends the request itself; without it that inner request would be caught again, without
        // end.
        static bool passing = false;
        Http::Transport = [=](const HttpRequest &request, const Http::OnReply &answer) {
            if (trouble == NONE || passing || request.Address != DUVManager::S()->URLFront) return false;
            // The action stands in a zipped, percent-encoded body, so both layers come off before
            // the search.
            if (!S::DoUnzip(QString(QByteArray::fromPercentEncoding(request.Body))).contains(action)) return false;
            if (trouble == REFUSED) return answer({500}), true;
            const QScopedValueRollback once(passing, true);
            // The server's real reply is dropped, and the game gets status 0 in its place once the
            // server is done.
            Http::Send(request, [answer](const HttpReply &) { answer({0, {}, "connection lost"}); });
            return true;
        };
    }
    LocalServer FriendsServer()  // it has the same packs and doesn't know the player
    {
        GameServer::Settings settings;
        service->Local()->Do([&](GameServer &server) { settings = server.Now; });
        // A file of its own keeps the two servers' records apart, though their settings are
        // otherwise equal.
        settings.File = folder.filePath("friend.db");
        return LocalServer(settings);
    }
    void PlayOn(const LocalServer &server)
    {
        DUVManager::S()->UseServer(server.Address());
        RestartIntoShop();
    }
    // The game's own server ends, and a new one begins with what is left of its file.
    void RestartServer(const std::function<void()> &meanwhile)
    {
        // The game quits before its server goes, and the callback runs while no server is there,
        // so it can move or replace the database file.
        Quit();
        service.reset();
        meanwhile();
        service = std::make_unique<GameService>();
    }
    // Needs an open shop, since the result is dereferenced unchecked. It is looked up at each call
    // because a restart replaces the scene.
    static StonePurchaseManager &Shop() { return *SceneObject::FindActive<StonePurchaseManager>(); }
    static double Paid() { return UserData::ThisData()->Soulstone.paid; }
    static auto &Waiting() { return UserData::ThisData()->TempPurchasing; }
};

TEST_F(SoulstoneShopTest, TheOnceOnlyPackIsCancelledThenBoughtAndGoneForGood)
{
    const double before = UserData::CurrentSoulstone();
    EXPECT_TRUE(Shop().PurchasePrepared());
    Photograph("soulstones");
    StageTest::Tap("SS000003");
    Photograph("soulstones-store");
    Press("store/cancel");
    EXPECT_EQ(Shop().LastRegisterStates, "→Starting→Canceled");
    StageTest::Tap("SS000003");
    Back();
    Calm();
    EXPECT_EQ(UserData::CurrentSoulstone(), before);
    EXPECT_TRUE(BannerAdsManager::Showing);

    Buy("SS000003");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_BUY_SHOPITEM"));
    EXPECT_THAT(Shop().LastRegisterStates.toStdString(),
        testing::MatchesRegex("→Starting→Paid→TryPurchase\\(house_.*\\)→Dealing \\(.*\\)→Registered→Finished"));
    // The first round checks the running game, the second what a restart loads: the same 1000
    // more, and neither the pack, a resend button nor the banner.
    for (int start = 0; start < 2; ++start) {
        if (start) RestartIntoShop();
        EXPECT_EQ(UserData::CurrentSoulstone(), before + 1000);
        EXPECT_FALSE(Find("SS000003") || Find("resend") || BannerAdsManager::Showing);
    }
    Press("history");
    EXPECT_TRUE(Message().contains("1000"));
    Answer(true);
    Back();
    EXPECT_FALSE(Find("soulstonePanel"));
}

TEST_F(SoulstoneShopTest, ADoubleTapOnAPackPaysNothing)
{
    const double before = UserData::CurrentSoulstone();
    Stage::I().Tap(Find("SS000003"));
    ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("store/pay"); }));
    // The second tap follows so soon after the pay button appears that it must not count; the
    // button is still there afterwards, and only the later press pays.
    Stage::I().Step(10);
    Stage::I().Tap(Find("store/pay"));
    Settle();
    EXPECT_TRUE(Shows("store/pay"));
    Press("store/pay");
    EXPECT_EQ(UserData::CurrentSoulstone(), before + 1000);
}

TEST_F(SoulstoneShopTest, APurchaseIsCreditedOnceWhereverTheProgramEnds)
{
    double expected = 0;
    for (const char *status : {"Starting", "TryPurchase", "Dealing", "Registered", "Finished"}) {
        SCOPED_TRACE(status);
        Random::Seed(1);            // the same draws in every run, as with --seed
        BanCheckService::I() = {};  // it asks the service, and takes its time
        StageTest::Tap("SS000001");
        // Opening the pack already reaches "Starting", so that round ends unpaid and expects 0.
        // The other four rounds pay, and the expected sum climbs from 100 to 400.
        if (!Shop().LastRegisterStates.contains(status)) {
            // Pressed without Buy, whose wait for calm could let the purchase run past the state
            // at which the program is to end.
            qobject_cast<Button *>(Find("store/pay"))->Press();
            expected += 100;
        }
        ASSERT_TRUE(Stage::I().StepUntil([&] { return Shop().LastRegisterStates.contains(status); }));
        RestartIntoShop();
        // A resend button shows only if a purchase is waiting; otherwise "receive" fetches what
        // the server has, and both end in the same message.
        Press(Find("resend") ? "resend" : "receive");
        EXPECT_EQ(Message(), L::S("TEXT_ALERT_STONE_RECEIVED"));
        Answer(true);
        EXPECT_EQ(Paid(), expected);
        EXPECT_EQ(UserData::FreeVal("Purchase-SS000001"), expected / 100);
        EXPECT_TRUE(Waiting().isEmpty());
    }
}

TEST_F(SoulstoneShopTest, APurchaseIsCreditedOnceWhetherTheServiceRefusedOrItsAnswerWasLost)
{
    Disturb("pay.add2", REFUSED);
    Buy("SS000003");
    Fails("TWN-PCS-005");
    Photograph("soulstones-waiting");
    // The first purchase never got to the server, while this one does and only its answer is lost.
    // Resending must credit both, but neither twice.
    Disturb("pay.add2", ANSWER_LOST);
    Buy("SS000001");
    Fails("TWN-PCS-005");
    Press("resend");
    Fails("TWN-PCS-202");
    EXPECT_EQ(Waiting().size(), 2);

    RestartIntoShop();
    Disturb("", NONE);
    Buy("SS000002");
    Answer(true);
    EXPECT_EQ(Waiting().size(), 2) << "a later purchase leaves them waiting";
    Press("resend");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_STONE_RECEIVED"));
    EXPECT_EQ(Paid(), 1000 + 100 + 550);
    EXPECT_FALSE(Find("resend") || Find("SS000003"));
}

TEST_F(SoulstoneShopTest, NoOtherMessageHidesThatTheGameEnds)
{
    StoreFile::Values other = StoreFile::Read(folder.filePath("preferences"));
    other["SessionProcess"] = "another computer's";
    ASSERT_TRUE(StoreFile::Write(folder.filePath("preferences"), other));
    bool hasQuit = false;
    // Replaces the real exit, so the test can go on and see that the game asked for it.
    Machine::I().Quit = [&](int) { hasQuit = true; };
    Press("receive");
    EXPECT_EQ(Message(), L::S("DC-Err-SaveReplaced", folder.absolutePath()));
    Answer(true);
    EXPECT_TRUE(hasQuit);
}

TEST_F(SoulstoneShopTest, WhatOneServerHasSoldStaysOnAllOthers)
{
    const LocalServer friends = FriendsServer();
    for (const bool isOlder : {true, false}) {
        SCOPED_TRACE(isOlder ? "begun with an older version" : "");
        const double before = Paid();
        BuyAHundred();
        // In the first round the balance began at 0, so a record holding only 100 matches the one
        // purchase. With the "Sold-" counters gone as well, the sale has to be recognised from the
        // amounts alone.
        if (isOlder) {
            GameDatabase(folder.filePath("server.db"))
                .Run(R"(UPDATE records SET body = '{"gs":100}' WHERE id LIKE '%.economy')");
            auto &counters = UserData::ThisData()->FreeVals;
            // Erasing returns the next iterator, so the loop steps forward itself only when it
            // keeps an entry.
            for (auto counter = counters.begin(); counter != counters.end();)
                counter = counter->first.startsWith("Sold-") ? counters.erase(counter) : std::next(counter);
            UserData::SaveDataImmediately();
        }
        PlayOn(friends);
        EXPECT_EQ(Paid(), before + 100);
        const SaveCopy older(Json::Write(*UserData::ThisData()));
        BuyAHundred();
        EXPECT_EQ(Paid(), before + 200) << "shown at once";
        PlayOn(*service->Local());
        EXPECT_EQ(Paid(), before + 200) << "neither lost nor counted twice";
        BuyAHundred();
        PlayOn(friends);
        EXPECT_EQ(Paid(), before + 300);

        const auto current = UserData::ThisData();
        // The older copy lacks the last 200 and the new save has nothing; KeepPurchases must bring
        // both up to the current sum.
        for (const auto &chosen : {older.Fresh(), std::make_shared<StoredUserData2>()}) {
            UserData::SetThisData(chosen);
            UserData::KeepPurchases(*current);
            EXPECT_EQ(Paid(), before + 300) << "in a restored copy and in a new game, too";
        }
        // The next round has to go on with the real save, not with the last one tried.
        UserData::SetThisData(current);
    }

    const double before = Paid();
    RestartServer([this] { EXPECT_TRUE(QFile::rename(folder.filePath("server.db"), folder.filePath("aside"))); });
    // Each of the two rounds above added 300, so the three starts expect 600, 700 and 800. The 0
    // comes first to show that earlier purchases survive before anything new is bought.
    for (const double bought : {0, 100, 200}) {
        RestartIntoShop();
        EXPECT_EQ(Paid(), before + bought) << "though the server's file was lost";
        BuyAHundred();
    }
}

TEST_F(SoulstoneShopTest, AServerThatComesBackWithAnOlderFileTakesNothingAway)
{
    const QString file = folder.filePath("server.db"), copy = folder.filePath("copy.db");
    BuyAHundred();
    // The copy knows only the first 100. The 550 and 100 bought later are missing when it is put
    // back, yet the sum must be 750.
    RestartServer([&] { ASSERT_TRUE(QFile::copy(file, copy)); });
    RestartIntoShop();
    Buy("SS000002");
    Answer(true);
    BuyAHundred();
    RestartServer([&] { ASSERT_TRUE(QFile::remove(file) && QFile::copy(copy, file)); });
    RestartIntoShop();
    EXPECT_EQ(Paid(), 100 + 550 + 100);

    // The replacement takes effect only if the server's record was raised to exactly 750 again.
    // The receipts remain, and the lower amount then holds.
    GameDatabase(file).Run(R"(UPDATE records SET body = replace(body, '"gs":750', '"gs":300'))");
    for (int start = 0; start < 2; ++start) {
        RestartIntoShop();
        EXPECT_EQ(Paid(), 300) << "what operators take back stays gone";
    }

    // Unlike the reduction above, this removes the receipts too, so the purchases count again in
    // full: 750 with the 450 taken back before, plus the new 100.
    GameDatabase(file).Run("DELETE FROM receipts");
    GameDatabase(file).Run(R"(UPDATE records SET body = replace(body, '"gs":300', '"gs":0'))");
    BuyAHundred();
    EXPECT_EQ(Paid(), 750 + 100) << "the file was exchanged while the shop was open";

    GameDatabase(file).Run("DELETE FROM receipts");
    GameDatabase(file).Run(R"(UPDATE records SET body = replace(body, '"gs":850', '"gs":0'))");
    // Of the 850, the 550 came from this pack; the three purchases of 100 remain and give 300.
    service->Local()->Do([](GameServer &server) { server.Now.Products.remove("SS000002"); });
    RestartIntoShop();
    EXPECT_EQ(Paid(), 300) << "a pack that is no longer sold doesn't hold back the others";
}

// A friend's server keeps a copy from before, which was played longer and so wins at the next start.
TEST_F(SoulstoneShopTest, WhatOtherServersHaveSoldStaysInASaveThatWasPlayedLonger)
{
    // The friend's server receives a save with at least 1000 seconds played, then the local one
    // drops by 900. On return the longer save wins, which the play time proves, and the 100 bought
    // in between must be carried into it.
    const LocalServer friends = FriendsServer();
    PlayOn(friends);
    UserData::AddFreeValue("PlaySec", 1000, false);
    UserData::SaveGSSWeb();
    Calm();
    UserData::ReduceFreeValue("PlaySec", 900, false);
    PlayOn(*service->Local());
    BuyAHundred();
    PlayOn(friends);
    EXPECT_GE(UserData::GetPlaySecSum(), 1000);
    EXPECT_EQ(Paid(), 100);
}

TEST_F(SoulstoneShopTest, APurchaseOutlivesAPowerCut)
{
    PowerCut cut(folder);
    BuyAHundred();
    RestartServer([] {});
    RestartIntoShop();
    BuyAHundred();
    // Strikes while the server still runs, after one purchase that saw an orderly restart and one
    // that didn't. The files are put in place only once no server has them open; SQLite may hold
    // recent commits in the -wal file, so the three belong together.
    cut.Happen();
    RestartServer([&] {
        for (const char *file : {"server.db", "server.db-wal", "server.db-shm"}) cut.Leave(file);
    });
    RestartIntoShop();
    EXPECT_EQ(Paid(), 200);
}

TEST_F(SoulstoneShopTest, AWaitingPurchaseGoesOnInASaveThatWasPlayedLonger)
{
    UserData::AddFreeValue("PlaySec", 1000, false);
    UserData::SaveGSSWeb();
    Calm();
    UserData::ReduceFreeValue("PlaySec", 900, false);
    Disturb("pay.add2", REFUSED);
    Buy("SS000003");
    Fails("TWN-PCS-005");
    EXPECT_FALSE(Find("SS000003")) << "it can't be bought again";
    // Writes the waiting purchase to the local save before the restart, where the server's
    // longer-played save wins and has no such entry of its own.
    UserData::SaveDataImmediately();
    Disturb("", NONE);

    RestartIntoShop();
    EXPECT_GE(UserData::GetPlaySecSum(), 1000);
    EXPECT_FALSE(Find("SS000003"));
    Press("resend");
    EXPECT_EQ(Message(), L::S("TEXT_ALERT_STONE_RECEIVED"));
    Answer(true);
    // Another restart shows that the 1000 were credited once and that the purchase no longer
    // waits.
    RestartIntoShop();
    EXPECT_EQ(Paid(), 1000);
    EXPECT_FALSE(Find("resend") || Find("SS000003"));
}

TEST_F(SoulstoneShopTest, AMoveToTheSequelThatFailsHalfwayTakesNothing)
{
    BuyAHundred();
    // The quotes are escaped because the text is searched for inside a nested JSON string. Only
    // the write for "cv2" is refused; other requests of the move pass.
    Disturb(R"(\"stock.set\",\"game\":\"cv2\")", REFUSED);
    Press("sequel");
    Answer(true);
    ASSERT_TRUE(Stage::I().StepUntil([] { return !Message().isEmpty(); }));
    EXPECT_EQ(Message(), L::S("TEXT_ERROR_GET_SERVER_DATA"));
    Answer(true);
    Disturb("", NONE);
    // Spending 60 and finding 40 after the restart shows that the full 100 were still there and
    // that the failed move doesn't undo later spending.
    UserData::UseGoldenShard(60);
    UserData::SaveDataImmediately();
    RestartIntoShop();
    EXPECT_EQ(UserData::GoldenShard().Current(), 40);
}

TEST_F(SoulstoneShopTest, WhatIsHeldUpWaitsAndAVanishedPackDoesNotBlockTheOthers)
{
    StonePurchaseManager::ForceFail = true;
    Buy("SS000001");
    Fails("TWN-PCS-011");
    EXPECT_TRUE(Shop().LastRegisterStates.endsWith(")→ForceFail"));
    StonePurchaseManager::ForceFail = false;
    BanCheckService::I().UpdateNeedCheck();
    Buy("SS000002");
    Fails("TTL-BND-005");
    ASSERT_EQ(Waiting().size(), 2);
    EXPECT_EQ(Paid(), 0);

    // Gives the first waiting purchase an ID that no pack has. The resend still reports a failure,
    // but credits the 550 of the second and keeps the first waiting.
    Waiting().first()->ItemID = "SS999999";
    Press("resend");
    Fails("TWN-PCS-202");
    EXPECT_EQ(Paid(), 550);
    ASSERT_EQ(Waiting().size(), 1);
    EXPECT_EQ(Waiting().first()->ItemID, "SS999999");
}

TEST_F(SoulstoneShopTest, APatronIsThankedByName)
{
    // Picks the pack by its tag, so the test doesn't depend on a particular ID.
    const MasterRows packs = Masters::GetAllWithTag("soulstone", "SendThx");
    ASSERT_FALSE(packs.isEmpty());
    Buy(qPrintable(packs.first()->ID));
    QString thanks;
    DUVManager::S()->GetStock(
        UserData::UserID() + ".SpecialThx", UserData::UserPS(), [&](const auto &record) { thanks = record.body; });
    // The record arrives through a callback that writes to a local variable, so it has to be
    // awaited before the check.
    Calm();
    EXPECT_TRUE(thanks.startsWith("house-") && thanks.endsWith(',' + UserData::UserByName())) << qPrintable(thanks);
}

TEST_F(SoulstoneShopTest, EveryOtherTroubleIsNamedAndLeavesNoOverlay)
{
    HouseStore::NextFailure = HouseStore::PaymentDeclined;
    Buy("SS000001");
    Fails("TWN-PCS-007");
    EXPECT_FALSE(UserData::CheckRetakeTime("purchase-failed.report")) << "a notice was sent";

    // The result is handed to the shop directly, without a tap on a pack, so the overlay is opened
    // by hand; Calm then fails if the shop doesn't close it.
    LoadingManager::OpenLoading("");
    Shop().OnFinishPurchase({"1_2", "receipt", "no such pack"});
    Calm();
    Fails("TWN-PCS-011");
    // A receipt for an unknown pack is reported but not kept for a resend.
    EXPECT_TRUE(Waiting().isEmpty());

    // The same refused request gives two codes: one when receiving, another when entering the
    // shop, which also sends the player back to HOME.
    Disturb(".economy", REFUSED);
    Press("receive");
    Fails("TWN-PCS-008");
    Back();
    Enter();
    Fails("TWN-PCS-001");
    EXPECT_EQ(ControllerTown::Instance()->Rotater->CurrentIdx, ControllerTown::HOME);
}

/*
 * Checks logging in to an existing account in two settings. ServerLoginTest builds just the
 * dialogs and a panel and calls the handlers of ServerLoginManager directly; TitleLogin starts the
 * whole game and taps through the title against a server. The second group is mostly about the
 * stored password, which may be replaced only by one that the server accepts for this very
 * account.
 */
#include "ConfirmManager.h"
#include "DialogManager.h"
#include "L.h"
#include "Machine.h"
#include "Preferences.h"
#include "PSaveDataMgr.h"
#include "SceneObject.h"
#include "ServerLoginManager.h"
#include "StartedGame.h"
#include "StoredUserData2.h"
#include "TermStore.h"
#include "TestMain.h"
#include "UserData.h"

class ServerLoginTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        // Marks such as Banned live in the preferences, so they are cleared both before and after
        // each test.
        Preferences::DeleteAll();
        // Fixes the language so that the English column imported below is the one to compare with.
        Machine::I().Language = [] { return "English"; };
        TermStore::I().Reset();
        TermStore::I().Import(
            "Key,Type,Desc,English,Japanese\nTEXT_ALERT_INPUT_USERID,,,Which player?,\n"
            "TEXT_ALERT_INPUT_PASSWORD,,,And the password?,\nTEXT_BODY_ABOUT_LOGIN,,,About logins.,\n");
        Make("Item {"
             "  MessageDialog { } ConfirmDialog { }"
             "  Item { objectName: 'panel'; TextField { id: name } TextField { id: pass }"
             "         ServerLoginManager { ipfUserID: name; ipfUserPS: pass } }"
             "}");
        panel = Stage::I().Find("panel");
        login = SceneObject::Get<ServerLoginManager>(panel);
    }
    void TearDown() override
    {
        StageTest::TearDown();
        Preferences::DeleteAll();
        TermStore::I().Reset();
    }
    static QString Message() { return DialogManager::Instance()->LblBody->Text(); }

    QQuickItem *panel = nullptr;
    ServerLoginManager *login = nullptr;
};

TEST_F(ServerLoginTest, ShowsTheAccountAndExplainsItselfOnce)
{
    const QString id = UserData::UserID();
    login->OnClickOpenDialog();
    EXPECT_EQ(Message(), "About logins.");
    EXPECT_EQ(login->IPFUserID->Text(), id);
    EXPECT_EQ(login->IPFUserPS->Text(), UserData::UserPS());
    // Emptied by hand, so that a second explanation would be noticed.
    DialogManager::Instance()->LblBody->SetText("");
    login->OnClickOpenDialog();
    EXPECT_EQ(Message(), "");
}

TEST_F(ServerLoginTest, AsksForWhatIsMissing)
{
    // Blanks alone count as nothing typed, and the player is asked for before the password.
    login->IPFUserID->SetText("   ");
    login->OnClickLogin();
    EXPECT_EQ(Message(), "Which player?");
    login->IPFUserID->SetText("ann");
    login->OnClickLogin();
    EXPECT_EQ(Message(), "And the password?");
    EXPECT_TRUE(SceneObject::IsActive(panel));
    login->IPFUserPS->SetText("secret");
    login->OnClickLogin();
    EXPECT_FALSE(SceneObject::IsActive(panel));
}

TEST_F(ServerLoginTest, ABannedPlayerIsToldSo)
{
    // Nothing is typed, so the ban has to be told without an account being named.
    Preferences::Set("Banned", 1);
    login->OnClickLogin();
    EXPECT_TRUE(ConfirmManager::Instance()->LblBody->Text().contains("TTL-BND-001"));
}

using TitleLogin = StartedGame;

TEST_F(TitleLogin, ClosesItsNoticeByTheBackKeyAndLeadsToItsGuide)
{
    KnowTheGame();
    Start();
    ArriveAtTitle();
    // The title may greet with a question, which would otherwise stand before the login button.
    if (!Question().isEmpty()) Answer(false);
    Tap("login");
    EXPECT_EQ(Message(), L::S("TEXT_BODY_ABOUT_LOGIN"));
    // Back closes only the notice; the panel beneath it stays.
    Back();
    EXPECT_EQ(Message(), "");
    EXPECT_TRUE(Shows("loginPanel"));
    Photograph("login");
    Tap("aboutLogin");
    Answer(true);
    EXPECT_TRUE(Shows("document"));
}

TEST_F(TitleLogin, WhoseAccountHasANewPasswordGoesOnWithIt)
{
    StartIntoTown();
    const QString replaced = UserData::UserPS();
    // The server still knows the password in replaced, while the device now holds another, just as
    // if it had been changed elsewhere.
    UserData::TakeAccount(UserData::UserID(), "the one before");
    // The amount serves as a mark by which the save is recognised at the end.
    UserData::GainSoulstone(77);
    const double owned = UserData::ThisData()->Soulstone.gain;
    // The game is started anew next, so the mark has to be written before that.
    UserData::SaveDataImmediately();
    Start();
    ArriveAtTitle();
    const auto logIn = [](const QString &password) {
        Tap("login");
        SceneObject::FindActive<ServerLoginManager>()->IPFUserPS->SetText(password);
        Tap("doLogin");
    };
    if (!Question().isEmpty()) Answer(false);
    Tap("login");
    // The explanation comes with the first opening only. It is closed here, and then the panel, so
    // that logIn finds the same title each time.
    Answer(true);  // what logins are
    Back();
    logIn("a wrong one");
    EXPECT_TRUE(Question().contains("SDM-BKC-018")) << Question().toStdString();
    EXPECT_EQ(UserData::UserPS(), "the one before");
    Answer(false);
    logIn(replaced);
    EXPECT_EQ(Message(), L::S("DC-Alt-AfterNewPassword"));
    Answer(true);

    // Another start shows that the new password was stored and not just held in memory.
    Start();
    ArriveAtTitle();
    EXPECT_EQ(UserData::UserPS(), replaced);
    EXPECT_EQ(UserData::ThisData()->Soulstone.gain, owned) << "the save is the same";
    EXPECT_TRUE(DUVManager::S()->IsReady());
}

// Such a server takes any password for a new account's.
TEST_F(TitleLogin, AWrongPasswordIsNotTakenFromAServerThatDoesNotKnowTheAccount)
{
    KnowTheGame();
    Start();
    ArriveAtTitle();
    const QString owned = UserData::UserPS();
    GameServer::Settings settings;
    service->Local()->Do([&](GameServer &server) { settings = server.Now; });
    // Everything but the database file is as on the running server, so the second one has no
    // record of the account.
    settings.File = folder.filePath("another.db");
    const LocalServer another(settings);
    DUVManager::S()->UseServer(another.Address());
    PSaveDataMgr::TakeOver(UserData::UserID(), "a wrong one");
    // Waits for either kind of dialog, so a login that was wrongly accepted fails below with its
    // message and not by running out of time.
    ASSERT_TRUE(Stage::I().StepUntil([] { return !(Question() + Message()).isEmpty(); }));
    EXPECT_TRUE(Question().contains("SDM-BKC-018")) << Message().toStdString();
    EXPECT_EQ(UserData::UserPS(), owned);
}

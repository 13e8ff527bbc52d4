/*
 * Plays through the save-data screen as a user would: copying, restoring, moving to another device
 * by code, resetting and deleting the account. Open builds the scene with its dialogs in the
 * town's or the title's form. Tap and Type work the controls and wait until the screen is calm,
 * and Window, Dialog and RowOf read what it shows. StartAgain reloads the game from the device,
 * which proves what was really stored. The server, its database and the data folder can be
 * exchanged in the middle of a test.
 */
#include "DUVManager.h"
#include "ExDD2.h"
#include "InputTextConfirmManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "PSaveDataMgr.h"
#include "Preferences.h"
#include "RowExDD2.h"
#include "SavedGame.h"
#include "ServerTimeManager.h"
#include "UDL.h"

// The save-data screen in both of its forms, driven by taps, with the game's own server.
class SaveDataScreenTest : public SavedGame {
protected:
    void SetUp() override
    {
        SavedGame::SetUp();
        // Expected texts such as "No Data" are English, so the language must not depend on the
        // machine running the test.
        Machine::I().Language = [] { return "English"; };
        Machine::I().SetClipboard = [this](const QString &text) { clipboard = text; };
    }
    void Open(bool onTitle)
    {
        Make("Item { width: 450; height: 800; AssetBundleManager { } TextureManager { } SaveDataScreen { anchors.fill: "
             "parent } ListDialog { }"
             " FadeCover { } LoadingOverlay { } MessageDialog { } ConfirmDialog { } TextDialog { } ToastLine { } }");
        // Quitting is counted instead of done, or the test program itself would end.
        Machine::I().Quit = [this](int) { ++quits; };
        Preferences::Set("TT-SaveDataMgr", 1);  // without the first visit's question
        // The form has to be chosen before SetVisual, which lays out the buttons for it.
        PSaveDataMgr::Instance()->OnTitle = onTitle;
        PSaveDataMgr::Instance()->SetVisual();
        Settle();
    }
    // A new start of the program, on this or another device.
    void StartAgain(bool onTitle)
    {
        Restart();
        Load();
        Open(onTitle);
    }
    static void Settle()
    {
        const auto isCalm = [] { return !SceneObject::IsActive(LoadingManager::Instance()->GOPanel); };
        // The overlay needs a moment to appear. Without these steps the wait below could end
        // before the work has begun. The steps after it give the dialogs that follow time to open.
        Stage::I().Step(10);
        EXPECT_TRUE(Stage::I().StepUntil(isCalm, 30));
        Stage::I().Step(30);
    }
    static void Tap(const char *name)
    {
        QQuickItem *item = Stage::I().Find(name);
        // A failed assertion leaves just this helper: nothing is tapped, and the calling test goes
        // on.
        ASSERT_TRUE(item && item->isVisible()) << name;
        Stage::I().Tap(item);
        Settle();
    }
    static void Type(const QString &text)
    {
        Tap("field");
        Stage::I().Type(text);
        Tap("ok");
    }
    static std::string Window(const char *card)
    {
        return SceneObject::GetInChildren<PSaveDataMgrInfoWindow>(Stage::I().Find(card))->LblBody->Text().toStdString();
    }
    // Looks at the message, the confirmation and the input in that order and returns the first
    // visible text. An empty result means that none of them is open.
    static std::string Dialog()
    {
        for (const char *name : {"message", "confirm", "input"}) {
            const QQuickItem *dialog = Stage::I().Find(name);
            if (const Label *body = dialog->property("body").value<Label *>(); body->isVisible())
                return body->Text().toStdString();
        }
        return "";
    }
    // List rows have no object names, so the row is found through the place in its data, such as
    // "GSS". Rows that are hidden are passed over, and null means there is no such row on show.
    static QQuickItem *RowOf(const char *place)
    {
        for (const Behaviour *each : Behaviour::All()) {
            const auto *row = qobject_cast<const RowExDD2 *>(each);
            if (row && row->ThisData && row->ThisData->OpenKey == place && row->Object()->isVisible())
                return row->Object();
        }
        return nullptr;
    }
    static void PayWithoutAnswer()  // the store has the money, the service doesn't know
    {
        const auto purchase = std::make_shared<StoredPurchasingData>();
        purchase->OpenKey = "paid";
        UserData::ThisData()->TempPurchasing = {purchase};
    }
    static bool Shows(const char *name) { return Stage::I().Find(name)->isVisible(); }
    // Adds to the fixture's own time, so that calls add up; a negative number sets the clock back.
    void GoBy(double seconds) { ServerTimeManager::SetServerStartTime(DateTime::FromUnix(unixTime += seconds)); }

    QString clipboard;
    int quits = 0;
};

TEST_F(SaveDataScreenTest, TheTownCopiesTheSaveElsewhere)
{
    Play(3661);
    Load();
    Play(3661);
    Open(false);
    for (const char *button : {"restore", "useCode", "reset", "deleteAccount"}) EXPECT_FALSE(Shows(button)) << button;
    EXPECT_NE(Window("local").find("Played: 01:01:01"), std::string::npos) << Window("local");
    for (const char *card : {"server", "cloud"}) {
        SCOPED_TRACE(card);
        EXPECT_NE(Window(card).find("No Data"), std::string::npos);
        Stage::I().Tap(card == std::string("server") ? PSaveDataMgr::Instance()->BtnUploadGS
                                                     : PSaveDataMgr::Instance()->BtnUploadPL);
        Settle();
        // The first tap confirms the copy, the second closes the message about its result.
        Tap("ok");
        Tap("ok");
        // The last digit is left open, so a copy made up to eight seconds of play later still
        // matches.
        EXPECT_NE(Window(card).find("Played: 01:01:0"), std::string::npos) << Window(card);
    }
}

TEST_F(SaveDataScreenTest, ACopyThatTheServerHasIsNoFailure)
{
    Play(3661);
    Load();
    Open(false);
    // The server goes before its database file does, and the new one then starts without the
    // account.
    server.reset();
    QFile::remove(folder.filePath("server.db"));
    StartServer();    // emptied while the game runs
    answersLeft = 3;  // the login, the account, the save
    Stage::I().Tap(PSaveDataMgr::Instance()->BtnUploadGS);
    Settle();
    Tap("ok");
    // Whatever is asked after the third answer stays unanswered. The copy itself has arrived, so
    // the screen must still report success.
    EXPECT_EQ(Dialog(), L::S("DC-Alt-AfterUpload").toStdString());
}

TEST_F(SaveDataScreenTest, TheTitleRestoresEveryCopyOnceInHalfAnHour)
{
    // Four different play times, so that the number alone tells which copy is live.
    const std::pair<const char *, double> copies[] = {{"PP2", 500}, {"FS", 400}, {"PLT", 300}, {"GSS", 200}};
    UDL::SetIgnoreAutoRestore(true);
    for (const auto &[place, seconds] : copies) Put(place, seconds, UserData::UserID(), UserData::UserPS());
    Load();
    Open(true);
    for (const char *button : {"publish"}) EXPECT_FALSE(Shows(button)) << button;
    PayWithoutAnswer();
    SaveDataMgrService::SetCurrentBKCode("the own");
    double live = 500;
    for (const char *place : {"GSS", "FS", "PLT", "BKU1"}) {
        SCOPED_TRACE(place);
        // Read before restoring, because the restore puts the live save into BKU1. The rounds
        // expect 200, 400, 300 and, from BKU1, 400 again: that is the save that was live before
        // the third round.
        const double wanted = Played(Loader().GetByKey(place).Data());
        const auto choose = [&] {
            Tap("restore");
            Stage::I().Tap(RowOf(place));
            Settle();
        };
        choose();
        Tap("ok");
        EXPECT_EQ(Played(), wanted);
        EXPECT_EQ(Played(Loader().GetByKey("BKU1").Data()), live) << "the one before is kept";
        EXPECT_EQ(UserData::ThisData()->TempPurchasing.size(), 1) << "what was paid for still comes";
        EXPECT_EQ(SaveDataMgrService::CurrentBKCode(), "the own") << "the account is the same";
        live = wanted;
        // A second restore right after the first is refused, whichever place it is from.
        choose();
        EXPECT_NE(Dialog().find("SDM-GSS-103"), std::string::npos) << Dialog();
        Tap("cancel");
        Tap("close");
        // 1900 seconds are just over the half hour. After the third round, the one that leaves 300
        // live, the clock goes back a day instead, which must also lift the wait.
        GoBy(live == 300 ? -86'400 : 1900);  // once a clock that was ahead is set right
    }
}

TEST_F(SaveDataScreenTest, ARestoredCopyStaysWhenTheWindowIsClosedAtOnce)
{
    Put("PP2", 500);
    Load();
    // Puts a copy with 300 seconds into BKU1, beside the 500 on the device.
    Loader().DoLocalBackupRotation(SaveCopy(R"({"FreeVals":{"PlaySec":{"gain":300}}})"));
    StartAgain(true);
    Tap("restore");
    Stage::I().Tap(RowOf("BKU1"));
    Settle();
    Tap("ok");
    // Quitting right after the restore must not write the former 500 seconds back, and the next
    // start has to find the 300.
    Behaviour::TellQuit();
    StartAgain(true);
    EXPECT_EQ(Played(), 300);
}

TEST_F(SaveDataScreenTest, ACodeBringsTheSaveToAnotherDevice)
{
    Play(5000);
    Save();
    Load();
    Open(false);
    const QString id = UserData::UserID();
    Tap("publish");
    Tap("ok");
    const QString code = clipboard;
    EXPECT_EQ(code.size(), 32);
    Tap("ok");
    // The new server knows neither the account nor the code. Publishing has to bring both there,
    // along with the save.
    server.reset();
    QFile::remove(folder.filePath("server.db"));
    StartServer();  // another one
    StartAgain(false);
    Play(6000);
    clipboard.clear();
    // 0 lets no request be answered; -1 further down lifts the limit again.
    answersLeft = 0;
    Tap("publish");
    Tap("ok");
    EXPECT_NE(Dialog().find("SDM-BKC-001"), std::string::npos) << Dialog();
    Tap("cancel");
    answersLeft = -1;
    Tap("publish");
    Tap("ok");
    EXPECT_EQ(clipboard, code) << "the same one again";
    EXPECT_NE(Dialog().find(folder.path().toStdString()), std::string::npos) << "how to move without a shared server";
    Tap("cancel");

    const QTemporaryDir other;
    // Another data folder makes this a second device with an account of its own. The temporary
    // folder has to last as long as the game reads from it, so it belongs to the test's outer
    // scope.
    Machine::I().Data = QDir(other.path());
    StartAgain(true);
    const QString own = UserData::UserID();
    ASSERT_NE(own, id);
    SaveDataMgrService::SetCurrentBKCode("the own");
    Play(700);
    Save();
    Tap("useCode");
    Type(code + 'x');
    EXPECT_NE(Dialog().find("SDM-BKC-017"), std::string::npos) << Dialog();
    Tap("cancel");
    Tap("useCode");
    Type(' ' + code);
    Tap("cancel");
    EXPECT_EQ(DUVManager::S()->DefaultPoster, own) << "who declines stays who he is";
    // Nothing can be written under this path, so the move fails at storing the save. The real
    // folder is kept and put back before the next attempt. Until then the identity, the code and
    // the account used for requests have to be the old ones.
    const QDir data = std::exchange(Machine::I().Data, QDir("/proc/nowhere"));
    Tap("useCode");
    Type(code);
    Tap("ok");
    EXPECT_NE(Dialog().find("SDM-BKC-015"), std::string::npos) << Dialog();
    Tap("cancel");
    Machine::I().Data = data;
    EXPECT_EQ(UserData::UserID(), own) << "so does one whose disk takes nothing";
    EXPECT_EQ(SaveDataMgrService::CurrentBKCode(), "the own");
    EXPECT_EQ(DUVManager::S()->DefaultPoster, own);
    PayWithoutAnswer();
    Tap("useCode");
    Type(code);
    Tap("ok");
    // The code was published twice, at 5000 and at 6000 seconds, and brings the later save.
    EXPECT_EQ(Played(), 6000);
    EXPECT_EQ(UserData::ThisData()->TempPurchasing.size(), 1);
    Tap("ok");
    Stage::I().Step(90);
    // Taking over an account ends the game; the checks after the new start show that save and
    // identity were stored by then.
    EXPECT_EQ(quits, 1);
    StartAgain(true);
    EXPECT_EQ(Played(), 6000);
    EXPECT_EQ(UserData::UserID(), id);
    const SaveCopy before = Loader().GetByKey("BKU1");
    ASSERT_TRUE(before) << "what was played on this device";
    EXPECT_EQ(Played(before.Data()), 700);
    StartAgain(false);
    Tap("publish");
    EXPECT_NE(clipboard, "the own") << "that leads to the account before";
    Tap("ok");
    EXPECT_EQ(clipboard.size(), 32);
}

TEST_F(SaveDataScreenTest, ACodeOfTheAccountBeforeGivesWayToANewOne)
{
    Play(5000);
    Save();
    Load();
    Open(false);
    const auto publish = [this] {
        // Cleared first, so that a code left from the last call can't pass for a new one.
        clipboard.clear();
        Tap("publish");
        Tap("ok");
        const std::string said = Dialog();
        Tap("cancel");
        return said;
    };
    publish();
    const QString code = clipboard;
    UserData::SetUserID("another-account");  // and the code stays, as in older versions
    // Requests have to go out under the new identity too, while the stored code still belongs to
    // the former one.
    DUVManager::S()->SetCredit(UserData::UserID(), UserData::UserPS());
    answersLeft = 3;  // the login, the account, the save, and not the code
    EXPECT_NE(publish().find("SDM-BKC-002"), std::string::npos);
    EXPECT_EQ(SaveDataMgrService::CurrentBKCode(), code) << "the service may have stored it";
    answersLeft = -1;
    publish();
    // Once the service answers, the former account's code is replaced by a fresh one.
    EXPECT_EQ(clipboard.size(), 32);
    EXPECT_NE(clipboard, code);
}

TEST_F(SaveDataScreenTest, AResetSaveDoesNotComeBack)
{
    Play(5000);
    Save();
    StartAgain(true);
    const QString id = UserData::UserID();
    // A save just before the reset and the quit after it are the two ways the 5000 seconds could
    // come back.
    UserData::SaveData();
    Tap("reset");
    Tap("cancel");
    // Declining leaves the save untouched. The second time, two confirmations are needed before
    // the game resets and quits.
    EXPECT_EQ(Played(), 5000);
    Tap("reset");
    Tap("ok");
    Tap("ok");
    Stage::I().Step(90);
    EXPECT_EQ(quits, 1);
    Behaviour::TellQuit();
    StartAgain(true);
    EXPECT_EQ(Played(), 0);
    EXPECT_NE(UserData::UserID(), id);
}

TEST_F(SaveDataScreenTest, ADeletedAccountIsGoneEverywhere)
{
    Play(5000);
    // Fills the cloud, the device and the game's server, so that the deletion has something to
    // remove in several places.
    EXPECT_TRUE(Answer([](const auto &OnEnd) { UserData::SaveServerAll(OnEnd); }));
    EXPECT_TRUE(Answer([](const auto &OnEnd) { UserData::SaveGSSWeb(OnEnd); }));
    StartAgain(true);
    const QString id = UserData::UserID(), password = UserData::UserPS();
    Tap("deleteAccount");
    // The word must match in its capitals as well. A wrong one closes the input without a message
    // and deletes nothing.
    Type("deleteaccount");
    EXPECT_EQ(Played(), 5000);
    EXPECT_EQ(Dialog(), "");
    DUVManager::S()->CheckLogin({}, {});
    // The account is already gone when the screen asks for its deletion. That must count as done,
    // or a lost answer would leave the player with an account that can't be removed.
    DUVManager::S()->DeleteAccount(id, password, {}, {});  // a first time, whose answer was lost
    Settle();
    Tap("deleteAccount");
    Type("DeleteAccount");
    Tap("ok");
    Stage::I().Step(90);
    EXPECT_EQ(quits, 1);
    StartAgain(true);
    EXPECT_EQ(Played(), 0);
    EXPECT_NE(UserData::UserID(), id);
    // Starts as true, so a missing answer fails the test. The old id and password are passed along
    // because the new start has made another account.
    bool found = true;
    UserData::LoadServerAll(
        id, password, [&](bool ok, const SaveCopy &) { found = ok; }, 0);
    Settle();
    EXPECT_FALSE(found);
}

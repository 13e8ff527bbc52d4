/*
 * Checks that the game doesn't take a foreign page for an answer of its service, although the page
 * comes with status 200. AnswerAll puts itself in Http::Transport and answers all requests, or
 * just those whose body holds a given word, and SignIn clears the way to the service again. What
 * the game copies to the clipboard lands in the member code, which stays empty as long as no
 * backup code was given out.
 */
#include "DUVManager.h"
#include "S.h"
#include "StartedGame.h"
#include "StoredUserData2.h"

// Somebody on the way answers for the service, as a hotel does until one has signed in.
class StrangeNetworkTest : public StartedGame {
protected:
    void SetUp() override
    {
        StartedGame::SetUp();
        Machine::I().SetClipboard = [this](const QString &text) { code = text; };
        Preferences::Set("TT-SaveDataMgr", 1);  // without the first visit's question
    }
    void StartAtTheHotel(const char *page = "<html>Welcome to the Grand! Please sign in.</html>")
    {
        Start();
        AnswerAll(page);
        ArriveAtTitle();
    }
    static void AnswerAll(const char *page, const char *that = "")  // which have this in them
    {
        Http::Transport = [=](const HttpRequest &request, const Http::OnReply &answer) {
            // Returning false leaves the request to the usual way. The word can only be found
            // after the percent encoding and the packing of the body are undone.
            if (*that && !S::DoUnzip(QString(QByteArray::fromPercentEncoding(request.Body))).contains(that))
                return false;
            answer({200, page});
            return true;
        };
    }
    static void SignIn() { Http::Transport = {}; }
    static void OpenSaveData(const char *button)
    {
        Tap(button);
        ASSERT_TRUE(Stage::I().StepUntil([] { return Shows("savedata/close") && !IsCovered(); }, 20));
    }

    QString code;
};

TEST_F(StrangeNetworkTest, ItsPageBeginsNoOtherDayAndKeepsNoBackupCode)
{
    StartIntoTown();
    // A new day would fill this list again. One entry left after the restart therefore proves that
    // no day has begun.
    UserData::ThisData()->PartsBargainList.resize(1);  // the others are bought
    UserData::SaveDataImmediately();
    StartAtTheHotel();
    Tap("start");
    ArriveInTown();
    EXPECT_EQ(UserData::ThisData()->PartsBargainList.size(), 1);
    while (!Message().isEmpty()) Answer(false);  // the service can't be reached

    Tap("menu");
    OpenSaveData("savedataMenu");
    const auto askForCode = [] {
        Tap("savedata/publish");
        Answer(true);
    };
    const auto expectError = [this](const char *error) {
        EXPECT_EQ(code, "");
        EXPECT_TRUE(Question().contains(error)) << Question().toStdString();
        Answer(false);
    };
    askForCode();
    expectError("SDM-BKC-001");
    AnswerAll("ok");  // which could be any service's "done"
    askForCode();
    expectError("SDM-BKC-001");
    Tap("savedata/server/copy");
    Answer(true);
    expectError("SDM-GSS-102");
    // The other requests reach the service now and only the one for the code is answered falsely,
    // so the error changes from SDM-BKC-001 to SDM-BKC-002.
    AnswerAll("ok", "bkcode");  // to the code alone
    askForCode();
    expectError("SDM-BKC-002");

    SignIn();
    askForCode();
    bool exists = false;
    // Asks the service itself for the code, since a code on the clipboard alone doesn't prove that
    // it was stored.
    DUVManager::S()->GetStock(code, "", [&](const auto &record) { exists = record.IsExists(); });
    Settle();
    EXPECT_TRUE(exists) << code.toStdString();
}

TEST_F(StrangeNetworkTest, ItsPageDeletesNoAccount)
{
    StartIntoTown();
    const QString id = UserData::UserID();
    StartAtTheHotel("Please sign in.");  // which could be any service's "done"
    OpenSaveData("saveData");
    Tap("savedata/deleteAccount");
    Tap("input/field");
    Stage::I().Type("DeleteAccount");
    Tap("input/ok");
    EXPECT_TRUE(Question().contains("SDM-DAC-001")) << Question().toStdString();
    // The same ID after a restart shows that the failed deletion left the local save alone too.
    StartIntoTown();
    EXPECT_EQ(UserData::UserID(), id);
}

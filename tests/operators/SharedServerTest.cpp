/*
 * Lets two copies of this test program play with each other over a server in a third process. The
 * first case gives each copy a name, the server's address and a common folder through the
 * environment, and has it run only the Guest case, which skips itself without a name. There both
 * games rank, whisper and look for each other's entries; then one founds a union, which the other
 * joins and is removed from. Cue files keep their steps in order.
 */
#include "DUVManager.h"
#include "GameProcess.h"
#include "InputTextConfirmManager.h"
#include "PChat.h"
#include "Syndicate2Service.h"
#include "players/RankedTown.h"
#include <QDeadlineTimer>
#include <QSaveFile>
#include <QTemporaryDir>
#include <QThread>

// Three processes: the built program as the server alone, and this program twice, as Ann's game and as Bob's.
TEST(SharedServer, TwoGamesMeet)
{
    // Declared before the processes and so destroyed after them: they have ended when their folder
    // is removed.
    const QTemporaryDir place;
    GameProcess server({"--data", place.filePath("server"), "--tool", "serve", "0"}, {});
    while (!server.canReadLine()) ASSERT_TRUE(server.waitForReadyRead(GameProcess::Patience));
    const QString setting = QString::fromUtf8(server.readLine()).trimmed();
    ASSERT_TRUE(setting.startsWith("CINDERVAULTS_SERVICE=http://127.0.0.1:")) << setting.toStdString();

    // A QProcess can't be copied or moved; the returned object is built directly in the caller's
    // variable. section('=', 1) takes all that follows the first equals sign of the server's line.
    const auto play = [&](const QString &name, int seed) {
        return GameProcess({"--gtest_filter=Guest.*", "--gtest_random_seed=" + QString::number(seed)},
            {{"CINDERVAULTS_SERVICE", setting.section('=', 1)}, {"GUEST_NAME", name}, {"GUEST_CUES", place.path()}},
            QCoreApplication::applicationFilePath());
    };
    // Both are started before either is waited for, since each needs the other's cues to finish.
    GameProcess ann = play("Ann", 1), bob = play("Bob", 2);
    for (GameProcess *game : {&ann, &bob}) EXPECT_EQ(game->Status(), 0) << game->Said;
    EXPECT_TRUE(QFile::exists(place.filePath("Bob-removed"))) << "the guests didn't play to the end";
}

// One of the two games. They wait for each other by cues, which are files in a folder of both.
class Guest : public RankedTown {
protected:
    // QSaveFile puts the file in place only on commit, so the other game can't find a cue that
    // still lacks its text.
    void Cue(const QString &name, const QString &text = "") const
    {
        QSaveFile file(cues.filePath(me + '-' + name));
        EXPECT_TRUE(file.open(QIODevice::WriteOnly) && file.write(text.toUtf8()) >= 0 && file.commit());
    }
    // Ends when the cue is there, when the other game has gone or when the patience runs out.
    // Without the cue the failure is noted and the text is empty.
    QString Await(const QString &name) const
    {
        QFile file(cues.filePath(other + '-' + name));
        const QDeadlineTimer patience(GameProcess::Patience);
        while (!file.exists() && !cues.exists(other + "-gone") && !patience.hasExpired()) QThread::msleep(20);
        EXPECT_TRUE(file.open(QIODevice::ReadOnly)) << "no cue " << name.toStdString();
        return QString::fromUtf8(file.readAll());
    }
    void TearDown() override
    {
        // Also laid when the case has failed, so that the other game stops waiting at once and not
        // after the whole patience.
        if (!me.isEmpty()) Cue("gone");
        RankedTown::TearDown();
    }
    static void Give(const QString &text)
    {
        ASSERT_TRUE(Shows("input/field")) << Message().toStdString();
        InputTextConfirmManager::Instance()->IPFBody->SetText(text);
        Tap("input/ok");
    }
    // What the other game has changed is looked for in a panel opened anew.
    static void LookAgain()
    {
        Tap("unionPanel/close");
        Visit("union");
    }

    void PlayAndWhisper();
    void FindTheOther(const QString &id);
    void FoundAndRemove();
    void JoinAndBeRemoved();

    // The order counts, as the second name is worked out from the first. Every name but Ann, the
    // empty one included, has Ann as its other.
    const QString me = qEnvironmentVariable("GUEST_NAME"), other = me == "Ann" ? "Bob" : "Ann";
    const QDir cues{qEnvironmentVariable("GUEST_CUES")};
    QString wanderers;  // their category
};

void Guest::PlayAndWhisper()
{
    Chara().ByName = Hero().ByName = me;
    Chara().CurrentFloor = 12;
    Chara().CurrentScore = 260'000;
    MeetEnemy();
    Enter("SelectPAct");
    Die();
    CloseRun();
    Tap("whisper");
    Tap("list/balk");
    Give("Here is " + me);
    Tap("list/close");
}

void Guest::FindTheOther(const QString &id)
{
    Visit("rankings");
    EXPECT_GT(Rows().size(), 2) << "the townsfolk";
    EXPECT_TRUE(std::ranges::any_of(Rows(), [&](auto *row) { return row->LblName->Text().contains(other); }));
    Back();

    // One second past the pause between two loads, so that the whispers are fetched again and
    // include the other's.
    ServerTimeManager::SetServerStartTime(ServerTimeManager::Now2().Get().AddSeconds(PChat::SEC_ADD_NEXT_LOAD + 1));
    Tap("whisper");
    EXPECT_TRUE(std::ranges::any_of(
        ExDD2::Instance()->DataList, [&](const auto &row) { return row->DispBody.contains("Here is " + other); }));
    Tap("list/close");

    QString wanderer;  // of those that a wanderer's room draws from
    // An entry counts only if its body can be read as a character and its poster is the other's
    // id; the name is compared afterwards.
    DUVManager::S()->GetHighScore(wanderers, UserData::UserID(), UserData::UserPS(), [&](const auto &entries) {
        for (const auto &entry : entries)
            if (const auto found = StoredCharaData::OfAnotherPlayer(entry.body); found && entry.poster == id)
                wanderer = found->ByName;
    });
    Settle();
    EXPECT_EQ(wanderer, other);
}

void Guest::FoundAndRemove()
{
    Tap("unionPanel/create");
    Give("Night Shift");
    Answer(true);
    // The cue carries the union's id, which the other game types in to join.
    Cue("founded", Syndicate2Service::I().GetCurrentSyndicateID());
    Await("joined");
    LookAgain();
    Tap("unionPanel/members");
    ASSERT_EQ(ExDD2::Instance()->DataList.size(), 2);
    Tap(ExDD2::Instance()->ListView->RowView(1));
    Answer(true);
    EXPECT_EQ(Message(), L::S("DC-Alt-Kick-Syndicate"));
    // Laid only after the removal is confirmed, or the other game might look too early.
    Cue("removing");
}

void Guest::JoinAndBeRemoved()
{
    Tap("unionPanel/join");
    Give(Await("founded"));
    Answer(true);
    EXPECT_EQ(Syndicate2Service::I().GetCurrentSyndicateName(), "Night Shift");
    Cue("joined");
    Await("removing");
    LookAgain();
    EXPECT_FALSE(Syndicate2Service::I().IsSyndicateActive());
    // The first case looks for this very file as proof that the play came to its end.
    Cue("removed");
}

TEST_F(Guest, MeetsTheOther)
{
    if (me.isEmpty()) GTEST_SKIP() << "played by SharedServer.TwoGamesMeet";
    ASSERT_FALSE(service->Local());
    ServerTimeManager::SetServerStartTime(UnixDatetime(FreshMachine::FirstUtc).Get());
    wanderers = Chara().RoamerScoreCategoryKey();
    // An assertion that fails in a helper leaves only the helper; this ends the case as well.
    ASSERT_NO_FATAL_FAILURE(PlayAndWhisper());
    Cue("played", UserData::UserID());
    FindTheOther(Await("played"));

    Visit("versus");
    Tap("versusHomePanel/help");
    Answer(true);
    EXPECT_TRUE(Shows("document")) << "the pages come with the game, not with its service";
    Back();
    Back();

    UserData::SetFreeValue("ClearedFloorMax", 25);
    UserData::SetFreeValue("ChallengedCount", 100);
    Visit("union");
    // The two halves take turns by the cues founded, joined and removing.
    me == "Ann" ? FoundAndRemove() : JoinAndBeRemoved();
}

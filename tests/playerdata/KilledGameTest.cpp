/*
 * Checks that a game killed at any moment leaves a whole save, at least as new as the last one it
 * reported. The second case runs this same program again as a child, reads its lines "found",
 * "torn" and "saved" with their turn numbers, and kills it after a random number of saves. All
 * twelve starts share one folder, so each child loads what the killed one before it left behind.
 */
#include "CV1UserDataLoaderManager.h"
#include "FullDisk.h"
#include "Http.h"
#include "Machine.h"
#include "N.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "TestMain.h"
#include "UserData.h"
#include "UDL.h"
#include "operators/GameProcess.h"
#include <QCoreApplication>
#include <QProcess>
#include <QTemporaryDir>
#include <QThread>
#include <cstdio>

static constexpr auto FolderKey = "KILLED_GAME_FOLDER";

namespace {
// Flushed at once, because output to a pipe is buffered and a killed process would take its unsent
// lines along.
void Tell(const char *what, int turn)
{
    std::printf("%s %d\n", what, turn);
    std::fflush(stdout);
}

// Every turn changes the profile from its first part to its last. One that was put together from two turns shows it.
void Play(StoredUserData2 &profile, int turn)
{
    profile.UserPS = QString::number(turn);
    profile.PossLabParts.clear();
    for (int i = 0; i < 1500; ++i) {
        profile.PossLabParts.append(std::make_shared<StoredLabPartsData>());
        profile.PossLabParts.last()->value = turn;
    }
    profile.SeedForFriendHunt = turn;
}

// Turn 0 stands for a profile that was never played, which has no parts. Otherwise the last field
// names the turn that all 1500 parts must carry.
bool IsWhole(const StoredUserData2 &profile)
{
    const int turn = profile.SeedForFriendHunt;
    return profile.PossLabParts.size() == (turn ? 1500 : 0)
        && std::all_of(profile.PossLabParts.begin(), profile.PossLabParts.end(),
            [&](const auto &part) { return part->value == turn; });
}
}

// The game in a process of its own, which the case below starts and kills: it tells which save it found, then changes
// and saves the profile as fast as it can. Every third save meets a full disk, every fifth goes to the cloud, too.
class KilledGame : public StageTest {};

TEST_F(KilledGame, DISABLED_PlaysUntilKilled)
{
    Machine::I().Data = QDir(qEnvironmentVariable(FolderKey));
    // Answers at once that there is no network. A request without any answer could keep the loop
    // below waiting for its save.
    Http::Transport = [](const HttpRequest &, const Http::OnReply &answer) {
        answer({0, {}, "no network", {}});
        return true;
    };
    ServerTimeManager::SetServerStartTime(DateTime::FromUnix(Machine::I().UtcNow()));
    Make("Item { UserData { } CV1UserDataLoaderManager { } }");
    UDL::Instance()->StartLoadFirst();
    ASSERT_TRUE(Stage::I().StepUntil(&UDL::IsLoadFinished, 30));
    int turn = UserData::ThisData()->SeedForFriendHunt;
    Tell(IsWhole(*UserData::ThisData()) ? "found" : "torn", turn);

    UserData::PreparedForSave = true;
    for (;;) {
        Play(*UserData::ThisData(), ++turn);
        // Empty means still running, which is different from a save that ended with false. The
        // callback writes to this local, so the turn must not end before it was called.
        std::optional<bool> saved;
        const auto onEnd = [&](bool ok) { saved = ok; };
        // Turn 3 gets a random room of up to 300'000 bytes, turn 5 is unlimited but goes to the
        // cloud, and turn 15 meets both.
        const FullDisk disk(turn % 3 ? RLIM_INFINITY : rlim_t(N::Dice(0, 300'000)));
        turn % 5 ? UserData::SaveDataImmediately(onEnd) : UserData::SaveServerAll(onEnd);
        while (!saved) Stage::I().Step();
        // A failed save is not reported, so the parent does not demand its turn at the next start.
        if (*saved) Tell("saved", turn);
    }
}

TEST_F(KilledGame, NeverLosesAFinishedSave)
{
    const QTemporaryDir folder;
    QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
    environment.insert(FolderKey, folder.path());
    int last = 0;  // the last finished save
    for (int start = 0; start < 12; ++start) {
        SCOPED_TRACE(testing::Message() << "start " << start);
        QProcess game;
        bool found = false;
        const auto listen = [&] {
            while (game.canReadLine()) {
                const QList<QByteArray> words = game.readLine().trimmed().split(' ');
                const int turn = words.last().toInt();
                if (words.first() == "found" || words.first() == "torn") {
                    found = true;
                    EXPECT_EQ(words.first(), "found");
                    // May be greater: the kill can fall between a finished save and its report.
                    // What was found then becomes the new lower bound.
                    EXPECT_GE(turn, last);
                    last = turn;
                }
                if (words.first() == "saved") last = turn;
            }
        };
        game.setProcessEnvironment(environment);
        // The child's case is disabled to keep it out of ordinary runs, where it would never end,
        // so it has to be asked for by flag and by name.
        game.start(QCoreApplication::applicationFilePath(),
            {"--gtest_also_run_disabled_tests", "--gtest_filter=KilledGame.DISABLED_PlaysUntilKilled"});
        const int goal = last + N::Dice(1, 12);
        while ((!found || last < goal) && game.waitForReadyRead(GameProcess::Patience)) listen();
        // Without this pause the kill would mostly follow right after a report. Up to 20
        // milliseconds let it fall anywhere within the next saves.
        QThread::usleep(ulong(N::Dice(0, 20'000)));
        game.kill();
        game.waitForFinished();
        // Reads what was still in the pipe at the kill; a "saved" missed here would make the next
        // check too mild.
        listen();
        ASSERT_TRUE(found) << game.readAllStandardError().toStdString();
    }
    // Temporary files of interrupted saves may not pile up over the twelve kills.
    const QStringList files = QDir(folder.path()).entryList(QDir::Files);
    EXPECT_LE(files.size(), 16) << "left behind among its 16 files: " << files.join(' ').toStdString();
}

/*
 * Lets the game play by itself, ends it at chosen states, by signals or by killing the built
 * program, and checks that the next start loses nothing and pays nothing twice. The figures of the
 * last finished save are compared on the spot or handed to an audit. The audit launches the game
 * on the saved folder, compares the figures, balances the books on adventurers and rewards, and
 * sends the first adventurer down again. The auto test switch and the time scale belong to the
 * whole process, so tests switch them off before an audit and the teardown resets them.
 */
#include "Belongings.h"
#include "BrackwellInitializer.h"
#include "EndWatch.h"
#include "Run.h"
#include "WalkedGame.h"
#include "operators/GameProcess.h"
#include <QDirIterator>
#include <QRandomGenerator>
#include <csignal>

namespace {

using Key = UserData::ANALYTICS_KEY;
using Figures = QMap<QString, double>;

StoredUserData2 &Save() { return *UserData::ThisData(); }

// All that only ever grows.
Figures FiguresOf(StoredUserData2 &save)
{
    // A balance would fall with each purchase, so gains and uses are taken apart: 10 gained and 4
    // used give the figures 10 and 4, and a later save may undercut neither.
    Figures figures{{"soulstones gained", save.Soulstone.gain}, {"soulstones used", save.Soulstone.used},
        {"fragments gained", save.FlagOfDeath.gain}, {"shards gained", save.GoldenShard.gain},
        {"gifts", save.GiftBox.size()}, {"seconds played", save.FreeVals["PlaySec"].gain}};
    // The analytics keep their own keys, which is why audited["PLAYNUM"] can be read further down.
    for (const auto &[name, value] : save.Analytics.Values) figures[name] = value;
    return figures;
}

// Without a save file these are the figures of an empty profile, which a later save meets easily.
Figures FinishedIn(const QDir &data) { return FiguresOf(*WalkedGame::LastFinishedSave(data)); }

// Everybody who was hired is on the roster or was counted as dead, once. Copies for versus aren't hired.
void ExpectEveryAdventurerOnce()
{
    // Begins with the dead and adds the living. With a PLAYNUM of 5, of which 2 were runs in
    // versus, 3 hired dead remain; one adventurer on the roster makes 4, and ChallengedCount must
    // say the same.
    double hired = UserData::GetAnalyticsValue(Key::PLAYNUM);
    for (const ExMasterData *dungeon : Masters::GetAll("dungeon"))
        if (dungeon->ForVersus()) hired -= Save().Analytics.GetValue("DIFFNUM-" + dungeon->ID);
    for (const auto &chara : Save().Charas) {
        hired += !chara->ThisDungeon()->ForVersus();
        EXPECT_LE(std::ranges::count(chara->CharaLogs, 1, &StoredCharaData::StoredCharaLogRowData::EventKey), 1)
            << "slain twice";
    }
    EXPECT_EQ(hired, UserData::FreeVal("ChallengedCount"));
}

// The game that plays by itself never opens the gift box, which so keeps every reward that a mission has paid.
void ExpectEveryRewardOnce()
{
    for (const ExMasterData *mission : Masters::GetAll("mission")) {
        if (mission->ParentID() != "Main") continue;
        const auto paid = std::ranges::count(Save().GiftBox, mission->ID, &GiftData::openkey);
        // The cast drops the remainder: 23 kills at a need of 10 make 2 rewards due.
        const int due = int(UserData::GetAnalyticsValue(Key::KILLTOTAL) / mission->NeedTriggerValue());
        // The bool counts as 0 or 1, so a gift without an entry in Finished fails just as an entry
        // without its gift does. Of the repeatable missions only those for killed monsters are
        // checked, since their due follows from KILLTOTAL.
        if (!mission->Repeatable())
            EXPECT_EQ(paid, Save().Missions.Finished.contains(mission->ID)) << qPrintable(mission->ID);
        else if (mission->TriggerKey() == "Kill-Monster") EXPECT_EQ(paid, due) << qPrintable(mission->ID);
    }
}

// The settlement of a fight ends with a blank line in its log.
bool StandsOverASettledFoe(const StoredCharaData &run)
{
    // An empty log gives a null entry here, hence the test of newest before IsBlank is read.
    const auto newest = run.BattleLogList.value(0);
    return run.CurrentEnemyBattler && run.CurrentEnemyBattler->IsDead() && newest && newest->IsBlank;
}

// SIGKILL isn't among them, as no program can catch it and save.
constexpr int EndSignals[] = {SIGTERM, SIGINT, SIGHUP};

// The game plays by itself and is ended without warning, again and again. After each end the save is audited.
class KilledPlay : public WalkedGame {
protected:
    void TearDown() override
    {
        // A failed assertion can leave a test while the game still plays by itself, so this is
        // switched off here too, before the base class tears down.
        BrackwellInitializer::UseAutoTest = false;
        WalkedGame::TearDown();
        ServerTimeManager::ResetTotalTimeScale();
    }

    void Audit(const Figures &finished)
    {
        ASSERT_TRUE(Launch()) << walker.Trail();
        const Figures found = FiguresOf(Save());
        // In the first audit audited is still empty and adds no check. A name that is missing from
        // found counts as 0 and so fails against a positive value.
        for (const Figures &before : {finished, audited})
            for (const auto &[name, value] : before.asKeyValueRange())
                EXPECT_GE(found.value(name), value) << "a finished save is lost: " << qPrintable(name);
        // Taken before the run goes on: what the audit earns after this may lie in a copy that is
        // thrown away, and the next audit mustn't ask for it.
        audited = found;
        ExpectEveryAdventurerOnce();
        ExpectEveryRewardOnce();
        if (Save().Charas.isEmpty()) return;

        // A run may have been saved just before something is paid. Once that is saved, going on pays nothing.
        for (int resumed = 0; resumed < 2; ++resumed) {
            ASSERT_TRUE(EnterTown()) << walker.Trail();
            const std::string owned = Belongings();
            // Both are read before the run resumes. With a KILLTOTAL of 12 and a settled foe, a 13
            // after going down means that the same fight was counted again.
            const bool wasPaid = StandsOverASettledFoe(*Save().Charas.first());
            const double won = UserData::GetAnalyticsValue(Key::KILLTOTAL);
            ASSERT_TRUE(SendDown(Save().Charas.first())) << walker.Trail();
            ASSERT_FALSE(wasPaid && UserData::GetAnalyticsValue(Key::KILLTOTAL) > won) << "a fight was won twice";
            ++resumedIn[State()];
            if (Belongings() == owned || State() == "SelectPAct") return;
            // The first pass may still pay what was owed; that is saved and loaded anew. On the
            // second pass resumed is 1, so another difference fails here.
            ASSERT_EQ(resumed, 0) << "paid again:\n" << owned << "\n\n" << Belongings() << walker.Trail();
            UserData::SaveDataImmediately();
            ASSERT_TRUE(Launch()) << walker.Trail();
        }
    }

    // The audit plays on, so it gets a copy: the program itself must meet what the kill has left.
    void TakeCopyOf(const QDir &data)
    {
        // The order matters: the game goes before its service, both go before the folder is wiped,
        // and the new service is made only when the copied files are in place.
        Quit();
        service.reset();
        QDir(folder).removeRecursively();
        for (QDirIterator files(data.path(), QDir::Files | QDir::Hidden, QDirIterator::Subdirectories);
             files.hasNext();) {
            const QString file = files.next(), copy = folder.filePath(data.relativeFilePath(file));
            // QFile::copy makes no folders, so that of data/a/b has to exist before the file is
            // copied to it.
            folder.mkpath(QFileInfo(copy).path());
            ASSERT_TRUE(QFile::copy(file, copy));
        }
        // A source without files would leave no folder at all after the removal above.
        folder.mkpath(folder.path());
        service = std::make_unique<GameService>();
    }

    Figures audited;
    QMap<QString, int> resumedIn;  // by the state in which the run then waited
};

TEST_F(KilledPlay, RightAfterTheMinutesSaveWhereverThatFalls)
{
    // The moments share one folder, so each goes on from what the audit before it has left.
    const struct {
        const char *State;
        bool IsDoomed = false;
    } moments[] = {{"RoomEvent"}, {"TurnEnd"}, {"BattleEnd"}, {"BattleEnd", true}, {"GameOver", true}, {"BattleEnd"}};
    for (const auto &moment : moments) {
        SCOPED_TRACE(moment.State);
        BrackwellInitializer::UseAutoTest = true;
        Start();
        const auto hasCome = [&] {
            // Runs at each check of the condition. Without health the adventurer loses the fight,
            // and the wanted state is reached through a death.
            if (moment.IsDoomed && State() == "TurnEnd") Run::CurrentChara->CharaBattler->SetHP(0);
            return State() == moment.State;
        };
        ASSERT_TRUE(Stage::I().StepUntil(hasCome, 600));
        UserData::SaveIfCan();
        BrackwellInitializer::UseAutoTest = false;
        ServerTimeManager::ResetTotalTimeScale();
        Audit(FinishedIn(folder));
        // An assertion inside Audit returns from Audit only, so the loop has to be stopped here.
        ASSERT_FALSE(HasFailure());
    }
    EXPECT_GT(audited["PLAYNUM"], 0) << "nobody died, which proves little";
}

TEST_F(KilledPlay, ASignalSavesWhatTheMinutesSaveDoesNotHave)
{
    for (const int signal : EndSignals) {
        SCOPED_TRACE(strsignal(signal));
        BrackwellInitializer::UseAutoTest = true;
        Start();
        ASSERT_TRUE(Stage::I().StepUntil([] { return State() == "RoomEvent"; }, 600));
        // Changes the profile in memory: after 100 gained, the finished save must show at least
        // 107 once the signal was handled.
        Save().Soulstone.gain += 7;
        UserData::SaveData();
        const Figures owned = FiguresOf(Save());
        std::signal(signal, SIG_DFL);  // whatever the shell has set
        // Made after the default action is set, which would otherwise replace whatever handling
        // the watch sets up.
        const EndWatch watch;
        // The second signal arrives before the loop has dealt with the first, and it mustn't end
        // the process either. The loop then has to return 0 before the file is read.
        std::raise(signal);
        std::raise(signal);
        EXPECT_EQ(Stage::I().Loop(), 0);
        const Figures found = FinishedIn(folder);
        for (const auto &[name, value] : owned.asKeyValueRange())
            EXPECT_GE(found.value(name), value) << qPrintable(name);
    }
}

TEST_F(KilledPlay, TheNextOneGoesDownAlsoWhenAReviewIsDue)
{
    BrackwellInitializer::UseAutoTest = true;
    Start();
    ASSERT_TRUE(Stage::I().StepUntil([] { return State() == "RoomEvent"; }, 600));
    UserData::GainSoulstone(1000);
    const auto hasBuriedTwo = [] {
        // Every fight is lost at its first TurnEnd. The second death proves that another
        // adventurer went down after the first had died.
        if (State() == "TurnEnd") Run::CurrentChara->CharaBattler->SetHP(0);
        return UserData::GetAnalyticsValue(Key::PLAYNUM) >= 2;
    };
    EXPECT_TRUE(Stage::I().StepUntil(hasBuriedTwo, 600)) << State().toStdString();
}

// By hand, with tools/kill-play: where a kill strikes is up to the machine.
TEST_F(KilledPlay, DISABLED_TheBuiltProgramAtRandomMoments)
{
    // Without the variable this is 0: the loop is passed over and the last checks compare 0 with
    // 0.
    const int kills = qEnvironmentVariableIntValue("CINDERVAULTS_KILLS");
    QTemporaryDir data;
    int signalled = 0, savedAtOnce = 0;  // when nothing has changed, there is nothing to save
    for (const int signal : EndSignals) std::signal(signal, SIG_DFL);  // which the game inherits
    for (int kill = 1; kill <= kills && !HasFailure(); ++kill) {
        SCOPED_TRACE(kill);
        Figures finished;
        {
            // The inner block ends this object's life before its folder is copied; finished is
            // declared outside to outlive it.
            GameProcess game({"--headless", "--auto-test", "--data", data.path()}, GameProcess::TypedLog);
            const auto endsWithin = [&](int most) {
                return game.waitForFinished(QRandomGenerator::global()->bounded(most));
            };
            const double played = FinishedIn(data.path()).value("seconds played");
            // With 120 seconds played at the start, this waits until a finished save shows more
            // than 130 or the game has ended.
            if (kill % 5)  // the others meet the start, however long that takes
                while (FinishedIn(data.path()).value("seconds played") <= played + 10 && !endsWithin(100)) {}
            EXPECT_FALSE(game.state() == QProcess::NotRunning || endsWithin(1500)) << "it ended by itself";
            // Read before the signal. A save that is finished in between can only have grown, and
            // the audit asks for no more than at least these figures.
            finished = FinishedIn(data.path());
            // Odd kills use SIGKILL, even ones take turns: kill 2 has index 1 and sends SIGINT,
            // kill 4 SIGHUP, kill 6 SIGTERM.
            const int signal = kill % 2 ? SIGKILL : EndSignals[kill / 2 % std::size(EndSignals)];
            const QDateTime end = QDateTime::currentDateTime();
            ::kill(pid_t(game.processId()), signal);
            EXPECT_TRUE(game.waitForFinished(GameProcess::Patience));
            const bool mayDie = signal == SIGKILL || kill % 5 == 0;  // or right at the start, with nothing to save yet
            // An end by the signal itself shows as an exit code equal to its number. Kill 2 must
            // give 0, while kill 10 may also give 1, the number of SIGHUP.
            EXPECT_TRUE(game.exitCode() == 0 || (mayDie && game.exitCode() == signal)) << strsignal(game.exitCode());
            EXPECT_EQ(game.Failures(), "");
            signalled += signal != SIGKILL;
            savedAtOnce += signal != SIGKILL && QFileInfo(data.filePath(UserData::SAVE_FILE)).lastModified() > end;
        }
        // The built program ran by the real clock, so the service that is made next gets the same
        // time.
        utc = double(QDateTime::currentSecsSinceEpoch());
        TakeCopyOf(data.path());
        Audit(finished);
        if (kill % 10 == 0 || kill == kills)
            qInfo() << kill << "kills;" << audited["PLAYNUM"] << "deaths," << audited["KILLTOTAL"] << "fights won,"
                    << audited["gifts"] << "rewards; runs went on in" << resumedIn;
    }
    // Half is rounded down: of 7 games asked to end, 3 must have written their file after the
    // signal.
    EXPECT_GE(savedAtOnce, signalled / 2) << "of " << signalled << " games that were asked to end";
    data.setAutoRemove(!HasFailure());
    EXPECT_FALSE(HasFailure()) << "the data folder is kept: " << qPrintable(data.path());
}

}  // namespace

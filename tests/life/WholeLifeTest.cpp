#include "StoredUserData2.h"
#include "app/StartedGame.h"
#include "operators/GameProcess.h"
#include <QSqlQuery>

// The built program, from an empty folder on, playing by itself.
class WholeLife : public StartedGame {
protected:
    void SetUp() override {}  // the folder's server is the program's

    void PlayRuns(int runs, int seed)
    {
        GameProcess game({"--headless", "--auto-test", "--data", folder.path(), "--seed", QString::number(seed),
                             "--until", "town:" + QString::number(runs + 1)},
            GameProcess::TypedLog);
        ASSERT_TRUE(game.waitForFinished(3 * GameProcess::Patience)) << "awaiting the end of " << runs << " runs";
        ASSERT_EQ(game.Status(), 0) << game.readAllStandardError().toStdString();
        EXPECT_EQ(game.Failures(), "");
    }
    double RankedScore(const QString &player, const QString &category) const
    {
        constexpr auto name = "what the server kept";
        QSqlDatabase server = QSqlDatabase::contains(name) ? QSqlDatabase::database(name, false)
                                                           : QSqlDatabase::addDatabase("QSQLITE", name);
        server.setDatabaseName(folder.filePath("server.db"));
        EXPECT_TRUE(server.open());
        QSqlQuery query(server);
        query.prepare("SELECT score FROM records WHERE poster = ? AND category = ?");
        query.addBindValue(player);
        query.addBindValue(category);
        return query.exec() && query.next() ? query.value(0).toDouble() : -1;
    }
};

TEST_F(WholeLife, AdventurersDieOneAfterAnotherAcrossARestartAndStandInTheRanking)
{
    ASSERT_TRUE(folder.isEmpty());
    ASSERT_NO_FATAL_FAILURE(PlayRuns(2, 1));
    ASSERT_NO_FATAL_FAILURE(PlayRuns(1, 2));

    StartedGame::SetUp();
    Start();
    ArriveAtTitle();
    EXPECT_EQ(UserData::GetAnalyticsValue(UserData::ANALYTICS_KEY::PLAYNUM), 3);
    // Who comes deep may leave a copy for versus, which nobody has hired.
    EXPECT_GT(UserData::FreeVal("ChallengedCount"), 0);
    for (const auto &waiting : UserData::ThisData()->Charas) EXPECT_TRUE(waiting->ThisDungeon()->ForVersus());

    // A ranking keeps the best of each player: overall, and with each job.
    const QString total = DeployManager::Values.ScoreKey;
    const double best = UserData::GetFreeValue("BestScore");
    EXPECT_GT(best, 0);
    EXPECT_NEAR(RankedScore(UserData::UserID(), total), best, 1);
    double buried = 0;
    for (const ExMasterData *job : Masters::GetAllWithTag("job", "Ranking")) {
        const double runs = UserData::GetAnalyticsJobValue(job->ID, UserData::ANALYTICS_KEY::PLAYNUM);
        if (runs == 0) continue;
        buried += runs;
        EXPECT_NEAR(RankedScore(UserData::UserID(), total + '.' + job->ID),
            UserData::FreeVal("BestScore" + total + job->ID), 1);
    }
    EXPECT_EQ(buried, 3);
}

#include "StoredUserData2.h"
#include "app/StartedGame.h"
#include <QCoreApplication>
#include <QProcess>
#include <QSqlQuery>

// The built program, from an empty folder on, playing by itself.
class WholeLife : public StartedGame {
protected:
    void SetUp() override {}  // the folder's server is the program's

    void PlayRuns(int runs, int seed)
    {
        QProcess game;
        game.start(QCoreApplication::applicationDirPath() + "/cindervaults",
            {"--headless", "--auto-test", "--data", folder.path(), "--seed", QString::number(seed), "--until",
                "town:" + QString::number(runs + 1)});
        ASSERT_TRUE(game.waitForFinished(-1));
        ASSERT_TRUE(game.exitStatus() == QProcess::NormalExit && game.exitCode() == 0)
            << game.readAllStandardError().toStdString();
    }
    double RankedScore(const QString &player, const QString &category) const
    {
        QSqlDatabase server = QSqlDatabase::addDatabase("QSQLITE", "what the server kept");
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
    ASSERT_NO_FATAL_FAILURE(PlayRuns(2, 1));
    ASSERT_NO_FATAL_FAILURE(PlayRuns(1, 2));

    StartedGame::SetUp();
    Start();
    ArriveAtTitle();
    EXPECT_EQ(UserData::GetAnalyticsValue(UserData::ANALYTICS_KEY::PLAYNUM), 3);
    EXPECT_TRUE(UserData::ThisData()->Charas.isEmpty());
    const double best = UserData::GetFreeValue("BestScore");
    EXPECT_GT(best, 0);
    EXPECT_NEAR(RankedScore(UserData::UserID(), DeployManager::Values.ScoreKey), best, 1);
}

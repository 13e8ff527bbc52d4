#include "FreshMachine.h"
#include "operators/GameProcess.h"
#include <QDirIterator>
#include <csignal>
#include <gtest/gtest.h>
#include <sys/wait.h>

using Files = QMap<QString, QByteArray>;

static Files ContentOf(const QTemporaryDir &data)
{
    Files files;
    for (QDirIterator each(data.path(), QDir::Files | QDir::Hidden); each.hasNext();) {
        QFile file(each.next());
        if (file.open(QFile::ReadOnly)) files[file.fileName()] = file.readAll();
    }
    return files;
}

TEST(BuiltGame, NobodyElseCanReadWhatItSaves)
{
    const QTemporaryDir place;
    const QDir data(place.filePath("new/folder"));
    const auto starts = [&] {
        return GameProcess({"--headless", "--data", data.path(), "--until", "title"}, {}).Status() == 0;
    };
    constexpr QFile::Permissions others = QFile::ReadGroup | QFile::ReadOther;
    ASSERT_TRUE(starts());
    EXPECT_FALSE(QFileInfo(data.path()).permissions() & others);
    const QFileInfoList files = data.entryInfoList(QDir::Files);
    for (const QFileInfo &file : files) EXPECT_FALSE(file.permissions() & others) << qPrintable(file.fileName());

    // As an older game has left them.
    for (const QFileInfo &file : files) QFile::setPermissions(file.filePath(), file.permissions() | others);
    ASSERT_TRUE(starts());
    for (const char *name : {"preferences", "server.db"})
        EXPECT_FALSE(QFileInfo(data.filePath(name)).permissions() & others) << name;
}

// As another user's after a start by sudo. Also root can't read a folder as a file.
TEST(BuiltGame, ASaveThatCannotBeReadIsNamedAndNothingChanges)
{
    const QTemporaryDir data;
    const QStringList toTitle{"--headless", "--data", data.path(), "--until", "title"};
    ASSERT_TRUE(QDir(data.path()).mkdir("LocalBackup_3"));
    ASSERT_EQ(GameProcess(toTitle, {}).Status(), 0) << "a backup doesn't keep anybody from playing";
    const QString save = data.filePath("Uyo0laYc");
    ASSERT_TRUE(QDir().mkdir(save));
    const Files before = ContentOf(data);
    GameProcess next(toTitle, {});
    EXPECT_EQ(next.Status(), 1);
    EXPECT_TRUE(next.readAllStandardError().contains(QFile::encodeName(save)));
    EXPECT_EQ(ContentOf(data), before);
    EXPECT_TRUE(QFileInfo(save).isDir());

    GameProcess withoutDrive({"--headless", "--data", "/proc/drive/game", "--until", "title"}, {});
    EXPECT_EQ(withoutDrive.Status(), 1);
    EXPECT_TRUE(withoutDrive.readAllStandardError().contains("no folder /proc/drive/game"));
}

TEST(TwoGames, TheSecondOneOnAFolderSaysSoAndChangesNothing)
{
    const QTemporaryDir data, temporary;
    const QStringList onData{"--data", data.path()};
    GameProcess first(onData + QStringList("--headless"), {{"TMPDIR", temporary.path()}});
    ASSERT_TRUE(first.RunsUntil([&] { return QFile::exists(data.filePath("preferences")); })) << "its first file";
    ::kill(pid_t(first.processId()), SIGSTOP);  // asleep, it keeps its folder
    siginfo_t asleep;                           // not at once: what it is just writing is still written
    ASSERT_EQ(::waitid(P_PID, id_t(first.processId()), &asleep, WSTOPPED | __WALL), 0);

    const Files before = ContentOf(data);
    const QMap<QString, QString> window{
        {"QT_QPA_PLATFORM", "offscreen"}, {"QT_QUICK_BACKEND", "software"}, {"LC_ALL", "C"}};
    for (const char *how : {"--headless --until title", "--until picture"}) {
        SCOPED_TRACE(how);
        GameProcess second(onData + QString(how).split(' '), window);
        EXPECT_EQ(second.Status(), 1);
        EXPECT_TRUE(second.readAllStandardError().contains("The game is running somewhere else"));
    }
    EXPECT_EQ(ContentOf(data), before);

    first.kill();
    first.waitForFinished();
    EXPECT_TRUE(QDir(temporary.path()).isEmpty()) << "a killed game leaves nothing behind";
    EXPECT_EQ(GameProcess(onData + QStringList{"--headless", "--until", "title"}, {}).Status(), 0)
        << "it is free again";
}

#include "SaveCopy.h"
#include "StoreFile.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "Zip.h"
#include "operators/GameProcess.h"
#include <QTemporaryDir>
#include <gtest/gtest.h>

static bool Holds(const QString &file, const char *words)
{
    QFile log(file);
    return log.open(QFile::ReadOnly) && log.readAll().contains(words);
}

// The built program in a window, on a display of its own that is then killed.
TEST(LostDisplay, TheGameSavesAndEnds)
{
    const QTemporaryDir data;
    GameProcess display({"-displayfd", "1", "-screen", "0", "450x800x24"}, {}, "Xvfb");
    while (!display.canReadLine()) ASSERT_TRUE(display.waitForReadyRead(GameProcess::Patience));
    GameProcess game(
        {"--auto-test", "--data", data.path()}, {{"DISPLAY", ':' + display.readLine().trimmed()},
                                                    {"QT_QPA_PLATFORM", "xcb"}, {"QT_QUICK_BACKEND", "software"}});
    ASSERT_TRUE(game.RunsUntil([&] { return Holds(data.filePath("analytics.jsonl"), "\"Challenge\""); }))
        << "the first adventurer has gone down";
    display.terminate();
    EXPECT_EQ(game.Status(), 1) << game.readAllStandardError().toStdString();

    const QByteArray packed = StoreFile::Read(data.filePath(UserData::SAVE_FILE))[UserData::SAVE_FILE];
    EXPECT_EQ(SaveCopy(Zip::Unpack(QByteArray::fromBase64(packed))).Data()->Charas.size(), 1) << "who just went down";
}

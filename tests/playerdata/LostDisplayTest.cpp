/*
 * Runs the built program as a process of its own and checks how it behaves when its display is
 * taken away, when there is none, and when no graphics hardware can be used. Each case adjusts the
 * environment in settings, starts the game on a fresh data folder and judges its exit status, its
 * error output or the save it left.
 */
#include "SaveCopy.h"
#include "StoreFile.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "Zip.h"
#include "operators/GameProcess.h"
#include <QTemporaryDir>
#include <gtest/gtest.h>

// Returns false while the log does not exist yet, so it can be asked again and again.
static bool Holds(const QString &file, const char *words)
{
    QFile log(file);
    return log.open(QFile::ReadOnly) && log.readAll().contains(words);
}

// The built program in a window, on a display of its own.
class OnDisplay : public testing::Test {
protected:
    // Must stay before settings, whose initializer reads its name.
    GameDisplay display;
    QMap<QString, QString> settings{
        {"DISPLAY", display.Name}, {"QT_QPA_PLATFORM", "xcb"}, {"QT_QUICK_BACKEND", "software"}};
    const QTemporaryDir data;
};

TEST_F(OnDisplay, TheGameSavesAndEndsWhenItIsLost)
{
    GameProcess game({"--auto-test", "--data", data.path()}, settings);
    ASSERT_TRUE(game.RunsUntil([&] { return Holds(data.filePath("analytics.jsonl"), "\"Challenge\""); }))
        << "the first adventurer has gone down";
    display.terminate();
    EXPECT_EQ(game.Status(), 1) << game.readAllStandardError().toStdString();

    // Unpacks the save directly, without starting a game that might repair it.
    const QByteArray packed = StoreFile::Read(data.filePath(UserData::SAVE_FILE))[UserData::SAVE_FILE];
    EXPECT_EQ(SaveCopy(Zip::Unpack(QByteArray::fromBase64(packed))).Data()->Charas.size(), 1) << "who just went down";
}

TEST_F(OnDisplay, WithoutOneTheGameSaysWhereToStartIt)
{
    settings["DISPLAY"] = settings["WAYLAND_DISPLAY"] = settings["QT_QPA_PLATFORM"] = "";
    GameProcess game({"--data", data.path()}, settings);
    EXPECT_EQ(game.Status(), 1);
    const QByteArray said = game.readAllStandardError();
    EXPECT_TRUE(said.contains("could not connect to display")) << "Qt's reason";
    EXPECT_TRUE(said.endsWith("\nNo window can be opened here. Start the game on a desktop, without sudo.\n"))
        << said.toStdString();
}

TEST_F(OnDisplay, TheGameStartsWithoutGraphicsHardware)
{
    // Takes back the software setting of the fixture, so the program itself has to find a way to
    // draw.
    settings.insert({{"QT_QUICK_BACKEND", ""}, {"QT_XCB_GL_INTEGRATION", "none"}});
    settings["ASAN_OPTIONS"] = "detect_leaks=0";  // the search itself crashes at times: in 3 of 120 such games
    GameProcess game({"--data", data.path(), "--until", "title"}, settings);
    EXPECT_EQ(game.Status(), 0) << game.readAllStandardError().toStdString();
}

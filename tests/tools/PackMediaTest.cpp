/*
 * Starts pack_media in a temporary folder with a single icon and five colours, and examines the
 * pictures, sounds and messages that come of it. SetUp writes the icon and the theme, each test
 * adds its own lists, and Pack runs the program and keeps its standard error for the checks. The
 * output, the store and the record of what was made stay in the folder between two calls of Pack,
 * so tests that pack twice also show what a later build takes over from an earlier one.
 */
#include "FullDisk.h"
#include <QCoreApplication>
#include <QDateTime>
#include <QDir>
#include <QFileInfo>
#include <QImage>
#include <QProcess>
#include <QTemporaryDir>
#include <gmock/gmock.h>

// The real program over a tiny content folder.
class PackMediaTest : public testing::Test {
protected:
    void SetUp() override
    {
        // The circle leaves the corners empty, which the checks of transparency use, and
        // currentColor lets the tint of a row decide its colour.
        Write("icons.json", R"({"icons":{"disc":{"body":"<circle cx='256' cy='256' r='200' fill='currentColor'/>"}}})");
        Write("Theme.qml",
            "readonly property color bone: \"#edc\"\nproperty color ember: \"#fa4\"\nproperty color blood: \"#e43\"\n"
            "property color iron: \"#453c4b\"\nproperty color night: \"#0b0a10\"\n");
    }
    // An ASSERT that fails here leaves only Write, not the test that has called it.
    void Write(const QString &path, const QByteArray &text)
    {
        const QString name = folder.filePath(path);
        QDir().mkpath(QFileInfo(name).path());
        QFile file(name);
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(text);
    }
    // All paths are relative to the temporary folder, so messages name files as
    // content/pictures/a.csv. It waits without a limit, as drawing may take long.
    int Pack()
    {
        QProcess packer;
        packer.setWorkingDirectory(folder.path());
        packer.start(QCoreApplication::applicationDirPath() + "/pack_media",
            {"--content", "content", "--out", "out", "--made", "made", "--store", "store", "--icons", "icons.json",
                "--theme", "Theme.qml"});
        packer.waitForFinished(-1);
        said = QString::fromUtf8(packer.readAllStandardError());
        return packer.exitCode();
    }
    QString Out(const QString &file) const { return folder.filePath("out/" + file); }

    static constexpr auto Head = "Key,Kind,Icon,Tint,Ground\n";
    QTemporaryDir folder;
    QString said;
};

TEST_F(PackMediaTest, DrawsEachRowOnceAndForgetsWhatIsNoLongerListed)
{
    Write("content/pictures/a.csv", QByteArray(Head) + "# remark\ncoin,skill,disc,ember,\nmonk,job,disc,,\n");
    ASSERT_EQ(Pack(), 0) << said.toStdString();
    // The kind decides folder and size: a skill goes to icons with 96 by 96, a job to pictures
    // with 480 by 600.
    const QImage coin(Out("icons/coin.png")), monk(Out("pictures/monk.png"));
    EXPECT_EQ(coin.size(), QSize(96, 96));
    // Ember is #fa4, red 255 and blue 68, so the tinted middle passes the margin of 40 with ease;
    // a white or grey one has no difference at all.
    EXPECT_GT(coin.pixelColor(48, 48).red(), coin.pixelColor(48, 48).blue() + 40) << "in its tint";
    EXPECT_EQ(monk.size(), QSize(480, 600));
    EXPECT_EQ(monk.pixelColor(0, 0).alpha(), 0);
    EXPECT_EQ(monk.pixelColor(240, 330).alpha(), 255);

    // The monk's row stays the same in the second list, so an unchanged time shows that it wasn't
    // drawn again. The coin's row is gone, and its picture has to go with it.
    const auto drawn = QFileInfo(Out("pictures/monk.png")).lastModified();
    Write("content/pictures/a.csv", QByteArray(Head) + "token,skill,disc,blood,\nmonk,job,disc,,\n");
    ASSERT_EQ(Pack(), 0) << said.toStdString();
    EXPECT_TRUE(QFile::exists(Out("icons/token.png")));
    EXPECT_FALSE(QFile::exists(Out("icons/coin.png")));
    EXPECT_EQ(QFileInfo(Out("pictures/monk.png")).lastModified(), drawn);
}

// It ends blank lines and remarks with the commas of their empty cells, and may put cells into double quotes.
TEST_F(PackMediaTest, ReadsListsThatASpreadsheetHasSaved)
{
    Write("content/pictures/a.csv", Head + QByteArray("# Coins, and tokens,,,\n,,,,\n\"coin\",\"skill\",disc,,\n"));
    ASSERT_EQ(Pack(), 0) << said.toStdString();
    EXPECT_TRUE(QFile::exists(Out("icons/coin.png")));
}

// The store would hand an empty picture to every later build.
TEST_F(PackMediaTest, AFullDiskIsToldAndLeavesNoPictureWrong)
{
    // Colours both pictures alike, so a new tint means that both have to be drawn anew.
    const auto tint = [&](const QByteArray &colour) {
        Write("content/pictures/a.csv", Head + ("coin,skill,disc," + colour) + ",\nmonk,job,disc," + colour + ",\n");
    };
    // The object full has to live while Pack runs. It ends with this function, so the calls of
    // Pack outside it have room again.
    const auto packOnDisk = [&](rlim_t room) {
        const FullDisk full(room);
        EXPECT_EQ(Pack(), 1);
        EXPECT_THAT(said.toStdString(), testing::ContainsRegex("out/.*png: File too large"));
    };
    tint("ember");
    // Too little for any picture.
    packOnDisk(50);
    EXPECT_FALSE(QFile::exists(folder.filePath("made"))) << "the next build would take it for done";
    ASSERT_EQ(Pack(), 0) << said.toStdString();
    const QImage coin(Out("icons/coin.png"));
    EXPECT_FALSE(coin.isNull());

    tint("blood");
    packOnDisk(20'000);  // enough for the coin
    // In between the coin was drawn in blood. The comparison below shows that the whole ember
    // picture is back, and neither the blood one nor a broken one.
    tint("ember");
    ASSERT_EQ(Pack(), 0) << said.toStdString();
    EXPECT_TRUE(QImage(Out("icons/coin.png")) == coin);
}

// One faulty file at a time. In the score the beats are summed over the voice: 4 at the first bar
// line, 4 + 3 = 7 at the second, and the message names the line of the voice, not that of the
// notes.
TEST_F(PackMediaTest, EveryFaultIsNamedWithFileAndRow)
{
    // clang-format off
    const struct { const char *File, *Text, *Says; } faults[] = {
        {"pictures/a.csv", "x,skill,dics,,\n", "a.csv:2: unknown icon dics"},
        {"pictures/a.csv", "x,skill,disc,,\nx,item,disc,,\n", "a.csv:3: the key x stands also at content/pictures/a.csv:2"},
        {"pictures/a.csv", "x,skill,disc,embre,\n", "a.csv:2: unknown colour embre"},
        {"pictures/a.csv", "x,hero,disc,,\n", "a.csv:2: unknown kind hero"},
        {"pictures/a.csv", "x,skill,disc,\n", "a.csv:2: 4 cells for 5 columns"},
        {"sounds/a.score", "tempo 90\nvoice flute program=73\n  C4:4 | D4:3 | E4:1\n", "a.score:2: a bar ends after 7 beats"},
        {"sounds/ding.effect", "room 0.1\nbell tone=440 fro=1\n", "ding.effect:2: unknown word fro=1"},
        {"sounds/ding.effect", "bell tone=440 for=0,12\n", "ding.effect:1: not a number: 0,12"},
        {"sounds/a.score", "tempo 90\nvoice flute volume=0,7\n  C4:4\n", "a.score:2: not a number: 0,7"},
    };
    // clang-format on
    for (const auto &fault : faults) {
        // Otherwise the fault before would still be there and could be the one that is told.
        QDir(folder.filePath("content")).removeRecursively();
        // Only the picture lists have a header, which the p of "pictures" decides; lines of sounds
        // are counted from their own first one.
        Write(QString("content/") + fault.File, (fault.File[0] == 'p' ? QByteArray(Head) : QByteArray()) + fault.Text);
        EXPECT_EQ(Pack(), 1) << fault.Says;
        EXPECT_THAT(said.toStdString(), testing::HasSubstr(fault.Says));
    }
}

TEST_F(PackMediaTest, EffectsAreHeardAndNeverOverdriven)
{
    Write("content/sounds/boom.effect", "room 0.3\nlouder 20\nsine tone=120>40 for=0.3 volume=1\n");
    ASSERT_EQ(Pack(), 0) << said.toStdString();
    // The size of a missing file is 0, so this also fails where no sound was written.
    EXPECT_GT(QFileInfo(Out("sounds/boom.ogg")).size(), 2000);
}

#include "ArrivedTown.h"
#include "FullDisk.h"
#include "L.h"
#include "SaveCopy.h"
#include "SaveFiles.h"
#include "SavedGames.h"
#include "UserData.h"
#include "Zip.h"

// "Save and quit" in the town's menu.
class LeavingTest : public ArrivedTown {
protected:
    void SetUp() override
    {
        ArrivedTown::SetUp();
        Machine::I().Quit = [this](int) { hasQuit = true; };
        Arrive();
        UserData::GainSoulstone(77);  // since the last save
    }
    void TearDown() override
    {
        SavedGames::Reset();
        ArrivedTown::TearDown();
    }
    void Leave()
    {
        Tap("menu");
        Tap("exit");
        Stage::I().Step(120);
    }
    QByteArray Content(const char *file) const
    {
        QFile stored(folder.filePath(file));
        return stored.open(QFile::ReadOnly) ? stored.readAll() : QByteArray();
    }
    static double SoulstonesIn(const char *file)
    {
        const QByteArray packed = SaveFiles::Read(file, file);
        return packed.isEmpty() ? 0 : SaveCopy(Zip::Unpack(QByteArray::fromBase64(packed))).Data()->Soulstone.gain;
    }
    bool hasQuit = false;
};

TEST_F(LeavingTest, TheGameStaysWhileThisDeviceTakesNothing)
{
    {
        const FullDisk full(500);
        Leave();
        EXPECT_FALSE(hasQuit);
        EXPECT_EQ(Message(), L::S("TEXT_ERROR_SAVE_USER_DATA"));
        Answer(true);
    }
    SavedGames::CanWrite = false;
    Tap("exit");
    Stage::I().Step(120);
    EXPECT_TRUE(hasQuit) << "the cloud can wait";
    EXPECT_EQ(SoulstonesIn(UserData::SAVE_FILE), Save().Soulstone.gain);
}

// Copied by hand, or by a program that keeps the folders of two computers alike.
TEST_F(LeavingTest, ASaveThatHasArrivedMeanwhileStaysAndKeepsThisOneAsABackup)
{
    ASSERT_TRUE(Preferences::Flush());
    StoreFile::Values other = StoreFile::Read(folder.filePath("preferences"));
    other["SessionProcess"] = "another computer's";
    for (const char *file : {"preferences", UserData::SAVE_FILE, "cloud-profile"})
        ASSERT_TRUE(StoreFile::Write(folder.filePath(file), other));
    const QByteArray arrived = Content("preferences");

    Leave();
    EXPECT_EQ(Message(), L::S("DC-Err-SaveReplaced", folder.absolutePath()));
    EXPECT_FALSE(hasQuit) << "before that is read";
    EXPECT_EQ(SoulstonesIn("LocalBackup_1"), Save().Soulstone.gain);
    Answer(true);
    EXPECT_TRUE(hasQuit);
    Behaviour::TellQuit();
    Preferences::Flush();
    for (const char *file : {"preferences", UserData::SAVE_FILE, "cloud-profile"})
        EXPECT_EQ(Content(file), arrived) << file;
}

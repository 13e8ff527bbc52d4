/*
 * Saves to the device, the platform's cloud and the game's server, and checks which copies remain
 * when one of them fails. Play times serve as fingerprints: each test plays a certain number of
 * seconds and then looks for that number in the places. Failures are switched on through static
 * flags, a full disk or a count of failing server answers. The small helpers turn calls that
 * answer later into plain return values by stepping the stage until the answer is there.
 */
#include "DeployManager.h"
#include "FullDisk.h"
#include "GamesPlatform.h"
#include "LoadUserManager3.h"
#include "SaveFiles.h"
#include "SaveHelper.h"
#include "SavedGame.h"
#include "SavedGames.h"
#include "ServerTimeManager.h"
#include "Zip.h"

class RemoteCopies : public SavedGame {
protected:
    void TearDown() override
    {
        // These flags are static and would carry over into the next test.
        UserData::CanSave = DeployManager::DebugMode = false;
        SavedGame::TearDown();
    }
    static bool SaveAll()
    {
        return Answer([](const auto &OnEnd) { UserData::SaveServerAll(OnEnd); });
    }
    // Reads the cloud's file directly, past the code under test. -1 means that there is no file,
    // which a play time of 0 couldn't tell.
    static double InCloud()
    {
        const QByteArray packed = SaveFiles::Read("cloud-profile", "profile");
        return packed.isEmpty() ? -1 : double(SaveCopy(Zip::Unpack(packed)).Head().ThisPlaySec());
    }
    static bool IsOnDevice(double seconds)
    {
        return SaveHelper::ExistSave(UserData::SAVE_KEY2)
            && SaveCopy(SaveHelper::LoadData(UserData::SAVE_KEY2)).Head().ThisPlaySec() == seconds;
    }
    static SaveCopy FromServer(int retries = 0)
    {
        // Empty until the callback has run, which keeps "no answer yet" apart from "answered
        // without a copy".
        std::optional<SaveCopy> found;
        UserData::LoadServerAll(
            [&](bool ok, const SaveCopy &copy) {
                EXPECT_EQ(ok, bool(copy));
                found = copy;
            },
            retries);
        EXPECT_TRUE(Stage::I().StepUntil([&] { return found.has_value(); }, 30));
        return *found;
    }
};

TEST_F(RemoteCopies, ALongerPlayedCloudCopyIsKeptBeforeItIsReplaced)
{
    // The cloud has 5000 seconds and the device 4000. The save still replaces the cloud's copy,
    // but the longer one moves to BKU1 first.
    Put("PLT", 5000);
    Play(4000);
    EXPECT_TRUE(SaveAll());
    EXPECT_EQ(InCloud(), 4000);
    EXPECT_TRUE(IsOnDevice(4000));
    EXPECT_EQ(Played(Loader().GetPL().Data()), 4000);
    Load();
    EXPECT_EQ(Played(Loader().GetByKey("BKU1").Data()), 5000);

    SaveFiles::Replace("cloud-profile", "profile", "no save at all");
    EXPECT_TRUE(SaveAll()) << "what can't be read is replaced";
    EXPECT_EQ(InCloud(), 4000);
    // An unreadable copy isn't worth a backup place, so BKU2 stays empty.
    EXPECT_FALSE(Loader().GetByKey("BKU2"));
}

TEST_F(RemoteCopies, AFailedCloudSaveIsNoSaveButNothingIsLost)
{
    SavedGames::CanWrite = false;
    Play(70);
    EXPECT_FALSE(SaveAll());
    EXPECT_FALSE(IsOnDevice(70));
    // The failed save leaves CanSave on, and through it the quit that follows still writes the 70
    // seconds to the device.
    EXPECT_TRUE(UserData::CanSave);
    Behaviour::TellQuit();
    EXPECT_TRUE(IsOnDevice(70));

    SavedGames::CanOpen = false;  // the file that was open stays open
    GamesPlatform::SetAuthenticated(false);
    Play(80);
    EXPECT_TRUE(SaveAll()) << "signed out, this device is enough";
    EXPECT_TRUE(IsOnDevice(80));
}

TEST_F(RemoteCopies, TheServersCopyIsAskedForAgainOrGivenUp)
{
    EXPECT_FALSE(FromServer());
    Play(90);
    EXPECT_TRUE(Answer([](const auto &OnEnd) { UserData::SaveGSSWeb(OnEnd); }));
    EXPECT_EQ(Played(FromServer().Data()), 90);
    // A retry is one more attempt. Two failures use up the first try and one retry; with two
    // retries the third attempt gets through.
    for (const auto &[failures, retries, found] : {std::tuple{2, 1, false}, {2, 2, true}, {1, 0, false}}) {
        server->FailNext = failures;
        EXPECT_EQ(bool(FromServer(retries)), found) << failures << ' ' << retries;
        server->FailNext = 0;
    }
    // Cut-off JSON arrives but can't be read, and the error is kept under the place's name.
    PutText("GSS", "[1, 2");
    EXPECT_FALSE(FromServer());
    EXPECT_TRUE(Loader().LoadingErrors.Has("GSS"));
    PutText(
        "GSS", R"({"FreeVals":{"PlaySec":{"gain":900}},"Charas":[{})" + QByteArray(",{}").repeated(1'000'000) + "]}");
    EXPECT_FALSE(FromServer()) << "a million adventurers take 4 KB there, and 10 GB here";
}

TEST_F(RemoteCopies, ADailyBackupForEachDayOfTheMonth)
{
    // Sets the service's clock from a Japanese time, nine hours ahead of UTC, asks for the backup
    // and listens to what reaches the server. The result is the two digits after ".backup.", or
    // "none" if no backup was sent.
    const auto day = [&](const char *japanTime) {
        server->Listening = true;
        server->Heard.clear();
        ServerTimeManager::SetServerStartTime(DateTime::Parse(japanTime)->AddHours(-9).Marked(DateTime::Kind::Utc));
        UserData::PutAutoBackup();
        Stage::I().Step(5);
        for (const auto &message : server->Heard)
            if (const qsizetype at = message.Text.indexOf(".backup."); at > 0)
                return message.Text.mid(at + 8, 2).toStdString();
        return std::string("none");
    };
    // A backup's day begins at 05:00 in Japan, so 04:59 on the 8th still belongs to the 7th. The
    // next one may follow after 23 hours: 03:58 is a minute early, 04:00:01 is late enough.
    EXPECT_EQ(day("2026-01-08 04:59:00"), "07");
    EXPECT_EQ(day("2026-01-09 03:58:00"), "none") << "23 hours apart";
    EXPECT_EQ(day("2026-01-09 04:00:01"), "08");
    EXPECT_EQ(day("2027-01-20 12:00:00"), "20") << "the device's clock is a year ahead";
    EXPECT_EQ(day("2026-01-10 12:00:00"), "10") << "and set right";
    DeployManager::DebugMode = true;
    EXPECT_EQ(day("2026-01-09 05:00:00"), "09");
}

// The town's save button says how it went.
TEST_F(RemoteCopies, ASafeSaveNamesWhatFailed)
{
    const auto safely = [] {
        std::string said;
        // Makes a callback that notes its own word, so the word returned tells which of the four
        // outcomes was chosen.
        const auto say = [&](const char *what) { return [&said, what] { said = what; }; };
        LoadUserManager3::_DoSafeSave(say("saved"), say("only here"), say("only there"), say("failed"));
        EXPECT_TRUE(Stage::I().StepUntil([&] { return !said.empty(); }, 30));
        EXPECT_TRUE(UserData::PreparedForSave);
        return said;
    };
    EXPECT_EQ(safely(), "saved");
    SavedGames::CanWrite = false;
    EXPECT_EQ(safely(), "only here");
    {
        // The disk is full until the end of this block, and the cloud still refuses to write.
        // Signing out takes the cloud out of the reckoning, but the disk alone is still a failure.
        const FullDisk full(500);
        EXPECT_EQ(safely(), "failed");
        GamesPlatform::SetAuthenticated(false);
        EXPECT_EQ(safely(), "failed");
    }
    EXPECT_EQ(safely(), "saved") << "signed out, this device is enough";
    UserData::PreparedForSave = false;
}

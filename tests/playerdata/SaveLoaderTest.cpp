/*
 * Lets the game choose between copies of a profile in the preferences (PP2), a file (FS), the
 * platform's cloud (PLT) and the game's service (GSS), and checks what becomes of the others. A
 * test puts copies in their places, loads, and then looks at LoadedKey, the seconds played and the
 * backups BKU0 to BKU10. The seconds tell the copies apart, so each copy in a test usually gets
 * its own number. The data folder carries the state from one start to the next.
 */
#include "FullDisk.h"
#include "S.h"
#include "SaveDataMgrService.h"
#include "SaveFiles.h"
#include "SavedGame.h"
#include "SavedGames.h"
#include "UDL.h"
#include <QProcess>
#include <gmock/gmock.h>

using SaveLoader = SavedGame;

TEST_F(SaveLoader, TheLongestPlayedCopyWins)
{
    // A remote copy must be longer than both local ones, and a tie goes to PP2. With 300 in PP2,
    // 200 in FS and 500 in the cloud, the cloud wins and both local copies go into the ring, PP2
    // first, so that 200 is the newest there. When a local copy wins in these rows, the ring stays
    // empty.
    struct Case {
        double PP2, FS, PLT, GSS;  // seconds played; 0: no copy there
        bool IgnoresOthers;
        const char *Chosen;
        std::vector<double> Ring;  // newest first
    };
    // clang-format off
    const Case cases[] = {
        {300, 300, 0, 0, false, "PP2", {}},
        {300, 301, 0, 0, false, "FS", {}},
        {300, 200, 300, 300, false, "PP2", {}},
        {300, 200, 500, 400, false, "PLT", {200, 300}},
        {300, 200, 0, 500, false, "GSS", {200, 300}},
        {300, 0, 0, 500, false, "GSS", {300}},
        {300, 200, 500, 600, true, "PP2", {}},
        {0, 0, 0, 0, false, "NEW", {}},
    };
    // clang-format on
    for (const auto &[pp, fs, plt, gss, ignores, chosen, ring] : cases) {
        SCOPED_TRACE(
            testing::Message() << pp << ' ' << fs << ' ' << plt << ' ' << gss << (ignores ? " ignoring others" : ""));
        // The running server still needs its file. What earlier rows stored there does no harm:
        // without preferences the next start makes a new user id, and copies on the service are
        // kept by id.
        for (const QString &file : QDir(folder.path()).entryList(QDir::Files))
            if (file != "server.db") QFile::remove(folder.filePath(file));
        // This has to come before the copies are put, because the one for the service is stored
        // under the id and password of the current user.
        Restart();
        if (pp) Put("PP2", pp);
        if (fs) Put("FS", fs);
        if (plt) Put("PLT", plt, "cloud-user", "cloud-pass");
        if (gss) Put("GSS", gss);
        UDL::SetIgnoreAutoRestore(ignores);
        SaveDataMgrService::SetCurrentBKCode("the own");
        Load();

        EXPECT_EQ(Loader().LoadedKey, chosen);
        EXPECT_EQ(Played(), std::max({ignores ? 0 : std::max(plt, gss), pp, fs}));
        for (int i = 0; i < 10; ++i) {
            // Going through all ten places also shows that nothing lies behind the expected
            // backups.
            const SaveCopy backup = Loader().GetByKey("BKU" + QString::number(i + 1));
            ASSERT_EQ(bool(backup), i < int(ring.size())) << i;
            if (backup) EXPECT_EQ(Played(backup.Data()), ring[size_t(i)]);
        }
        EXPECT_EQ(UserData::UserID() == "cloud-user", QString(chosen) == "PLT");
        // The code was set for the own account, so it no longer counts once a cloud copy has
        // brought another account along.
        EXPECT_EQ(SaveDataMgrService::IsAlreadyPublishedBKCode(), QString(chosen) != "PLT");
    }
}

TEST_F(SaveLoader, AServerThatAlwaysWinsLeavesTheOwnSave)
{
    for (const char *place : {"PP2", "FS"}) Put(place, 5000);
    for (int start = 1; start <= 7; ++start) {
        // Each start offers more than the last one left: 2,000,000 beats the 1,000,060 that was
        // saved before.
        Put("GSS", 1'000'000 * start);
        Restart();
        Load();
        ASSERT_EQ(Loader().LoadedKey, "GSS");
        Play(Played() + 60);
        ASSERT_TRUE(Save());
    }
    EXPECT_EQ(Played(Loader().GetByKey("BKU0").Data()), 5000) << "what was only looked at doesn't replace it";
    // The seventh start took 7,000,000 and played 60 seconds. With these 3600 the profile stands
    // at 7,003,660, which is now enough to take the place of the 5000 in BKU0 when the server wins
    // again.
    Play(Played() + 3600);
    ASSERT_TRUE(Save());
    Put("GSS", 9'000'000);
    Restart();
    Load();
    EXPECT_NEAR(Played(Loader().GetByKey("BKU0").Data()), 7'003'660, 1) << "what was played does";
}

// The play data of the cloud copy is taken, but its user id only together with a password.
// TheLongestPlayedCopyWins has the case where both are there.
TEST_F(SaveLoader, ACloudCopyWithHalfAnAccountLeavesTheAccountAlone)
{
    const QString id = UserData::UserID();
    Put("PLT", 500, "cloud-user", "");
    Load();
    EXPECT_EQ(Loader().LoadedKey, "PLT");
    EXPECT_EQ(UserData::UserID(), id);
}

TEST_F(SaveLoader, ASilentPlaceIsWaitedForSixSeconds)
{
    Put("PP2", 300);
    Put("PLT", 500);
    // Opening and reading take eight seconds together, longer than the loader waits. With 60 steps
    // to a second, the checks below fall at 5, 6.5 and 9.5 seconds: still waiting, given up, and
    // arrived too late to be chosen.
    SavedGames::Delay = 4;  // for opening and again for reading
    Loader().StartLoadFirst();
    Stage::I().Step(5 * 60);
    EXPECT_FALSE(UDL::IsLoadFinished());
    Stage::I().Step(90);
    EXPECT_TRUE(UDL::IsLoadFinished());
    EXPECT_EQ(Loader().LoadedKey, "PP2");
    EXPECT_FALSE(Loader().GetPL());
    Stage::I().Step(3 * 60);
    EXPECT_TRUE(Loader().GetPL()) << "it can still be restored by hand";
    EXPECT_EQ(Played(), 300);
}

TEST_F(SaveLoader, AnOvertakenPassCountsForNothing)
{
    Put("PP2", 300);
    Put("PLT", 500);
    SavedGames::Delay = 1;
    Loader().StartLoadFirst();
    // After 1.5 seconds the cloud is open but not yet read. The answer to the first pass would
    // come at 2 seconds, and the check at 2.5 shows that it doesn't end the loading. The second
    // pass needs its own two seconds from here.
    Stage::I().Step(90);
    Loader().ReloadAllSaves();
    Stage::I().Step(60);
    EXPECT_FALSE(UDL::IsLoadFinished());
    ASSERT_TRUE(Stage::I().StepUntil(&UDL::IsLoadFinished, 30));
    EXPECT_EQ(Loader().LoadedKey, "PLT") << "the choice is still made, once";
    // The notice sets the key back to PP2, though the profile came from the cloud; that is how a
    // second call knows there is nothing left to tell.
    Loader().PopupIfSpecialLoad();
    EXPECT_EQ(Loader().LoadedKey, "PP2") << "told once";
}

// What others wrote, or this game in another version, never wins against a good save by being broken.
TEST_F(SaveLoader, StrangeSavesAreHarmless)
{
    // clang-format off
    const struct { const char *text; bool wins; } cases[] = {
        {"", false}, {"[1,2]", false}, {"\"save\"", false}, {"null", false}, {"{}", false}, {"{\"FreeVals\":{\"PlaySec\":{\"gain\":900}}", false},
        {R"({"FreeVals":7,"Charas":"x","StrSet":{"a":1}})", false},
        {R"({"FreeVals":{"PlaySec":{"gain":900}},"Charas":null})", false},
        {R"({"FreeVals":{"PlaySec":{"gain":900}},"Later":[{"x":null}],"Charas":[null,{"Later":1}],"Soulstone":{"gain":"many"}})", true},
    };
    // clang-format on
    for (const auto &[text, wins] : cases) {
        // In every place the text meets a good save of 300 seconds. Unknown members, a null among
        // the Charas and a gain that is no number are put up with, so 900 wins. A null in place of
        // the whole Charas list, or a missing last brace, loses in spite of the 900.
        for (const char *place : {"PP2", "FS", "PLT", "GSS"}) {
            SCOPED_TRACE(testing::Message() << place << ' ' << text);
            Restart();
            const bool isLocal = QString(place) == "PP2";
            // The user stays the same through all rounds, so the remote copies of the round before
            // must be taken away or overwritten.
            SaveFiles::DeleteFile("cloud-profile");
            PutText("GSS", "{}");
            Put(isLocal ? "FS" : "PP2", 300);
            // Comes last, so that it replaces the empty object when the place is GSS.
            PutText(place, text);
            Load();
            EXPECT_EQ(Played(), wins ? 900 : 300);
        }
    }
}

// A save without its Charas loses against a good one, but when there is no other it is still
// preferred to a new profile.
TEST_F(SaveLoader, ASaveThatLacksPartsIsNotReplacedByANewOne)
{
    PutText("PP2", R"({"FreeVals":{"PlaySec":{"gain":900}},"Charas":null})");
    Load();
    EXPECT_EQ(Loader().LoadedKey, "PP2") << "the game tells what is wrong with it";
}

// Being whole counts before play time, so 10 seconds beat 5000. The loser was played longer, and
// therefore goes into the ring although the winner is a local copy too.
TEST_F(SaveLoader, ALongerSaveThatLacksPartsIsKeptInTheRing)
{
    PutText("PP2", R"({"FreeVals":{"PlaySec":{"gain":5000}},"Jails":null})");
    Put("FS", 10);
    Load();
    EXPECT_EQ(Played(), 10);
    const SaveCopy kept = Loader().GetByKey("BKU1");
    ASSERT_TRUE(kept);
    EXPECT_EQ(kept.Head().ThisPlaySec(), 5000);
}

// As files of another owner, until somebody gives them back. Also root can't read a folder as a file.
TEST_F(SaveLoader, WhatCannotBeReadForAWhileIsNotReplaced)
{
    const QString save = UserData::SAVE_FILE, files[] = {"preferences", save, "LocalBackup_1"};
    const auto kept = [&](const QString &file) { return folder.filePath(file + "-kept"); };
    // The new game is once shorter and once longer than the 5000 seconds that come back later.
    for (const double newPlay : {100, 9000}) {
        SCOPED_TRACE(newPlay);
        for (const char *place : {"PP2", "FS"}) Put(place, 5000, "the-old-one", "secret");
        Loader().DoLocalBackupRotation(SaveCopy(R"({"FreeVals":{"PlaySec":{"gain":4000}}})"));
        // A folder under the file's name can't be opened as a file, while the real content waits
        // under another name.
        for (const QString &file : files) {
            ASSERT_TRUE(QFile::rename(folder.filePath(file), kept(file)));
            QDir(folder.path()).mkdir(file);
        }
        QFile::remove(folder.filePath("preferences.last"));
        Restart();
        Load();
        EXPECT_EQ(Played(), 0);
        Play(newPlay);
        UserData::ThisData()->UserID = "the-new-one";
        EXPECT_TRUE(Save());
        EXPECT_TRUE(QFileInfo(folder.filePath("LocalBackup_1")).isDir()) << "it waits";
        EXPECT_TRUE(QFileInfo(folder.filePath(save + ".broken-1")).isDir()) << "it made room";

        // The old save file isn't given back, since the new game has written its own under that
        // name. The 5000 seconds return through the preferences.
        for (const char *file : {"preferences", "LocalBackup_1"}) {
            QDir(folder.path()).rmdir(file);
            ASSERT_TRUE(QFile::rename(kept(file), folder.filePath(file)));
        }
        Restart();
        Load();
        // With 100 new seconds the old 5000 win and the 100 go into the ring; with 9000 it is the
        // other way round. Either way one backup is added, which moves the 4000 to the second
        // place.
        EXPECT_EQ(Played(), std::max(newPlay, 5000.0));
        EXPECT_EQ(Played(Loader().GetByKey("BKU1").Data()), std::min(newPlay, 5000.0));
        EXPECT_EQ(Played(Loader().GetByKey("BKU2").Data()), 4000);
        // The next round needs these names again: QFile::rename doesn't overwrite a file that
        // exists.
        QDir(folder.path()).rmdir(save + ".broken-1");
        QFile::remove(kept(save));
    }
}

TEST_F(SaveLoader, AProgramThatBeginsInALaterSceneGoesOnWithTheFoldersSave)
{
    for (const char *place : {"PP2", "FS"}) Put(place, 500'000);
    // The game in this process ends before the program runs on the same folder. Start then reads
    // the preferences anew and so sees what the program wrote.
    Quit();
    const QString game = QCoreApplication::applicationDirPath() + "/cindervaults";
    EXPECT_EQ(QProcess::execute(
                  game, {"--headless", "--auto-test", "--data", folder.path(), "--scene", "town", "--until", "town"}),
        0);
    Start();
    Load();
    EXPECT_GE(Played(), 500'000);
    EXPECT_FALSE(UserData::PossKey("ClientVersion").isEmpty()) << "it was played on, and saved";
}

TEST_F(SaveLoader, TheRingKeepsTenBackupsAndItsGaps)
{
    const auto ring = [] {
        QStringList found;
        for (int i = 1; i <= 10; ++i) {
            const SaveCopy copy = Loader().GetByKey("BKU" + QString::number(i));
            found << (copy ? QString::number(copy.Head().ThisPlaySec()) : "-");
        }
        return found.join(' ').toStdString();
    };
    const auto push = [](double seconds, int size = 0) {
        StoredUserData2 profile;
        profile.NameFriendHunt = S::R(size);
        profile.FreeVals.Set("PlaySec", seconds);
        Loader().DoLocalBackupRotation(SaveCopy(Json::Write(profile)));
    };
    for (int i = 1; i <= 11; ++i) push(i);
    Load();
    EXPECT_EQ(ring(), "11 10 9 8 7 6 5 4 3 2");
    // This takes out the 7. The next push moves the gap along with its neighbours to the sixth
    // place, and the 2 drops out at the end.
    SaveFiles::DeleteFile("LocalBackup_5");
    push(12);
    Load();
    EXPECT_EQ(ring(), "12 11 10 9 8 - 6 5 4 3");
    Overwrite("LocalBackup_2", "torn");
    Load();
    EXPECT_EQ(ring(), "12 - 10 9 8 - 6 5 4 3");
    EXPECT_TRUE(Loader().LoadingErrors.Has("Bk.Lod.2"));
    EXPECT_FALSE(QFile::exists(folder.filePath("LocalBackup_2")));
    {
        // The last place is emptied before anything is written, so the 3 is lost even though the
        // 13 finds no room. The others don't move.
        const FullDisk full(100);
        push(13);
    }
    Load();
    EXPECT_EQ(ring(), "12 - 10 9 8 - 6 5 4 -") << "a full disk costs the oldest, no more";

    // Seven more pushes bring this large backup to the eighth place.
    push(14, 50'000);
    for (int i = 15; i <= 21; ++i) push(i);
    Load();
    ASSERT_EQ(ring(), "21 20 19 18 17 16 15 14 12 -");
    {
        // Moving a backup needs room for a second copy of it. The 12 goes to the tenth place, but
        // the large 14 can't be copied to the ninth and stays, so the 15 passes over it from the
        // seventh.
        const FullDisk nearly(20'000);
        push(22);
    }
    Load();
    EXPECT_EQ(ring(), "22 21 20 19 18 17 16 14 15 12") << "one that finds no room stays where it is";

    // The fifth place is now a file without write permission and the tenth a folder. Still
    // everything moves on by one, and only the 12, deleted here, is gone.
    QFile::setPermissions(folder.filePath("LocalBackup_5"), QFile::ReadOwner);
    SaveFiles::DeleteFile("LocalBackup_10");
    QDir(folder.path()).mkdir("LocalBackup_10");  // which root can't write either
    push(23);
    Load();
    EXPECT_EQ(ring(), "23 22 21 20 19 18 17 16 14 15") << "what can't be written makes room";
}

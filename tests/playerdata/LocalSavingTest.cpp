/*
 * Tests that the profile is written to two places, the save file and the preferences, and that the
 * newest one is found again after full disks, blocked files, vanished folders and damage. A case
 * marks the profile with a name, saves, disturbs something, then restarts and loads to see which
 * name comes back. SaveData merely asks for a save and sets CanSave; the actual writing comes from
 * Save(), from time passing, or from pausing and quitting. CanSave stays set until a save has
 * succeeded.
 */
#include "Frame.h"
#include "FullDisk.h"
#include "Machine.h"
#include "N.h"
#include "Preferences.h"
#include "SSS.h"
#include "SaveFiles.h"
#include "SaveHelper.h"
#include "SavedGame.h"
#include "Zip.h"
#include "UDL.h"
#include <QProcess>

class LocalSaving : public SavedGame {
protected:
    void SetUp() override
    {
        SavedGame::SetUp();
        UserData::PreparedForSave = true;
        // Makes the profile large enough for the limits of the full disks below, 500 and 30'000
        // bytes, to cut it off.
        for (int i = 0; i < 300; ++i) UserData::ThisData()->PossLabParts.append(std::make_shared<StoredLabPartsData>());
    }
    void TearDown() override
    {
        // These flags are static and would carry over into the next case.
        UserData::PreparedForSave = UserData::CanSave = UserData::SaveFailed = false;
        SavedGame::TearDown();
    }
    static QByteArray InPreferences() { return SaveHelper::LoadData(UserData::SAVE_KEY2); }
    // The file holds the same text as the preferences, but packed and in base64, and is therefore
    // smaller. A missing file gives an empty result instead of being unpacked.
    static QByteArray InFile()
    {
        const QByteArray packed = SaveFiles::Read(UserData::SAVE_FILE, UserData::SAVE_FILE);
        return packed.isEmpty() ? "" : Zip::Unpack(QByteArray::fromBase64(packed));
    }
    static void Mark(const char *name) { UserData::ThisData()->NameFriendHunt = name; }
    static std::string Marked() { return UserData::ThisData()->NameFriendHunt.toStdString(); }
};

TEST_F(LocalSaving, WritesOneTextToBothPlaces)
{
    UserData::SaveData();
    // 90 steps at 60 a second are the 1.5 seconds expected below.
    Stage::I().Step(90);
    EXPECT_TRUE(Save());
    EXPECT_FALSE(UserData::CanSave);
    EXPECT_EQ(InPreferences(), Json::Write(*UserData::ThisData()));
    EXPECT_EQ(InFile(), InPreferences());
    EXPECT_NEAR(UserData::GetPlaySecSum(), 1.5, 0.1) << "with the time played until now";
    EXPECT_TRUE(UserData::ThisData()->LastSavedAt.startsWith("2026-01-15T12:00:01."));
    // One single frame that lasts an hour, as after a sleep, must not count as play time.
    Frame::I().Run(3600);
    EXPECT_TRUE(Save());
    EXPECT_NEAR(UserData::GetPlaySecSum(), 1.5, 0.1) << "while the device sleeps nobody plays";
}

// One of the two places is enough. What could not be written at all is tried again.
TEST_F(LocalSaving, KeepsTheNewestSaveWhateverFails)
{
    // clang-format off
    const struct { const char *what; rlim_t room; bool fileBlocked, saved, marks; const char *found; } cases[] = {
        {"the file", RLIM_INFINITY, true, true, false, "second"},
        {"the preferences, which are larger", 30'000, false, true, true, "second"},
        {"both", 500, false, false, true, "first"},
    };
    // clang-format on
    for (const auto &[what, room, fileBlocked, saved, marks, found] : cases) {
        SCOPED_TRACE(what);
        UserData::SaveFailed = false;
        Mark("first");
        ASSERT_TRUE(Save());
        Mark("second");
        UserData::SaveData();
        if (fileBlocked) {
            // A directory under the file's own name stops the file from being written, whatever
            // the rights of the user. The old file has to go first to free the name.
            SaveFiles::DeleteFile(UserData::SAVE_FILE);
            QDir(folder.path()).mkdir(UserData::SAVE_FILE);
        }
        {
            // The limit ends with this block, so that restarting and loading run on a healthy
            // disk.
            const FullDisk full(room);
            EXPECT_EQ(Save(), saved);
        }
        EXPECT_EQ(UserData::CanSave, !saved);
        // Not the same as a failed save: with 30'000 bytes the file is written and Save() returns
        // true, yet the player is told about the preferences.
        EXPECT_EQ(UserData::SaveFailed, marks) << "shown to the player";
        EXPECT_EQ(Loader().LoadingErrors.Has("Save.FS"), fileBlocked || !saved);
        if (fileBlocked) QDir(folder.path()).rmdir(UserData::SAVE_FILE);
        Restart();
        Load();
        // In the second case the preferences still hold "first" and the file "second", so the
        // loader has to pick the newer of the two.
        EXPECT_EQ(Marked(), found);
    }
}

TEST_F(LocalSaving, AFullDiskIsTriedAgainAfterAMinute)
{
    {
        const FullDisk full(500);
        EXPECT_FALSE(Save());
    }
    EXPECT_TRUE(InFile().isEmpty());
    // 61 seconds at 60 steps each. Nobody asks again; the request left over from the failed save
    // is enough.
    Stage::I().Step(61 * 60);
    EXPECT_FALSE(UserData::CanSave);
    EXPECT_EQ(InFile(), Json::Write(*UserData::ThisData()));
}

TEST_F(LocalSaving, SavesByItselfWhenSomethingChanged)
{
    // Marking changes the profile without asking for a save, so a name reaches the file only if
    // the occasion itself writes.
    const auto writes = [&](const char *name, const std::function<void()> &occasion) {
        Mark(name);
        occasion();
        return InFile().contains(name);
    };
    const auto minute = [] { Stage::I().Step(61 * 60); };
    EXPECT_FALSE(writes("nobody asked", minute));
    EXPECT_TRUE(UserData::PossKey("LastSaved").startsWith("2026-01-15 12:01:00"))
        << "the play time is kept all the same";
    UserData::SaveData();
    // The request stays open after this half minute, which is why the next line needs no SaveData
    // of its own.
    EXPECT_FALSE(writes("half a minute", [] { Stage::I().Step(30 * 60); }));
    EXPECT_TRUE(writes("a minute", minute));
    UserData::SaveData();
    EXPECT_TRUE(writes("in the background", [] { Behaviour::TellPaused(true); }));
    EXPECT_FALSE(writes("and back", [] { Behaviour::TellPaused(false); }));
    UserData::SaveData();
    EXPECT_TRUE(writes("at the end", [] { Behaviour::TellQuit(); }));
}

TEST_F(LocalSaving, AnEmptyProfileNeverReplacesTheSaveThatIsBeingRead)
{
    Mark("the save");
    ASSERT_TRUE(Save());
    Restart();
    // From here until the load ends the profile in memory is still blank, and neither Save() nor
    // quitting may write it over the real one.
    Loader().StartLoadFirst();
    UserData::SaveData();
    EXPECT_FALSE(Save());
    EXPECT_TRUE(UserData::CanSave);
    Behaviour::TellQuit();
    EXPECT_TRUE(InFile().contains("the save"));
    ASSERT_TRUE(Stage::I().StepUntil(&UDL::IsLoadFinished, 30));
    EXPECT_EQ(Marked(), "the save");
    EXPECT_TRUE(Save());
}

TEST_F(LocalSaving, AFolderOfAnotherRunningGameIsNotWritten)
{
    // Holds the folder the way a second running game would. Local and server saves must both
    // refuse, and the request must stay open.
    SingleSessionService other;
    ASSERT_FALSE(other.IsDuplicated());
    UserData::SaveData();
    EXPECT_FALSE(Save());
    EXPECT_FALSE(Answer([](const auto &OnEnd) { UserData::SaveServerAll(OnEnd); }));
    EXPECT_TRUE(UserData::CanSave);
    EXPECT_TRUE(InFile().isEmpty() && InPreferences().isEmpty());
}

TEST_F(LocalSaving, ADriveThatComesAfterTheStartKeepsItsSaveAndSoDoesTheGame)
{
    const QString place = folder.path(), beneath = place + "-beneath", drive = place + "-drive";
    const auto swap = [&](const QString &from, const QString &to) { ASSERT_TRUE(QDir().rename(from, to)); };
    const auto begin = [&] {
        Quit();
        Start("MessageDialog { }");
        Load();
    };
    begin();
    Play(490);
    ASSERT_TRUE(Save());
    Quit();
    // The folder with 490 played moves away and an empty one takes its place, so the game now
    // starts afresh as if the drive were not there yet.
    swap(place, drive);
    QDir().mkdir(place);
    begin();
    Play(25);
    ASSERT_TRUE(Save());

    // Now the drive appears at the same path while the game runs. The game's own folder lives on
    // under another name, as a directory does beneath a mount.
    swap(place, beneath);
    swap(drive, place);
    const QByteArray files[] = {Content("preferences"), Content(UserData::SAVE_FILE)};
    Preferences::Set("volume", 1);
    EXPECT_FALSE(Preferences::Flush());
    Play(30);
    // The save must succeed in the folder the game started in. The files that now lie at the path
    // belong to the longer game and have to stay as they are.
    EXPECT_TRUE(Save());
    EXPECT_EQ(Content("preferences"), files[0]);
    EXPECT_EQ(Content(UserData::SAVE_FILE), files[1]);
    EXPECT_TRUE(Message().contains(place)) << Message().toStdString();

    Machine::I().Data = QDir(place);
    begin();
    // The next start finds the longer game of the drive, and the shorter one is kept as a backup
    // beside it.
    EXPECT_NEAR(Played(), 490, 10);
    EXPECT_NEAR(Played(Loader().GetByKey("BKU1").Data()), 30, 10);
    Quit();
    swap(place, drive);
    swap(beneath, place);
    begin();
    // Without the drive the folder beneath still has its own 30, so nothing was lost on either
    // side.
    EXPECT_NEAR(Played(), 30, 10);
    // This folder lies beside the temporary one, not in it, so it is removed by hand.
    QDir(drive).removeRecursively();
}

// A drive that was away, as while the computer slept, is another one to the system. What was deleted is written again.
TEST_F(LocalSaving, TheGameGoesOnInAFolderThatWasAwayOrIsGone)
{
    // The first session leaves a save and the second one loads it, so the folder is lost under a
    // game that began with existing files.
    for (int session = 1; session <= 2; ++session) {
        Quit();
        Start("MessageDialog { }");
        ASSERT_FALSE(SSS::S()->IsDuplicated()) << "as the program asks before anything else";
        Load();
        if (session == 1) ASSERT_TRUE(Save());
    }
    const QDir place(folder.path()), drive(folder.path() + "-drive");
    // No file is called "nothing", so the first round copies them all. The second leaves the
    // preferences out.
    for (const char *lost : {"nothing", "preferences"}) {  // gone soon after a save, which had put them aside
        QDir().mkdir(drive.path());
        for (const QString &file : place.entryList(QDir::Files))
            if (file != lost) ASSERT_TRUE(QFile::copy(place.filePath(file), drive.filePath(file)));
        // Same path and same contents, but a newly made directory, so anything the game holds open
        // still refers to the old one.
        QDir(place).removeRecursively();
        ASSERT_TRUE(QDir().rename(drive.path(), place.path()));
        Mark(lost);
        EXPECT_TRUE(Save());
        EXPECT_TRUE(InFile().contains(lost));
    }

    QDir(place).removeRecursively();
    {
        const FullDisk full(30'000);  // the file comes first
        EXPECT_TRUE(Save());
    }
    // The limited save before left the preferences unwritten; this one must catch up, so that both
    // places end with the same text.
    EXPECT_TRUE(Save());
    EXPECT_EQ(Message(), "");
    EXPECT_TRUE(InFile() == InPreferences());
}

// As by the player's reset, by hand, or on a full disk.
TEST_F(LocalSaving, PreferencesThatAreGoneAreWrittenAgain)
{
    Quit();
    Start("MessageDialog { }");
    Load();
    ASSERT_TRUE(Save());
    // The plus signs turn the lambdas into plain function pointers, which gives the list one
    // common type.
    for (const auto &lose : {+[] { Preferences::DeleteAll(); }, +[] { Machine::I().Data.remove("preferences"); }}) {
        // The loss comes right after "before" is saved. "after" is the first save without the
        // preferences, and "later" shows that the one following it works too.
        for (const char *name : {"before", "after", "later"}) {
            Mark(name);
            EXPECT_TRUE(Save());
            EXPECT_TRUE(InFile().contains(name));
            if (name == std::string("before")) lose();
        }
    }
    EXPECT_EQ(Message(), "");
}

// A browser that the game has opened lives on when the game has ended.
TEST_F(LocalSaving, WhatTheGameHasStartedDoesNotKeepItsFolder)
{
    QProcess browser;
    {
        SingleSessionService game;
        ASSERT_FALSE(game.IsDuplicated());
        // Started while the game holds its folder and still running when that hold ends. If the
        // child inherited the lock, the next session would count as a duplicate.
        browser.start("sleep", {"1000"});
        ASSERT_TRUE(browser.waitForStarted());
    }
    SingleSessionService next;
    EXPECT_FALSE(next.IsDuplicated());
    browser.kill();
    browser.waitForFinished();
}

// Whatever happens to one file, the newest save and the player's account are found again.
TEST_F(LocalSaving, OneDamagedFileLosesNothing)
{
    const QString id = UserData::UserID(), password = UserData::UserPS();
    // Overwrites each seventh byte, which keeps the length and leaves most of the text readable,
    // unlike a cut or an emptied file.
    const auto noise = [](QByteArray text) {
        for (qsizetype i = 0; i < text.size(); i += 7) text[i] = char(N::Dice(0, 256));
        return text;
    };
    // clang-format off
    const struct { const char *what; std::function<QByteArray(const QByteArray &)> change; } harms[] = {
        {"cut", [](const QByteArray &text) { return text.first(text.size() / 2); }},
        {"emptied", [](const QByteArray &) { return QByteArray(); }},
        {"noise", noise},
        {"removed", {}},
    };
    // clang-format on
    int turn = 0;
    for (const char *file : {"preferences", "preferences.last", "Uyo0laYc", "cloud-profile", "platform", "default",
             "LocalBackup_1", "server.db"}) {
        for (const auto &[what, change] : harms) {
            SCOPED_TRACE(testing::Message() << file << ' ' << what);
            UDL::SetIgnoreAutoRestore(false);  // writes "default"
            Loader().DoLocalBackupRotation(SaveCopy(UserData::ThisData()));
            // Each of the 32 rounds has a number of its own, so a save from an earlier round
            // cannot pass for the newest.
            const QByteArray name = QByteArray::number(++turn);
            Mark(name);
            ASSERT_TRUE(Answer([](const auto &OnEnd) { UserData::SaveServerAll(OnEnd); }));
            ASSERT_TRUE(Save()) << "a generation more";
            // Makes sure that the name really is a file the game writes; otherwise the harm would
            // hit nothing and the round would prove nothing.
            ASSERT_TRUE(QFile::exists(folder.filePath(file)));
            const bool isServers = QString(file) == "server.db";
            // The server is stopped before its database is changed and started again on the
            // damaged one.
            if (isServers) server.reset();
            // "removed" has an empty function, which tests as false and leads to the deletion.
            if (change) Overwrite(file, change(Content(file)));
            else QFile::remove(folder.filePath(file));
            if (isServers) StartServer();
            Restart();
            Load();
            EXPECT_EQ(Marked(), name.toStdString());
            EXPECT_EQ(UserData::UserID(), id);
            EXPECT_EQ(UserData::UserPS(), password);
        }
    }
    for (const char *file : {"preferences", "preferences.last"}) QFile::remove(folder.filePath(file));
    Restart();
    Load();
    EXPECT_EQ(UserData::UserID(), id) << "without both settings files";
    EXPECT_EQ(UserData::UserPS(), password);
}

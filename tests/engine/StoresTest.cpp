/*
 * Runs the preferences and the save files against real files in a temporary folder that each case
 * has to itself. The fixture points the machine's data folder there and reloads, so a case begins
 * without preferences. Cases write through the stores, change the files behind their back and read
 * again; Preferences::Reload() plays the restart of the program. Disks that fail are played by
 * FullDisk and by the two system calls defined here, which hand out the errors set in the two
 * statics.
 */
#include "FullDisk.h"
#include "Machine.h"
#include "Preferences.h"
#include "SaveFiles.h"
#include <QScopedValueRollback>
#include <QTemporaryDir>
#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

// How a strange disk refuses; 0: it doesn't. Both stand in for the system's own calls.
static int syncError = 0, rightsError = 0;

static int Refuse(int error)
{
    // A system call tells of failure by returning -1 with the cause in errno, so code that looks
    // at either sees the real thing.
    errno = error;
    return -1;
}
// The program's own definition comes before the C library's, so calls by name land here. The raw
// syscall does the real work, as fdatasync called by name would only call this again.
extern "C" int fdatasync(int file) { return syncError ? Refuse(syncError) : int(syscall(SYS_fdatasync, file)); }
extern "C" int fchmod(int file, mode_t mode)
{
    return rightsError ? Refuse(rightsError) : int(syscall(SYS_fchmod, file, mode));
}

class Stores : public testing::Test {
protected:
    Stores()
    {
        // The folder must be set before the reload, or the preferences would come from the
        // device's own folder.
        Machine::I().Data = QDir(folder.path());
        Preferences::Reload();
    }
    ~Stores() override
    {
        // This body runs before the members go, so the folder still exists while the preferences
        // turn away from it. The errors are static and would otherwise reach into the next case.
        Machine::I() = device;
        Preferences::Reload();
        syncError = rightsError = 0;
    }

    QString PathOf(const QString &name) const { return folder.filePath(name); }
    QByteArray Content(const QString &name) const
    {
        QFile file(PathOf(name));
        return file.open(QFile::ReadOnly) ? file.readAll() : QByteArray();
    }
    void Damage(const QString &name) const
    {
        QByteArray text = Content(name);
        // Flipping one bit keeps the length, so only the content can give the damage away. The
        // file must not be empty, as there would be no middle byte to change.
        text[text.size() / 2] = char(text[text.size() / 2] ^ 1);
        QFile file(PathOf(name));
        ASSERT_TRUE(file.open(QFile::WriteOnly));
        file.write(text);
    }

    // Copied before the constructor's body changes the data folder, so the destructor can put the
    // whole machine back.
    const Machine device = Machine::I();
    QTemporaryDir folder;
};

TEST_F(Stores, PreferencesOutliveTheProgram)
{
    // Line breaks and numbers within a value must not be taken for the structure of the file.
    Preferences::Set("name", "嘆き\n1 1\n");
    Preferences::Set("count", 7);
    Preferences::Set("volume", 0.1);
    Preferences::Set("empty", "");
    ASSERT_TRUE(Preferences::Flush());
    Preferences::Reload();
    EXPECT_EQ(Preferences::Text("name"), "嘆き\n1 1\n");
    EXPECT_EQ(Preferences::Int("count"), 7);
    EXPECT_EQ(Preferences::Number("volume"), 0.1);
    EXPECT_TRUE(Preferences::Has("empty"));
    EXPECT_FALSE(Preferences::Has("other"));
    EXPECT_EQ(Preferences::Text("other", "absent"), "absent");
    // A text that is no number gives the fallback, just as a missing key does.
    EXPECT_EQ(Preferences::Int("name", 3), 3);
}

TEST_F(Stores, PreferencesThatArriveWhileOthersAreWrittenStay)
{
    Preferences::Set("account", "mine");
    ASSERT_TRUE(Preferences::Flush());
    Preferences::Set("count", 7);
    // The first look allows the write. The second finds another's file just arrived and refuses,
    // so Flush() has to ask again before it replaces anything; asking once would lose "another's".
    const QScopedValueRollback<std::function<bool()>> allowed(Preferences::CanWrite, [this, looks = 0]() mutable {
        if (++looks > 1) StoreFile::Write(PathOf("preferences"), {{"account", "another's"}});
        return looks == 1;
    });
    EXPECT_FALSE(Preferences::Flush());
    Preferences::Reload();
    EXPECT_EQ(Preferences::Text("account"), "another's");
}

TEST_F(Stores, DamagedPreferencesFallBackToTheOlderOnes)
{
    Preferences::Set("account", "first");
    Preferences::Flush();
    Preferences::Set("account", "second");
    Preferences::Flush();
    Damage("preferences");
    // Kept to prove later that the damaged bytes were set aside unchanged, even after newer
    // preferences were written.
    const QByteArray damaged = Content("preferences");

    Preferences::Reload();
    EXPECT_EQ(Preferences::Text("account"), "first");
    ASSERT_EQ(Preferences::Broken().size(), 1);
    Preferences::Set("account", "third");
    Preferences::Flush();
    const QString firstBroken = QFileInfo(Preferences::Broken().first()).fileName();
    EXPECT_EQ(Content(firstBroken), damaged);

    // With the newer and the older file both damaged, no account is left to fall back to.
    Damage("preferences");
    Damage("preferences.last");
    Preferences::Reload();
    EXPECT_FALSE(Preferences::Has("account"));
    EXPECT_EQ(Preferences::Broken().size(), 2);
    EXPECT_EQ(Content(firstBroken), damaged) << "each has a place of its own";
}

TEST_F(Stores, ATornWriteLeavesTheOlderPreferences)
{
    Preferences::Set("account", "first");
    Preferences::Flush();
    QFile::rename(PathOf("preferences"), PathOf("preferences.last"));  // stopped between the two steps of a write
    Preferences::Reload();
    EXPECT_EQ(Preferences::Text("account"), "first");
}

TEST_F(Stores, DeletedPreferencesNeverComeBack)
{
    // Two writes, so that an older file lies beside the newer one and has to be deleted too.
    for (const char *account : {"first", "second"}) {
        Preferences::Set("account", account);
        Preferences::Flush();
    }
    Damage("preferences");
    Preferences::Reload();
    EXPECT_TRUE(Preferences::Has("account"));
    Preferences::DeleteAll();
    // Not one file may stay: an older copy left behind would bring the account back at the next
    // reload.
    EXPECT_EQ(QDir(folder.path()).entryList(QDir::Files).size(), 0);
    Preferences::Reload();
    EXPECT_FALSE(Preferences::Has("account"));
}

TEST_F(Stores, PreferencesThatCannotBeOpenedAreLeftAlone)
{
    for (const char *account : {"older", "newer"}) {
        Preferences::Set("account", account);
        Preferences::Flush();
    }
    const QByteArray older = Content("preferences.last");
    QFile::remove(PathOf("preferences"));
    QDir(folder.path()).mkdir("preferences");  // also root can't read a folder as a file
    Preferences::Reload();
    EXPECT_EQ(Preferences::Text("account"), "older");
    EXPECT_EQ(Preferences::Broken(), QStringList(PathOf("preferences")));
    Preferences::Set("account", "new");
    EXPECT_FALSE(Preferences::Flush());
    // The older file holds the last values that can be read, so a write that fails must not have
    // replaced it on the way.
    EXPECT_EQ(Content("preferences.last"), older);
    EXPECT_TRUE(QFileInfo(PathOf("preferences")).isDir());
}

TEST_F(Stores, SaveFilesKeepValuesByKey)
{
    // The length is given because the bytes begin with a zero, where a plain C string would end.
    const QByteArray bytes("\0\n 3 4\xff", 7);
    EXPECT_TRUE(SaveFiles::Write("slot", "a", bytes));
    EXPECT_TRUE(SaveFiles::Write("slot", "b", ""));
    EXPECT_EQ(SaveFiles::Read("slot", "a"), bytes);
    // Read() gives empty bytes for a missing file too, so only Has() can tell an empty value from
    // none.
    EXPECT_TRUE(SaveFiles::Has("slot", "b"));
    SaveFiles::Delete("slot", "a");
    EXPECT_FALSE(SaveFiles::Has("slot", "a"));
    EXPECT_TRUE(SaveFiles::Has("slot", "b"));
    EXPECT_FALSE(SaveFiles::Exists("other"));
    EXPECT_EQ(SaveFiles::Read("other", "a"), QByteArray());
}

// As while it is still being copied.
TEST_F(Stores, AGlanceFindsItsValueAsFarAsTheFileGoes)
{
    const QString path = PathOf("slot");
    StoreFile::Write(path, {{"a", "1 1\n"}, {"large", QByteArray(100'000, '\n')}, {"name", "mine"}, {"z", ""}});
    const QByteArray whole = Content("slot");
    EXPECT_EQ(StoreFile::Glance(path, "name"), "mine");
    EXPECT_EQ(StoreFile::Glance(path, "other"), "");
    // The offset just behind "mine". A file cut there has lost only the value of "z", and the
    // glance must already succeed.
    const qsizetype end = whole.indexOf("mine") + 4;
    // Two bytes less leave "mi", and half a value must not be given out as the whole.
    for (const qsizetype size : {0, 5, 30, 50'000, int(end) - 2, int(end)}) {
        QFile(path).resize(size);
        EXPECT_EQ(StoreFile::Glance(path, "name") == "mine", size == end) << size;
        // Without the whole file back, the next, larger size would only pad the cut one with
        // zeros.
        StoreFile::Replace(path, {whole});
    }
}

TEST_F(Stores, ADamagedSaveFileRaisesUntilItIsWrittenOrDeleted)
{
    SaveFiles::Write("slot", "a", "1234567890");
    const QByteArray whole = Content("slot");
    // In turn: nothing at all, a byte too few, a byte too many, and a number far beyond what the
    // file holds.
    for (const QByteArray &broken :
        {QByteArray(), whole.chopped(1), whole + "x", QByteArray("keyed values 1 00000000\n9999999999 1\n")}) {
        QFile file(PathOf("slot"));
        ASSERT_TRUE(file.open(QFile::WriteOnly));
        file.write(broken);
        file.close();
        EXPECT_THROW(SaveFiles::Read("slot", "a"), StoreError);
        EXPECT_EQ(Content("slot"), broken);
    }
    // Writing over a damaged file starts afresh: "b" is there, while "a" isn't carried over.
    EXPECT_TRUE(SaveFiles::Write("slot", "b", "2"));
    EXPECT_FALSE(SaveFiles::Has("slot", "a"));
    SaveFiles::DeleteFile("slot");
    EXPECT_FALSE(SaveFiles::Has("slot", "b"));
}

TEST_F(Stores, AFullDiskLeavesTheOldValues)
{
    SaveFiles::Write("slot", "a", "old");
    // The value alone takes 1000 bytes, so together with its key it doesn't fit into the largest
    // room either. The limit ends with each turn, before the old value is read.
    for (const rlim_t room : {0, 10, 1000}) {
        const FullDisk full(room);
        EXPECT_FALSE(SaveFiles::Write("slot", "a", QByteArray(1000, 'x'))) << room;
    }
    EXPECT_EQ(SaveFiles::Read("slot", "a"), "old");
}

// A full disk may lie beneath the folder's own, which then takes everything and loses it later.
TEST_F(Stores, WhatTheDiskTookButCannotKeepLeavesTheOldValues)
{
    SaveFiles::Write("slot", "a", "old");
    for (const int error : {ENOSPC, EIO}) {
        syncError = error;
        EXPECT_FALSE(SaveFiles::Write("slot", "a", "new"));
        EXPECT_EQ(SaveFiles::Read("slot", "a"), "old");
    }
    syncError = EINVAL;
    EXPECT_TRUE(SaveFiles::Write("slot", "a", "new")) << "some folders offer no sync";
    EXPECT_EQ(SaveFiles::Read("slot", "a"), "new");
}

TEST_F(Stores, ADiskWithoutAccessRightsKeepsSaves)
{
    rightsError = EPERM;
    EXPECT_TRUE(SaveFiles::Write("slot", "a", "1"));
    Preferences::Set("account", "first");
    EXPECT_TRUE(Preferences::Flush());
}

TEST_F(Stores, AFailedWriteIsReported)
{
    // Nobody can create a folder in /proc, not even root, so this write fails whoever runs the
    // tests.
    Machine::I().Data = QDir("/proc/nowhere");
    EXPECT_FALSE(SaveFiles::Write("slot", "a", "1"));
    Preferences::Reload();
    Preferences::Set("a", 1);
    EXPECT_FALSE(Preferences::Flush());
}

/*
 * Checks how assets are looked up by key, using files written to a temporary folder. SetUp points
 * the shared Machine at that folder and TearDown points it back; Deliver writes a file and reloads
 * the store, so a test can ask for it right away.
 */
#include "ContentStore.h"
#include "Machine.h"
#include <QFile>
#include <QTemporaryDir>
#include <gmock/gmock.h>

class ContentStoreTest : public testing::Test {
protected:
    void SetUp() override { Machine::I().Content = folder.path(); }
    void TearDown() override { Machine::I().Content = packed; }

    void Deliver(const QString &path, const QByteArray &text = "x")
    {
        QDir(folder.path()).mkpath(QFileInfo(path).path());
        QFile file(folder.filePath(path));
        ASSERT_TRUE(file.open(QIODevice::WriteOnly));
        file.write(text);
        // Closed before the reload, so that the store finds the whole text on disk and not in a
        // buffer.
        file.close();
        ContentStore::Reload();
    }

    QTemporaryDir folder;
    // Read while the fixture is constructed, thus before SetUp replaces the value that TearDown
    // needs.
    QDir packed = Machine::I().Content;
};

TEST_F(ContentStoreTest, AnAssetIsFoundByKindAndBareKeyInAnyFolder)
{
    Deliver("data/tables/dungeon.json", "rows");
    Deliver("media/sounds/dungeon.ogg");
    EXPECT_EQ(ContentStore::Text("dungeon"), "rows");
    EXPECT_EQ(ContentStore::Text("master.dungeon"), "rows");
    EXPECT_THAT(ContentStore::Path("audio.dungeon", ContentStore::Sound).toStdString(),
        testing::EndsWith("sounds/dungeon.ogg"));
    EXPECT_FALSE(ContentStore::Has("dungeon", ContentStore::Picture));
    EXPECT_EQ(ContentStore::Keys(), QStringList{"dungeon"});
}

TEST_F(ContentStoreTest, WhatIsMissingIsNamed)
{
    try {
        ContentStore::Bytes("master.skil");
        FAIL();
    } catch (const ContentError &error) {
        EXPECT_THAT(error.what(), testing::HasSubstr("master.skil"));
    }
}

TEST_F(ContentStoreTest, TwoFilesOfOneKeyAreNamedInsteadOfOneHidingTheOther)
{
    Deliver("a/skill.json");
    Deliver("b/skill.csv");
    // Folder and extension differ, yet both files have the key "skill". The clash shows up at the
    // question, not at the reload inside Deliver.
    EXPECT_THROW(ContentStore::Has("skill"), ContentError);
}

/*
 * Checks when notices appear: scene objects that ConditionEnableer shows or hides by login, save,
 * gift and adventurer state, and the time window of an EmergeData. The object tests build a small
 * scene with Make, change the shared state that the conditions read, call SetVisualAll and look
 * each object up by name. That state is static and outlives a test, so it has to be put back
 * afterwards.
 */
#include "ConditionEnableer.h"
#include "ContentStore.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "EmergeData.h"
#include "Masters.h"
#include "NeoMasterObject.h"
#include "Run.h"
#include "ServerTimeManager.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "TestMain.h"
#include "UserData.h"

class NoticesTest : public StageTest {
protected:
    void TearDown() override
    {
        DeployManager::Reset();
        ServerTimeManager::Reset();
        UserData::SaveFailed = false;
        StageTest::TearDown();
    }
    static bool Shown(const char *name) { return SceneObject::IsActiveSelf(Stage::I().Find(name)); }
};

TEST_F(NoticesTest, ObjectsFollowTheirConditions)
{
    SceneObject::Add<UserData>(Stage::I().Canvas());
    UserData::SetThisData(std::make_shared<StoredUserData2>());
    DUVManager::S()->SetCredit("ann", "a");
    // The first enabler has no target and sits inside the object it governs; the others stand
    // beside theirs. With forEnable false the last one works the other way round: OFFLINE hides
    // its object instead of showing it.
    Make("Item {"
         "  Item { objectName: 'failed'; ConditionEnableer { thisType: ConditionEnableer.SAVE_FAILED } }"
         "  Item { objectName: 'gift'; id: gift }   ConditionEnableer { thisType: ConditionEnableer.EXIST_GIFT; "
         "target: gift }"
         "  Item { objectName: 'half'; id: half }   ConditionEnableer { thisType: ConditionEnableer.ONLINE_ONLY; "
         "target: half }"
         "  Item { objectName: 'full'; id: full }   ConditionEnableer { thisType: ConditionEnableer.FULL_CONNECT; "
         "target: full }"
         "  Item { objectName: 'online'; id: online } ConditionEnableer { thisType: ConditionEnableer.OFFLINE; target: "
         "online; forEnable: false }"
         "}");
    EXPECT_FALSE(Shown("failed"));
    EXPECT_FALSE(Shown("gift"));
    // Credentials alone satisfy ONLINE_ONLY but not FULL_CONNECT; after SetForceLogin below the
    // two swap.
    EXPECT_TRUE(Shown("half"));
    EXPECT_FALSE(Shown("full"));
    EXPECT_TRUE(Shown("online"));

    UserData::SaveFailed = true;
    UserData::ThisData()->GiftBox.append(std::make_shared<GiftData>());
    DUVManager::S()->SetForceLogin();
    ConditionEnableer::SetVisualAll();
    EXPECT_FALSE(Shown("failed")) << "an object that hid itself waits until it is switched on again";
    // Switching the object on makes its enabler judge again, and as SaveFailed is now true the
    // object stays.
    SceneObject::SetActive(Stage::I().Find("failed"), true);
    EXPECT_TRUE(Shown("failed"));
    EXPECT_TRUE(Shown("gift"));
    EXPECT_FALSE(Shown("half"));
    EXPECT_TRUE(Shown("full"));

    DeployManager::CompleteOfflineMode = true;
    ConditionEnableer::SetVisualAll();
    // Offline mode outweighs the forced login, which still stands.
    EXPECT_FALSE(Shown("full"));
    EXPECT_FALSE(Shown("online"));
}

TEST_F(NoticesTest, WarnsOfAnAdventurerTooWeakForItsFloor)
{
    for (const char *table : {"dungeon", "effect"})
        Masters::AddTable(table, Json::Read<NeoMasterObject>(ContentStore::Bytes(table)).GetMasterList());
    Make("Item {"
         "  Item { objectName: 'frail'; id: a } ConditionEnableer { thisType: ConditionEnableer.CURRENT_CHARA_LOW_DUR; "
         "target: a }"
         "  Item { objectName: 'green'; id: b } ConditionEnableer { thisType: ConditionEnableer.CURRENT_CHARA_LOW_LVL; "
         "target: b }"
         "}");
    EXPECT_FALSE(Shown("frail"));
    EXPECT_FALSE(Shown("green"));
    auto adventurer = std::make_shared<StoredCharaData>();
    adventurer->CharaBattler = std::make_shared<StoredBattlerData>();
    adventurer->CurrentFloor = 40;
    Run::CurrentChara = adventurer;
    const int enemies = adventurer->CurrentEnemyLevelNormal();
    // Guards the table below: level 11 counts as low only against enemies well above it.
    ASSERT_GT(enemies, 20);
    // Level 10 brings no level warning though the enemies are above 20, while level 11 does, so
    // the limit lies between them. Matching the enemies' level is enough.
    const struct {
        double HP;
        int Level;
        bool Frail, Green;
    } cases[] = {{10, 10, true, false}, {10, 11, true, true}, {1e9, enemies, false, false}};
    for (const auto &[hp, level, frail, green] : cases) {
        adventurer->CharaBattler->SetMaxHP(hp);
        adventurer->CharaBattler->SetLevel(level);
        ConditionEnableer::SetVisualAll();
        EXPECT_EQ(Shown("frail"), frail) << level;
        EXPECT_EQ(Shown("green"), green) << level;
    }
    Run::CurrentChara.reset();
    Masters::Clear();
}

TEST_F(NoticesTest, AnEmergencyNoticeLastsThroughItsWindow)
{
    ServerTimeManager::SetServerStartTime(DateTime(2026, 1, 15, 1, 0, 0, DateTime::Kind::Utc));  // 10:00 in Japan
    EmergeData notice;
    EXPECT_FALSE(notice.IsEnable());
    // Times without an offset are read as Japan's; as UTC, 09:00 would still lie ahead of 01:00.
    // The server stands exactly at the end, which still counts.
    notice.EnableFrom = "2026-01-15 09:00:00";
    notice.EnableTo = "2026-01-15 10:00:00";
    EXPECT_TRUE(notice.IsEnable());
    // The start becomes 10:00, equal to both the end and the server's time, so a window of one
    // moment is open.
    notice.EnableFrom = "2026-01-15 19:00:00 +09:00";  // acts nine hours earlier
    EXPECT_TRUE(notice.IsEnable());
    // One unreadable bound closes the window, however good the other is.
    notice.EnableTo = "later";
    EXPECT_FALSE(notice.IsEnable());
}

/*
 * Checks signing in to the games platform and what depends on it: scores, achievements and the
 * items shown or hidden by PlatformLoginEnabler. GamesPlatform stands for the device's service,
 * and the tests switch its sign-in and its failures by hand. Both it and the manager's
 * ConnectTried are shared by the whole program, so TearDown resets them.
 */
#include "GamesPlatform.h"
#include "PLT.h"
#include "PlatformLoginEnabler.h"
#include "PlatformLoginManager.h"
#include "SceneObject.h"
#include "TestMain.h"

class PlatformTest : public StageTest {
protected:
    void TearDown() override
    {
        GamesPlatform::Reset();
        // One attempt blocks further ones for the rest of the run, so a flag left set would spoil
        // the sign-in of a later test.
        PlatformLoginManager::ConnectTried = false;
        StageTest::TearDown();
    }
    PlatformLoginManager::BoolAction Note()
    {
        return [this](bool ok) { heard << (ok ? "yes" : "no"); };
    }
    QStringList heard;
};

TEST_F(PlatformTest, ThePlayerIsSignedInFromTheStart)
{
    EXPECT_TRUE(PlatformLoginManager::IsEnablePlatformLogin());
    EXPECT_EQ(PLT::S()->LoginID(), PlatformLoginManager::LoginID());
    EXPECT_FALSE(PlatformLoginManager::LoginID().contains('_'));
    PlatformLoginManager::LoginPlatform(Note());
    // Even a player who is signed in already gets the answer later, on the stage, and not inside
    // the call.
    EXPECT_TRUE(heard.isEmpty());
    Stage::I().Step(2);
    EXPECT_EQ(heard, QStringList("yes"));
}

TEST_F(PlatformTest, SignsInOnceARun)
{
    GamesPlatform::SetAuthenticated(false);
    GamesPlatform::Fails = true;
    PlatformLoginManager::LoginPlatform(Note());
    Stage::I().Step(5);
    GamesPlatform::Fails = false;
    // The platform would work now, but the single attempt has been spent. The "no" comes at once,
    // without a step of the stage in between.
    PlatformLoginManager::LoginPlatform(Note());
    EXPECT_EQ(heard, (QStringList{"no", "no"}));
    EXPECT_EQ(PlatformLoginManager::LoginID(), "");
}

TEST_F(PlatformTest, ReportsWhatTheBestWas)
{
    PlatformLoginManager::SendPlatformLeaderboard("best", 100.9, Note());
    // A lower score after a higher one is accepted, but the best stays.
    PlatformLoginManager::SendPlatformLeaderboard("best", 50, Note());
    PlatformLoginManager::SendPlatformAchivement("slain", 1000, Note());
    GamesPlatform::SetAuthenticated(false);
    // Signed out, the 999 isn't recorded, yet the callback still hears "yes". That makes four
    // answers and leaves the board at 100.
    PlatformLoginManager::SendPlatformLeaderboard("best", 999, Note());
    Stage::I().Step(5);
    EXPECT_EQ(heard, QStringList(4, "yes"));
    // 100.9 loses its fraction and isn't rounded up to 101.
    EXPECT_EQ(GamesPlatform::Scores()["best"], 100);
    EXPECT_EQ(GamesPlatform::Achievements()["slain"], 1000);
}

TEST_F(PlatformTest, ShowsWhatNeedsALogin)
{
    // goTargets takes a list as well as a single item. With val true the targets show while the
    // player is signed in, with val false while he isn't.
    QQuickItem *scene =
        Make("Item { Item { id: a; objectName: 'in' } Item { id: b; objectName: 'out' }"
             " PlatformLoginEnabler { goTargets: [a]; val: true } PlatformLoginEnabler { goTargets: b; val: false } }");
    ASSERT_TRUE(scene);
    const auto shown = [](const char *name) { return SceneObject::IsActiveSelf(Stage::I().Find(name)); };
    EXPECT_TRUE(shown("in"));
    EXPECT_FALSE(shown("out"));
    GamesPlatform::SetAuthenticated(false);
    // Applies the changed sign-in to the enablers that already exist.
    PlatformLoginEnabler::SetVisualAll();
    EXPECT_FALSE(shown("in"));
    EXPECT_TRUE(shown("out"));
}

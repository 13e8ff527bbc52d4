#include "BannerAdsManager.h"
#include "BannerAdsPlatform.h"
#include "Machine.h"
#include "SceneObject.h"
#include "TestMain.h"
#include "VideoAdsManager.h"

class AdsTest : public testing::Test {
protected:
    void SetUp() override
    {
        Stage::I().Open({.Headless = true});
        Machine::I().Reachable = [] { return true; };
        Videos().Init();
        Stage::I().Step();
    }
    void TearDown() override
    {
        BannerAdsManager::HideBanner();
        VideoAdsPlatform::Reset();
        BannerAdsPlatform::Reset();
        Stage::I().Close();
        Machine::I().Reachable = [] { return true; };
    }
    static VideoAdsService &Videos() { return *VideoAdsManager::S(); }
    static QQuickItem *See(const char *name)
    {
        QQuickItem *item = Stage::I().Find(name);
        return item && item->isVisible() ? item : nullptr;
    }
    void Watch()
    {
        heard.clear();
        Videos().ShowRewardedVideo(
            [this] { heard << "gift"; }, [this] { heard << "skipped"; }, [this] { heard << "failed"; });
        EXPECT_TRUE(heard.isEmpty());
        Stage::I().Step(6);
    }
    QStringList heard;
};

TEST_F(AdsTest, ExactlyOneActionFollowsAVideo)
{
    const struct {
        VideoAdsPlatform::Answer Answer;
        const char *Action;
    } cases[] = {
        {VideoAdsPlatform::Complete, "gift"},
        {VideoAdsPlatform::Skip, "skipped"},
        {VideoAdsPlatform::EndOddly, "failed"},
        {VideoAdsPlatform::FailToLoad, "failed"},
        {VideoAdsPlatform::FailToShow, "failed"},
    };
    for (const auto &[answer, action] : cases) {
        VideoAdsPlatform::NextAnswers = answer;
        Watch();
        EXPECT_EQ(heard, QStringList(action));
    }
    VideoAdsPlatform::Supported = false;
    EXPECT_FALSE(Videos().IsReady());
    Watch();
    EXPECT_TRUE(heard.isEmpty());
}

TEST_F(AdsTest, TheHouseVideoPaysOnlyWhoStays)
{
    Watch();
    ASSERT_TRUE(See("video"));
    EXPECT_TRUE(heard.isEmpty());
    Stage::I().Tap(Stage::I().Find("leaveVideo"));
    Stage::I().Step(2);
    EXPECT_EQ(heard, QStringList("skipped"));
    EXPECT_FALSE(See("video"));

    Watch();
    ASSERT_TRUE(Stage::I().StepUntil([] { return !See("video"); }, 20));
    Stage::I().Step(2);
    EXPECT_EQ(heard, QStringList("gift"));
}

TEST_F(AdsTest, TheBannerTakesRoomFromTheSceneAndGoesWithTheNetwork)
{
    QQuickItem *scenes = Stage::I().Find("scenes");
    auto *holder = new QQuickItem(scenes);
    SceneObject::Add<BannerAdsManager>(holder);
    const double whole = scenes->height();

    Machine::I().Reachable = [] { return false; };
    BannerAdsManager::ShowBanner();
    EXPECT_FALSE(See("banner"));
    EXPECT_FALSE(BannerAdsPlatform::HasConsent);

    Machine::I().Reachable = [] { return true; };
    BannerAdsManager::ShowBanner();
    ASSERT_TRUE(See("banner"));
    EXPECT_EQ(scenes->height(), whole - See("banner")->height());
    Stage::I().Step(40 * 60);
    EXPECT_TRUE(See("banner"));
    Machine::I().Reachable = [] { return false; };
    Stage::I().Step(31 * 60);
    EXPECT_FALSE(See("banner"));
    EXPECT_EQ(scenes->height(), whole);

    Machine::I().Reachable = [] { return true; };
    BannerAdsManager::ShowBanner();
    SceneObject::Destroy(holder);
    EXPECT_FALSE(See("banner"));
}

TEST_F(AdsTest, AdsThatWereRemovedStayAway)
{
    BannerAdsManager::ShowBanner();
    BannerAdsManager::DestroyBanner();
    EXPECT_FALSE(See("banner"));
    BannerAdsManager::ShowBanner();
    EXPECT_FALSE(See("banner"));
    EXPECT_TRUE(BannerAdsPlatform::HasConsent);
}

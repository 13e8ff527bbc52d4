#include "BanCheckService.h"
#include "DUV.h"
#include "DeployManager.h"
#include "Frame.h"
#include "Http.h"
#include "PP.h"
#include "ServerTimeManager.h"
#include "TestMain.h"

class BanCheckTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        ServerTimeManager::SetServerStartTime(DateTime(2026, 1, 15, 3, 0, 0, DateTime::Kind::Utc));
        DUV::S()->SetForceLogin();
        Http::Transport = [this](const HttpRequest &, const Http::OnReply &answer) {
            ++asked;
            answer(reply);
            return true;
        };
    }
    void TearDown() override
    {
        Http::Reset();
        ServerTimeManager::Reset();
        DeployManager::Reset();
        StageTest::TearDown();
    }
    QString Check()
    {
        QString answer;
        service.DoCheck([&] { answer += "free"; }, [&](const QString &code) { answer += code; });
        Stage::I().Step(2);
        return answer;
    }
    static void Wait(double seconds) { Frame::I().Run(seconds); }

    BanCheckService service;
    HttpReply reply{200, "", {}, {}};
    int asked = 0;
};

TEST_F(BanCheckTest, AsksOnceAnHourUntilItFindsABan)
{
    EXPECT_EQ(Check(), "free");
    reply.Body = "banned";
    EXPECT_EQ(Check(), "free");
    EXPECT_EQ(asked, 1);
    Wait(3601);
    EXPECT_EQ(Check(), "TTL-BND-002");
    reply.Body = "";
    Wait(1e6);
    EXPECT_EQ(Check(), "TTL-BND-005");
    EXPECT_EQ(asked, 2);
}

TEST_F(BanCheckTest, TheDeviceForgetsABanOnceTheServiceHas)
{
    const auto startAgain = [this](int status, const char *answer) {
        service = {};
        reply = {status, answer, {}, {}};
        return Check();
    };
    EXPECT_EQ(startAgain(200, "banned"), "TTL-BND-002");
    EXPECT_TRUE(PP::Get("Banned"));
    EXPECT_EQ(startAgain(503, "busy"), "free");
    EXPECT_TRUE(PP::Get("Banned")) << "no answer lifts nothing";
    EXPECT_EQ(startAgain(200, ""), "free");
    EXPECT_FALSE(PP::Get("Banned"));
}

TEST_F(BanCheckTest, FailuresAndOfflinePlayersAreFree)
{
    reply = {503, "busy", {}, {}};
    EXPECT_EQ(Check(), "free");
    Wait(3601);
    DeployManager::CompleteOfflineMode = true;
    EXPECT_EQ(Check(), "free");
    EXPECT_EQ(asked, 1);
    DeployManager::CompleteOfflineMode = false;
    EXPECT_EQ(Check(), "free");
    EXPECT_EQ(asked, 1);
}

/*
 * Starts the game's service on this machine and uses it through the shared client: news, a
 * purchase and the time.
 */
#include "DUVManager.h"
#include "GameService.h"
#include "Http.h"
#include "LocalServer.h"
#include "TestMain.h"

class GameServiceTest : public StageTest {
protected:
    void TearDown() override
    {
        Http::Reset();
        StageTest::TearDown();
    }
};

TEST_F(GameServiceTest, AFirstStartFindsNewsProductsAndTheTime)
{
    const GameService service;
    ASSERT_TRUE(service.Local());
    DUVService *client = DUVManager::S();
    client->SetCredit("ann", "a");

    QString news, clock;
    qint64 stones = 0;
    client->GetURLContent("news_en", [&](const QString &text) { news = text; });
    client->AddPay("r-1", "ann", "a", "Android", "", "SS000001", 1, 120, 0,
        [&](const OrderedMap<qint64> &totals) { stones = totals.at("gs"); });
    Http::Send({.Address = client->URLGMT}, [&](const HttpReply &reply) { clock = reply.Text(); });
    // The three requests are answered during this step, so the locals they write to must still
    // exist.
    Stage::I().Step();
    EXPECT_TRUE(news.contains("<item>"));
    EXPECT_EQ(stones, 100);
    EXPECT_TRUE(clock.endsWith("Z"));

    DUVService neighbour;  // of another user, with the keys of every copy
    neighbour.UseServer(service.Local()->Address());
    QString refusal;
    // The credit set on the shared client doesn't help a second client, which is refused and told
    // why.
    neighbour.Auth("bob", "b", "", {}, [&](const QString &reason) { refusal = reason; });
    Stage::I().Step();
    EXPECT_EQ(refusal, "wrong key");
}

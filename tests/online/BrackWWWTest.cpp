#include "BrackWWW.h"
#include "TestMain.h"
#include <QBuffer>

class BrackWWWTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        Http::Transport = [this](const HttpRequest &request, const Http::OnReply &answer) {
            asked.append(request);
            answer(replies.isEmpty() ? HttpReply{0, {}, "no answer", {}} : replies.takeFirst());
            return true;
        };
    }
    void TearDown() override
    {
        Http::Reset();
        StageTest::TearDown();
    }
    BrackWWW::OnFailure Fail()
    {
        return [this](const std::exception &failure) { failed << failure.what(); };
    }

    QList<HttpRequest> asked;
    QList<HttpReply> replies;
    QStringList failed;
};

TEST_F(BrackWWWTest, PagesOfAnyStatusAreHandedOver)
{
    replies = {{404, "<html>gone</html>", {}, {}}};
    QString page;
    BrackWWW::Get("http://x").DoGetString([&](const QString &text) { page = text; }, Fail());
    BrackWWW::Get("http://x").SetTryNum(3).DoGetBytes({}, Fail());
    Stage::I().Step(5);
    EXPECT_EQ(page, "<html>gone</html>");
    EXPECT_EQ(failed, QStringList("no answer"));
    EXPECT_EQ(asked.size(), 2);
}

TEST_F(BrackWWWTest, PicturesAreTriedAgainAndEmptyWhenTheyAreNone)
{
    QByteArray png;
    QBuffer buffer(&png);
    QImage drawn(3, 2, QImage::Format_RGB32);
    drawn.fill(Qt::red);
    drawn.save(&buffer, "PNG");
    replies = {{0, {}, "lost", {}}, {200, png, {}, {}}, {404, "<html>", {}, {}}};
    QList<QSize> sizes;
    const auto keep = [&](const QImage &picture) { sizes << picture.size(); };
    BrackWWW::Get("http://x").SetTryNum(2).DoGetTexture(keep, Fail());
    Stage::I().Step(5);
    BrackWWW::Get("http://x").SetTryNum(2).DoGetTexture(keep, Fail());
    Stage::I().Step(5);
    BrackWWW::Get("http://x").SetTryNum(2).DoGetTexture(keep, Fail());
    Stage::I().Step(5);
    EXPECT_EQ(sizes, (QList<QSize>{QSize(3, 2), QSize(0, 0)}));
    EXPECT_EQ(asked.size(), 5);
    EXPECT_EQ(failed.size(), 1);
}

TEST_F(BrackWWWTest, FormsCarryTextsAndFiles)
{
    BrackWWW::Post("http://x").SetFormField("a b", "1&2").SetHeader("X-Well", "deep").DoGetString({}, {});
    EXPECT_EQ(asked[0].Method, "POST");
    EXPECT_EQ(asked[0].Body, "a%20b=1%262");
    EXPECT_TRUE(asked[0].Headers.contains({"X-Well", "deep"}));
    BrackWWW::Post("http://x")
        .SetFormField("a", "1")
        .SetFormBinary("f", QByteArray("\0\r\n", 3), "x\".bin")
        .DoGetString({}, {});
    EXPECT_TRUE(asked[1].Body.contains("name=\"f\"; filename=\"x%22.bin\""));
    EXPECT_TRUE(asked[1].Body.contains(QByteArray("\r\n\r\n\0\r\n\r\n--", 9)));
}

TEST_F(BrackWWWTest, BundlesAreComparedWithTheirChecksum)
{
    replies = {{200, "123456789", {}, {}}, {200, "123456780", {}, {}}};
    QByteArray bundle;
    for (int i = 0; i < 2; ++i)
        BrackWWW::Post("http://x")
            .SetCRC(0xCBF43926)
            .DoGetAB([&](const QByteArray &bytes) { bundle += bytes; }, Fail());
    Stage::I().Step(3);
    EXPECT_EQ(bundle, "123456789");
    EXPECT_EQ(failed.size(), 1);
    EXPECT_EQ(asked[0].Method, "GET");
    EXPECT_EQ(asked[0].TimeoutSeconds, 1800);
}

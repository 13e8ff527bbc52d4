#include "Http.h"
#include "LocalServer.h"
#include "SignedRequest.h"
#include "TestMain.h"
#include <QDeadlineTimer>
#include <QScopeGuard>
#include <QTcpSocket>
#include <QTemporaryDir>
#include <QUrl>
#include <atomic>
#include <list>
#include <sys/socket.h>
#include <sys/syscall.h>
#include <unistd.h>

// On a busy machine others have the processor after some looks at the clock.
static std::atomic<bool> machineIsBusy = false;
extern "C" int clock_gettime(clockid_t clock, timespec *now)
{
    static std::atomic<int> looks = 0;
    const int result = int(syscall(SYS_clock_gettime, clock, now));
    if (machineIsBusy && ++looks % 5 == 0) usleep(200);
    return result;
}

class LocalServerTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        server =
            std::make_unique<LocalServer>(GameServer::Settings{.File = folder.filePath("server.db"), .Keys = TestKeys});
    }
    void TearDown() override
    {
        Http::Reset();
        StageTest::TearDown();
    }
    void Ask(const QByteArray &json, HttpReply &answer)
    {
        Http::Send({.Method = "POST",
                       .Address = server->Address() + ServiceKeys::ActionPath,
                       .Headers = {{"x-api-key", "key-1"}, {"Content-Type", "application/x-www-form-urlencoded"}},
                       .Body = Signed(json),
                       .TimeoutSeconds = 10},
            [&answer](const HttpReply &reply) { answer = reply; });
    }
    void Connect(QTcpSocket &socket)
    {
        socket.connectToHost("127.0.0.1", quint16(QUrl(server->Address()).port()));
        EXPECT_TRUE(socket.waitForConnected());
    }
    static QByteArray HearOut(QTcpSocket &socket)  // until the server closes
    {
        QByteArray heard;
        while (socket.waitForReadyRead(20'000)) heard += socket.readAll();
        return heard;
    }
    // The server closes all of them but so many.
    static bool CloseUpTo(std::list<QTcpSocket> &sockets, qsizetype left)
    {
        for (const QDeadlineTimer patience(20'000); !patience.hasExpired();) {
            sockets.remove_if([](QTcpSocket &socket) {
                socket.waitForReadyRead(1);
                return socket.state() == QAbstractSocket::UnconnectedState;
            });
            if (qsizetype(sockets.size()) <= left) return true;
        }
        return false;
    }
    QByteArray Talk(const QByteArray &bytes)
    {
        QTcpSocket socket;
        Connect(socket);
        socket.write(bytes);
        return HearOut(socket);
    }
    // A request for a page of so many bytes.
    QByteArray AskingFor(qsizetype bytes)
    {
        server->Do([=](GameServer &core) { core.Now.Pages["p"] = QString(bytes, 'x'); });
        const QByteArray body = R"({"action":"http","key":"p"})";
        return "POST /main/util HTTP/1.1\r\nContent-Length: " + QByteArray::number(body.size()) + "\r\n\r\n" + body;
    }

    QTemporaryDir folder;
    std::unique_ptr<LocalServer> server;
};

TEST_F(LocalServerTest, AnswersManyAtOnce)
{
    const char *const players[] = {"ann", "bob", "cat", "dan"};
    HttpReply logins[4], entries[4], ranking;
    for (int i = 0; i < 4; ++i)
        Ask(QByteArray(R"({"action":"auth.set","game":"cv1","poster":")") + players[i] + R"(","credit":"p"})",
            logins[i]);
    Stage::I().Step();
    for (int i = 0; i < 4; ++i)
        Ask(QByteArray(R"({"action":"score.max","game":"cv1","category":"S","poster":")") + players[i]
                + R"(","credit":"p","id":")" + players[i] + R"(.S","body":"","score":)" + QByteArray::number(i) + '}',
            entries[i]);
    Stage::I().Step();
    Ask(R"({"action":"score.high","game":"cv1","category":"S","poster":"ann","credit":"p"})", ranking);
    Stage::I().Step();
    for (const HttpReply &entry : entries) EXPECT_EQ(entry.Status, 200);
    EXPECT_TRUE(Zip::Unpack(QByteArray::fromBase64(ranking.Body)).startsWith(R"([{"rank":1,"score":3,"poster":"dan")"));
}

TEST_F(LocalServerTest, SurvivesRudeClients)
{
    EXPECT_TRUE(Talk("soulstones please\r\n\r\n").startsWith("HTTP/1.1 400"));
    EXPECT_TRUE(Talk("GET /" + QByteArray(20'000, 'a')).startsWith("HTTP/1.1 431"));
    EXPECT_TRUE(Talk("POST /main/action HTTP/1.1\r\nContent-Length: -5\r\n\r\n").startsWith("HTTP/1.1 400"));
    EXPECT_TRUE(Talk("POST /main/action HTTP/1.1\r\nTransfer-Encoding: chunked\r\n\r\n").startsWith("HTTP/1.1 411"));
    const QByteArray flood(GameServer::MostBytes + 1, 'a');
    EXPECT_TRUE(
        Talk("POST /main/action HTTP/1.1\r\nContent-Length: " + QByteArray::number(flood.size()) + "\r\n\r\n" + flood)
            .endsWith("the request is too large"));
    {
        QTcpSocket half;
        Connect(half);
        half.write("POST /main/action HTTP/1.1\r\nContent-Length: 100\r\n\r\nhalf");
        half.waitForBytesWritten();
    }
    const QByteArray two = "GET /main/gmt HTTP/1.1\r\n\r\nGET /main/none HTTP/1.1\r\nConnection: close\r\n\r\n";
    const QByteArray answers = Talk(two);
    EXPECT_TRUE(answers.startsWith("HTTP/1.1 200"));
    EXPECT_TRUE(answers.contains("HTTP/1.1 405"));
}

TEST_F(LocalServerTest, AnswersAClientThatHasStoppedSending)
{
    for (const qsizetype bytes : {10, 10, 10, 10, 10, 10, 12 << 20}) {
        QTcpSocket socket;
        Connect(socket);
        socket.write(AskingFor(bytes));
        socket.flush();
        shutdown(int(socket.socketDescriptor()), SHUT_WR);
        const QByteArray heard = HearOut(socket);
        EXPECT_EQ(heard.size() - heard.indexOf("\r\n\r\n") - 4, bytes);
    }
}

TEST_F(LocalServerTest, TakesTheNextRequestWhenTheAnswerIsFetched)
{
    server->Do([](GameServer &core) { core.Listening = true; });
    QTcpSocket socket;
    Connect(socket);
    socket.write(AskingFor(12 << 20).repeated(6) + "GET /main/gmt HTTP/1.1\r\nConnection: close\r\n\r\n");
    ASSERT_TRUE(socket.waitForReadyRead());
    server->Do([](GameServer &core) { EXPECT_LE(core.Heard.size(), 2); });
    EXPECT_EQ(HearOut(socket).count("HTTP/1.1 200"), 7);
}

TEST_F(LocalServerTest, ClosesOnThoseWhoSayNothing)
{
    server->Do([](GameServer &core) { core.Now.Patience = 0.05; });
    QTcpSocket socket;
    Connect(socket);
    EXPECT_EQ(HearOut(socket), "");
    EXPECT_EQ(socket.state(), QAbstractSocket::UnconnectedState);
}

// Whoever asks is served, however many others only hold their connections.
TEST_F(LocalServerTest, IdleAndHalfRequestsMakeRoomForNewOnes)
{
    server->Do([](GameServer &core) { core.Now.MostConnections = 6; });
    std::list<QTcpSocket> silent;
    for (int i = 0; i < 30; ++i) {
        Connect(silent.emplace_back());
        silent.back().write(i % 2 ? "POST /main/action HTTP/1.1\r\nContent-Length: 100\r\n\r\nhalf" : "");
        silent.back().flush();
        EXPECT_TRUE(Talk("GET /main/gmt HTTP/1.1\r\nConnection: close\r\n\r\n").contains(" 200 OK")) << i;
    }
    EXPECT_TRUE(CloseUpTo(silent, 6));
}

TEST_F(LocalServerTest, HalfRequestsHoldLittleMemory)
{
    const QByteArray half =
        "POST /main/action HTTP/1.1\r\nContent-Length: " + QByteArray::number(GameServer::MostBytes) + "\r\n\r\n";
    std::list<QTcpSocket> clients;
    for (int i = 0; i < 60; ++i) {
        Connect(clients.emplace_back());
        clients.back().write(half);
        clients.back().flush();
    }
    EXPECT_TRUE(CloseUpTo(clients, (64 << 20) / GameServer::MostBytes));
}

TEST_F(LocalServerTest, ManyMayAskMuchAtOnceOnABusyMachine)
{
    const QByteArray large = "POST /main/action HTTP/1.1\r\nContent-Length: 65537\r\n\r\n" + QByteArray(65'537, 'a');
    const auto hear = [](QTcpSocket &client) {
        EXPECT_TRUE(client.waitForReadyRead());
        client.readAll();
    };
    std::list<QTcpSocket> clients;
    for (int i = 0; i < 16; ++i) Connect(clients.emplace_front());
    machineIsBusy = true;
    const auto rest = qScopeGuard([] { machineIsBusy = false; });
    for (int i = 0; i < 5; ++i) {
        for (QTcpSocket &client : clients) {
            client.write("GET /main/gmt HTTP/1.1\r\n\r\n");
            hear(client);
        }
        for (QTcpSocket &client : clients) {
            client.write(large);
            client.flush();
        }
        for (QTcpSocket &client : clients) hear(client);
    }
}

TEST_F(LocalServerTest, PagesAndClocksTakeNoLongQuestions)
{
    for (const char *path : {"/main/util", "/main/gmt", "/main/log", "/main/none"})
        EXPECT_TRUE(
            Talk("POST " + QByteArray(path) + " HTTP/1.1\r\nContent-Length: 200000\r\n\r\n" + QByteArray(200'000, '['))
                .startsWith("HTTP/1.1 413"))
            << path;
}

TEST_F(LocalServerTest, CanBeToldToFail)
{
    HttpReply first, second;
    server->Do([](GameServer &core) { core.FailNext = 1; });
    Ask(R"({"action":"auth.set","game":"cv1","poster":"ann","credit":"p"})", first);
    Stage::I().Step();
    server->Do([](GameServer &core) { core.Listening = true; });
    Ask(R"({"action":"auth.set","game":"cv1","poster":"ann","credit":"p"})", second);
    Stage::I().Step();
    EXPECT_EQ(first.Status, 503);
    EXPECT_EQ(second.Status, 200);
    server->Do([](GameServer &core) {
        ASSERT_EQ(core.Heard.size(), 1);
        EXPECT_TRUE(core.Heard[0].Text.contains("auth.set"));
    });
}

TEST_F(LocalServerTest, SaysWhyItCannotRun)
{
    EXPECT_THROW(LocalServer({.File = folder.filePath("no/such/folder/server.db"), .Keys = TestKeys}), DatabaseError);
}

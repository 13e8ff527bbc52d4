/*
 * Runs the HTTP client against small local servers and checks what reaches the caller: status,
 * text, error and time taken. A Peer plays the server with prepared bytes, and Get sends one
 * request and steps frames until the reply is there. Other tests send by themselves, to keep one
 * request open while others come and go. The last test replaces the network altogether through a
 * transport hook.
 */
#include "DUVService.h"
#include "Http.h"
#include "Frame.h"
#include "Machine.h"
#include "TestMain.h"
#include <QTcpServer>
#include <QTcpSocket>

// A peer that answers every connection with fixed bytes, once it has heard something; who asks for silence gets none.
class Peer : public QTcpServer {
public:
    // Without a port number, listen picks a free one, which Address reads back, so several peers
    // can run side by side. Answers are used up one for each time data arrives.
    explicit Peer(QList<QByteArray> answers) : answers(std::move(answers))
    {
        listen(QHostAddress::LocalHost);
        connect(this, &QTcpServer::newConnection, this, [this] {
            QTcpSocket *socket = nextPendingConnection();
            connect(socket, &QTcpSocket::readyRead, this, [this, socket] {
                const QByteArray asked = socket->readAll();
                Heard += asked;
                // With no answer left the connection stays open and silent, which is how the
                // timeout tests get their peer. The parameter of the same name has been moved
                // from, hence this-> for the member.
                if (this->answers.isEmpty() || asked.contains("silence")) return;
                socket->write(this->answers.takeFirst());
                if (!StaysOnTheLine) socket->disconnectFromHost();
            });
        });
    }
    QString Address() const { return "http://127.0.0.1:" + QString::number(serverPort()) + "/page"; }
    // Sockets from nextPendingConnection are children of the server, so findChild reaches them; it
    // gives null before anybody has connected.
    QTcpSocket *Socket() const { return findChild<QTcpSocket *>(); }
    QByteArray Heard;
    bool StaysOnTheLine = false;

private:
    QList<QByteArray> answers;
};

class HttpTest : public StageTest {
protected:
    void TearDown() override
    {
        Http::Reset();
        StageTest::TearDown();
    }
    HttpReply Get(const QString &address, double timeout = 0)
    {
        int answers = 0;
        HttpReply got;
        Http::Send({.Address = address, .TimeoutSeconds = timeout}, [&](const HttpReply &reply) {
            got = reply;
            ++answers;
        });
        // The reply must not come from inside Send, so callers can finish their own work first.
        // The five extra frames after the wait would reveal a second reply.
        EXPECT_EQ(answers, 0);
        EXPECT_TRUE(Stage::I().StepUntil([&] { return answers > 0; }, 30));
        Stage::I().Step(5);
        EXPECT_EQ(answers, 1);
        EXPECT_EQ(Http::Running(), 0);
        return got;
    }
};

// A status such as 404 or 503 is still an answer: its body comes through and Error stays empty.
// Without a charset the text is read as UTF-8, so the first 7 bytes give three characters; with
// ISO-8859-1 the byte E9 alone is "é".
TEST_F(HttpTest, HandsOverAnswersOfEveryStatus)
{
    // clang-format off
    const struct { QByteArray Sent; int Status; QString Text; } cases[] = {
        {"HTTP/1.1 200 OK\r\nContent-Length: 7\r\n\r\n\xE4\xBA\x95\xE6\x88\xB8!", 200, "井戸!"},
        {"HTTP/1.1 200 OK\r\nContent-Type: text/plain; charset=ISO-8859-1\r\nContent-Length: 2\r\n\r\n\xE9!", 200, "é!"},
        {"HTTP/1.1 400 No\r\nContent-Length: 3\r\n\r\nbad", 400, "bad"},
        {"HTTP/1.1 404 No\r\nContent-Length: 4\r\n\r\ngone", 404, "gone"},
        {"HTTP/1.1 503 No\r\nContent-Length: 4\r\n\r\nbusy", 503, "busy"},
    };
    // clang-format on
    for (const auto &[sent, status, text] : cases) {
        Peer peer({sent});
        const HttpReply reply = Get(peer.Address());
        EXPECT_EQ(reply.Status, status);
        EXPECT_EQ(reply.Text(), text);
        EXPECT_TRUE(reply.Error.isEmpty());
    }
}

TEST_F(HttpTest, HalfAnAnswerIsNone)
{
    Peer cut({"HTTP/1.1 200 OK\r\nContent-Length: 700\r\n\r\nhalf"});
    const HttpReply reply = Get(cut.Address());
    // Only 4 of the 700 announced bytes came, so the 200 already received is dropped along with
    // the partial body.
    EXPECT_EQ(reply.Status, 0);
    EXPECT_TRUE(reply.Body.isEmpty());
    EXPECT_FALSE(reply.Error.isEmpty());
}

TEST_F(HttpTest, AnEndlessAnswerIsGivenUpAndReadNoFurther)
{
    Peer endless({"HTTP/1.1 200 OK\r\nContent-Length: 2000000000\r\n\r\n" + QByteArray(20 << 20, 'x')});
    // The peer keeps the connection open, so the hang-up awaited below has to come from the
    // client.
    endless.StaysOnTheLine = true;
    EXPECT_EQ(Get(endless.Address()).Error, "the answer is too long");
    QTcpSocket *socket = endless.Socket();
    // The state is asked first because waitForDisconnected returns false for a socket that is
    // already disconnected.
    EXPECT_TRUE(socket->state() == QTcpSocket::UnconnectedState || socket->waitForDisconnected());
}

TEST_F(HttpTest, FollowsARedirect)
{
    Peer target({"HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nhere"});
    Peer first({"HTTP/1.1 302 Found\r\nLocation: " + target.Address().toLatin1() + "\r\nContent-Length: 0\r\n\r\n"});
    EXPECT_EQ(Get(first.Address()).Text(), "here");
}

TEST_F(HttpTest, WhatIsSignedForAServiceGoesNowhereElse)
{
    Peer target({"HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok"});
    // A 307 asks for the same method and body to be sent again, so following it would pass the
    // signed request to the other server. The target must hear nothing at all and the caller gets
    // a failure.
    Peer first({"HTTP/1.1 307 Go\r\nLocation: " + target.Address().toLatin1() + "\r\nContent-Length: 0\r\n\r\n"});
    DUVService service;
    service.UseServer(first.Address());
    bool failed = false;
    service.Auth("ann", "a", "", {}, [&](const QString &) { failed = true; });
    EXPECT_TRUE(Stage::I().StepUntil([&] { return Http::Running() == 0; }, 30));
    EXPECT_TRUE(failed);
    EXPECT_EQ(target.Heard, "");
}

TEST_F(HttpTest, OnlyTheWebIsAsked)
{
    for (const char *address : {"file:///etc/hostname", "qrc:/Game/qmldir", "", "well"})
        EXPECT_EQ(Get(address).Status, 0) << address;
}

TEST_F(HttpTest, GivesUpASilentPeer)
{
    Peer silent({});
    EXPECT_EQ(Get(silent.Address(), 0.05).Status, 0);
    EXPECT_LT(Frame::I().RealTime(), 1);  // the frames waited
}

TEST_F(HttpTest, ASilentNetworkLeavesNoDeadConnectionsAndCutsNobodyOff)
{
    Peer busy({}), server({"HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nback"});
    QString kept;
    Http::Send({.Address = busy.Address()}, [&](const HttpReply &reply) { kept = reply.Text(); });
    while (busy.Heard.isEmpty()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);

    // Each timeout starts the next request from its own reply. After the last one ask(0) lets the
    // busy peer answer, which shows that giving up on the silent server did not cut off the other
    // request.
    const std::function<void(int)> ask = [&](int times) {
        if (!times) busy.Socket()->write("HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nkept");
        else
            Http::Send({.Address = server.Address() + "?silence", .TimeoutSeconds = 0.05},
                [&ask, times](const HttpReply &) { ask(times - 1); });
    };
    ask(6);  // as many connections as Qt opens to one server
    EXPECT_TRUE(Stage::I().StepUntil([] { return Http::Running() == 0; }, 30));
    EXPECT_EQ(kept, "kept");
    // Requests with "silence" take no answer from the list, so "back" is still there. If the
    // abandoned connections still held their places, this request would have to queue behind them.
    EXPECT_EQ(Get(server.Address()).Text(), "back");
}

TEST_F(HttpTest, AfterASleepAServerIsReachedAtTheFirstTry)
{
    const QByteArray answer = "HTTP/1.1 200 OK\r\nContent-Length: 4\r\n\r\nhere";
    Peer busy({}), server({answer, answer});
    server.StaysOnTheLine = true;
    QString kept;
    Http::Send({.Address = busy.Address()}, [&](const HttpReply &reply) { kept = reply.Text(); });
    while (busy.Heard.isEmpty()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
    const auto ask = [&] {
        QString heard;
        Http::Send({.Address = server.Address(), .TimeoutSeconds = 30},
            [&](const HttpReply &reply) { heard = reply.Text() + reply.Error; });
        while (heard.isEmpty()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
        return heard;
    };
    EXPECT_EQ(ask(), "here");
    // Cuts the signals to the peer but leaves the socket open: a request sent over this connection
    // again would never be answered.
    server.Socket()->disconnect(&server);  // a router has forgotten this connection
    // The leap in uptime plays the sleep. The second request has to open a new connection, where
    // the second prepared answer waits.
    Machine::I().Uptime = [] { return 1e9; };
    EXPECT_EQ(ask(), "here");
    busy.Socket()->write(answer);
    EXPECT_TRUE(Stage::I().StepUntil([&] { return Http::Running() == 0; }, 30));
    EXPECT_EQ(kept, "here") << "a long download goes on";
}

TEST_F(HttpTest, LateAnswersAreLateInTheFramesTime)
{
    Http::AnswerDelay = 3;
    Peer quick({"HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok"});
    EXPECT_EQ(Get(quick.Address(), 10).Text(), "ok");
    // The answer itself is quick, so the 3 seconds come from the delay; it stays under the timeout
    // of 10.
    EXPECT_NEAR(Frame::I().RealTime(), 3, 0.2);

    Http::AnswerDelay = 30;
    Peer slow({"HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok"});
    EXPECT_EQ(Get(slow.Address(), 10).Status, 0);
    // The delay of 30 exceeds the timeout of 10, so the request is given up after 10 seconds: 3
    // from before and 10 make 13. The tolerance leaves room for the extra frames in Get.
    EXPECT_NEAR(Frame::I().RealTime(), 13, 0.4);
}

TEST_F(HttpTest, TestsMayAnswerThemselves)
{
    QString asked;
    // Answers twice, and from inside the call. Get accepts neither a reply during Send nor a
    // second one, so the client has to hold the first back and drop the other.
    Http::Transport = [&](const HttpRequest &request, const Http::OnReply &answer) {
        asked = request.Address;
        answer({200, "made up", {}, {}});
        answer({200, "twice", {}, {}});
        return true;
    };
    EXPECT_EQ(Get("https://cindervaults.invalid/x").Text(), "made up");
    EXPECT_EQ(asked, "https://cindervaults.invalid/x");
}

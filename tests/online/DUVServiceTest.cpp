/*
 * Checks what DUVService sends and how it treats what comes back. The fixture replaces
 * Http::Transport with a lambda that keeps the request and hands over the next prepared reply at
 * once. The service deals with such a reply later, so a test queues replies in the order of its
 * calls, steps the stage and then compares the words its callbacks left in heard. Requests are
 * unpacked here with plain Qt calls, so a mistake in the client's own packing can't cancel itself
 * out. The last test drops the lambda and lets two clients talk to a LocalServer.
 */
#include "BrackwellInitializer.h"
#include "DUVService.h"
#include "DebugHelper.h"
#include "Http.h"
#include "LocalServer.h"
#include "S.h"
#include "TestMain.h"
#include <QJsonDocument>
#include <QJsonObject>
#include <QRegularExpression>
#include <QTemporaryDir>

using Service = DUVService;

// The service answers with prepared texts; every request is kept.
class DUVServiceTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        service.HashSalt = "S4lt";
        service.APIKey = "key-1";
        service.UseServer("http://service");
        // Counts the service as logged in. Without a login an action sends auth.set first, and
        // asked[0] would no longer be the request a test wants to look at.
        service.SetForceLogin();
        Http::Transport = [this](const HttpRequest &request, const Http::OnReply &answer) {
            asked.append(request);
            // Replies are used up in the order of the requests. Once the list is empty, a request
            // gets status 200 with the text "ok", so tests that care only about the sending need
            // no replies.
            answer(replies.isEmpty() ? HttpReply{200, "ok", {}, {}} : replies.takeFirst());
            return true;
        };
    }
    void TearDown() override
    {
        // The lambda in Http::Transport holds this fixture's address, so it has to go before the
        // fixture does.
        Http::Reset();
        DebugHelper::CanUse = false;
        StageTest::TearDown();
    }
    // What a request says, read without the client's own help.
    static QJsonObject Envelope(const HttpRequest &request)
    {
        // Undoes the outer two layers in reverse order: first the percent escapes of the form
        // body, then base64. What is left is a bare zlib stream.
        const QByteArray zipped = QByteArray::fromBase64(QByteArray::fromPercentEncoding(request.Body));
        // qUncompress expects four bytes ahead of the stream with the unpacked size, highest byte
        // first. The client doesn't send them, so 0x04000000 (64 MiB) is put there as a generous
        // guess. The explicit length 4 is needed because the literal contains zero bytes.
        return QJsonDocument::fromJson(qUncompress(QByteArray("\x04\x00\x00\x00", 4) + zipped)).object();
    }
    static QJsonObject Body(const HttpRequest &request)
    {
        // The envelope carries the inner JSON as a string, not as a nested object, so it has to be
        // parsed a second time.
        return QJsonDocument::fromJson(Envelope(request)["body"].toString().toUtf8()).object();
    }
    QStringList Actions() const
    {
        QStringList actions;
        // Works for signed requests. The ones that go out without an envelope would show up here
        // as empty strings.
        for (const HttpRequest &request : asked) actions << Body(request)["action"].toString();
        return actions;
    }
    Service::TextAction Note(const QString &what)
    {
        // Joins the label and the text the callback received, so a test sees both which callback
        // ran and what it was told. NoteEnd below is for callbacks without an argument.
        return [this, what](const QString &text) { heard << what + text; };
    }
    Service::Action NoteEnd(const QString &what)
    {
        return [this, what] { heard << what; };
    }

    Service service;
    QList<HttpRequest> asked;
    QList<HttpReply> replies;
    QStringList heard;
};

TEST_F(DUVServiceTest, RequestsHaveTheirFixedForm)
{
    // The signatures were computed by another program.
    const QString ofNothing = "2824d1a9c2b86c136ec4f39a921162f1c43de836832bc158cb78a476a52ddf6c";
    // Makes one call and compares both halves of its envelope. The body is compared as text, so
    // the order of the keys and the difference between null and "" count too. The list is cleared
    // first, which leaves the latest request at asked[0].
    const auto ask = [&](const std::function<void()> &call, const QString &salt, const QByteArray &json) {
        asked.clear();
        call();
        ASSERT_EQ(asked.size(), 1);
        const QJsonObject envelope = Envelope(asked[0]);
        EXPECT_EQ(envelope["salt"].toString(), salt) << json.constData();
        EXPECT_EQ(envelope["body"].toString(), QString::fromUtf8(json));
    };
    ask([&] { service.Auth("u1", "pw", "Android", {}); },
        "6382d7d67b04a3cacfe5b2f072f48c0f054c00905beadc5ec97b0cf2bea0cd2d",
        R"({"action":"auth.set","game":"cv1","id":"","poster":"u1","credit":"pw","category":null,"body":"Android","testing":null,"score":0,"TTL":0})");
    // The same signature is expected here as for the realtime score and the deletion below. Their
    // ids, posters and actions differ, but the "body" field is empty in all three.
    ask([&] { service.GetStock("u1.Save", "pw", {}, {}, "cv2"); }, ofNothing,
        R"({"action":"stock.get","game":"cv2","id":"u1.Save","poster":null,"credit":"pw","category":null,"body":"","testing":null,"score":0,"TTL":0})");
    ask([&] { service.SetStock("u1.note", "u1", "pw", "note", "嘆き", 60, {}, {}, -5); },
        "8cb9007ec70c3094209667380780f2a7d35a7686829fbe49f090927e41494c10",
        R"({"action":"stock.set","game":"cv1","id":"u1.note","poster":"u1","credit":"pw","category":"note","body":"嘆き","testing":null,"score":-5,"TTL":60})");
    ask([&] { service.GetScoreRealtime("Chat.en", {}); }, ofNothing,
        R"({"action":"score.realtime","game":"cv1","id":null,"poster":null,"credit":null,"category":"Chat.en","body":"","testing":null,"score":0,"TTL":0})");
    // Shares its signature with PayCheck further down: both carry the body "receipt", while the
    // item, price and version differ. The signature thus covers the text in "body" and not the
    // fields around it.
    ask([&] { service.AddPay("r-1", "u1", "pw", "Android", "receipt", "SS000001", 1, 120, 0, {}); },
        "c817e1f6493686681d5fcf16ea1c152c1a267adeed20335eaefdca500e1a86be",
        R"({"action":"pay.add2","game":"cv1","id":"r-1","poster":"u1","credit":"pw","category":null,"body":"receipt","testing":null,"score":0,"TTL":0,)"
        R"("platform":"Android","code":null,"json":null,"signature":null,"payload":null,"itemid":"SS000001","amount":1,"price":120,"version":22071900})");
    ask([&] { service.DelStock("u1.note", "u1", "pw"); }, ofNothing,
        R"({"action":"stock.del","game":"cv1","id":"u1.note","poster":"u1","credit":"pw","category":null,"body":"","testing":null,"score":0,"TTL":0})");
    ask([&] { service.PayCheck("Android", "receipt", 0); },
        "c817e1f6493686681d5fcf16ea1c152c1a267adeed20335eaefdca500e1a86be",
        R"({"action":"pay.check","game":"cv1","id":null,"poster":null,"credit":null,"category":null,"body":"receipt","testing":null,"score":0,"TTL":0,)"
        R"("platform":"Android","code":null,"json":null,"signature":null,"payload":null,"itemid":null,"amount":0,"price":0,"version":23011200})");
    ask([&] { service.KickGroup("group.X", "u1", "pw", "u2", {}); },
        "52c43bc87b6c66ca800ff568767ad684d836e9a5bb87095bcb3218d9e14a9f29",
        R"({"action":"group.kick","game":"cv1","id":"group.X","poster":"u1","credit":"pw","category":null,"body":"u2","testing":null,"score":0,"TTL":0,)"
        R"("dispname":null,"byname":null,"image":null})");

    // This is the KickGroup request, since the lambda emptied the list before each call.
    const HttpRequest &last = asked[0];
    EXPECT_EQ(last.Method, "POST");
    EXPECT_EQ(last.Address, "http://service/main/action");
    EXPECT_EQ(last.TimeoutSeconds, 10);
    EXPECT_TRUE(last.Headers.contains({"x-api-key", "key-1"}));
    EXPECT_TRUE(last.Headers.contains({"Content-Type", "application/x-www-form-urlencoded"}));
    const QString escaped = QString::fromLatin1(last.Body);
    // Base64 uses three characters besides letters and digits: plus, slash and the equals sign.
    // They must arrive as lower-case escapes, and nothing else may be escaped.
    EXPECT_TRUE(QRegularExpression("^([A-Za-z0-9]|%2b|%2f|%3d)+$").match(escaped).hasMatch()) << qPrintable(escaped);
}

TEST_F(DUVServiceTest, ScoresArePackedOnceMore)
{
    service.SetScore("u1.S", "u1", "pw", "S", "packed before", 9007199254740993, 0);
    // The score's text is zipped by itself before it goes into the request, so it takes one more
    // unzip than the other fields.
    EXPECT_EQ(S::DoUnzip(Body(asked[0])["body"].toString()), "packed before");
    // The number is 2^53 + 1, the first whole number a double can't hold. It is looked for as
    // digits in the text, because reading it through a double would give ...992.
    EXPECT_TRUE(Envelope(asked[0])["body"].toString().contains("\"score\":9007199254740993"));
}

TEST_F(DUVServiceTest, UnsignedRequestsHaveTheirFixedForm)
{
    service.GetURLContent("news_en", Note("news "));
    // This is plain JSON with percent escapes: no zipping, no base64 and no envelope with a
    // signature. It also gets 3 seconds where the signed actions get 10.
    EXPECT_EQ(asked[0].Body, "%7b%22action%22%3a%22http%22%2c%22key%22%3a%22news_en%22%7d");
    EXPECT_EQ(asked[0].TimeoutSeconds, 3);
    service.GetGMT([](double) {});
    EXPECT_EQ(asked[1].Body, "%7b%7d");
    EXPECT_TRUE(asked[1].Headers.contains({"x-api-key", "key-1"}));

    service.GetMogera("g", "1=2", 7, {});
    // The number 7 travels as the string "7", and the equals sign inside the otp must survive the
    // escaping.
    EXPECT_EQ(QByteArray::fromPercentEncoding(asked[2].Body), R"({"action":"mogera","gid":"g","otp":"1=2","r":"7"})");

    // The list is read as pairs of key and value. Three entries leave "Floor" without a value, and
    // then nothing is sent: the count stays at the three requests made above.
    service.SendSimpleLog({}, {"Action", "Died", "Floor"});
    EXPECT_EQ(asked.size(), 3);
    // A repeated key keeps its first place but takes its last value, so "Died" becomes "Lived".
    // The caller's "Game" gives way to the service's current game, "cv1".
    service.SendSimpleLog({}, {"Action", "Died", "Game", "other", "Action", "Lived"});
    // Unlike the other unsigned requests, this one is zipped, but it still has no envelope around
    // it.
    const QByteArray zipped = QByteArray::fromBase64(QByteArray::fromPercentEncoding(asked[3].Body));
    EXPECT_TRUE(qUncompress(QByteArray("\x04\x00\x00\x00", 4) + zipped)
                    .startsWith(R"({"Action":"Lived","Game":"cv1","UserID":")"));
}

TEST_F(DUVServiceTest, ReadsRankingsByteForByte)
{
    replies = {{200,
                   "eNqLrlYqSszLVrJSMNRRUCpOzi9KBbItDQzMDS0tjUxNzE0MLC2NgVIF+cUlqUVAOaVSQyUgPyk/pRLES/UrLArL8/"
                   "HycTYvD7ao8AtL8gpOLq7yCTXLd3N0"
                   "yTF2Ss22VarVUYDbY4Rkjy6ayUZIJueV5uTUxgIAE4wt2g==",
                   {}, {}},
        {200, "eNqLjgUAARUAuQ==", {}, {}}};
    QList<QList<Service::DUVRankingData>> lists;
    // One call for each of the two replies. The second is read as an empty list, which must reach
    // the callback as a result and not as an error.
    for (int i = 0; i < 2; ++i) service.GetHighScore("S", "u1", "pw", [&](const auto &list) { lists << list; });
    Stage::I().Step(2);
    ASSERT_EQ(lists.size(), 2);
    ASSERT_EQ(lists[0].size(), 2);
    // Compared as a 64-bit integer: a score that had passed through a double would come out as
    // 9007199254740992.
    EXPECT_EQ(lists[0][0].score, 9007199254740993);
    EXPECT_EQ(lists[0][0].RawBody(), R"({"DispName":"Ann"})");
    EXPECT_EQ(lists[0][1].score, -3);
    EXPECT_TRUE(lists[0][1].IsBlank());
    EXPECT_TRUE(lists[1].isEmpty());

    // Both texts end in a comma that chopped(1) removes before the brackets go round them. The
    // first makes 1000 real entries, the second a million empty objects in about three million
    // characters.
    const QString entry = R"({"rank":1,"score":1,"poster":"u1","body":""},)",
                  flood = QString("{},").repeated(1'000'000);
    for (const QString &text : {entry.repeated(1000), flood})
        replies << HttpReply{200, S::DoZip('[' + text.chopped(1) + ']').toUtf8(), {}, {}};
    for (int i = 0; i < 2; ++i)
        service.GetHighScore(
            "S", "u1", "pw", [&](const auto &list) { lists << list; }, [&](const QString &) { heard << "refused"; });
    Stage::I().Step(2);
    // The long list is accepted and handed over with MostRanked entries. The flood goes to the
    // error callback instead, so lists.last() is still the answer to the first call.
    EXPECT_EQ(lists.last().size(), Service::MostRanked);
    EXPECT_EQ(heard, QStringList("refused"));
}

TEST_F(DUVServiceTest, WhatCannotBeReadIsAnError)
{
    // These arrive with status 200, so the status can't give them away. "[]" and "\"text\"" are
    // valid JSON, but not an object, and not the packed text a ranking comes as.
    const char *const unreadable[] = {"", "sorry", "[1", "[]", "\"text\"", "<html>"};
    for (const char *text : unreadable) {
        // Three copies, one for each of the three calls below.
        replies = {{200, text, {}, {}}, {200, text, {}, {}}, {200, text, {}, {}}};
        heard.clear();
        service.GetStock(
            "x", "pw", [&](const auto &) { heard << "read"; }, Note("error "));
        service.GetHighScore(
            "S", "u1", "pw", [&](const auto &) { heard << "read"; }, Note("error "));
        service.AddPay(
            "r", "u1", "pw", "A", "", "SS", 1, 1, 0, [&](const auto &) { heard << "read"; }, Note("error "));
        Stage::I().Step(2);
        // The error callback gets the answer exactly as it came. For the empty answer that leaves
        // the bare label "error ".
        EXPECT_EQ(heard, QStringList(3, QString("error ") + text));
    }
}

TEST_F(DUVServiceTest, FailuresReachTheCallerWithTheirText)
{
    // The replies belong to the four calls below in this order, so each kind of failure meets two
    // different calls.
    replies = {{503, "busy", {}, {}}, {0, {}, "no way", {}}, {503, "busy", {}, {}}, {0, {}, "no way", {}}};
    service.SetStock("x", "u1", "pw", "", "", 0, Note("done "), Note("error "));
    service.SetStock("x", "u1", "pw", "", "", 0, Note("done "), Note("error "));
    service.GetURLContent("news", Note("done "), NoteEnd("no news"));
    service.CheckBanned("u1", "pw", "p", NoteEnd("free"), Note("banned "));
    Stage::I().Step(2);
    // SetStock passes on the body of the failed reply. The reply with status 0 has no body, so its
    // text is empty and "no way" isn't passed on. A failed ban check counts as "free", so an
    // outage locks nobody out.
    EXPECT_EQ(heard, (QStringList{"error busy", "error ", "no news", "free"}));
}

// The type belongs to whoever runs the service, and a sign-in page on the way may have any, too.
TEST_F(DUVServiceTest, AnAnswerCountsWhateverItsTypeAndAPageNever)
{
    // None of these is a sign-in page: an empty text, markup inside a JSON string, and a feed that
    // opens with an XML declaration and a comment before its own root.
    const char *const answers[] = {"ok", "", R"(["<b>"])", "\n<?xml version=\"1.0\"?><!-- news --><rss/>"};
    // What gives a page away is its first real element. Letter case, line breaks, comments, an XML
    // declaration and even two byte order marks in a row may stand before or around it.
    const char *const pages[] = {"<html>Sign in", "<!doctype HTML>", "\r\n <!-- Portal -->\n<HTML>",
        "<script>go()</script>", "\xEF\xBB\xBF\xEF\xBB\xBF<!DOCTYPE html>",
        R"(<?xml version="1.0"?><html xmlns="http://www.w3.org/1999/xhtml">)"};
    for (const char *type : {"text/plain", "text/html; charset=ISO-8859-1", "application/json", ""}) {
        const auto told = [&](const char *text) {
            // The same text answers both calls: DeleteAccount, which needs just a success, and
            // GetURLContent, which hands the text on.
            replies = {{200, text, {}, type}, {200, text, {}, type}};
            heard.clear();
            service.DeleteAccount("u1", "pw", NoteEnd("deleted"), Note(""));
            service.GetURLContent("news", Note(""), NoteEnd("no news"));
            Stage::I().Step(2);
            return heard;
        };
        for (const char *text : answers) EXPECT_EQ(told(text), (QStringList{"deleted", text})) << type << ": " << text;
        for (const char *text : pages) {
            EXPECT_FALSE(told(text).contains("deleted")) << type << ": " << text;
            // Reads what the call to told on the line above left in heard.
            EXPECT_TRUE(heard.contains("no news")) << type << ": " << text;
        }
    }
}

TEST_F(DUVServiceTest, AfterALateAnswerTheNextOneOpensTheServiceAgain)
{
    // One late reply for GetGMT. The requests after it find the list empty and would be answered
    // with "ok".
    replies = {{.Error = "the time is up", .IsLate = true}};
    service.GetGMT({}, NoteEnd("late"));
    Stage::I().Step(2);
    const auto askForNews = [this] {
        service.GetURLContent("news", Note("news "), NoteEnd("silent"));
        Stage::I().Step(2);
    };
    // This comes straight after the late answer and ends as "silent", although the transport would
    // have said "ok". The service holds such requests back for a while.
    askForNews();
    // The condition is never true, so the stage runs for the full 30 before the next try.
    Stage::I().StepUntil([] { return false; }, 30);
    askForNews();
    askForNews();
    EXPECT_EQ(heard, (QStringList{"late", "silent", "news ok", "news ok"}));
}

TEST_F(DUVServiceTest, OnlyATextBans)
{
    replies = {{200, "", {}, {}}, {200, " ", {}, {}}};
    for (int i = 0; i < 2; ++i) service.CheckBanned("u1", "pw", "p", NoteEnd("free"), Note("banned"));
    Stage::I().Step(2);
    // An empty text means free. A single space already bans: it isn't trimmed, and it appears
    // after the label in "banned ".
    EXPECT_EQ(heard, (QStringList{"free", "banned "}));
}

TEST_F(DUVServiceTest, EveryActionLogsInByItselfWhileLoggedOut)
{
    // New credentials end the login that SetUp forced, as the next line confirms.
    service.SetCredit("u1", "pw");
    EXPECT_FALSE(service.IsReady());
    service.SendLog("a", "u1", "", "", 0);
    service.SendLog("b", "u1", "", "", 0);
    // Both logs are asked for before an answer has been dealt with, so each starts a login of its
    // own and waits for it. The log.add requests follow once the stage has stepped.
    EXPECT_EQ(Actions(), (QStringList{"auth.set", "auth.set"}));
    Stage::I().Step(2);
    EXPECT_EQ(Actions(), (QStringList{"auth.set", "auth.set", "log.add", "log.add"}));
    EXPECT_TRUE(service.IsReady());
    service.CheckLogin(NoteEnd("at once"));
    EXPECT_EQ(heard, QStringList("at once"));

    BrackwellInitializer::UseNetwork = false;
    EXPECT_FALSE(service.IsReady());
    // UseNetwork is shared by the whole program, so it is switched back on before the test goes
    // on.
    BrackwellInitializer::UseNetwork = true;
    service.SetCurrentGame("cv2");
    // A login holds for one game: changing to "cv2" ends it.
    EXPECT_FALSE(service.IsReady());
}

TEST_F(DUVServiceTest, WithoutALoginNothingElseIsSent)
{
    service.SetCredit("u1", "wrong");
    replies = {{403, "wrong password", {}, {}}, {403, "wrong password", {}, {}}};
    service.SetStock("x", "u1", "wrong", "", "", 0, {}, Note("error "));
    service.CheckBanned("u1", "wrong", "p", NoteEnd("free"), Note("banned"));
    Stage::I().Step(2);
    EXPECT_EQ(Actions(), (QStringList{"auth.set", "auth.set"}));
    // The two calls end differently without a login. SetStock reports an error, while CheckBanned
    // answers "free", just as it does when the service is down.
    EXPECT_EQ(heard, (QStringList{"error Not login!", "free"}));

    asked.clear();
    // The login failed, so the service is still logged out. These two actions go out all the same,
    // with no auth.set ahead of them.
    service.DeleteAccount("u1", "pw", {});
    service.GetCurrentGroup("u1", "pw", {});
    EXPECT_EQ(Actions(), (QStringList{"account.del", "group.current"}));
}

TEST_F(DUVServiceTest, ALoginWithAnotherAccountBecomesTheDefault)
{
    service.Auth("u2", "pw2", "Android", NoteEnd("in"));
    // Set after the call to Auth but before its answer is dealt with. The login that succeeds has
    // the last word, so the defaults end up as u2 and not as u1.
    service.SetCredit("u1", "pw");
    Stage::I().Step(2);
    EXPECT_EQ(service.DefaultPoster, "u2");
    EXPECT_EQ(service.DefaultCredit, "pw2");
    EXPECT_TRUE(service.IsLogin);
}

TEST_F(DUVServiceTest, PasswordsStayOutOfTheLog)
{
    // qInstallMessageHandler takes a plain function pointer, so the lambda can't capture anything.
    // A static variable can be used without a capture, but it outlives the test and has to be
    // cleared.
    static QString log;
    log.clear();
    const auto before =
        qInstallMessageHandler([](QtMsgType, const QMessageLogContext &, const QString &text) { log += text + '\n'; });
    DebugHelper::CanUse = true;
    // Places the password both in its own argument and in the middle of the body. The id "c0de"
    // must stay hidden as well.
    service.SetStock("c0de", "u1", "hunter2", "bkcode", "u1;hunter2", 0);
    service.GetStock("c0de", "hunter2", {});
    service.SetScoreMaster("x", "u1", "S", "", 1, 0);
    DebugHelper::CanUse = false;
    qInstallMessageHandler(before);
    // Proves that something was logged at all. With an empty log the three checks below would pass
    // without showing anything.
    EXPECT_TRUE(log.contains("stock.set"));
    EXPECT_FALSE(log.contains("hunter2"));
    EXPECT_FALSE(log.contains("c0de"));
    EXPECT_FALSE(log.contains("S4lt"));
}

// The whole road: two players, each with a client, and the game's own server.
TEST_F(DUVServiceTest, PlayersMeetOnTheServer)
{
    // Takes away the fixture's lambda, so that the requests below really travel to the server.
    Http::Reset();
    // Declared before the server, so it is destroyed after it: the database is closed before its
    // folder is deleted.
    QTemporaryDir folder;
    LocalServer server({.File = folder.filePath("server.db"), .Products = {{"SS000001", 100}}});
    Service ann, bob;
    for (Service *client : {&ann, &bob}) client->UseServer(server.Address());
    ann.SetCredit("ann", "a");
    bob.SetCredit("bob", "b");

    QStringList ranking;
    Service::DUVGroupData group;
    qint64 bought = 0;
    double seconds = 0;
    ann.SetScore("ann.S", "ann", "a", "S", "A", 10, 0);
    bob.SetScore("bob.S", "bob", "b", "S", "B", 20, 0);
    ann.CreateGroup("X", "ann", "a", "Wellers", "Ann", "", {});
    ann.AddPay("r-1", "ann", "a", "Android", "", "SS000001", 1, 120, 0,
        [&](const OrderedMap<qint64> &totals) { bought = totals.at("gs"); });
    ann.GetGMT([&](double now) { seconds = now; });
    // The group has to exist before bob can join it, and both scores must be stored before the
    // ranking is read. That is why the stage steps between the three rounds of calls.
    Stage::I().Step();
    bob.JoinGroup("X", "bob", "b", "Bob", "", {});
    Stage::I().Step();
    ann.GetHighScore("S", "ann", "a", [&](const QList<Service::DUVRankingData> &list) {
        for (const auto &entry : list) ranking << entry.poster + entry.RawBody();
    });
    bob.GetCurrentGroup("bob", "b", [&](const Service::DUVGroupData &current) { group = current; });
    Stage::I().Step();
    // The higher score comes first, 20 before 10. Poster and text are joined, and the text is "B"
    // again, without the packing SetScore gave it.
    EXPECT_EQ(ranking, (QStringList{"bobB", "annA"}));
    EXPECT_EQ(group.id, "group.X");
    EXPECT_EQ(group.members.size(), 2);
    // One piece of SS000001 is worth the 100 set in Products. The price of 120 doesn't enter into
    // it.
    EXPECT_EQ(bought, 100);
    EXPECT_GT(seconds, 1.7e9);
}

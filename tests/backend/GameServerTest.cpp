/*
 * Tests the server by handing requests straight to Handle, with no network between. Ask builds and
 * signs an action, posts it and checks the status, and a test then compares the reply or asks for
 * the same record as another player. All servers of one test share a database file in a temporary
 * folder and a clock moved by hand, so a restart or the passing of time can be played. The
 * accounts ann and bob exist from the beginning. Faults of the disk come from FullDisk and from a
 * replaced read function.
 */
#include "FullDisk.h"
#include "SignedRequest.h"
#include <QFile>
#include <QTemporaryDir>
#include <atomic>
#include <gtest/gtest.h>
#include <sys/syscall.h>
#include <unistd.h>

// How many reads of files still succeed before one fails; below 0 all do.
static std::atomic<int> readsLeft = -1;
// Takes the place of the C library's function in this program. Below 0 the counter lets everything
// through. Otherwise each read takes one off, and the read that finds 0 fails and leaves -1
// behind. With 2, two reads succeed, the third fails with EIO, and the ones after it succeed
// again.
extern "C" ssize_t pread64(int file, void *to, size_t bytes, off64_t from)
{
    if (readsLeft < 0 || readsLeft-- > 0) return syscall(SYS_pread64, file, to, bytes, from);
    errno = EIO;
    return -1;
}

class GameServerTest : public testing::Test {
protected:
    // Gives the same file at each call, so a server made anew goes on with the data of the one
    // before. The clock reads the member time live, and changing it moves the time of a running
    // server.
    GameServer::Settings Settings()
    {
        return {.File = folder.filePath("server.db"),
            .Keys = TestKeys,
            .Products = {{"SS000001", 100}, {"SS000002", 550}},
            .Pages = {{"cv1_rss", "<rss/>"}},
            .Clock = [this] { return time; }};
    }
    GameServer::Reply Post(const QByteArray &body, const char *path = ServiceKeys::ActionPath)
    {
        return server->Handle("POST", path, WithKey, body);
    }
    // A request of a player named like the password; the members after it are the action's own.
    QByteArray Ask(const QByteArray &action, const QByteArray &player, const QByteArray &members = "", int status = 200)
    {
        // The player's name also serves as the credit, so Ask can only act for accounts whose
        // password is their name. Members are put in as they are, after a comma, and have to be
        // valid JSON members.
        const auto reply =
            Post(Signed(R"({"action":")" + action + R"(","game":"cv1","poster":")" + player + R"(","credit":")" + player
                        + '"' + (members.isEmpty() ? "" : ",") + members + '}'));
        EXPECT_EQ(reply.Status, status) << action.constData() << ": " << reply.Text.constData();
        return reply.Text;
    }
    QByteArray Ranking(const QByteArray &category)
    {
        // The ranking comes packed and in Base64, unlike score.realtime, whose reply is read as
        // plain JSON further down.
        return Zip::Unpack(QByteArray::fromBase64(Ask("score.high", "ann", R"("category":")" + category + '"')));
    }
    void SetUp() override
    {
        server = std::make_unique<GameServer>(Settings());
        // For a name nobody has, auth.set creates the account. Without this the writes of ann and
        // bob would be refused, as those of a stranger are.
        Ask("auth.set", "ann");
        Ask("auth.set", "bob");
    }

    QTemporaryDir folder;
    double time = 1'768'446'000;  // 2026-01-15 03:00:00
    std::unique_ptr<GameServer> server;
};

// These bodies were made by another program, byte for byte as players' games send them.
TEST_F(GameServerTest, UnderstandsRequestsByteForByte)
{
    EXPECT_EQ(Post("eNpNjsEOgjAQRH%"
                   "2bF9GzMWkDEm3ePHrmU3S2SICXtojHGf7e1HrzNvLxM5qWCmUQdC7UvD5oa2jc9VKZEg5brXltotK0OCBbqCgFaqHs2h"
                   "DVjG020OlZA0qQ2heodPdPWq1MGZXRzF1vMq1y3gaWLTqcGc%2bPM8b7LaKQMcltcEPaZrD8DPdMomS2PHzPCg%"
                   "2fPPROd1mhJLD7J1msm7"
                   "NJywcJBxHv7NgM5%2ff0Bql8v5m9%2fq%2fQGH8lF6")
                  .Status,
        200);
    EXPECT_EQ(Post("eNpFzrFOAzEMBuBXqSwxAdUll14TnoGxY5ac45xOXC%2fVxQVVVQcWNnbeD%2fEeNBjE%2bH%2b%"
                   "2fbfkMJUwMDyuwWmGyqlHUNrSN2m431JH"
                   "VHbVo0WhrlOtdTDa1LjkXjGlNajrlrApJY4K7FfQ5nuqts4eAPObZX5OHwhmf1oXYX4c8DGFPUuCzEhqjwFGt58wkeMiFafkrxH"
                   "ChOLLY4eXXAt"
                   "OQl5Po%2f379Ruzr4%2b3z9f32RvfSMBUe56GW83GaKhXMy89X95sad7vHGrrmApdvIjZWTA%3d%3d")
                  .Status,
        200);
    const auto stored = Post(
        "eNpNjkEOgjAQRa9iZm2IbaEUz%2bDSZTdlOhAiUkMHjTHcXUo37Oa%2f%2fzL5P4huZLieQBpZeuEalK3RKJQmLDvVuEYKoWUnsFSejNJ"
        "GyRZFZbCtjStr7SrpfacRzidog%2f%2bmXz8LDnkIk92ShcgBH0VPbDfJQu%2belAt8i4wGn8EiiikwZfgKkWlOxbSMYyI4kx84q69PttA"
        "x9WH%2bHr20I1vZYYo8TP1RiRjmfcUlpfv9tt8rrH9u2FBh");
    // The body still holds both + and %2b. The percent encoding around the request must be undone
    // exactly once, since a second time would turn %2b into +.
    EXPECT_EQ(QString::fromUtf8(stored.Text),
        R"({"id":"u1.note","poster":"u1","category":"note","body":"嘆き+%2b","score":-5,"amount":-5,)"
        R"("updated":"2026-01-15T03:00:00Z","timestamp":1768446000,"TTL":60})");
    EXPECT_EQ(
        Post("eNqrVnJMLsnMz1OyUlByyUxNUdJRUHJPzE0F8ZPLDEHc0OLUIk8XkECpoVItAFqzDWE%3d", ServiceKeys::LoggerPath).Text,
        "");
}

TEST_F(GameServerTest, TellsTheTimeInTwoForms)
{
    // Reading the clock needs no key, but posting to the same path does. Both forms name the same
    // moment: 1768446000 is 03:00:00 UTC on that day.
    EXPECT_EQ(server->Handle("GET", ServiceKeys::ClockPath, {}, "").Text, "2026-01-15T03:00:00Z");
    EXPECT_EQ(Post("%7b%7d", ServiceKeys::ClockPath).Text, "1768446000");
    EXPECT_EQ(server->Handle("POST", ServiceKeys::ClockPath, {}, "%7b%7d").Status, 403);
}

TEST_F(GameServerTest, AnswersGamesOnly)
{
    // clang-format off
    const struct { const char *Name, *Value; int Status; } cases[] = {
        {"host", "127.0.0.1:4600", 200}, {"host", "localhost", 200}, {"host", "[::1]:4600", 200},
        {"host", "vault.example", 200}, {"host", "evil.example:4600", 403}, {"host", "127.0.0.1.evil.example", 403},
        {"host", "", 403}, {"origin", "http://127.0.0.1:4600", 403}, {"origin", "null", 403},
    };
    // clang-format on
    server->Now.Keys.Address = "https://vault.example/";
    // Allowed hosts are the local names, with or without a port, and the one from Address.
    // 127.0.0.1.evil.example shows why comparing only the beginning isn't enough. A request with
    // an origin is refused even if it names the server itself, because browsers send that header
    // and games don't need it.
    for (const auto &[name, value, status] : cases) {
        auto headers = WithKey;
        headers[name] = value;
        for (const char *path : {ServiceKeys::ActionPath, ServiceKeys::LoggerPath}) {
            // The two paths take different bodies: the action path wants a signed one, the logger
            // path only a packed one.
            const QByteArray body = path == ServiceKeys::ActionPath ? Signed(R"({"action":"stock.get","game":"cv1"})")
                                                                    : Zip::Pack(R"({"Action":"x"})").toBase64();
            EXPECT_EQ(server->Handle("POST", path, headers, body).Status, status) << name << ": " << value;
        }
    }
}

TEST_F(GameServerTest, OperatorsSettleThingsWhileItRuns)
{
    const QString name = folder.filePath("settings.json");
    server->Now.Pages["settings"] = "{}";
    server->Now.OperatorsFile = name;
    const auto settings = [this] {
        // The body is percent-encoded JSON that asks the action http for the key settings.
        return Post("%7b%22action%22%3a%22http%22%2c%22key%22%3a%22settings%22%7d", ServiceKeys::UtilityPath).Text;
    };
    const auto write = [&](const char *text) {
        QFile file(name);
        EXPECT_TRUE(file.open(QFile::WriteOnly) && file.write(text) >= 0);
    };
    EXPECT_EQ(settings(), "{}");
    write(R"({"AdminID":"ann"})");
    EXPECT_EQ(settings(), R"({"AdminID":"ann"})");
    // Moments of a file that is being written: empty, cut off, a short text over the rest of a
    // longer one, and JSON that is no object. The server keeps the last good settings through all
    // of them.
    for (const char *half : {"", R"({"AdminID":)", R"({"AdminID":"bob"}nn"})", "[]"}) {
        write(half);
        EXPECT_EQ(settings(), R"({"AdminID":"ann"})") << half;
    }
    write(R"({"AdminID":"bob"})");
    EXPECT_EQ(settings(), R"({"AdminID":"bob"})");
    QFile::remove(name);
    // A missing file is no half-written one. The settings from Pages count again, and the ones
    // kept in memory are dropped.
    EXPECT_EQ(settings(), "{}");
    write(R"({"AdminID":"bob"})");
    EXPECT_EQ(settings(), R"({"AdminID":"bob"})");
}

TEST_F(GameServerTest, SaysWhenAMaintenanceClosesNoGame)
{
    server->Now.Pages["settings"] = "{}";
    server->Now.OperatorsFile = folder.filePath("settings.json");
    // A maintenance closes versions up to MaintenanceVerTo. With 10400 here, a missing value or
    // 10399 closes nobody, while 99999 does, as text or as a number.
    server->Now.GameVersion = 10400;
    const struct {
        const char *Settings, *Complaint;
    } cases[] = {
        {R"({"MaintenanceFrom":"2026-01-15 12:00","MaintenanceTo":"2026-01-15 13:00"})", "version 10400"},
        {R"({"MaintenanceFrom":"2026-01-15 12:00","MaintenanceTo":"2026-01-15 13:00","MaintenanceVerTo":"10399"})",
            "MaintenanceVerTo 10399"},
        {R"({"MaintenanceFrom":"noon","MaintenanceTo":"2026-01-15 13:00","MaintenanceVerTo":99999})", "no span"},
        {R"({"MaintenanceFrom":"2026-01-15 12:00","MaintenanceTo":"2026-01-15 13:00","MaintenanceVerTo":99999})", ""},
        {R"({"AdminID":"ann"})", ""},
    };
    for (const auto &[settings, complaint] : cases) {
        QFile file(server->Now.OperatorsFile);
        ASSERT_TRUE(file.open(QFile::WriteOnly) && file.write(settings) > 0);
        file.close();
        // Only the log carries the complaint. Players get the settings unchanged, which the
        // comparison below checks.
        testing::internal::CaptureStderr();
        EXPECT_EQ(Post("%7b%22action%22%3a%22http%22%2c%22key%22%3a%22settings%22%7d", ServiceKeys::UtilityPath).Text,
            settings);
        const std::string log = testing::internal::GetCapturedStderr();
        EXPECT_TRUE(*complaint ? log.find(complaint) != std::string::npos : log.empty()) << settings << '\n' << log;
    }
}

TEST_F(GameServerTest, ServesTheNewsByKey)
{
    EXPECT_EQ(
        Post("%7b%22action%22%3a%22http%22%2c%22key%22%3a%22cv1_rss%22%7d", ServiceKeys::UtilityPath).Text, "<rss/>");
    // The key is looked up among the pages and is never used as the name of a file, so one that
    // looks like a path is simply unknown.
    EXPECT_EQ(
        Post("%7b%22action%22%3a%22http%22%2c%22key%22%3a%22../server.db%22%7d", ServiceKeys::UtilityPath).Status, 404);
    EXPECT_EQ(Post("%7b%22action%22%3a%22mogera%22%7d", ServiceKeys::UtilityPath).Status, 400);
}

TEST_F(GameServerTest, RefusesWhatItCannotTrustAndGoesOn)
{
    // A request that would succeed. The cases below spoil one thing about it at a time, and at the
    // end it is sent unspoiled.
    const QByteArray good = R"({"action":"stock.set","game":"cv1","id":"x","poster":"ann","credit":"ann","body":"b"})";
    // Spaces pack very well, so this stays small on the way and is one byte too long only when
    // unpacked. The limit has to hold during the unpacking.
    const QByteArray bomb = Zip::Pack(QByteArray(Zip::MostBytes + 1, ' ')).toBase64();
    // clang-format off
    const struct { const char *What; QByteArray Body; int Status; } cases[] = {
        {"another salt", Signed(good, "other"), 403},
        {"no Base64", "eNpN*", 400},
        {"half a request", Signed(good).left(60), 400},
        {"no zlib", QByteArray("soulstones").toBase64(), 400},
        {"no JSON", Zip::Pack("{").toBase64(), 400},
        {"another kind of JSON", Zip::Pack("[1,2]").toBase64(), 400},
        {"a zip bomb", bomb, 400},
        {"too much", QByteArray(GameServer::MostBytes + 1, 'a'), 413},
        {"nothing", "", 400},
        {"an unknown action", Signed(R"({"action":"stock.drop","game":"cv1"})"), 400},
        {"a wrong password", Signed(R"({"action":"stock.set","game":"cv1","id":"x","poster":"ann","credit":"bob","body":""})"), 403},
        {"no password", Signed(R"({"action":"stock.set","game":"cv1","id":"x","poster":"ann","body":""})"), 403},
        {"a stranger", Signed(R"({"action":"stock.set","game":"cv1","id":"x","poster":"eve","credit":"eve","body":""})"), 403},
        {"another's account", Signed(R"({"action":"auth.set","game":"cv1","poster":"ann","credit":"eve","body":""})"), 403},
        {"no account", Signed(R"({"action":"auth.set","game":"cv1","poster":"","credit":"","body":""})"), 400},
    };
    // clang-format on
    for (const auto &[what, body, status] : cases) {
        const auto reply = Post(body);
        EXPECT_EQ(reply.Status, status) << what;
        // Each refusal has a text, because an empty reply already has a meaning: for ban.check it
        // says that there is no ban.
        EXPECT_FALSE(reply.Text.isEmpty()) << what;
    }
    EXPECT_EQ(server->Handle("POST", ServiceKeys::ActionPath, {{"x-api-key", "key-2"}}, Signed(good)).Status, 403);
    EXPECT_EQ(server->Handle("GET", ServiceKeys::ActionPath, WithKey, "").Status, 405);
    EXPECT_EQ(server->Handle("POST", "/etc/passwd", WithKey, "").Status, 404);
    // None of the refused requests left a record behind, and the server still takes the good one
    // after them.
    EXPECT_EQ(Ask("stock.get", "ann", R"("id":"x")"), R"({"id":""})");
    EXPECT_EQ(Post(Signed(good)).Status, 200);
}

TEST_F(GameServerTest, IdsAreNeverStatements)
{
    Ask("stock.set", "ann", R"("id":"'; DROP TABLE records; --","body":"kept")");
    EXPECT_TRUE(Ask("stock.get", "bob", R"("id":"'; DROP TABLE records; --")").contains("kept"));
    // If the ID were pasted into a statement, this condition would be true for every row and some
    // record would come back.
    EXPECT_EQ(Ask("stock.get", "bob", R"("id":"' OR '1'='1")"), R"({"id":""})");
}

TEST_F(GameServerTest, CloudCopiesAnswerToTheirOwnerOnly)
{
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"secret")");
    Ask("stock.set", "ann", R"("id":"ann.backup.15","body":"secret")");
    Ask("stock.set", "ann", R"("id":"code32","body":"ann;ann")");
    // An ID that begins with an account's name and a dot belongs to that account. For others a
    // read says that there is no such record, and a write is refused. The login record ann.auth is
    // covered as well.
    for (const char *id : {"ann.Save", "ann.backup.15", "ann.auth"}) {
        const QByteArray asked = QByteArray(R"("id":")") + id + '"';
        EXPECT_EQ(Ask("stock.get", "bob", asked), R"({"id":""})") << id;
        EXPECT_TRUE(Ask("stock.get", "ann", asked).contains(id)) << id;
        Ask("stock.set", "bob", asked + R"(,"body":"mine now")", 403);
        Ask("stock.del", "bob", asked, 403);
    }
    // An ID without an owner's name in front can be read by whoever knows it. This is how a backup
    // code works on another device.
    EXPECT_TRUE(Ask("stock.get", "bob", R"("id":"code32")").contains("ann;ann"));
    Ask("stock.del", "ann", R"("id":"code32")");
    EXPECT_EQ(Ask("stock.get", "bob", R"("id":"code32")"), R"({"id":""})");
}

TEST_F(GameServerTest, AByteOrderMarkIsNoWayAroundTheOwner)
{
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"secret")");
    // Each character has its two bytes swapped: a is 0061 and becomes 6100. A reader that obeys
    // the mark in front would swap them back and arrive at ann.Save after the check of the owner
    // was passed.
    const QByteArray swapped = R"("id":"\ufffe\u6100\u6e00\u6e00\u2e00\u5300\u6100\u7600\u6500")";  // ann.Save
    // U+FEFF stands twice: reading the JSON takes the first one off.
    for (const char *action : {"stock.get", "stock.set", "stock.del"}) {
        Ask(action, "bob", swapped, 400);
        Ask(action, "bob", R"("id":"\ufeff\ufeffann.Save")", 400);
    }
    Ask("auth.set", R"(\ufeff\ufeffcat)", "", 400);
    EXPECT_EQ(Post(Signed(R"({"action":"stock.get","game":"\ufeff\ufeffcv1","id":"x"})")).Status, 400);
    EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"ann.Save")").contains("secret"));
}

TEST_F(GameServerTest, ARecordIsItsPosters)
{
    // Three kinds of ID, with and without a dot. Whoever stores a record first may overwrite it,
    // and nobody else may write or delete it.
    for (const QByteArray id : {"ann.pl", "code32", "login-1.gs-transfer"}) {
        const QByteArray asked = R"("id":")" + id + '"';
        Ask("stock.set", "ann", asked + R"(,"body":"first")");
        Ask("stock.set", "ann", asked + R"(,"body":"second")");
        Ask("stock.set", "bob", asked + R"(,"body":"mine now")", 403);
        Ask("stock.del", "bob", asked, 403);
        EXPECT_TRUE(Ask("stock.get", "ann", asked).contains("second")) << id.constData();
    }
    EXPECT_EQ(Ask("stock.get", "bob", R"("id":"ann.pl")"), R"({"id":""})");  // it names the transfer's id
}

TEST_F(GameServerTest, NobodyTakesAnothersPlaceBeforehand)
{
    Ask("stock.set", "bob", R"("id":"ann.SpecialThx")", 403);
    // The owner's name counts even if there is no such account yet. Otherwise the record would be
    // waiting when the newcomer arrives.
    Ask("stock.set", "bob", R"("id":"newcomer.Save")", 403);
    Ask("score.max", "bob", R"("id":"ann.Chat.en","category":"Chat.en")", 403);
    // Names of accounts can't contain a dot. An account ann.Chat would otherwise seem to own
    // ann.Chat.en, which is ann's place in that chat.
    Ask("auth.set", "ann.Chat", "", 400);
    Ask("score.max", "ann", R"("id":"ann.Chat.en","category":"Chat.en")");
}

TEST_F(GameServerTest, AnAccountHasOnePlaceInAList)
{
    // The ID of an entry has to be the poster, a dot and the category, here bob.Score. Any other
    // form would give one account several rows in the same list.
    for (const char *id : {"bob.Score.2", "bob.", "bob.Other", "bob", "bob..Score"})
        Ask("score.max", "bob", QByteArray(R"("category":"Score","score":9,"id":")") + id + '"', 403);
    EXPECT_EQ(Ranking("Score"), "[]");
}

TEST_F(GameServerTest, AnIdIsOnePlayersInEveryGame)
{
    const auto enterSequel = [this](const QByteArray &poster, const QByteArray &credit) {
        return Post(
            Signed(R"({"action":"auth.set","game":"cv2","poster":")" + poster + R"(","credit":")" + credit + "\"}"))
            .Status;
    };
    // ann is registered in cv1 only, but her password already counts in cv2. Nobody can take her
    // name there with another one.
    EXPECT_EQ(enterSequel("ann", "bob"), 403);
    EXPECT_EQ(enterSequel("ann.gs", "bob"), 400);
    EXPECT_EQ(enterSequel("ann", "ann"), 200);
    EXPECT_EQ(enterSequel("eve", "eve"), 200);
    // The other direction: eve began in cv2 and enters cv1 with the same password.
    Ask("auth.set", "eve");
}

TEST_F(GameServerTest, AnEntryIsNeverReadAsPurchases)
{
    // The ID ends like the record that holds a player's purchases. The server must still treat it
    // as an entry of a list and give 3 as its amount, not an object with totals.
    Ask("score.max", "bob", R"("id":"bob.economy","category":"economy","body":"no totals","score":3)");
    EXPECT_TRUE(Ask("score.realtime", "ann", R"("category":"economy")").contains(R"("amount":3)"));
}

TEST_F(GameServerTest, OperatorsPlaceGiftsForPlayers)
{
    const auto place = [this](const QByteArray &id, const QByteArray &credit) {
        return Post(Signed(R"({"action":"stock.set","game":"cv1","poster":"ann","body":"gift","id":")" + id
                           + R"(","credit":")" + credit + R"("})"))
            .Status;
    };
    EXPECT_EQ(place("SPRING", "bob"), 403);
    // With the operators' credit a record may be stored in a player's name. An ID with an owner in
    // front, like bob.Save below, stays closed even to them.
    EXPECT_EQ(place("SPRING", "operators-only"), 200);
    EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"SPRING")").contains(R"("poster":"ann")"));
    EXPECT_EQ(place("bob.Save", "operators-only"), 403);
    // An empty operators' credit turns these rights off. It must not match a request whose credit
    // is empty too.
    server->Now.Keys.AdminCredit = "";
    EXPECT_EQ(place("SUMMER", ""), 403);
}

// Whoever knows a code gets what it holds, and the operators' password opens everything.
TEST_F(GameServerTest, ABackupCodeHoldsItsPlayersOwnPassword)
{
    // The body of a backup code is the player's name and password with a semicolon between. The
    // server compares that password with the real one before it stores the code.
    const auto publish = [this](const QByteArray &credit, const QByteArray &password) {
        return Post(Signed(R"({"action":"stock.set","game":"cv1","poster":"ann","id":"code32","category":"bkcode",)"
                           R"("credit":")"
                           + credit + R"(","body":"ann;)" + password + "\"}"))
            .Status;
    };
    EXPECT_EQ(publish("operators-only", "operators-only"), 403);
    EXPECT_EQ(publish("ann", "operators-only"), 403);
    EXPECT_EQ(publish("ann", "typo"), 403);
    // The three refused attempts have stored nothing under the code.
    EXPECT_EQ(Ask("stock.get", "bob", R"("id":"code32")"), R"({"id":""})");
    EXPECT_EQ(publish("ann", "ann"), 200);
    // Operators may publish a code for a player too, as long as the body holds the player's own
    // password.
    EXPECT_EQ(publish("operators-only", "ann"), 200);

    const QByteArray newcomer = R"({"action":"auth.set","game":"cv1","poster":"eve","credit":"operators-only"})";
    EXPECT_EQ(Post(Signed(newcomer)).Status, 403) << "it would become the player's own";
    const QByteArray save = R"({"action":"stock.set","game":"cv1","poster":"ann","id":"ann.Save","credit":)";
    EXPECT_EQ(Post(Signed(save + R"("operators-only","body":"x"})")).Status, 403) << "only a player's games write it";
    EXPECT_EQ(Post(Signed(save + R"("ann","body":"x"})")).Status, 200);
}

TEST_F(GameServerTest, KeepsNothingHuge)
{
    // 300000 characters are too much for entries, logs and groups, but not for a save, which the
    // last request shows.
    const QByteArray huge = '"' + QByteArray(300'000, 'x') + '"';
    Ask("score.max", "ann", R"("id":"ann.Score","category":"Score","body":)" + huge, 413);
    Ask("score.master", "S4lt", R"("id":"ann.Score","category":"Score","body":)" + huge, 413);
    Ask("log.add", "ann", R"("id":"ann.log","body":)" + huge, 413);
    Ask("group.create", "ann", R"("id":"X1","byname":)" + huge, 413);
    EXPECT_EQ(Post(Zip::Pack(R"({"Action":)" + huge + '}').toBase64(), ServiceKeys::LoggerPath).Status, 400);
    // The refusal came before anything was written, so the ranking has no row for ann.
    EXPECT_EQ(Ranking("Score"), "[]");
    Ask("stock.set", "ann", R"("id":"ann.Save","body":)" + huge);
}

TEST_F(GameServerTest, APlayersBanReachesNobodyElse)
{
    // Ties an account to a login of the platform by storing its .pl record. A ban set by that
    // account can then reach other accounts with the same login.
    const auto signIn = [this](const QByteArray &who, const QByteArray &login) {
        Ask("auth.set", who);
        Ask("stock.set", who, R"("id":")" + who + R"(.pl","category":"platform","body":")" + login + '"');
    };
    signIn("ann", "login-a");
    // bob claims ann's name and then her login as his own and has himself banned, both before and
    // after the claim. ann must not be drawn in by any of this.
    for (const QByteArray victim : {"ann", "login-a"}) {
        Ask("ban.set", "bob", R"("body":")" + victim + '"');
        signIn("bob", victim);
        Ask("ban.set", "bob", R"("body":")" + victim + '"');
    }
    EXPECT_EQ(Ask("ban.check", "ann", R"("body":"login-a")"), "");

    signIn("cat", "login-c");
    // No other account uses login-c when cat is banned. The ban therefore holds for the login, and
    // a new account behind it is caught.
    Ask("ban.set", "cat", R"("body":"login-c")");
    signIn("cat-again", "login-c");
    EXPECT_NE(Ask("ban.check", "cat-again", R"("body":"login-c")"), "");
}

TEST_F(GameServerTest, AnAccountNamedLikeASignInIsJustAnAccount)
{
    Ask("stock.set", "ann", R"("id":"ann.pl","category":"platform","body":"login-a")");
    Ask("auth.set", "login-a");
    Ask("ban.set", "login-a", R"("body":"")");
    // An account named login-a exists, so the ban is taken to mean that account and not ann's
    // login of the same name. In the next test there is no such account, and the same ban hits the
    // login.
    Post(Signed(R"({"action":"ban.master","game":"cv1","credit":"operators-only","body":"login-a"})"));
    EXPECT_EQ(Ask("ban.check", "ann", R"("body":"login-a")"), "");
    EXPECT_NE(Ask("ban.check", "login-a", R"("body":"")"), "");
}

TEST_F(GameServerTest, TheBannedReachNobody)
{
    Ask("stock.set", "bob", R"("id":"bob.Save","body":"progress")");
    Ask("stock.set", "ann", R"("id":"ann.pl","category":"platform","body":"login-a")");
    for (const char *who : {"bob", "login-a"})
        Post(Signed(
            QByteArray(R"({"action":"ban.master","game":"cv1","credit":"operators-only","body":")") + who + "\"}"));
    // ann is banned by her login and bob by his account. Both lose the ways to reach other
    // players, but reading their own save still works.
    for (const char *who : {"ann", "bob"}) {
        Ask("score.max", who, QByteArray(R"("category":"Score","score":9,"id":")") + who + R"(.Score")", 403);
        Ask("group.create", who, R"("id":"X1","dispname":"Thieves")", 403);
    }
    EXPECT_TRUE(Ask("stock.get", "bob", R"("id":"bob.Save")").contains("progress")) << "it is still theirs";
}

TEST_F(GameServerTest, BansOfOlderServersHold)
{
    // The server is closed before the file is changed behind its back, and the block below ends so
    // that the database is closed again before the new server opens it.
    server.reset();
    {
        GameDatabase older(Settings().File);
        older.Run("INSERT INTO bans(game, banned) VALUES('cv1', 'bob'), ('cv1', 'login-a')");
        // Marks the file as one from before, so that the new server brings it up to date when it
        // opens it.
        older.Run("PRAGMA user_version = 0");
    }
    server = std::make_unique<GameServer>(Settings());
    EXPECT_NE(Ask("ban.check", "bob", R"("body":"")"), "");
    EXPECT_NE(Ask("ban.check", "ann", R"("body":"login-a")"), "");
    // bob was an account when the file was taken over, so his ban is one of an account. A login
    // that happens to be called bob stays free.
    EXPECT_EQ(Ask("ban.check", "ann", R"("body":"bob")"), "");
}

TEST_F(GameServerTest, AFullDiskFailsTheRequestOnly)
{
    const QByteArray save = R"("id":"ann.Save","body":")" + QByteArray(500'000, 'x') + '"';
    {
        // The record of 500000 bytes doesn't fit into what this leaves, so the write fails
        // halfway. The limit ends with the block.
        const FullDisk disk(4096);
        Ask("stock.set", "ann", save, 500);
    }
    // Nothing of the failed write is visible, and below the same request succeeds as soon as there
    // is room.
    EXPECT_EQ(Ask("stock.get", "ann", R"("id":"ann.Save")"), R"({"id":""})");
    Ask("stock.set", "ann", save);
}

TEST_F(GameServerTest, RankingsListTheBestEntryOfEveryPlayer)
{
    EXPECT_EQ(Ranking("Score"), "[]");
    Ask("score.max", "ann", R"("id":"ann.Score","category":"Score","body":"a1","score":50)");
    Ask("score.max", "bob", R"("id":"bob.Score","category":"Score","body":"b1","score":70)");
    // 40 is less than ann's 50, so both the score and the body of the better entry stay.
    Ask("score.max", "ann", R"("id":"ann.Score","category":"Score","body":"a2","score":40)");
    Ask("score.max", "bob", R"("id":"bob.Other","category":"Other","body":"b2","score":99)");
    EXPECT_EQ(Ranking("Score"),
        R"([{"rank":1,"score":70,"poster":"bob","body":"b1"},{"rank":2,"score":50,"poster":"ann","body":"a1"}])");
    // This is 2 to the power of 53 plus 1, the first whole number a double can't hold. It comes
    // back exactly only if scores are kept as integers all the way.
    Ask("score.max", "ann", R"("id":"ann.Score","category":"Score","body":"a3","score":9007199254740993)");
    EXPECT_TRUE(Ranking("Score").startsWith(R"([{"rank":1,"score":9007199254740993,"poster":"ann","body":"a3"})"));
    Ask("score.max", "bob", R"("id":"ann.Score","category":"Score","body":"fake","score":9007199254740994)", 403);
    // score.master sets the entry whatever stood there, so the 1 replaces a far higher score. An
    // ordinary poster such as bob may not use it, even with a better score.
    Ask("score.master", "S4lt", R"("id":"ann.Score","category":"Score","body":"a4","score":1)");
    Ask("score.master", "bob", R"("id":"ann.Score","category":"Score","body":"fake","score":100)", 403);
    EXPECT_EQ(Ranking("Score"),
        R"([{"rank":1,"score":70,"poster":"bob","body":"b1"},{"rank":2,"score":1,"poster":"S4lt","body":"a4"}])");
}

TEST_F(GameServerTest, ChatsShowTheNewestMessageFirstAndForgetOldOnes)
{
    // The score of a message is the time the sender claims, and the TTL of 60 seconds counts on
    // the server's clock. A player has one entry, so a new message replaces the old one.
    const auto say = [this](const char *who, const char *words, int at) {
        Ask("score.max", who,
            QByteArray(R"("id":")") + who + R"(.Chat.en","category":"Chat.en","TTL":60,"body":")" + words
                + R"(","score":)" + QByteArray::number(at));
    };
    const auto heard = [this] {
        QByteArray words;
        const JsonDocument list(Ask("score.realtime", "ann", R"("category":"Chat.en")"));
        for (int i = 0; i < list.Root().Size(); ++i) words += list.Root().At(i).Member("body").Text().toUtf8() + ' ';
        return words;
    };
    say("ann", "hello", 10);
    // The same score as ann's. The message that arrived later comes first.
    say("bob", "hi", 10);
    EXPECT_EQ(heard(), "hi hello ");
    say("ann", "bye", 11);
    EXPECT_EQ(heard(), "bye hi ");
    Ask("auth.set", "eve");
    // A time far in the future would stay on top if the list went by scores. bob's message with 12
    // comes after it and still stands before it.
    say("eve", "always first", 2'000'000'000);
    say("bob", "hi", 12);
    EXPECT_EQ(heard(), "hi always first bye ");
    Post(Signed(R"({"action":"ban.master","game":"cv1","credit":"operators-only","body":"eve"})"));
    EXPECT_EQ(heard(), "hi bye ");
    // 59 seconds after the messages they are still there, and with the 60th they are gone.
    time += 59;
    EXPECT_EQ(heard(), "hi bye ");
    time += 1;
    EXPECT_EQ(heard(), "");
    say("ann", "again", 5);  // an expired message is no hurdle
    EXPECT_EQ(heard(), "again ");
}

TEST_F(GameServerTest, EveryReceiptCountsOnce)
{
    EXPECT_EQ(Ask("stock.get", "ann", R"("id":"ann.economy")"), R"({"id":""})");
    const QByteArray first = Ask("pay.add2", "ann", R"("id":"r-1","itemid":"SS000001","amount":1)");
    // The rest of the reply from the ledger on, closing brace included. It must be the same in all
    // later replies to ann and a different one for bob.
    const QByteArray ledger = first.mid(first.indexOf(R"(,"ledger":)"));  // a number of the player's own
    EXPECT_EQ(first, R"({"gs":100)" + ledger);
    // A receipt that is sent again gets the same reply and adds nothing. The next one adds 550 to
    // the 100.
    EXPECT_EQ(Ask("pay.add2", "ann", R"("id":"r-1","itemid":"SS000001","amount":1)"), first);
    EXPECT_EQ(Ask("pay.add2", "ann", R"("id":"r-2","itemid":"SS000002","amount":1)"), R"({"gs":650)" + ledger);
    // ann has used r-2 already, so it brings bob nothing. The request itself succeeds and tells
    // him his total of 0.
    const QByteArray others = Ask("pay.add2", "bob", R"("id":"r-2","itemid":"SS000002","amount":1)");
    EXPECT_TRUE(others.startsWith(R"({"gs":0,"ledger":)") && !others.endsWith(ledger)) << others.constData();
    Ask("pay.add2", "ann", R"("id":"r-3","itemid":"SS000009")", 400);
    EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"ann.economy")").contains(R"("amount":{"gs":650)" + ledger));
    EXPECT_EQ(Ask("stock.get", "bob", R"("id":"ann.economy")"), R"({"id":""})");
    // The total can't be written like an ordinary record, even by its owner. Only receipts and the
    // operators' pay.set2 change it.
    Ask("stock.set", "ann", R"("id":"ann.economy","body":"{\"gs\":999999}")", 403);

    const auto grant = [this](const char *credit) {
        return Post(
            Signed(QByteArray(R"({"action":"pay.set2","game":"cv1","id":"ann.economy","poster":"ann","credit":")")
                   + credit + R"(","body":"{\"gs\":120}"})"))
            .Status;
    };
    EXPECT_EQ(grant("ann"), 403);
    // Sets the total to 120 instead of adding to the 650, and leaves the ledger number as it is.
    EXPECT_EQ(grant("operators-only"), 200);
    EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"ann.economy")").contains(R"("amount":{"gs":120)" + ledger));
}

TEST_F(GameServerTest, NobodyIsAnOperatorWithoutACredit)
{
    // Without an operators' credit these actions are closed to everybody. Neither an empty credit
    // nor a missing one may count as equal to it, and score.master is closed along with them.
    server->Now.Keys.AdminCredit = "";
    EXPECT_EQ(
        Post(Signed(R"({"action":"ban.master","game":"cv1","poster":"Admin","credit":"","body":"ann"})")).Status, 403);
    EXPECT_EQ(Post(Signed(R"({"action":"ban.master","game":"cv1","poster":"Admin","body":"ann"})")).Status, 403);
    Ask("score.master", "S4lt", R"("id":"x1","category":"Score","score":9)", 403);
}

TEST_F(GameServerTest, OnlyABanAnswersWithText)
{
    // An empty reply means that there is no ban. Any text at all would be read as one, so the size
    // is what counts.
    EXPECT_EQ(Ask("ban.check", "ann", R"("body":"device-1")").size(), 0);
    EXPECT_EQ(
        Post(
            Signed(
                R"({"action":"ban.master","game":"cv1","poster":"Admin","credit":"operators-only","body":"device-1"})"))
            .Status,
        200);
    EXPECT_GT(Ask("ban.check", "ann", R"("body":"device-1")").size(), 0);
    EXPECT_EQ(Ask("ban.check", "ann", R"("body":"device-2")").size(), 0);
    Ask("ban.set", "bob", R"("body":"")");
    EXPECT_GT(Ask("ban.check", "bob", R"("body":"")").size(), 0);
    // bob was banned with an empty login. That must not spread to everybody else who has no login
    // either.
    EXPECT_EQ(Ask("ban.check", "ann", R"("body":"")").size(), 0);
}

TEST_F(GameServerTest, GroupsHaveAnOwnerAndUpToFiftyMembers)
{
    EXPECT_EQ(Ask("group.current", "cat"), R"({"id":""})");  // comes without a login
    Ask("group.create", "cat", R"("id":"X1","dispname":"Wellers","byname":"Cat","image":"i1")");
    Ask("group.create", "ann", R"("id":"X1","dispname":"Thieves")", 400);
    Ask("group.create", "cat", R"("id":"X2","dispname":"Second")", 400);
    // The group is named with or without the prefix group. in front. Both forms mean the same one.
    Ask("group.join", "ann", R"("id":"group.X1","byname":"Ann","image":"i2")");
    Ask("group.join", "bob", R"("id":"X9")", 400);
    const QByteArray expected =
        R"({"id":"group.X1","poster":"cat","category":null,"dispname":"Wellers","members":[{"poster":"cat","dispname":"Cat","image":"i1"},)"
        R"({"poster":"ann","dispname":"Ann","image":"i2"}],"updated":"2026-01-15T03:00:00Z","timestamp":1768446000,"TTL":0})";
    EXPECT_EQ(Ask("group.current", "ann"), expected);
    EXPECT_EQ(Ask("group.get", "bob", R"("id":"X1")"), expected);

    // 48 more members join cat and ann, which makes 50. bob is turned away until m2 has been
    // kicked.
    for (int i = 2; i < 50; ++i) Ask("group.join", "m" + QByteArray::number(i), R"("id":"X1")");
    Ask("group.join", "bob", R"("id":"X1")", 400);
    Ask("group.kick", "ann", R"("id":"X1","body":"m2")", 400);
    Ask("group.kick", "cat", R"("id":"group.X1","body":"m2")");
    Ask("group.join", "bob", R"("id":"X1")");
    Ask("group.leave", "bob", R"("id":"X1")");
    // The owner can't leave, since the group would have no owner then. Deleting it is the owner's
    // way out.
    Ask("group.leave", "cat", R"("id":"X1")", 400);
    Ask("group.delete", "ann", R"("id":"X1")", 400);
    Ask("group.delete", "cat", R"("id":"X1")");
    EXPECT_EQ(Ask("group.current", "ann"), R"({"id":""})");
}

// On a bad network the answer gets lost, and the same request comes again.
TEST_F(GameServerTest, WhatIsDoneAlreadyCountsAsDone)
{
    Ask("auth.set", "cat");
    const struct {
        const char *Action, *Player;
        QByteArray Members;
        int Left;  // members of the group afterwards
    } steps[] = {
        {"group.create", "ann", R"("id":"X1","dispname":"Wellers","byname":"Ann")", 1},
        {"group.join", "bob", R"("id":"X1","byname":"Bob")", 2},
        {"group.join", "cat", R"("id":"X1","byname":"Cat")", 3},
        {"group.kick", "ann", R"("id":"group.X1","body":"bob")", 2},
        {"group.leave", "cat", R"("id":"X1")", 1},
        {"group.delete", "ann", R"("id":"X1")", 0},
        {"account.del", "cat", "", 0},
        {"stock.del", "ann", R"("id":"code32")", 0},
    };
    // Sends each request twice and expects the same number of members both times. Each member has
    // one image in the reply, so counting that word counts the members. bob's join, for example,
    // gives 2 after the first and after the second time.
    for (const auto &[action, player, members, left] : steps)
        for (int time = 0; time < 2; ++time) {
            Ask(action, player, members);
            EXPECT_EQ(Ask("group.get", "bob", R"("id":"X1")").count("\"image\""), left) << action << ' ' << time;
        }
    Ask("group.create", "ann", R"("id":"X1")");
    Ask("group.create", "bob", R"("id":"X2")");
    // Only a true repetition counts as done. X1 belongs to ann, and bob already has X2, so these
    // are new wishes that can't be fulfilled.
    Ask("group.create", "bob", R"("id":"X1")", 400);
    Ask("group.join", "bob", R"("id":"X1")", 400);
    // bob isn't in X1, so the wish is already fulfilled and he stays in X2.
    Ask("group.leave", "bob", R"("id":"X1")");
    Ask("group.delete", "bob", R"("id":"X1")", 400);
    EXPECT_TRUE(Ask("group.current", "ann").contains("X1") && Ask("group.current", "bob").contains("X2"));
}

TEST_F(GameServerTest, KeepsItsStateOverARestart)
{
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"progress","score":3600)");
    Ask("score.max", "bob", R"("id":"bob.Score","category":"Score","body":"b","score":7)");
    server.reset();
    server = std::make_unique<GameServer>(Settings());
    EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"ann.Save")").contains("progress"));
    EXPECT_TRUE(Ranking("Score").contains("bob"));
    // The password outlived the restart. If the account were lost, this would create it anew and
    // give 200.
    EXPECT_EQ(
        Post(Signed(R"({"action":"auth.set","game":"cv1","poster":"ann","credit":"other","body":""})")).Status, 403);
}

TEST_F(GameServerTest, ADeletedAccountLeavesNothing)
{
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"progress")");
    Ask("group.create", "ann", R"("id":"X1","dispname":"Wellers")");
    Ask("group.join", "bob", R"("id":"X1")");
    const QByteArray receipt = R"("id":"r1","itemid":"SS000001")";
    EXPECT_TRUE(Ask("pay.add2", "ann", receipt).contains(R"("gs":100)"));
    // A wrong credit must delete nothing. The save is still there afterwards.
    Post(Signed(R"({"action":"account.del","game":"cv1","poster":"ann","credit":"wrong"})"));
    EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"ann.Save")").contains("progress"));
    Ask("account.del", "ann");
    // Takes the same name again, so that leftovers of the old account would show up as ann's own
    // records.
    Ask("auth.set", "ann");
    EXPECT_EQ(Ask("stock.get", "ann", R"("id":"ann.Save")"), R"({"id":""})");
    // The group went with its owner, so bob belongs to none and can found one of his own below.
    EXPECT_EQ(Ask("group.current", "bob"), R"({"id":""})");
    EXPECT_TRUE(GameDatabase(Settings().File).Rows("SELECT id FROM receipts WHERE poster = 'ann'").isEmpty());
    // The row with ann's name is gone, but the receipt itself is still known as used. Otherwise
    // deleting an account would make its purchases usable again.
    EXPECT_TRUE(Ask("pay.add2", "bob", receipt).contains(R"("gs":0)")) << "it has been used";
    Ask("group.create", "bob", R"("id":"X2","dispname":"Ropers")");
    EXPECT_TRUE(Ask("group.current", "bob").contains("Ropers"));
}

TEST_F(GameServerTest, GamesDoNotMix)
{
    Ask("stock.set", "ann", R"("id":"p.gs-transfer","body":"b","score":30)");
    // The same ID is unknown in the other game, and it can be asked for without an account.
    EXPECT_EQ(Post(Signed(R"({"action":"stock.get","game":"cv2","id":"p.gs-transfer"})")).Text, R"({"id":""})");
}

// As when a program that keeps folders alike brings the one of another computer.
TEST_F(GameServerTest, AFileThatTakesThePlaceOfItsOwnStaysWhole)
{
    const QString file = Settings().File, arriving = folder.filePath("arriving");
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"an evening")");
    // Closing the server first leaves the whole state in the one file, so the copy is complete
    // without any side files.
    server.reset();
    ASSERT_TRUE(QFile::copy(file, arriving));
    server = std::make_unique<GameServer>(Settings());
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"nothing much")");
    // The server still has the replaced file open. Its writes below must not end up in the file
    // that now bears the name, neither directly nor when it closes.
    ASSERT_EQ(std::rename(qPrintable(arriving), qPrintable(file)), 0);
    for (int i = 0; i < 50; ++i) Ask("auth.set", "player" + QByteArray::number(i));
    server.reset();
    server = std::make_unique<GameServer>(Settings());
    EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"ann.Save")").contains("an evening"));
}

// The other computer's game was still open, or was killed.
TEST_F(GameServerTest, AFileThatArrivesKeepsTheNewestPagesThatCameWithIt)
{
    const QString file = Settings().File, arriving = folder.filePath("arriving");
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"an evening")");
    // Copied while the server is running, so the newest changes may still be in the -wal file.
    // SQLite needs both parts to find them.
    for (const char *part : {"", "-wal"}) ASSERT_TRUE(QFile::copy(file + part, arriving + part));
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"nothing much")");
    for (const char *part : {"", "-wal"})
        ASSERT_EQ(std::rename(qPrintable(arriving + part), qPrintable(file + part)), 0);
    // Closing a database normally moves the content of its -wal file into it and removes that
    // file. Here both names belong to the other copy by now, which has to stay as it came.
    server.reset();
    server = std::make_unique<GameServer>(Settings());
    EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"ann.Save")").contains("an evening"));
}

TEST_F(GameServerTest, SetsABrokenFileAside)
{
    // The accounts make the file larger, so that cutting it in half takes away something real.
    for (int i = 0; i < 20; ++i) Ask("auth.set", "player" + QByteArray::number(i));
    server.reset();
    auto settings = Settings();
    QFile stored(settings.File);
    ASSERT_TRUE(stored.open(QFile::ReadOnly));
    const QByteArray whole = stored.readAll();
    // The three kinds of damage: no database at all, a file that breaks off, and one whose second
    // half is overwritten. The last two still begin like a good database.
    for (const QByteArray &broken : {QByteArray(5000, 'x'), whole.first(whole.size() / 2),
             whole.first(whole.size() / 2) + QByteArray(whole.size() / 2, 'x')}) {
        const QTemporaryDir other;
        settings.File = other.filePath("broken.db");
        QFile file(settings.File);
        ASSERT_TRUE(file.open(QFile::WriteOnly));
        file.write(broken);
        file.close();
        server = std::make_unique<GameServer>(settings);
        Ask("auth.set", "ann");
        // The damaged file is kept under another name, and the server works on with a new one.
        EXPECT_EQ(QDir(other.path()).entryList({"broken.db.broken-*"}).size(), 1);
        // Closed here, before the temporary folder of this round is removed.
        server.reset();
    }
}

TEST_F(GameServerTest, AReadThatFailsOnceIsNoDamage)
{
    Ask("stock.set", "ann", R"("id":"ann.Save","body":"progress")");
    server.reset();
    int reads = 0;
    // Lets the first read fail, then the second, and so on. The loop ends when opening needs no
    // more reads than were allowed, since the counter then never falls below 0 and no read has
    // failed.
    for (bool failed = true; failed; ++reads) {
        readsLeft = reads;
        try {
            // Opening may get over the failed read or give up with an error. Neither may treat the
            // file as damaged.
            server = std::make_unique<GameServer>(Settings());
        } catch (const DatabaseError &) {
            server.reset();
        }
        failed = readsLeft < 0;
        // Lets all reads through again before the next opening, which must find the save where it
        // was.
        readsLeft = -1;
        if (!server) server = std::make_unique<GameServer>(Settings());
        EXPECT_TRUE(Ask("stock.get", "ann", R"("id":"ann.Save")").contains("progress")) << reads;
        server.reset();
    }
    // More than one round means that at least one read did fail. Otherwise the replaced function
    // was never reached and the test proved nothing.
    EXPECT_GT(reads, 1);
}

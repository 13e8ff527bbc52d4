/*
 * Answers the game's HTTP requests from one database. Handle passes each to Answer, which checks
 * caller, size, method and key and chooses by path between the clock, the logger's lines, the kept
 * pages and the signed actions. Whatever goes wrong below is thrown and becomes a status code in
 * Handle alone. An action runs inside a database change that is undone unless it reaches Keep. The
 * operators' settings are read again when asked for, and the last text that parsed stays in force.
 */
#include "GameServer.h"
#include "DateTime.h"
#include "OrderedMap.h"
#include "ServerCall.h"
#include "Zip.h"
#include <QCryptographicHash>
#include <QDateTime>
#include <QFile>
#include <QThread>
#include <QUrl>
#include <QUuid>

static constexpr qint64 SecondsOfLines = 30 * 86400;  // the logger's lines are kept for a month
static constexpr qsizetype MostLineBytes = 64 << 10;

// Only signed actions carry much.
qsizetype GameServer::MostBytesOf(const QByteArray &path)
{
    // The logger's limit is 131072 bytes for a line of at most 65536 unpacked, which leaves room
    // for Base64 and escapes. Every other path but the actions' gets 4096.
    return path == ServiceKeys::ActionPath ? MostBytes : path == ServiceKeys::LoggerPath ? 2 * MostLineBytes : 4 << 10;
}

GameServer::GameServer(const Settings &settings) : Now(settings), database(settings.File)
{
    // Expired records go only when the server starts. One updated at 1000 with a ttl of 60 is
    // deleted from 1061 on; a ttl of 0 never runs out, and "stock" stays whatever its ttl.
    database.Run("DELETE FROM records WHERE kind <> 'stock' AND ttl > 0 AND updated + ttl < ?", {qint64(Time())});
}

double GameServer::Time() const { return Now.Clock ? Now.Clock() : double(QDateTime::currentMSecsSinceEpoch()) / 1000; }

void GameServer::Hear(const char *path, const QByteArray &text)
{
    // Kept only while somebody listens, as the list would otherwise grow with every request.
    if (Listening) Heard.append({path, text});
}

GameServer::Reply GameServer::Handle(
    const QByteArray &method, const QByteArray &path, const Headers &headers, const QByteArray &body)
{
    // Counts down before anything is looked at: with 2, the next two requests get 503 and change
    // nothing.
    if (FailNext > 0) {
        --FailNext;
        return {503, "the service is not available"};
    }
    // The first handler that fits wins, so std::exception must stay last: DatabaseError is one,
    // too. Refusals send their own text to the caller, while the details of a failure go only to
    // the log.
    try {
        return {200, Answer(method, path, headers, body)};
    } catch (const Refusal &refusal) {
        return {refusal.Status, refusal.what()};
    } catch (const ZipError &) {
        return {400, "the request is not packed as expected"};
    } catch (const JsonError &) {
        return {400, "the request is no valid JSON"};
    } catch (const DatabaseError &failure) {
        qWarning("The game server can't use its file: %s", failure.what());
        return {500, "the service failed"};
    } catch (const std::exception &failure) {
        qCritical("The game server failed: %s", failure.what());
        return {500, "the service failed"};
    }
}

// Only games may ask. A web page names its origin, or comes by a host name of its own that leads to this machine.
static void CheckCaller(const GameServer::Headers &headers, const QString &ownAddress)
{
    if (headers.contains("origin")) throw Refusal(403, "web pages get no answer here");
    if (!headers.contains("host")) return;
    // Parsing as a URL drops the port: "localhost:8080" gives "localhost".
    const QString host = QUrl("http://" + QString::fromLatin1(headers["host"])).host();
    // An own address that isn't set has an empty host, and so has a header that can't be parsed.
    // Without the isEmpty test the two would match.
    if (!QStringList{"127.0.0.1", "localhost", "::1", QUrl(ownAddress).host()}.contains(host) || host.isEmpty())
        throw Refusal(403, "unknown host name: the server's own CINDERVAULTS_SERVICE must name it");
}

QByteArray GameServer::Answer(
    const QByteArray &method, const QByteArray &path, const Headers &headers, const QByteArray &body)
{
    CheckCaller(headers, Now.Keys.Address);
    if (body.size() > MostBytesOf(path)) throw Refusal(413, "the request is too large");
    const bool asksClock = path == ServiceKeys::ClockPath;
    // The clock answers in two ways: GET needs no key and gets a date, POST needs the key and gets
    // whole seconds.
    if (asksClock && method == "GET") return DateText(qint64(Time())).toLatin1();
    if (method != "POST") throw Refusal(405, "only POST is understood here");
    // The logger and the pages are served before the key is compared, so they work without one.
    if (path == ServiceKeys::LoggerPath) return KeepLine(body);
    if (path == ServiceKeys::UtilityPath) return FindPage(body);
    if (!asksClock && path != ServiceKeys::ActionPath) throw Refusal(404, "unknown address");
    if (headers.value("x-api-key") != Now.Keys.APIKey.toUtf8()) throw Refusal(403, "wrong key");
    return asksClock ? QByteArray::number(qint64(Time())) : Act(body);
}

// The text is form-escaped as a whole; "+" is itself, never a blank.
static QByteArray Unescape(const QByteArray &text) { return QByteArray::fromPercentEncoding(text); }

// Undoes the layers from the outside in: escapes, Base64, compression. Base64 is read strictly, so
// a single foreign character refuses the whole request.
static QByteArray Unpack(const QByteArray &body, qsizetype mostBytes)
{
    const auto packed = QByteArray::fromBase64Encoding(Unescape(body), QByteArray::AbortOnBase64DecodingErrors);
    if (!packed) throw Refusal(400, "the request is no Base64 text");
    return Zip::Unpack(*packed, mostBytes);
}

namespace {
// The salt field carries the signature in hex, and body the request's JSON as a text within the
// JSON.
struct Envelope {
    QString salt, body;
    RECORD
};
}
DESCRIBE(Envelope, FIELDS(salt, body))

static void CheckSender(const ServerCall &call, Sender from)
{
    const QString &poster = call.Request.poster, &credit = call.Request.credit;
    switch (from) {
    case Sender::Anybody: return;
    case Sender::Service:  // every copy of the game knows this credit: servers without operators don't take it
        if (call.Settings.Keys.AdminCredit.isEmpty() || credit != call.Settings.Keys.HashSalt)
            throw Refusal(403, "only for operators");
        return;
    case Sender::Operator:
        if (!call.IsFromOperator()) throw Refusal(403, "only for operators");
        return;
    case Sender::PlayerOrOperator:
        // An operator may act in the name of any poster; without a poster even an operator has to
        // pass as a player.
        if (poster.isEmpty() || !call.IsFromOperator()) CheckSender(call, Sender::Player);
        return;
    case Sender::NewPlayer:
        if (poster.isEmpty() || credit.isEmpty()) throw Refusal(400, "an account needs an id and a password");
        // Only an unknown poster gets this far with the operators' password refused; one already
        // known goes on to the ordinary password check.
        if (!call.IsKnown(poster) && call.IsFromOperator()) throw Refusal(403, "this password is the operators'");
        if (!call.IsKnown(poster)) return call.Register();
        // A known poster isn't registered again but must give the right password, like any player.
        [[fallthrough]];
    case Sender::Player:
        if (!call.IsAccount(poster, credit)) throw Refusal(403, ServiceKeys::WrongPassword);
    }
}

QByteArray GameServer::Act(const QByteArray &body)
{
    const auto envelope = Json::Read<Envelope>(Unpack(body, MostBytes));
    const QByteArray text = envelope.body.toUtf8();
    ServerCall call{database, Now, qint64(Time()), Json::Read<ServerRequest>(text)};
    ServerRequest &request = call.Request;
    // A null QString would be bound as SQL NULL, which equals nothing in a comparison; an empty
    // string can be found again.
    if (request.game.isNull()) request.game = "";

    // The parts are joined as text without separators: body "ab", score 12 and TTL 0 give "ab120"
    // between two copies of HashSalt. The body is taken as it was sent, still packed. The hash is
    // compared in lower-case hex.
    const QString signed_ = Now.Keys.HashSalt + request.body + QString::number(request.score)
                          + QString::number(request.TTL) + Now.Keys.HashSalt;
    if (envelope.salt.toLatin1() != QCryptographicHash::hash(signed_.toUtf8(), QCryptographicHash::Sha256).toHex())
        throw Refusal(403, "wrong signature");
    Hear(ServiceKeys::ActionPath, text);

    const auto action = ServerActions().find(request.action);
    if (action == ServerActions().end()) throw Refusal(400, "unknown action");
    request.CheckNames();
    // Begun before the sender is checked, because that check may register a new account. If the
    // ban or the action then throws, the registration is undone as well.
    GameDatabase::Change change(database, action->Is == ServerAction::Lasts);
    CheckSender(call, action->From);
    // A ban stops only actions of this kind; a banned account can still use the others.
    if (action->Is == ServerAction::ReachesOthers && call.IsBanned()) throw Refusal(403, "this account is banned");
    const QByteArray answer = action->Do(call);
    // Must succeed before the answer goes out: if the commit throws, the caller gets an error
    // instead of a success that wasn't stored.
    change.Keep();
    return answer;
}

// Runs work as one change, with an empty request and without any check of a sender. If work
// throws, all of it is undone. It must not begin a change of its own on this database, as SQLite
// doesn't nest BEGIN.
void GameServer::Change(const std::function<void(ServerCall &)> &work)
{
    GameDatabase::Change change(database);
    ServerCall call{database, Now, qint64(Time()), {}};
    work(call);
    change.Keep();
}

QByteArray GameServer::KeepLine(const QByteArray &body)
{
    const QByteArray line = Unpack(body, MostLineBytes);
    // Parsed only to find the game, the user and the action; what is stored is the line as it
    // came.
    const auto values = Json::Read<OrderedMap<QString>>(line);
    Hear(ServiceKeys::LoggerPath, line);
    ServerCall call{database, Now, qint64(Time()), {}};
    const auto value = [&](const char *key) {
        const auto found = values.find(key);
        return found == values.end() ? QString() : found->second;
    };
    call.Request.game = value("Game");
    call.Request.poster = value("UserID");
    call.Request.TTL = SecondsOfLines;
    call.Request.CheckNames();
    // The random id keeps lines apart, since records are unique by kind, game and id.
    call.Store("line", QUuid::createUuid().toString(QUuid::WithoutBraces), value("Action"), line);
    return "";
}

QByteArray GameServer::FindPage(const QByteArray &body)
{
    // Unlike the other bodies, this one is only escaped, neither Base64 nor compressed.
    const QByteArray text = Unescape(body);
    const auto asked = Json::Read<OrderedMap<QString>>(text);
    Hear(ServiceKeys::UtilityPath, text);
    const auto key = asked.find("key"), action = asked.find("action");
    if (action == asked.end() || action->second != "http") throw Refusal(400, "unknown action");
    // This applies to "settings" as well: the key must be among the pages even when the operators'
    // file supplies the text.
    if (key == asked.end() || !Now.Pages.contains(key->second)) throw Refusal(404, "nothing is kept under this key");
    if (key->second == "settings") {
        ReadOperatorsFile();
        if (!settled.isEmpty()) return settled;
    }
    return Now.Pages[key->second].toUtf8();
}

// Who sets the times alone closes nothing: the games' versions stand above those of a maintenance that names none.
static void CheckMaintenance(const JsonValue &settings, int version)
{
    const auto date = [&](const char *key) { return DateTime::Parse(settings.Member(key).Text()); };
    const auto bound = [&](const char *key) {
        // With neither bound named both are 10000, so version 120 lies below the span and the
        // warning comes. With only MaintenanceVerFrom at 100 the span is 100 to 10000, and 120 is
        // in it.
        return settings.Member(key).IsNull() ? 10000 : settings.Member(key).Text().toInt();
    };
    // One time alone is enough to go on, and the missing one then causes the warning.
    if (settings.Member("MaintenanceFrom").IsNull() && settings.Member("MaintenanceTo").IsNull()) return;
    const auto from = date("MaintenanceFrom"), to = date("MaintenanceTo");
    if (!from || !to || *from >= *to) qWarning("No maintenance: MaintenanceFrom and MaintenanceTo are no span of time");
    const int first = bound("MaintenanceVerFrom"), last = bound("MaintenanceVerTo");
    if (version < first || version > last)
        qWarning("No maintenance for the current version %d: MaintenanceVerFrom is %d, MaintenanceVerTo %d", version,
            first, last);
}

// While the file isn't whole somebody is writing it, and what was settled before holds. An editor may also put a new
// file in its place, so one that has just gone gets a moment to come back.
void GameServer::ReadOperatorsFile()
{
    if (Now.OperatorsFile.isEmpty()) return;
    QFile file(Now.OperatorsFile);
    if (!settled.isEmpty() && !file.exists()) QThread::msleep(100);
    if (!file.exists()) {
        // With the file gone the built-in page holds again. Forgetting lastRead, too, lets the
        // same text count as new when the file returns.
        lastRead = settled = {};
        return;
    }
    const QByteArray text = file.open(QIODevice::ReadOnly) ? file.readAll() : "";
    // An unchanged text isn't parsed again, so a broken one is reported once and not at every
    // request.
    if (std::exchange(lastRead, text) == text) return;
    try {
        const JsonDocument document(text);
        if (!document.Root().IsObject()) throw JsonError("it isn't a JSON object");
        // Reached only by a text that is a JSON object. The check after it merely warns, so the
        // settings hold even if their maintenance has no effect.
        settled = text;
        CheckMaintenance(document.Root(), Now.GameVersion);
    } catch (const JsonError &failure) {
        qWarning("%s is ignored: %s", qPrintable(file.fileName()), failure.what());
    }
}

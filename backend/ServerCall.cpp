/*
 * Holds the table of actions and the checks and writes that they share. An action's name leads to
 * its function, which gets the ServerCall with the database, the time and the request, and refuses
 * by throwing a Refusal. Most account checks stay within the request's game, but IsTaken and
 * Register look across all games.
 */
#include "ServerCall.h"
#include <QCryptographicHash>
#include <QDateTime>

DESCRIBE(ServerRequest,
    FIELDS(action, game, id, poster, credit, category, body, score, TTL, itemid, dispname, byname, image))

static constexpr qsizetype LongestName = 1024;

// SQLite takes a leading U+FEFF or U+FFFE for a byte-order mark: it would store another name than the one checked.
void ServerRequest::CheckNames() const
{
    for (const QString *name : {&game, &id, &poster, &category})
        if (name->startsWith(QChar::ByteOrderMark) || name->startsWith(QChar::ByteOrderSwapped))
            throw Refusal(400, "a name begins with a byte-order mark");
    // The size counts UTF-16 units: 1024 pass, 1025 don't. The body has no limit here; actions set
    // theirs with LimitBody.
    for (const QString *name : {&game, &id, &poster, &category, &dispname, &byname, &image})
        if (name->size() > LongestName) throw Refusal(413, "a name is too long");
}

void ServerRequest::LimitBody(qsizetype most) const
{
    // Counted in UTF-8 bytes, not characters: 600 times "é" are 1200 bytes and exceed a limit of
    // 1024.
    if (body.toUtf8().size() > most) throw Refusal(413, "the body is too large");
}

const QMap<QString, ServerAction> &ServerActions()
{
    // clang-format off
    using enum ServerAction::Kind;
    // Built at the first call and shared from then on. An entry without a third value is Usual.
    static const QMap<QString, ServerAction> actions{
        {"auth.set", {Sender::NewPlayer, SetAuth}},
        {"account.del", {Sender::NewPlayer, DeleteAccount}},
        {"ban.set", {Sender::Player, SetBan}},
        {"ban.master", {Sender::Operator, SetBanByOperator}},
        {"ban.check", {Sender::Player, CheckBan}},
        {"stock.get", {Sender::Anybody, GetStock}},
        {"stock.set", {Sender::PlayerOrOperator, SetStock, Lasts}},
        {"stock.del", {Sender::Player, DeleteStock}},
        {"log.add", {Sender::Anybody, AddLog}},
        {"score.max", {Sender::Player, SetBestScore, ReachesOthers}},
        {"score.master", {Sender::Service, SetScoreByService}},
        {"score.high", {Sender::Player, GetBestScores}},
        {"score.realtime", {Sender::Anybody, GetNewestScores}},
        {"pay.add2", {Sender::Player, AddPurchase, Lasts}},
        {"pay.set2", {Sender::Operator, SetPurchases, Lasts}},
        {"pay.check", {Sender::Anybody, CheckPurchase}},
        {"group.create", {Sender::NewPlayer, CreateGroup, ReachesOthers}},
        {"group.join", {Sender::NewPlayer, JoinGroup, ReachesOthers}},
        {"group.kick", {Sender::NewPlayer, KickFromGroup, ReachesOthers}},
        {"group.leave", {Sender::NewPlayer, LeaveGroup}},
        {"group.delete", {Sender::NewPlayer, DeleteGroup}},
        {"group.get", {Sender::NewPlayer, GetGroup}},
        {"group.current", {Sender::NewPlayer, GetCurrentGroup}},
    };
    // clang-format on
    return actions;
}

QString DateText(qint64 time) { return QDateTime::fromSecsSinceEpoch(time).toUTC().toString(Qt::ISODate); }

static QString Sealed(const QString &poster, const QString &credit)  // credits aren't kept in readable form
{
    // The name goes in too, so two players with the same credit get different hashes. The game
    // stays out, which lets Register compare an account with those of other games. Another formula
    // would no longer match the accounts already stored.
    return QCryptographicHash::hash((poster + '\n' + credit).toUtf8(), QCryptographicHash::Sha256).toHex();
}

bool ServerCall::IsAccount(const QString &poster, const QString &credit) const
{
    // False for an unknown player as well as for a wrong credit; the caller can't tell them apart.
    return !Database
                .Rows("SELECT 1 FROM accounts WHERE game = ? AND poster = ? AND credit = ?",
                    {Request.game, poster, Sealed(poster, credit)})
                .isEmpty();
}

bool ServerCall::IsFromOperator() const
{
    // Without the first check, a request with no credit would pass for the operator's wherever
    // AdminCredit is empty.
    return !Request.credit.isEmpty() && Request.credit == Settings.Keys.AdminCredit;
}

bool ServerCall::IsKnown(const QString &poster) const
{
    return !Database.Rows("SELECT 1 FROM accounts WHERE game = ? AND poster = ?", {Request.game, poster}).isEmpty();
}

bool ServerCall::IsTaken(const QString &poster) const
{
    return !Database.Rows("SELECT 1 FROM accounts WHERE poster = ? LIMIT 1", {poster}).isEmpty();
}

// Ids begin with their owner's name and a dot: "ann.Chat" could take the place of Ann's "ann.Chat.English". And who
// plays one game brings the same id and password into the next: nobody else may take the id there first.
void ServerCall::Register() const
{
    const QString &poster = Request.poster, credit = Sealed(poster, Request.credit);
    // Only the part before the first dot is looked up: "ann.Chat.English" is refused if "ann" has
    // an account in any game.
    if (poster.contains('.') && IsTaken(poster.section('.', 0, 0))) throw Refusal(400, "this id is another player's");
    // A free id passes, and so does one whose owner comes from another game with the same credit;
    // any other credit gets a 403.
    if (IsTaken(poster)
        && Database.Rows("SELECT 1 FROM accounts WHERE poster = ? AND credit = ?", {poster, credit}).isEmpty())
        throw Refusal(403, ServiceKeys::WrongPassword);
    // This doesn't ask whether the game already has the account; SampleData::Put asks IsKnown
    // before it registers.
    Database.Run("INSERT INTO accounts(game, poster, credit) VALUES(?, ?, ?)", {Request.game, poster, credit});
}

void ServerCall::Store(const char *kind, const QString &id, const QString &category, const QString &body) const
{
    if (id.isEmpty()) throw Refusal(400, "a record needs an id");
    // A record that conflicts is replaced as a whole, not merged: poster, score and TTL come from
    // the request, so the sender becomes the record's poster, and a score that was not given is
    // stored as 0.
    Database.Run("INSERT OR REPLACE INTO records(kind, game, id, poster, category, score, updated, ttl, body)"
                 " VALUES(?, ?, ?, ?, ?, ?, ?, ?, ?)",
        {kind, Request.game, id, Request.poster, category, Request.score, Time, Request.TTL, body});
}

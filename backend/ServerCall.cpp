#include "ServerCall.h"
#include <QCryptographicHash>
#include <QDateTime>

DESCRIBE(ServerRequest,
    FIELDS(action, game, id, poster, credit, category, body, score, TTL, itemid, dispname, byname, image))

const QMap<QString, ServerAction> &ServerActions()
{
    // clang-format off
    static const QMap<QString, ServerAction> actions{
        {"auth.set", {Sender::NewPlayer, SetAuth}},
        {"account.del", {Sender::NewPlayer, DeleteAccount}},
        {"ban.set", {Sender::Player, SetBan}},
        {"ban.master", {Sender::Operator, SetBanByOperator}},
        {"ban.check", {Sender::Player, CheckBan}},
        {"stock.get", {Sender::Anybody, GetStock}},
        {"stock.set", {Sender::Player, SetStock}},
        {"stock.del", {Sender::Player, DeleteStock}},
        {"log.add", {Sender::Anybody, AddLog}},
        {"score.max", {Sender::Player, SetBestScore}},
        {"score.master", {Sender::Service, SetScoreByService}},
        {"score.high", {Sender::Player, GetBestScores}},
        {"score.realtime", {Sender::Anybody, GetNewestScores}},
        {"pay.add2", {Sender::Player, AddPurchase}},
        {"pay.set2", {Sender::Operator, SetPurchases}},
        {"pay.check", {Sender::Anybody, CheckPurchase}},
        {"group.create", {Sender::NewPlayer, CreateGroup}},
        {"group.join", {Sender::NewPlayer, JoinGroup}},
        {"group.kick", {Sender::NewPlayer, KickFromGroup}},
        {"group.leave", {Sender::NewPlayer, LeaveGroup}},
        {"group.delete", {Sender::NewPlayer, DeleteGroup}},
        {"group.get", {Sender::NewPlayer, GetGroup}},
        {"group.current", {Sender::NewPlayer, GetCurrentGroup}},
    };
    // clang-format on
    return actions;
}

QString DateText(qint64 time) { return QDateTime::fromSecsSinceEpoch(time, Qt::UTC).toString(Qt::ISODate); }

static QString Sealed(const QString &poster, const QString &credit)  // credits aren't kept in readable form
{
    return QCryptographicHash::hash((poster + '\n' + credit).toUtf8(), QCryptographicHash::Sha256).toHex();
}

bool ServerCall::IsAccount(const QString &poster, const QString &credit) const
{
    return !Database
                .Rows("SELECT 1 FROM accounts WHERE game = ? AND poster = ? AND credit = ?",
                    {Request.game, poster, Sealed(poster, credit)})
                .isEmpty();
}

bool ServerCall::IsKnown(const QString &poster) const
{
    return !Database.Rows("SELECT 1 FROM accounts WHERE game = ? AND poster = ?", {Request.game, poster}).isEmpty();
}

void ServerCall::Register() const
{
    Database.Run("INSERT INTO accounts(game, poster, credit) VALUES(?, ?, ?)",
        {Request.game, Request.poster, Sealed(Request.poster, Request.credit)});
}

void ServerCall::Store(const char *kind, const QString &id, const QString &category, const QString &body) const
{
    if (id.isEmpty()) throw Refusal(400, "a record needs an id");
    Database.Run("INSERT OR REPLACE INTO records(kind, game, id, poster, category, score, updated, ttl, body)"
                 " VALUES(?, ?, ?, ?, ?, ?, ?, ?, ?)",
        {kind, Request.game, id, Request.poster, category, Request.score, Time, Request.TTL, body});
}

#include "ServerCall.h"

// The server has registered or checked the sender before any of these run.

QByteArray SetAuth(ServerCall &call)
{
    const ServerRequest &request = call.Request;
    request.LimitBody(1024);                                              // the platform's name
    call.Store("stock", request.poster + ".auth", "auth", request.body);  // what backup codes look for
    return "ok";
}

QByteArray DeleteAccount(ServerCall &call)
{
    const GameDatabase::Row player{call.Request.game, call.Request.poster};
    const auto owned = call.Database.Rows("SELECT code FROM groups WHERE game = ? AND poster = ?", player);
    for (const auto &group : owned) {
        call.Database.Run("DELETE FROM members WHERE game = ? AND code = ?", {call.Request.game, group[0]});
        call.Database.Run("DELETE FROM groups WHERE game = ? AND code = ?", {call.Request.game, group[0]});
    }
    call.Database.Run("DELETE FROM members WHERE game = ? AND poster = ?", player);
    call.Database.Run("DELETE FROM records WHERE game = ? AND poster = ?", player);
    call.Database.Run("DELETE FROM accounts WHERE game = ? AND poster = ?", player);
    // A receipt itself must stay known, or it could be used again.
    call.Database.Run("UPDATE receipts SET poster = '' WHERE game = ? AND poster = ?", player);
    return "ok";
}

// Accounts and sign-in ids are banned apart, for anybody may name an account like another player's sign-in id.
static void BanAccount(const ServerCall &call, const QString &poster)
{
    call.Database.Run("INSERT OR IGNORE INTO bans(game, banned) VALUES(?, ?)", {call.Request.game, poster});
}
static void BanSignIn(const ServerCall &call, const QString &login)
{
    call.Database.Run("INSERT OR IGNORE INTO sign_in_bans(game, login) VALUES(?, ?)", {call.Request.game, login});
}

// A game names its sign-in id in the record "<player>.pl": up to two of those who name this one.
static QList<GameDatabase::Row> WhoSignsInAs(const ServerCall &call, const QString &login)
{
    return call.Database.Rows("SELECT poster, body FROM records WHERE kind = 'stock' AND game = ?"
                              " AND category = 'platform' AND id = poster || '.pl' AND body = ? LIMIT 2",
        {call.Request.game, login});
}

static bool IsOwnSignIn(const ServerCall &call, const QString &login)  // what several accounts name is nobody's own
{
    return !login.isEmpty() && WhoSignsInAs(call, login) == QList<GameDatabase::Row>{{call.Request.poster, login}};
}

QByteArray SetBan(ServerCall &call)
{
    const ServerRequest &request = call.Request;
    BanAccount(call, request.poster);
    if (IsOwnSignIn(call, request.body)) BanSignIn(call, request.body);  // the same person under another account
    return "ok";
}

QByteArray SetBanByOperator(ServerCall &call)
{
    const QString &who = call.Request.body;
    if (who.isEmpty()) return "ok";
    BanAccount(call, who);
    if (call.IsKnown(who)) return "ok";
    BanSignIn(call, who);
    return WhoSignsInAs(call, who).isEmpty() ? "nobody here has this id; the ban waits for them" : "ok";
}

bool ServerCall::IsBanned() const
{
    return !Database
                .Rows("SELECT 1 FROM bans WHERE game = ? AND banned = ?"
                      " UNION SELECT 1 FROM records JOIN sign_in_bans ON login = body AND sign_in_bans.game = "
                      "records.game"
                      " WHERE kind = 'stock' AND records.game = ? AND id = ?",
                    {Request.game, Request.poster, Request.game, Request.poster + ".pl"})
                .isEmpty();
}

QByteArray CheckBan(ServerCall &call)
{
    const ServerRequest &request = call.Request;
    const auto found =
        call.Database.Rows("SELECT 1 FROM sign_in_bans WHERE game = ? AND login = ?", {request.game, request.body});
    return found.isEmpty() && !call.IsBanned() ? "" : "banned";  // any text at all bans
}

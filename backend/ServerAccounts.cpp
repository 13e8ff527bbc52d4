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
    return "ok";
}

static void Ban(ServerCall &call, const QString &who)
{
    if (!who.isEmpty())
        call.Database.Run("INSERT OR IGNORE INTO bans(game, banned) VALUES(?, ?)", {call.Request.game, who});
}

// A game names its sign-in id in the record "<player>.pl". One that several accounts name is nobody's own.
static bool IsOwnSignIn(const ServerCall &call, const QString &login)
{
    const auto named = call.Database.Rows("SELECT poster, body FROM records WHERE kind = 'stock' AND game = ?"
                                          " AND category = 'platform' AND id = poster || '.pl' AND body = ? LIMIT 2",
        {call.Request.game, login});
    return !login.isEmpty() && named == QList<GameDatabase::Row>{{call.Request.poster, login}};
}

QByteArray SetBan(ServerCall &call)
{
    const ServerRequest &request = call.Request;
    Ban(call, request.poster);
    if (IsOwnSignIn(call, request.body))  // the same person under another account
        call.Database.Run("INSERT OR IGNORE INTO sign_in_bans(game, login) VALUES(?, ?)", {request.game, request.body});
    return "ok";
}

QByteArray SetBanByOperator(ServerCall &call)
{
    Ban(call, call.Request.body);
    return "ok";
}

QByteArray CheckBan(ServerCall &call)
{
    const ServerRequest &request = call.Request;
    const auto found = call.Database.Rows("SELECT 1 FROM bans WHERE game = ? AND banned IN (?, ?)"
                                          " UNION SELECT 1 FROM sign_in_bans WHERE game = ? AND login = ?",
        {request.game, request.poster, request.body, request.game, request.body});
    return found.isEmpty() ? "" : "banned";  // any text at all bans
}

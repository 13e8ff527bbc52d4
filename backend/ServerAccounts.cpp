#include "ServerCall.h"

// The server has registered or checked the sender before any of these run.

QByteArray SetAuth(ServerCall &call)
{
    const ServerRequest &request = call.Request;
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

QByteArray SetBan(ServerCall &call)
{
    Ban(call, call.Request.poster);
    Ban(call, call.Request.body);  // the same person under another account
    return "ok";
}

QByteArray SetBanByOperator(ServerCall &call)
{
    Ban(call, call.Request.body);
    return "ok";
}

QByteArray CheckBan(ServerCall &call)
{
    const auto found = call.Database.Rows("SELECT 1 FROM bans WHERE game = ? AND banned IN (?, ?)",
        {call.Request.game, call.Request.poster, call.Request.body});
    return found.isEmpty() ? "" : "banned";  // any text at all bans
}

#include "OrderedMap.h"
#include "ServerCall.h"

static constexpr auto PurchasedEnding = ".economy";
static constexpr auto AccountEnding = ".auth";
static constexpr qsizetype MostLogBytes = 256 << 10;

// Cloud copies hold the account's password, and ".pl" the sign-in id under which a transfer is kept: these answer to
// their poster only. The rest answers to anybody who knows the id.
static bool IsPrivate(const QString &id)
{
    for (const char *ending : {".Save", ".pl", AccountEnding, PurchasedEnding})
        if (id.endsWith(ending)) return true;
    return id.contains(".backup.");
}

// id, poster, category, body, score, updated, ttl; empty when there is none, or its time is over.
static GameDatabase::Row FindStock(const ServerCall &call)
{
    return call.Database
        .Rows("SELECT id, poster, category, body, score, updated, ttl FROM records"
              " WHERE kind = 'stock' AND game = ? AND id = ? AND (ttl = 0 OR updated + ttl > ?)",
            {call.Request.game, call.Request.id, call.Time})
        .value(0);
}

// A record is its poster's. Ids that begin with an account's name and a dot are kept free for that account.
static void CheckWritable(const ServerCall &call)
{
    const QString &id = call.Request.id, &poster = call.Request.poster;
    if (id.endsWith(PurchasedEnding) || id.endsWith(AccountEnding))
        throw Refusal(403, "this record is kept by the service");
    if (id.contains('.') && !id.startsWith(poster + '.') && (IsPrivate(id) || call.IsTaken(id.section('.', 0, 0))))
        throw Refusal(403, "this id is another player's");
    if (call.IsFromOperator()) {
        if (IsPrivate(id) && !call.IsAccount(poster, call.Request.credit)) throw Refusal(403, "wrong password");
        return;
    }
    const auto others = call.Database.Rows("SELECT 1 FROM records WHERE kind = 'stock' AND game = ? AND id = ?"
                                           " AND poster <> ? AND (ttl = 0 OR updated + ttl > ?)",
        {call.Request.game, id, poster, call.Time});
    if (!others.isEmpty()) throw Refusal(403, "this record is another player's");
}

void ServerCall::WriteRecord(JsonWriter &out, const GameDatabase::Row &row, bool holdsTotals) const
{
    out.BeginObject();
    out.Key("id");
    out.Value(row[0].toString());
    out.Key("poster");
    out.Value(row[1].toString());
    out.Key("category");
    out.Value(row[2].toString());
    out.Key("body");
    out.Value(row[3].toString());
    out.Key("score");
    out.Value(row[4].toLongLong());
    out.Key("amount");
    if (holdsTotals) Json::WriteTo(out, Json::Read<OrderedMap<qint64>>(row[3].toString().toUtf8()));
    else out.Value(row[4].toLongLong());
    out.Key("updated");
    out.Value(DateText(row[5].toLongLong()));
    out.Key("timestamp");
    out.Value(row[5].toLongLong());
    out.Key("TTL");
    out.Value(row[6].toLongLong());
    out.EndObject();
}

QByteArray GetStock(ServerCall &call)
{
    const QString &id = call.Request.id;
    const GameDatabase::Row found = FindStock(call);
    if (found.isEmpty() || (IsPrivate(id) && !call.IsAccount(found[1].toString(), call.Request.credit)))
        return R"({"id":""})";
    JsonWriter out;
    call.WriteRecord(out, found, id.endsWith(PurchasedEnding));
    return out.Text;
}

// Whoever knows a backup code gets the sign-in that it holds, "<id>;<password>".
static void CheckSignIn(const ServerCall &call)
{
    const QString password = call.Request.body.section(';', -1);
    if (password == call.Settings.Keys.AdminCredit || !call.IsAccount(call.Request.poster, password))
        throw Refusal(403, "a backup code holds the player's own password");
}

QByteArray SetStock(ServerCall &call)
{
    CheckWritable(call);
    if (call.Request.category == "bkcode") CheckSignIn(call);
    call.Store("stock", call.Request.id, call.Request.category, call.Request.body);
    return "ok";
}

QByteArray DeleteStock(ServerCall &call)
{
    CheckWritable(call);
    call.Database.Run(
        "DELETE FROM records WHERE kind = 'stock' AND game = ? AND id = ?", {call.Request.game, call.Request.id});
    return "ok";
}

QByteArray AddLog(ServerCall &call)
{
    call.Request.LimitBody(MostLogBytes);
    call.Store("log", call.Request.id, call.Request.category, call.Request.body);
    return "ok";
}

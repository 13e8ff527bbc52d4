#include "OrderedMap.h"
#include "ServerCall.h"

static constexpr auto PurchasedEnding = ".economy";
static constexpr auto AccountEnding = ".auth";

// Cloud copies hold the account's password, so they answer to their owner only; the rest answers to anybody who knows
// the id. The owner's name is the id without its ending.
static QString OwnerOfPrivate(const QString &id)
{
    for (const QString ending : {".Save", AccountEnding, PurchasedEnding})
        if (id.endsWith(ending)) return id.chopped(ending.size());
    const qsizetype backup = id.lastIndexOf(".backup.");
    return backup < 0 ? QString() : id.left(backup);
}

static void CheckWritable(const ServerCall &call)
{
    const QString &id = call.Request.id;
    if (id.endsWith(PurchasedEnding) || id.endsWith(AccountEnding))
        throw Refusal(403, "this record is kept by the service");
    const QString owner = OwnerOfPrivate(id);
    if (!owner.isEmpty() && owner != call.Request.poster) throw Refusal(403, "this record is another player's");
}

void ServerCall::WriteRecord(JsonWriter &out, const GameDatabase::Row &row) const
{
    const QString id = row[0].toString();
    out.BeginObject();
    out.Key("id");
    out.Value(id);
    out.Key("poster");
    out.Value(row[1].toString());
    out.Key("category");
    out.Value(row[2].toString());
    out.Key("body");
    out.Value(row[3].toString());
    out.Key("score");
    out.Value(row[4].toLongLong());
    out.Key("amount");
    if (id.endsWith(PurchasedEnding)) Json::WriteTo(out, Json::Read<OrderedMap<qint64>>(row[3].toString().toUtf8()));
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
    const QString owner = OwnerOfPrivate(call.Request.id);
    const auto found =
        call.Database.Rows("SELECT id, poster, category, body, score, updated, ttl FROM records"
                           " WHERE kind = 'stock' AND game = ? AND id = ? AND (ttl = 0 OR updated + ttl > ?)",
            {call.Request.game, call.Request.id, call.Time});
    if (found.isEmpty() || (!owner.isEmpty() && !call.IsAccount(owner, call.Request.credit))) return R"({"id":""})";
    JsonWriter out;
    call.WriteRecord(out, found.first());
    return out.Text;
}

QByteArray SetStock(ServerCall &call)
{
    CheckWritable(call);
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
    call.Store("log", call.Request.id, call.Request.category, call.Request.body);
    return "ok";
}

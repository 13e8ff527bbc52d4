#include "OrderedMap.h"
#include "ServerCall.h"
#include <QRandomGenerator>

using Totals = OrderedMap<qint64>;

// What a player has bought so far is the record "<player>.economy". Each gets a random number, so that a game can tell
// it from the same player's record on another server, or from one that was lost with its file.
static Totals ReadTotals(const ServerCall &call)
{
    const auto found = call.Database.Rows("SELECT body FROM records WHERE kind = 'stock' AND game = ? AND id = ?",
        {call.Request.game, call.Request.poster + ".economy"});
    if (found.isEmpty()) return {{"gs", 0}, {"ledger", qint64(QRandomGenerator::system()->generate())}};
    return Json::Read<Totals>(found.first()[0].toString().toUtf8());
}

static QByteArray WriteTotals(const ServerCall &call, const Totals &totals)
{
    const QByteArray text = Json::Write(totals);
    call.Store("stock", call.Request.poster + ".economy", "economy", text);
    return text;
}

QByteArray AddPurchase(ServerCall &call)
{
    const ServerRequest &request = call.Request;
    if (request.id.isEmpty()) throw Refusal(400, "a purchase needs its receipt's id");
    const auto product = call.Settings.Products.find(request.itemid);
    if (product == call.Settings.Products.end()) throw Refusal(400, ServiceKeys::UnknownProduct);
    Totals totals = ReadTotals(call);
    const bool isNew = call.Database.Run("INSERT OR IGNORE INTO receipts(game, id, poster, item) VALUES(?, ?, ?, ?)",
        {request.game, request.id, request.poster, request.itemid});
    if (isNew) totals["gs"] += *product;  // a purchase may be sent again until its answer has arrived
    return WriteTotals(call, totals);
}

// A new server is filled before its players come.
QByteArray SetPurchases(ServerCall &call)
{
    if (call.Request.poster.isEmpty()) throw Refusal(400, "whose purchases?");
    Totals totals = Json::Read<Totals>(call.Request.body.toUtf8());
    if (const Totals before = ReadTotals(call); before.contains("ledger")) totals["ledger"] = before.at("ledger");
    const QByteArray answer = WriteTotals(call, totals);
    return call.IsKnown(call.Request.poster) ? answer : "nobody here has this id; the balance waits for them";
}

QByteArray CheckPurchase(ServerCall &) { return "ok"; }

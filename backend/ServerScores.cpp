#include "ServerCall.h"
#include "Zip.h"

static constexpr int MostListed = 100;                // entries of one ranking or chat
static constexpr qsizetype MostBodyBytes = 16 << 10;  // three times a long run's adventurer

// Categories whose scores are times, of a clock that may have been ahead before: there the newest entry counts.
static bool GoesByTime(const QString &category)
{
    return category.startsWith("Chat.") || category.endsWith(".Recent") || category.endsWith(".Roamer")
        || category.endsWith("-Versus");
}

// One entry a player and category, replaced when the new score is at least the stored one.
QByteArray SetBestScore(ServerCall &call)
{
    const ServerRequest &request = call.Request;
    if (request.id != request.poster + '.' + request.category)
        throw Refusal(403, "an entry's id is its poster's, a dot and its category");
    const auto stored = call.Database.Rows("SELECT poster, score FROM records WHERE kind = 'score' AND game = ? AND id "
                                           "= ? AND (ttl = 0 OR updated + ttl > ?)",
        {request.game, request.id, call.Time});
    if (!stored.isEmpty()) {
        if (stored.first()[0].toString() != request.poster) throw Refusal(403, "this entry is another player's");
        if (!GoesByTime(request.category) && stored.first()[1].toLongLong() > request.score) return "ok";
    }
    return SetScoreByService(call);
}

QByteArray SetScoreByService(ServerCall &call)
{
    call.Request.LimitBody(MostBodyBytes);
    call.Store("score", call.Request.id, call.Request.category, call.Request.body);
    return "ok";
}

// Rankings: of equal scores the older one stands first. Packed, since every entry carries an adventurer.
QByteArray GetBestScores(ServerCall &call)
{
    const auto rows = call.Database.Rows("SELECT score, poster, body FROM entries WHERE game = ? AND category = ?"
                                         " AND (ttl = 0 OR updated + ttl > ?) ORDER BY score DESC, turn LIMIT ?",
        {call.Request.game, call.Request.category, call.Time, MostListed});
    JsonWriter out;
    out.BeginArray();
    for (qsizetype i = 0; i < rows.size(); ++i) {
        out.BeginObject();
        out.Key("rank");
        out.Value(qint64(i + 1));
        out.Key("score");
        out.Value(rows[i][0].toLongLong());
        out.Key("poster");
        out.Value(rows[i][1].toString());
        out.Key("body");
        out.Value(rows[i][2].toString());
        out.EndObject();
    }
    out.EndArray();
    return Zip::Pack(out.Text).toBase64();
}

// Chats: the newest message stands first, whatever time it claims as its score.
QByteArray GetNewestScores(ServerCall &call)
{
    const auto rows = call.Database.Rows(
        "SELECT id, poster, category, body, score, updated, ttl FROM entries WHERE game = ? AND category = ?"
        " AND (ttl = 0 OR updated + ttl > ?) ORDER BY turn DESC LIMIT ?",
        {call.Request.game, call.Request.category, call.Time, MostListed});
    JsonWriter out;
    out.BeginArray();
    for (const auto &row : rows) call.WriteRecord(out, row);
    out.EndArray();
    return out.Text;
}

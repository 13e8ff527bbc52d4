/*
 * Runs a local server on a temporary database and times a client's requests to it. One row sets a
 * signed read against a bare POST, the other sets a long ranking against a short one. Requests are
 * asynchronous, so Wait follows each of them before the clock or the next step goes on.
 */
#include "Bench.h"
#include "DUVService.h"
#include "GameDatabase.h"
#include "Http.h"
#include "LocalServer.h"
#include <QCoreApplication>
#include <QTemporaryDir>

namespace {

// WaitForMoreEvents sleeps until something happens, so waiting burns no processor time. It returns
// at once when no request is running.
void Wait()
{
    while (Http::Running()) QCoreApplication::processEvents(QEventLoop::WaitForMoreEvents);
}

double SignedRequest()
{
    QTemporaryDir folder;
    LocalServer server({.File = folder.filePath("server.db")});
    DUVService client;
    client.UseServer(server.Address());
    client.SetCredit("ann", "secret");
    client.SetStock("ann.note", "ann", "secret", "note", QString(500, 'x'), 0);
    // The note must have been stored before the first timed read asks for it.
    Wait();

    const QByteArray sameSize(500, 'x');  // of a question for a record
    return Bench::RatioWithWaits(
        [&] {
            client.GetStock("ann.note", "secret", {});
            Wait();
        },
        [&] {
            Http::Send({.Method = "POST", .Address = server.Address(), .Body = sameSize}, {});
            Wait();
        },
        201);
}

// A ranking of so many players, each with a packed adventurer of some six hundred letters.
void Fill(const QString &file, const QString &category, int players)
{
    GameDatabase database(file);
    // The recursive query makes players 1 to n inside the database, which spares a statement for
    // each. As 100003 is prime, the scores of up to 100,000 players all differ and come in mixed
    // order: player 1 has 7919, player 13 has 102947 - 100003 = 2944.
    database.Run("WITH RECURSIVE player(i) AS (SELECT 1 UNION ALL SELECT i + 1 FROM player WHERE i < ?)"
                 " INSERT INTO records(kind, game, id, poster, category, score, updated, ttl, body)"
                 " SELECT 'score', 'cv1', 'p' || i || '.' || ?, 'p' || i, ?, i * 7919 % 100003, 0, 0, "
                 "hex(randomblob(300)) FROM player",
        {players, category, category});
}

double LongRanking()
{
    QTemporaryDir folder;
    LocalServer server({.File = folder.filePath("server.db")});
    Fill(folder.filePath("server.db"), "short", 1'000);
    Fill(folder.filePath("server.db"), "long", 100'000);
    DUVService client;
    client.UseServer(server.Address());
    client.SetCredit("ann", "secret");
    const auto read = [&](const char *category) {
        // The category is copied, since this inner function is called after the outer one has
        // returned.
        return [&client, category] {
            client.GetHighScore(category, "ann", "secret", {});
            Wait();
        };
    };
    return Bench::Ratio(read("long"), read("short"), 51);
}

}  // namespace

BENCH_ROW("service: a signed request and its answer, to a bare HTTP request of the same size", 2, SignedRequest)
BENCH_ROW("service: reading a ranking of 100,000 players, to one of 1,000", 1.3, LongRanking)

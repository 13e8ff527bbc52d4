/*
 * Collects the requests of all townsfolk over several frames and gives them to the server in one
 * call.
 */
#include "Townsfolk.h"
#include "DUVManager.h"
#include "SampleData.h"
#include "Townsman.h"

Routine Townsfolk::MoveIn(std::weak_ptr<LocalServer> server)
{
    const QString game = DUVManager::S()->GameName;
    const QList<Townsman> all = Townsman::All();
    // The first townsman's ID stands for them all: a server that knows it gets nothing again.
    if (all.isEmpty() || server.expired() || SampleData::Knows(*server.lock(), game, all.first().ID)) co_return;

    QList<ServerRequest> requests;
    int members = 0;
    for (const Townsman &townsman : all) {
        co_await NextFrame();
        requests += townsman.Entries() + townsman.Whispers();
        // Only the first member sees 0 here and founds the group; the later ones join it.
        if (!townsman.SyndicatePost.isEmpty()) requests += townsman.Membership(members++ == 0);
    }
    // The server may have gone during the frames between, so it is locked anew.
    if (const auto running = server.lock()) SampleData::Put(*running, game, requests);
}

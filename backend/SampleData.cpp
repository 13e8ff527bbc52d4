/*
 * Runs work as one change of the database on the server's thread and raises its exceptions in the
 * caller's. Put calls the actions' functions directly, whatever Sender the table names for them.
 */
#include "SampleData.h"
#include "LocalServer.h"
#include <QUuid>

// On the server's thread, so that no request comes between.
static void Change(LocalServer &local, const std::function<void(ServerCall &)> &work)
{
    std::exception_ptr failure;
    local.Do([&](GameServer &server) {
        try {
            server.Change(work);
        } catch (...) {
            failure = std::current_exception();
        }
    });
    if (failure) std::rethrow_exception(failure);
}

bool SampleData::Knows(LocalServer &server, const QString &game, const QString &poster)
{
    bool known = false;
    Change(server, [&](ServerCall &call) {
        // IsKnown looks only among the accounts of the request's game, so this comes first.
        call.Request.game = game;
        known = call.IsKnown(poster);
    });
    return known;
}

void SampleData::Put(LocalServer &server, const QString &game, const QList<ServerRequest> &requests)
{
    Change(server, [&](ServerCall &call) {
        for (const ServerRequest &request : requests) {
            call.Request = request;
            call.Request.game = game;
            call.Request.credit = QUuid::createUuid().toString();
            // Two requests of a new poster register it once: the second finds the account. An
            // account that was there before keeps its own credit.
            if (!call.IsKnown(request.poster)) call.Register();
            const auto action = ServerActions().find(request.action);
            if (action == ServerActions().end()) throw Refusal(400, "unknown action");
            action->Do(call);
        }
    });
}

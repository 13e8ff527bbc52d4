#pragma once
#include "ServerCall.h"

class LocalServer;

// Puts made-up players into the game's own server. Their accounts get passwords that nobody knows.
class SampleData {
public:
    static bool Knows(LocalServer &server, const QString &game, const QString &poster);
    // The actions as their posters would have sent them; all or none. Raises what the server would refuse with.
    static void Put(LocalServer &server, const QString &game, const QList<ServerRequest> &requests);
};

#pragma once
#include <memory>
#include <optional>

class LocalServer;

// The service that this run of the game talks to: a configured one, else the game's own, started here with the products
// and the news of the content.
class GameService {
public:
    // Its own server answers this run alone, unless it gets the port on which others find it; 0: any free one.
    explicit GameService(std::optional<unsigned short> sharedPort = {});
    LocalServer *Local() const { return server.get(); }  // none when another service is configured
    void InviteTownsfolk();  // to the game's own server, once tables and texts are loaded; without this it stays empty

private:
    std::shared_ptr<LocalServer> server;
};

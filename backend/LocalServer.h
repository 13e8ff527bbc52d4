#pragma once
#include "GameServer.h"
#include <QThread>

// The game's own service behind HTTP on this machine only: a port of 127.0.0.1, a thread and a database
// connection of its own. The game starts one unless another service's address is configured.
class LocalServer {
public:
    explicit LocalServer(
        const GameServer::Settings &settings, quint16 port = 0);  // 0: a free one; raises when it can't run
    ~LocalServer();
    LocalServer(const LocalServer &) = delete;

    QString Address() const { return address; }              // "http://127.0.0.1:43521"
    void Do(const std::function<void(GameServer &)> &call);  // on the server's thread; done when it returns

private:
    void Stop();

    QThread thread;
    QObject *worker = nullptr;
    std::unique_ptr<GameServer> server;
    QString address;
};

/*
 * Runs a game server, its listener and its connections on one thread, so that they need no locks.
 * The worker object lives on that thread, and the constructor, Do and Stop send it their work and
 * block until it is done. Calling them from the server's own thread would therefore wait forever.
 */
#include "LocalServer.h"
#include "HttpConnection.h"
#include <QTcpServer>
#include <exception>

LocalServer::LocalServer(const GameServer::Settings &settings, quint16 port)
{
    thread.setObjectName("game server");
    thread.start();
    worker = new QObject;
    worker->moveToThread(&thread);

    // An exception must not leave a call that runs in the other thread's event loop, so it is
    // carried over and raised again here.
    std::exception_ptr failure;
    QMetaObject::invokeMethod(
        worker,
        [&] {
            try {
                server = std::make_unique<GameServer>(settings);
                auto *listener = new QTcpServer(worker);
                if (!listener->listen(QHostAddress::LocalHost, port))
                    throw std::runtime_error("no port for the game server");
                QObject::connect(listener, &QTcpServer::newConnection, worker, [this, listener] {
                    while (QTcpSocket *socket = listener->nextPendingConnection()) {
                        // Before the new connection exists, so that it can't be the one to go.
                        HttpConnection::MakeRoom(*worker, server->Now.MostConnections);
                        new HttpConnection(socket, server.get(), worker);
                    }
                });
                address = "http://127.0.0.1:" + QString::number(listener->serverPort());
            } catch (...) {
                failure = std::current_exception();
            }
        },
        Qt::BlockingQueuedConnection);
    if (!failure) return;
    // A constructor that throws gets no destructor call, and a QThread must not be destroyed while
    // it runs.
    Stop();
    std::rethrow_exception(failure);
}

LocalServer::~LocalServer() { Stop(); }

void LocalServer::Stop()
{
    QMetaObject::invokeMethod(
        worker,
        [this] {
            qDeleteAll(worker->children());
            server.reset();
        },
        Qt::BlockingQueuedConnection);
    worker->deleteLater();
    thread.quit();
    thread.wait();
}

void LocalServer::Do(const std::function<void(GameServer &)> &call)
{
    QMetaObject::invokeMethod(
        worker, [&] { call(*server); }, Qt::BlockingQueuedConnection);
}

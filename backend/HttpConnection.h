#pragma once
#include "GameServer.h"
#include <QTcpSocket>
#include <QTimer>

// One client of the local server: reads requests as HTTP/1.1, one after the other, and sends the answers. What is too
// large or too slow gets a refusal and the connection is closed; nothing but a whole request reaches the game server.
// Nothing is read while an answer is unsent, so a client that fetches none holds one at most.
class HttpConnection : public QObject {
    Q_OBJECT
public:
    HttpConnection(QTcpSocket *socket, GameServer *server, QObject *parent);

private:
    static constexpr int MostHeaderBytes = 16 << 10;

    void Read();
    bool ReadHeader();  // whether a whole one was there
    void Answer(const QByteArray &body);
    void Send(const GameServer::Reply &reply);
    void Refuse(int status, const char *reason);  // the last answer on this connection
    void LosePatience();
    void PauseReading();
    void ResumeReading();

    QTcpSocket *socket;
    GameServer *server;
    QTimer patience;
    QByteArray received;
    QByteArray method, path;  // of the request whose header has arrived; else empty
    GameServer::Headers headers;
    qint64 length = 0;      // of its body, as far as it is still to come
    bool tooLarge = false;  // the body is read past, so that the client gets to read the refusal
    bool staysOpen = true;
    bool paused = false;
};

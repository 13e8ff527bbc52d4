#pragma once
#include "GameServer.h"
#include <QElapsedTimer>
#include <QTcpSocket>
#include <QTimer>

// One client of the local server: reads requests as HTTP/1.1, one after the other, and sends the answers. What is too
// large or too slow gets a refusal and the connection is closed; nothing but a whole request reaches the game server.
// Nothing is read while an answer is unsent, so a client that fetches none holds one at most.
class HttpConnection : public QObject {
    Q_OBJECT
public:
    HttpConnection(QTcpSocket *socket, GameServer *server, QObject *parent);

    // For one more among the parent's: of so many, who asks nothing goes first, then who has taken longest to ask.
    static void MakeRoom(const QObject &parent, int most);

private:
    static constexpr int MostHeaderBytes = 16 << 10;
    static constexpr int BytesAtOnce = 64 << 10;      // then it is the others' turn
    static constexpr qint64 MostExpected = 64 << 20;  // of all large requests that are under way

    void Read();
    bool ReadHeader();  // whether a whole one was there
    qint64 Expected() const { return method.isEmpty() ? 0 : length; }
    void MakeRoomForBody();
    void Answer(const QByteArray &body);
    void Send(const GameServer::Reply &reply);
    void Refuse(int status, const char *reason);  // the last answer on this connection
    void LosePatience();
    void PauseReading();
    void ResumeReading();

    QTcpSocket *socket;
    GameServer *server;
    QTimer patience;
    QElapsedTimer waiting;  // for the next whole request
    QByteArray received;
    QByteArray method, path;  // of the request whose header has arrived; else empty
    GameServer::Headers headers;
    qint64 length = 0;      // of its body, as far as it is still to come
    bool tooLarge = false;  // the body is read past, so that the client gets to read the refusal
    bool staysOpen = true;
    bool paused = false;
};

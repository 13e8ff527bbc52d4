/*
 * Cuts a client's byte stream into requests and hands each whole one to the game server. Read
 * collects bytes in received, ReadHeader sets method, path and length, and Answer passes the body
 * on and sends the reply. A method that isn't empty means that a header has been read and its body
 * is awaited. Once staysOpen is false, no further request is read; while paused, the rest waits in
 * received until the answer has left.
 */
#include "HttpConnection.h"
#include <algorithm>

HttpConnection::HttpConnection(QTcpSocket *socket, GameServer *server, QObject *parent)
    : QObject(parent), socket(socket), server(server)
{
    socket->setParent(this);
    socket->setSocketOption(QAbstractSocket::LowDelayOption, 1);
    socket->setReadBufferSize(BytesAtOnce);
    patience.setSingleShot(true);
    // 30 seconds become 30000 ms. Send starts the timer again with the same interval, so a later
    // change of Now.Patience reaches new connections only.
    patience.start(int(server->Now.Patience * 1000));
    waiting.start();
    connect(&patience, &QTimer::timeout, this, &HttpConnection::LosePatience);
    connect(socket, &QTcpSocket::bytesWritten, this, &HttpConnection::ResumeReading, Qt::QueuedConnection);
    connect(socket, &QTcpSocket::readyRead, this, &HttpConnection::Read);
    connect(socket, &QTcpSocket::disconnected, this, &QObject::deleteLater);
    // Bytes may have come, or the client may have gone, before the signals were connected; no
    // signal would tell of either now.
    if (socket->bytesAvailable()) Read();
    if (socket->state() == QAbstractSocket::UnconnectedState) deleteLater();
}

static QList<HttpConnection *> ConnectionsOf(const QObject &parent)
{
    return parent.findChildren<HttpConnection *>(Qt::FindDirectChildrenOnly);
}

void HttpConnection::MakeRoom(const QObject &parent, int most)
{
    const auto all = ConnectionsOf(parent);
    // With most at 500, the 499 that are there may stay; at 500 one goes, so that the new one is
    // the 500th. False sorts before true, so a connection without a started request is picked even
    // if others have waited longer.
    if (all.size() < most) return;
    delete *std::ranges::min_element(all, {}, [](const HttpConnection *each) {
        return std::pair(!each->method.isEmpty() || !each->received.isEmpty(), each->waiting.msecsSinceReference());
    });
}

void HttpConnection::MakeRoomForBody()
{
    if (length <= BytesAtOnce) return;
    auto all = ConnectionsOf(*parent());
    // By the moment, not by the time since: that goes on while this sorts.
    std::ranges::stable_sort(all, {}, [](const HttpConnection *each) { return each->waiting.msecsSinceReference(); });
    // Bodies count in full until they are complete: 33 of 2 MiB make 66 MiB, over the limit of 64,
    // so the one waiting longest goes. This connection and small requests are spared.
    qint64 expected = 0;
    for (const HttpConnection *each : std::as_const(all)) expected += each->Expected();
    for (HttpConnection *each : std::as_const(all)) {
        if (expected <= MostExpected) break;
        if (each == this || each->Expected() <= BytesAtOnce) continue;
        expected -= each->Expected();
        delete each;
    }
}

void HttpConnection::Read()
{
    if (paused) return;
    if (!staysOpen) {
        // Unread bytes could make the system reset the connection before the client has read the
        // last answer.
        socket->readAll();
        return;
    }
    received += socket->readAll();
    while (staysOpen && !paused && (!method.isEmpty() || ReadHeader())) {
        if (tooLarge) {
            // The body is dropped as it comes, so received doesn't grow with it: 64 KiB of a body
            // of 5 MiB are removed and length falls by as much. The refusal waits until length is
            // 0.
            const qint64 passed = std::min<qint64>(length, received.size());
            received.remove(0, passed);
            length -= passed;
            if (length > 0) break;
            Refuse(413, "the request is too large");
        } else {
            if (received.size() < length) break;
            const QByteArray body = received.left(length);
            received.remove(0, length);
            Answer(body);
        }
    }
}

// A socket that reads the client's end of sending closes at once and drops what is unsent. It stops reading only while
// its buffer is full, so it gets a buffer of one byte, and that byte.
void HttpConnection::PauseReading()
{
    paused = true;
    socket->ungetChar(0);
    socket->setReadBufferSize(1);
}

void HttpConnection::ResumeReading()
{
    if (!paused || socket->bytesToWrite() || socket->state() != QAbstractSocket::ConnectedState) return;
    paused = false;
    // The byte from PauseReading stands before all that came since. Left there, it would become
    // the start of the next request.
    socket->getChar(nullptr);
    socket->setReadBufferSize(BytesAtOnce);
    // Requests that already lie in received cause no readyRead, so they are looked for here.
    Read();
}

void HttpConnection::LosePatience()
{
    // Half a request gets a 408, and Send starts the timer once more. Who is idle, fetches no
    // answer or was refused before is cut off.
    const bool isAsking = !method.isEmpty() || !received.isEmpty();
    if (isAsking && staysOpen && !paused) Refuse(408, "the request took too long");
    else socket->abort();
}

bool HttpConnection::ReadHeader()
{
    const qsizetype end = received.indexOf("\r\n\r\n");
    if (end < 0) {
        if (received.size() > MostHeaderBytes) Refuse(431, "the request's header is too large");
        return false;
    }
    const QList<QByteArray> lines = received.left(end).split('\n');
    received.remove(0, end + 4);

    const QList<QByteArray> first = lines[0].trimmed().split(' ');
    if (first.size() != 3 || !first[2].startsWith("HTTP/1.")) {
        Refuse(400, "this is no HTTP request");
        return false;
    }
    headers.clear();
    for (const QByteArray &line : lines.mid(1)) {
        const qsizetype colon = line.indexOf(':');
        if (colon > 0) headers[line.left(colon).toLower()] = line.mid(colon + 1).trimmed();
    }
    bool isNumber = true;
    length = headers.contains("content-length") ? headers["content-length"].toLongLong(&isNumber) : 0;
    if (!isNumber || length < 0) {
        Refuse(400, "the request's length is no number");
        return false;
    }
    if (headers.contains("transfer-encoding")) {
        Refuse(411, "the request must say its length");
        return false;
    }
    // Set only after the checks above, for from here on Read takes what follows as the body.
    // MakeRoomForBody counts this request by it too.
    method = first[0];
    path = first[1].split('?').first();
    tooLarge = length > GameServer::MostBytesOf(path);
    // Such a client holds its body back until it is told to go on, so a refusal can go out at
    // once, with nothing to read past.
    if (headers.value("expect").toLower() == "100-continue") {
        if (tooLarge) {
            Refuse(413, "the request is too large");
            return false;
        }
        socket->write("HTTP/1.1 100 Continue\r\n\r\n");
    }
    if (!tooLarge) MakeRoomForBody();
    return true;
}

void HttpConnection::Answer(const QByteArray &body)
{
    const GameServer::Reply reply = server->Handle(method, path, headers, body);
    // Cleared before sending, so that the connection counts as idle while the answer is on its
    // way.
    method.clear();
    if (headers.value("connection").toLower() == "close") staysOpen = false;
    Send(reply);
}

void HttpConnection::Send(const GameServer::Reply &reply)
{
    socket->write(
        "HTTP/1.1 " + QByteArray::number(reply.Status) + (reply.Status < 400 ? " OK" : " Refused")
        + "\r\nContent-Type: text/plain; charset=utf-8\r\nContent-Length: " + QByteArray::number(reply.Text.size())
        + (staysOpen ? "\r\n\r\n" : "\r\nConnection: close\r\n\r\n") + reply.Text);
    patience.start();
    waiting.start();
    socket->flush();
    if (socket->state() != QAbstractSocket::ConnectedState) staysOpen = false;
    if (!staysOpen) socket->disconnectFromHost();
    else if (socket->bytesToWrite()) PauseReading();
}

void HttpConnection::Refuse(int status, const char *reason)
{
    staysOpen = false;
    Send({status, reason});
}

#pragma once
#include <QByteArray>
#include <QList>
#include <QPair>
#include <QString>
#include <functional>

// Asynchronous requests; the answer arrives between two frames. Exactly one answer comes to every request.
struct HttpRequest {
    QString Method = "GET";
    QString Address;
    QList<QPair<QByteArray, QByteArray>> Headers;
    QByteArray Body;
    double TimeoutSeconds = 0;         // 0: none
};
struct HttpReply {
    int Status = 0;                    // 0: no answer
    QByteArray Body;
    QString Error;                     // empty when an answer came, whatever its status
};

class Http {
public:
    using OnReply = std::function<void(const HttpReply &)>;
    static void Send(const HttpRequest &request, OnReply onReply);
    static int Running();
    // Tests may answer requests themselves, or delay them; none: the network.
    static std::function<bool(const HttpRequest &, OnReply)> Transport;
};

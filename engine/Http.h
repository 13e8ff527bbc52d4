#pragma once
#include <QByteArray>
#include <QList>
#include <QPair>
#include <QString>
#include <functional>

// Asynchronous requests to http and https addresses; the answer arrives between two frames. Exactly one answer comes to
// every request.
struct HttpRequest {
    QString Method = "GET";
    QString Address;
    QList<QPair<QByteArray, QByteArray>> Headers = {};
    QByteArray Body = {};
    double TimeoutSeconds = 0;                    // 0: none, but a peer that has gone silent is given up
    std::function<void(double)> OnProgress = {};  // 0 to 1, when the answer says how long it is
    qint64 MostBytes = 16 << 20;                  // a longer answer is given up; 0: none is
    bool FollowsRedirects = true;                 // to any address; else the redirect is the answer
};
struct HttpReply {
    int Status = 0;  // 0: no answer
    QByteArray Body = {};
    QString Error = {};    // empty when an answer came, whatever its status
    QByteArray Type = {};  // the header "Content-Type"
    QString Address = {};  // that answered in the end, when others only pointed to it
    bool IsLate = false;   // there was no answer in time
    QString Text() const;  // the body in the character set that the reply names, else UTF-8
};

class Http {
public:
    using OnReply = std::function<void(const HttpReply &)>;
    static void Send(const HttpRequest &request, OnReply onReply);
    static int Running();

    // For tests. Time-outs of answers that are held back count in the frames' time.
    static std::function<bool(const HttpRequest &, OnReply)> Transport;  // answers instead of the network, if it will
    static double AnswerDelay;                                           // seconds by which answers come late
    static void Reset();  // forgets the requests under way, without answers
};

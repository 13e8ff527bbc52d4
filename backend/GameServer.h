#pragma once
#include "GameDatabase.h"
#include "ServiceKeys.h"
#include <QByteArray>
#include <QMap>
#include <functional>

struct ServerCall;

// The game's service without a socket: one request in, one answer out. It keeps accounts, cloud copies, rankings,
// chats, groups, purchases and bans of each game in one file. A request that is refused gets a status of 400 or more
// with the reason as text, and changes nothing.
class GameServer {
public:
    struct Settings {
        QString File;
        ServiceKeys Keys = ServiceKeys::Configured();
        QMap<QString, qint64> Products = {};  // soulstones by the product's item id
        QMap<QString, QString> Pages = {};    // texts by key: the news feeds
        QString OperatorsFile = {};           // a JSON object that takes the place of the page "settings"
        int GameVersion = 0;                  // of the games that play here, as the settings write it
        std::function<double()> Clock = {};   // seconds since 1970; none: the device's
        double Patience = 30;                 // seconds that a client has to send a request and to fetch the answer
        int MostConnections = 500;            // then the idlest one makes room for the next
    };
    struct Reply {
        int Status = 200;
        QByteArray Text;
    };
    using Headers = QMap<QByteArray, QByteArray>;  // names in lower case

    static constexpr qsizetype MostBytes = 2 << 20;  // of one request: six times a year's save
    static qsizetype MostBytesOf(const QByteArray &path);

    explicit GameServer(const Settings &settings);  // raises DatabaseError
    Reply Handle(const QByteArray &method, const QByteArray &path, const Headers &headers, const QByteArray &body);

    void Change(const std::function<void(ServerCall &)> &work);  // without a request; all or nothing

    Settings Now;  // may change while it runs

    // For tests: the next requests fail with 503; while listening, what came in is kept in readable form.
    int FailNext = 0;
    bool Listening = false;
    struct Message {
        QByteArray Path, Text;
    };
    QList<Message> Heard;

private:
    QByteArray Answer(const QByteArray &method, const QByteArray &path, const Headers &headers, const QByteArray &body);
    QByteArray Act(const QByteArray &body);       // a signed action
    QByteArray KeepLine(const QByteArray &body);  // the logger's
    QByteArray FindPage(const QByteArray &body);
    void ReadOperatorsFile();
    void Hear(const char *path, const QByteArray &text);
    double Time() const;

    GameDatabase database;
    QByteArray lastRead, settled;  // of the operators' file: its text, and the last one that was whole
};

#pragma once
#include "OrderedMap.h"
#include <QImage>
#include <QList>
#include <functional>

// A player's problem report: who, what, the screen and files.
struct UserReport {
    struct Attachment {
        QString Name, FileName, ContentType;
        QByteArray Bytes;
    };
    QString Summary;
    OrderedMap<QString> Dimensions, Fields;
    QList<QImage> Screenshots;
    QImage Thumbnail;
    QList<Attachment> Attachments;
};

// Takes reports: a configured service keeps them among its logs. Without one they stay on this machine, each in a
// folder of its own.
class ReportService {
public:
    using BoolAction = std::function<void(bool)>;
    static void Send(const UserReport &report, const BoolAction &OnEnd);
    // About another player: the game's own service gets the text as well.
    static void SendOnPlayer(const UserReport &report, const BoolAction &OnEnd);
    static bool HasService();  // a configured one
    static QString Folder();   // of the reports that stay here

    static inline bool Fails = false;  // for tests
};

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

// Takes reports. They stay on this machine, each in a folder of its own below the data folder ("reports").
class ReportService {
public:
    static void Send(const UserReport &report, const std::function<void(bool)> &OnEnd);

    // For tests.
    static inline bool Fails = false;
    static inline double Delay = 0;
};

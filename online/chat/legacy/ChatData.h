#pragma once
#include "Json.h"

// A post in the form that whispers had before they were kept as scores.
struct ChatData {
    QString byname, image, body, uid;
    double timestamp = 0;  // milliseconds since the year 1

    static ChatData NewInstance(const QString &uid, const QString &byname, const QString &image, const QString &body);
    static ChatData FromJson(const QString &json);
    QString ToJson() const;
    RECORD
};

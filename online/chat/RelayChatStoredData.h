#pragma once
#include "Json.h"

// A post of the whispers or of a syndicate's chat.
struct RelayChatStoredData {
    QString OpenKey;  // names it within a list
    QString poster, DispName, ImgPath, Body;

    RelayChatStoredData() = default;
    RelayChatStoredData(const QString &poster, const QString &DispName, const QString &ImgPath, const QString &Body);

    QString ToJson() const;
    QString ToZip() const;
    static RelayChatStoredData FromZip(const QString &text);  // raises ZipError and JsonError
    static RelayChatStoredData Convert(const QString &json);  // under a new key

    QString ShortBody() const;
    QString DispBodyInList() const;
    RECORD
};
using ChatPosts = QList<RelayChatStoredData>;

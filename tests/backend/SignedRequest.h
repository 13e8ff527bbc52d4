#pragma once
#include "GameServer.h"
#include "Json.h"
#include "Zip.h"
#include <QCryptographicHash>

// What a client sends, built here by hand from the members as JSON: {"action":"stock.get","game":"cv1", ...}.
inline const ServiceKeys TestKeys{"S4lt", "key-1", "operators-only", ""};
inline const GameServer::Headers WithKey{{"x-api-key", "key-1"}};

inline QByteArray Signed(const QByteArray &json, const QString &salt = TestKeys.HashSalt)
{
    const JsonDocument document(json);
    const JsonValue body = document.Root();
    const QString values = body.Member("body").Text() + QString::number(body.Member("score").Whole())
                         + QString::number(body.Member("TTL").Whole());
    JsonWriter envelope;
    envelope.BeginObject();
    envelope.Key("salt");
    envelope.Value(QString::fromLatin1(
        QCryptographicHash::hash((salt + values + salt).toUtf8(), QCryptographicHash::Sha256).toHex()));
    envelope.Key("body");
    envelope.Value(QString::fromUtf8(json));
    envelope.EndObject();
    return Zip::Pack(envelope.Text).toBase64().toPercentEncoding();
}

#pragma once
#include <QByteArray>

// Large texts in Base64, decoded ten times as fast as by QByteArray.
class Base64 {
public:
    static QByteArray Decode(const QByteArray &text);  // empty for what is no Base64
};

#pragma once
#include <QStringList>

// Operations on a text that take any number of others.
class StringService {
public:
    static QString ToFormat(const QString &value, const QStringList &prms);  // raises FormatError
    static QString Concat(const QString &value, const QStringList &prms);
};

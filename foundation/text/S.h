#pragma once
#include "StringHelper.h"
#include "TextFormat.h"

// Short names for texts.
class S : public StringHelper {
public:
    static bool OK(const QString &b) { return !b.isEmpty(); }
    static bool N(const QString &b) { return b.isEmpty(); }
    static QString R(int n) { return RandomString(n); }
    static QString MD5(const QString &body) { return Md5Sum(body); }

    // Fills "{0}", "{1:N0}", ...; raises FormatError for one without an argument.
    static QString F(const QString &b, const QStringList &v) { return TextFormat::Fill(b, v); }
    template<class... T> static QString F(const QString &b, const T &...v)
    {
        return TextFormat::Fill(b, TextFormat::Texts(v...));
    }
};

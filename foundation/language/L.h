#pragma once
#include "LangManager.h"
#include "TextFormat.h"

// Short names for the texts of the game. Colours are three or six hexadecimal digits, "F00".
class L : public LangManager {
public:
    static QString S(const QString &key) { return GetString(key); }
    static QString S(const QString &key, const QStringList &args)
    {
        return Singulars(TextFormat::Fill(GetString(key), args));
    }
    template<class... T>
    requires(sizeof...(T) > 0) static QString S(const QString &key, const T &...args)
    {
        return S(key, TextFormat::Texts(args...));  // raises FormatError for a placeholder without an argument
    }

    static QString Singulars(const QString &text);  // "1 turns" becomes "1 turn"; L.cpp lists the words

    // As S with a format of one's own; one that doesn't fit is logged and gives "".
    static QString F(const QString &format, const QStringList &args);
    template<class... T> static QString F(const QString &format, const T &...args)
    {
        return F(format, TextFormat::Texts(args...));
    }

    static QString CL(const QString &text, const QString &color) { return F("<color=#{1}>{0}</color>", text, color); }
    static QString Z(const QString &text, int size) { return F("<size={1}>{0}</size>", text, size); }
    static QString CLZ(const QString &text, const QString &color, int size) { return CL(Z(text, size), color); }
    template<class... T> static QString C(const T &...parts) { return TextFormat::Texts(parts...).join(""); }

    // So much of a currency, so many of a thing: "80 Golden shards", "2 Brass keys"; "黄金片80", "真鍮の鍵×2". The
    // word may bring a blank before it, which would stand at the edge in Japanese, where the word comes first.
    template<class T> static QString Amount(const T &number, const QString &currency)
    {
        return S("WORD_NUMED_CURRENCY", number, currency).trimmed();
    }
    static QString Items(const QString &number, const QString &item)
    {
        return S(number == "1" ? "WORD_NUMED_ITEM" : "WORD_NUMED_ITEMS", number, item).trimmed();
    }
};

#pragma once
#include <QList>
#include <QStringList>

// A designers' sheet of texts, taken apart: lines at line feeds, fields at commas, except within double quotes.
class LanguageTable {
public:
    static QList<QStringList> Read(const QString &text);

    // Keys are written with care or without: blanks, remarks in brackets and odd characters don't count.
    static QString NormalKey(const QString &key);
    // "KEY[touch]" names a variant of a text; it is cut off the key. "" for the text itself.
    static QString TakeVariant(QString &key);
};

#pragma once
#include <QByteArray>
#include <QString>
#include <QStringList>
#include <stdexcept>

// What designers wrote, as the build packed it beside the program. Assets are found by kind and bare key:
// "master.skill" and "skill" are one table, the sound "dungeon" and the table "dungeon" are two assets.
// A missing or unreadable asset raises ContentError with its name.
struct ContentError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class ContentStore {
public:
    enum Kind { Data, Picture, Icon, Sound };  // Data: tables, texts, documents; Icon: a picture below icons/

    static bool Has(const QString &key, Kind kind = Data);
    static QByteArray Bytes(const QString &key, Kind kind = Data);
    static QString Text(const QString &key);
    static QString Path(const QString &key, Kind kind = Data);
    static QStringList Keys(Kind kind = Data);   // sorted
    static QString BareKey(const QString &key);  // the part after the last "."
    static void Reload();                        // the files below the content folder have changed (tests)
};

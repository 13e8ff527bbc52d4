#pragma once
#include <QByteArray>
#include <QImage>
#include <QString>
#include <QStringList>
#include <stdexcept>

// What designers wrote, as the build packed it beside the program. Assets are found by their bare key: "master.skill"
// and "skill" are one. A missing or malformed asset raises ContentError with its name.
struct ContentError : std::runtime_error { using std::runtime_error::runtime_error; };

class ContentStore {
public:
    static bool Has(const QString &key);
    static QByteArray Bytes(const QString &key);
    static QString Text(const QString &key);
    static QString Path(const QString &key);            // the file of a sound, a picture or a document
    static QStringList Keys();
    static QString BareKey(const QString &key);         // the part after the last "."
    static void Reload();                               // another content folder (tests)
};

#pragma once
#include "StoreFile.h"
#include <QStringList>
#include <functional>

// Small values by key, one file below the data folder. The last good generation is kept beside the current one and is
// used when the current one is damaged. A damaged file is set aside under another name, never overwritten. A file that
// can't be opened or set aside stays as it is: the next best copy is used, and nothing is written until the next start.
class Preferences {
public:
    static bool Has(const QString &key);
    static QString Text(const QString &key, const QString &absent = "");
    static QByteArray Bytes(const QString &key);  // empty when absent
    static int Int(const QString &key, int absent = 0);
    static double Number(const QString &key, double absent = 0);
    static void Set(const QString &key, const QString &value);
    static void SetBytes(const QString &key, const QByteArray &value);
    static void Set(const QString &key, int value);
    static void Set(const QString &key, double value);
    static void Delete(const QString &key);
    static void DeleteAll();                   // removes the older generation and files set aside as well
    static void SetAside(const QString &key);  // a value that is of no use goes into a file of its own
    static bool Flush();                       // whether everything is on the disk; also runs on pause and quit
    static QStringList Broken();               // files of no use since the start, for the error history
    static void Reload();                      // forgets what is in memory (tests; another data folder)

    static inline std::function<bool()> CanWrite;  // asked before the file is: the folder may have become another's
};

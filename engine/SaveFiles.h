#pragma once
#include "StoreFile.h"

// Named files below the data folder, each with values by key. A damaged file raises StoreError whenever it is read,
// until it is deleted, set aside or written. Writing raises nothing, and leaves alone what can't be read.
class SaveFiles {
public:
    static constexpr auto DefaultFile = "default";
    static bool Exists(const QString &file);
    static bool CanOpen(const QString &file);  // false for one that is there and somebody else's
    static bool Has(const QString &file, const QString &key);
    static QByteArray Read(const QString &file, const QString &key);                        // empty when absent
    static bool Write(const QString &file, const QString &key, const QByteArray &value);    // whether it is on the disk
    static bool Replace(const QString &file, const QString &key, const QByteArray &value);  // the only one then
    static void Delete(const QString &file, const QString &key);
    static void DeleteFile(const QString &file);  // and what was set aside of it
    static void SetAside(const QString &file);
};

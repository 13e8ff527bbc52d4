#pragma once
#include <QByteArray>
#include <QString>

// Saves in the preferences, as texts that players shouldn't read or change easily. Beta builds keep theirs apart.
class SaveHelper {
public:
    static bool SaveData(const QString &key, const QByteArray &data);  // whether it is on the disk and reads back equal
    static QByteArray LoadData(const QString &key);                    // "" when absent; raises CipherError
    static bool ExistSave(const QString &key);
    static void Delete(const QString &key);
    static void Reset();                       // everything in the preferences
    static void SetAside(const QString &key);  // one that can't be read, into a file of its own
};

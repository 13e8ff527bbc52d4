#pragma once
#include <QString>

// Texts in the preferences that players shouldn't read or change easily. Beta builds keep theirs apart.
class SaveHelper {
public:
    static bool SaveData(const QString &key, const QString &data);   // whether it reads back equal from the store
    static QString LoadData(const QString &key);                     // "" when absent; raises CipherError
    static bool ExistSave(const QString &key);
    static void Delete(const QString &key);
    static void Reset();                                             // everything in the preferences
};

#pragma once
#include "DateTime.h"

// A second client of the remote settings, started with the program. No rule reads through it.
class RemoteConfigHelper {
public:
    static inline bool IsReady = false;
    static void FetchConfig();
    static void AfterFetch();
    static void CheckFetched();                    // warns before the first answer
    static QString GetString(const QString &key);  // "", 0 and false when absent
    static int GetInt(const QString &key);
    static bool GetBool(const QString &key);
    static qint64 GetLong(const QString &key);
    static DateTime GetDate(const QString &key);
};

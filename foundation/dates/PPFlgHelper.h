#pragma once
#include <QString>

// Flags kept on the device, outside the save. An absent one is off.
class PPFlgHelper {
public:
    static void Set(const QString &key, bool val = true);
    static bool Get(const QString &key);
    static void Del(const QString &key);
};

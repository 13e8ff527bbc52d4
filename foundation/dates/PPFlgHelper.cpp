#include "PPFlgHelper.h"
#include "Preferences.h"

void PPFlgHelper::Set(const QString &key, bool val) { Preferences::Set(key, int(val)); }
bool PPFlgHelper::Get(const QString &key) { return Preferences::Int(key) > 0; }
void PPFlgHelper::Del(const QString &key) { Preferences::Delete(key); }

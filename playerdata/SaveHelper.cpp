#include "SaveHelper.h"
#include "BrackwellInitializer.h"
#include "Preferences.h"
#include "StringHelper.h"

static QString Place(const QString &key) { return BrackwellInitializer::IsBeta() ? "Beta" + key : key; }

bool SaveHelper::SaveData(const QString &key, const QString &data)
{
    Preferences::Set(Place(key), StringHelper::Encrypt(data));
    return Preferences::Flush() && LoadData(key) == data;
}

QString SaveHelper::LoadData(const QString &key) { return ExistSave(key) ? StringHelper::Decrypt(Preferences::Text(Place(key))) : ""; }
bool SaveHelper::ExistSave(const QString &key) { return Preferences::Has(Place(key)); }
void SaveHelper::Delete(const QString &key) { Preferences::Delete(Place(key)); }
void SaveHelper::Reset() { Preferences::DeleteAll(); }

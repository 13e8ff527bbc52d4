/*
 * Keeps encrypted saves in the preferences. The methods that take a key pass it through Place, so
 * a save is written, found and deleted under the same name.
 */
#include "SaveHelper.h"
#include "BrackwellInitializer.h"
#include "Preferences.h"
#include "TextCipher.h"

// A beta build turns "Slot" into "BetaSlot", so both kinds of build can share one set of
// preferences.
static QString Place(const QString &key) { return BrackwellInitializer::IsBeta() ? "Beta" + key : key; }

bool SaveHelper::SaveData(const QString &key, const QByteArray &data)
{
    try {
        Preferences::SetBytes(Place(key), TextCipher::Encrypt(data));
        // Success takes both a completed flush and a decrypted text equal to the data given.
        return Preferences::Flush() && LoadData(key) == data;
    } catch (const std::exception &failure) {  // the preferences can't be opened, there is no memory
        qWarning("%s can't be saved: %s", qPrintable(key), failure.what());
        return false;
    }
}

QByteArray SaveHelper::LoadData(const QString &key)
{
    return ExistSave(key) ? TextCipher::Decrypt(Preferences::Bytes(Place(key))) : "";
}
bool SaveHelper::ExistSave(const QString &key) { return Preferences::Has(Place(key)); }
void SaveHelper::Delete(const QString &key) { Preferences::Delete(Place(key)); }
// Doesn't go through Place, so the saves of beta and other builds go together.
void SaveHelper::Reset() { Preferences::DeleteAll(); }
void SaveHelper::SetAside(const QString &key) { Preferences::SetAside(Place(key)); }

/*
 * Keeps the account's ID and password in the preferences and makes them on first request. UserID
 * and UserPS may therefore write as well as read, and the stored preference, not the loaded
 * profile, is what counts: UserID copies it into the profile. TakeAccount switches to another
 * account through the same setters. The rest stores the login and transfer keys, writes the device
 * report and derives the weekly dungeon seed.
 */
#include "BMastersManager.h"
#include "DateHelper.h"
#include "DateTimeEx.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "L.h"
#include "LoadUserManager2.h"
#include "Masters.h"
#include "PlatformLoginManager.h"
#include "Preferences.h"
#include "S.h"
#include "SaveDataMgrService.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "TextCipher.h"
#include "UserData.h"

static constexpr auto PlatformKey = "PlatformLogin";
static constexpr auto TransferKey = "MRVICeLpRE99EV1e";

QString UserData::UserID()
{
    if (!Preferences::Has(USER_DATA_UNIQUE_KEY)) {
        SetUserID(GeneratedNewUserID());
        IsNewAccount = true;
        Preferences::Flush();  // what lies on the server goes by it
    }
    const QString id = Preferences::Text(USER_DATA_UNIQUE_KEY);
    if (const auto profile = ThisData()) profile->UserID = id;
    return id;
}

void UserData::SetUserID(const QString &value)
{
    Preferences::Set(USER_DATA_UNIQUE_KEY, value);
    if (const auto profile = ThisData()) profile->UserID = value;
}

QString UserData::UserPS()
{
    if (!Preferences::Has(USER_DATA_PASSWORD_KEY)) {
        SetUserPS(GeneratedNewUserPass());
        Preferences::Flush();
    }
    const QString stored = Preferences::Text(USER_DATA_PASSWORD_KEY);
    try {
        return S::Decrypt(stored);
    } catch (const CipherError &) {
        // Text that cannot be decrypted is taken as the plain password and stored encrypted, so
        // the next call takes the normal path.
        SetUserPS(stored);  // earlier installs kept it unencrypted
        return stored;
    }
}

void UserData::SetUserPS(const QString &value) { Preferences::Set(USER_DATA_PASSWORD_KEY, S::Encrypt(value)); }

void UserData::ResetIDPS()
{
    SetUserID(GeneratedNewUserID());
    SetUserPS(GeneratedNewUserPass());
}

void UserData::TakeAccount(const QString &id, const QString &password)
{
    if (id == UserID() && password == UserPS()) return;            // one's own stays logged in
    // Has to run before SetUserID: afterwards UserID() would equal id and the old code would stay.
    if (id != UserID()) SaveDataMgrService::SetCurrentBKCode("");  // it leads to the account before
    SetUserID(id);
    SetUserPS(password);
    DUVManager::S()->SetCredit(id, password);
}

QString UserData::GeneratedNewUserPass() { return S::R(16); }

// "abcdd-efg245-hi140": random letters with the year, the month and the version between them.
QString UserData::GeneratedNewUserID()
{
    const DateTime now = ServerTimeManager::Now();
    const QString version = DeployManager::CurrentGameVersion();
    // One character per month: 1 to 9 as digits, then 0 for October, j for November and q for
    // December.
    const QString month = now.Month() < 10 ? QString::number(now.Month()) : QString("0jq").mid(now.Month() - 10, 1);
    const QString start = S::R(4) + "d-" + S::R(3) + QString::number(now.Year()).mid(2, 2) + month + '-';
    // The version gives its first, third and last characters, so "1.4.0" becomes "140", and it
    // needs at least three characters. toLower covers the random letters too.
    return (start + S::R(2) + version.at(0) + version.at(2) + version.back()).toLower();
}

bool UserData::IsAdmin() { return Instance() && DeployManager::IsAdmin(); }

void UserData::DoEnablePlatformLogin() { Preferences::Set(PlatformKey, LoadUserManager2::LoginID()); }
void UserData::DisablePlatformLogin() { Preferences::Delete(PlatformKey); }
bool UserData::IsEnablePlatformLogin() { return PlatformLoginManager::IsEnablePlatformLogin(); }

QString UserData::GetDataTransferKey() { return Preferences::Text(TransferKey); }
bool UserData::ExistDataTransferKey() { return Preferences::Has(TransferKey); }
void UserData::SetDataTransferKey(const QString &code) { Preferences::Set(TransferKey, code); }

// ---- what a problem report says of the device

static QString Hashes()
{
    const Masters *masters = Masters::Instance();
    // Empty until the masters are prepared, so the report can be written earlier too.
    if (!masters || !masters->MasterPrepared) return "";
    return L::C("Deploy: ", DeployManager::LoadedHash, "\nLangHs: ", LangManager::LoadedHash,
        "\nMastHs: ", BMastersManager::LoadedHash);
}

QString UserData::strBodyForDeviceInfo()
{
    const QString legacy = PlatformLoginManager::LegacyID();
    const QString marks =
        (DebugHelper::CanUse ? L::CL("Log!", "0FF") : "") + (DeployManager::IsAdmin() ? L::CL("Admin!", "F0F") : "");
    // The placeholders are not in argument order: the platform {2} follows the version {0}, and
    // the time {1} comes on the next line.
    return L::F(" - Device Info - \nv{0}{2}\n{1} (Server)\nUserID: {3}\nPlatform: {4}{5}\nPaid: {6}\n\n{7}\n{8}",
        DeployManager::CurrentGameDetailVersion(), DateTimeEx::ToS(ServerTimeManager::Now()),
        DeployManager::PlatformShortName(), UserID(), PlatformLoginManager::LoginID(),
        legacy.isEmpty() ? "" : "(" + legacy + ")", GoldenShard().paid, Hashes(), marks);
}

// From the seconds at which the game week began.
int UserData::SeedForWeeklyDungeon(bool IsHard)
{
    const DateTime week = ServerTimeManager::GetWeekStartTime(ServerTimeManager::CurrentSystemDay());
    // The sum is unsigned so that it wraps instead of overflowing a signed int. The two constants
    // keep the hard and the normal seed of one week apart, by 61901117 modulo 2^32.
    const int seed = int(quint32(DateHelper::Tick(week)) + (IsHard ? 22328844u : 84229961u));
    DebugHelper::L("ST.GetWeekStartTime(ST.Now()) = " + week.ToText());
    DebugHelper::L("SeedForWeeklyDungeon = " + QString::number(seed));
    return seed;
}

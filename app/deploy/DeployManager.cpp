/*
 * Keeps the deploy settings and switches as static state for the whole program, and answers from
 * them and from other managers whether the game is online, who is an admin and where content lies.
 * Settings come in through SetValues, either from the content store or from the copy saved on the
 * device. Both loaders catch failures while reading and report the outcome through a callback.
 * HasValues tells whether settings have arrived since the last Reset.
 */
#include "DeployManager.h"
#include "AppSettingManager.h"
#include "AsyncManager.h"
#include "BrackwellInitializer.h"
#include "ContentStore.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "Machine.h"
#include "PlatformLoginManager.h"
#include "Preferences.h"
#include "SaveHelper.h"
#include "S.h"
#include "UserData.h"
#include <QQuickItem>

DeployVariables DeployManager::Values;
DeployVariables DeployManager::DefaultValues;
bool DeployManager::HasValues = false;
VersionInfoData DeployManager::VersionData;
DateTime DeployManager::FinishVersionDate;
QString DeployManager::LoadedHash;
QString DeployManager::URLBaseServerContent = "https://content.cindervaults.invalid/";
bool DeployManager::DebugMode = false;
bool DeployManager::AutoClearCache = false;
bool DeployManager::ForceCrash = false;
bool DeployManager::ForceOfflile = false;
bool DeployManager::CompleteOfflineMode = false;
QPointer<QQuickItem> DeployManager::GOReporter;

// The base address, the reporter item and the two switches kept in BrackwellInitializer are left
// as they are.
void DeployManager::Reset()
{
    Values = DefaultValues = DeployVariables();
    VersionData = VersionInfoData();
    FinishVersionDate = DateTime();
    LoadedHash.clear();
    HasValues = DebugMode = AutoClearCache = ForceCrash = ForceOfflile = CompleteOfflineMode = false;
}

// ---- settings

void DeployManager::SetValues(const DeployVariables &values)
{
    Values = values;
    // Fills the gap in the stored copy, so that readers of Values needn't know about the fallback.
    if (Values.URLClock.isEmpty()) Values.URLClock = DUVManager::S()->URLGMT;
    HasValues = true;
}

void DeployManager::LoadServerDataSO(const BoolAction &OnEnd, int tries)
{
    // The argument counts repeats after the first attempt: 2 allows three attempts, 0 allows one,
    // and a negative number goes straight to reporting false.
    for (; tries >= 0; --tries) {
        try {
            const auto loaded = Json::Read<DeployVariables>(ContentStore::Bytes("deploy"));
            // The hash covers the parsed settings, not the raw bytes, so spacing in the file
            // doesn't alter it. It is taken before SetValues, so the filled-in clock address isn't
            // part of it.
            LoadedHash = S::Md5Sum(S::ToJson(loaded));
            SetValues(loaded);
            return AsyncManager::RunBoolReturn(OnEnd, true);
        } catch (const std::exception &failure) {
            DebugHelper::W(failure.what());
        }
    }
    AsyncManager::RunBoolReturn(OnEnd, false);
}

void DeployManager::LoadServerDataByLocal(const BoolAction &OnEnd)
{
    bool loaded = false;
    try {
        // Values are replaced only after reading and parsing have succeeded; when either raises,
        // the earlier settings stay. LoadedHash isn't touched on this path.
        SetValues(S::FromJson<DeployVariables>(SaveHelper::LoadData(SAVEKEY_RECENT_DEPLOY)));
        loaded = true;
    } catch (const std::exception &failure) {
        DebugHelper::W(failure.what());
    }
    AsyncManager::RunBoolReturn(OnEnd, loaded);
}

QString DeployManager::GetNewsRSSKey() { return IsJp() ? Values.News_RSS_Key_Jp : Values.News_RSS_Key_En; }

// ---- switches and online state

bool DeployManager::IsAutoTest() { return BrackwellInitializer::UseAutoTest; }
void DeployManager::SetIsAutoTest(bool value) { BrackwellInitializer::UseAutoTest = value; }
bool DeployManager::IsShowPerf() { return BrackwellInitializer::CheckPerformance; }
void DeployManager::SetIsShowPerf(bool value) { BrackwellInitializer::CheckPerformance = value; }

// Either switch is enough to count as offline, and the machine is asked only when both are off.
bool DeployManager::HasInternet() { return !ForceOfflile && !CompleteOfflineMode && Machine::I().Reachable(); }

bool DeployManager::IsAdmin()
{
    // Until both settings and user data are there, nobody counts as an admin. After that, a match
    // of either the user ID or the platform login is enough.
    if (!HasValues || !UserData::ThisData()) return false;
    const AppSettingService *settings = AppSettingManager::Service();
    return settings->IsAdminUser(UserData::UserID()) || settings->IsAdminUser(PlatformLoginManager::LoginID());
}

// ---- language

int DeployManager::LangIndex() { return std::max(0, int(SupportedLangs.indexOf(Ln()))); }

// ---- addresses

static const QString Storage = "https://storage.cindervaults.invalid/cindervaults";

QString DeployManager::UrlForDeployData() { return Storage + "/v" + CurrentGameVersion() + "/Android/deploy.txt"; }

static QString Base(const char *from, const char *to)
{
    QString base = DeployManager::URLBaseServerContent;
    // Swaps the scheme if the base has the other one; a base that already has the wanted scheme
    // stays as it is. The loop below then strips all slashes at the end, so that exactly one
    // stands before "assets".
    base.replace(from, to);
    while (base.endsWith('/')) base.chop(1);
    return base + "/assets/v" + DeployManager::CurrentGameVersion() + '/';
}

QString DeployManager::UrlForServerContent(const QString &key)
{
    return Base("http://", "https://") + "Android/" + key + ".json";
}
QString DeployManager::UrlForServerCommonContent(const QString &key)
{
    return Base("https://", "http://") + key + ".json";
}

QString DeployManager::UrlForServerData()
{
    // The device's local time in ticks makes the address change from moment to moment, so a cache
    // that goes by address won't answer with an older file.
    const DateTime device = DateTime::FromUnix(Machine::I().UtcNow()).ToLocal();
    return Storage + "/v" + CurrentGameVersion() + "/Android/serverdata.txt?time=" + QString::number(device.Ticks());
}

QString DeployManager::UrlForServerTime() { return "http://www.cindervaults.invalid/date2.php"; }

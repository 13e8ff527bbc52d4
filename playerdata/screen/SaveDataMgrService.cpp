#include "SaveDataMgrService.h"
#include "DUVManager.h"
#include "DeployManager.h"
#include "PlatformSaveService.h"
#include "Preferences.h"
#include "S.h"
#include "SSS.h"
#include "SaveFiles.h"
#include "SaveHelper.h"
#include "ServerTimeManager.h"
#include "ServiceKeys.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "UDL.h"
#include "UserData.h"

static constexpr auto StoredCode = "Stored.BkCode";
static constexpr auto RetakeTime = "download-retake3";
static constexpr auto CodeCategory = "bkcode";
static constexpr double Cooldown = 1800;

// ---- the copies

const SaveCopy &SaveDataMgrService::GetLocalUserData()
{
    LoadedLocal = UserData::ThisData() ? SaveCopy(UserData::ThisData()) : SaveCopy();
    if (LoadedLocal) UDL::SetByKey("PP2", LoadedLocal);
    return LoadedLocal;
}

const SaveCopy &SaveDataMgrService::GetGSData() { return LoadedGS = UDL::GetGS(); }
const SaveCopy &SaveDataMgrService::GetPLData() { return LoadedPL = UDL::GetPL(); }

// Whoever answers in the service's place may say "ok" to everything, but doesn't know the account. The new login brings
// back one that is gone. Where it fails the old one stays, unless another password is why: then the town is to notice
// it, too.
static void AskForAccount(const SaveDataMgrService::Action &OnKnown, const SaveDataMgrService::Action &OnError)
{
    const QString id = UserData::UserID(), password = UserData::UserPS();
    const auto ask = [=] {
        DUVManager::S()->GetStock(
            id + ".auth", password,
            [=](const DUVService::DUVStockedData &account) { account.IsExists() ? OnKnown() : OnError(); },
            [=](const QString &) { OnError(); });
    };
    DUVManager::S()->Auth(id, password, DeployManager::PlatformName(), ask, [=](const QString &refusal) {
        if (refusal == ServiceKeys::WrongPassword) SaveDataMgrService::KeepAccount();
        OnError();
    });
}

void SaveDataMgrService::DoUploadGS(const Action &OnEnd, const Action &OnError)
{
    const auto upload = [=] {
        UserData::SaveGSSWeb([=](bool ok) {
            if (!ok) return OnError();
            UDL::SetByKey("GSS", SaveCopy(SaveCopy(UserData::ThisData()).Text()));
            OnEnd();
        });
    };
    AskForAccount(upload, OnError);
}

void SaveDataMgrService::DoUploadPL(const Action &OnEnd, const Action &OnError)
{
    // Without a cloud the game only saves on this device.
    if (!DeployManager::HasInternet() || !UserData::IsEnablePlatformLogin()) return OnError();
    UserData::SaveServerAll([=](bool ok) { ok ? OnEnd() : OnError(); });
}

// The profile that was live goes into the ring of backups, and comes back when the new one can't be written.
void SaveDataMgrService::MakeLive(
    const SaveCopy &copy, const QString &id, const QString &password, const Action &OnEnd, const Action &OnError)
{
    const auto previous = UserData::ThisData();
    const auto goBack = [previous, id = UserData::UserID(), password = UserData::UserPS(), code = CurrentBKCode()] {
        UserData::SetThisData(previous);
        UserData::TakeAccount(id, password);
        SetCurrentBKCode(code);
    };
    UserData::SetThisData(copy.Data());
    UserData::TakeAccount(id, password);  // lies on the disk as soon as its save does
    if (auto *loader = UDL::Instance(); loader && previous) loader->KeepReplaced(SaveCopy(previous));
    UserData::SaveDataImmediately([=, this](bool ok) {
        if (!ok) {
            goBack();
            return OnError();
        }
        LoadedLocal = copy;
        SetRetakeDownloadTime();
        OnEnd();
    });
}

void SaveDataMgrService::DoDownloadGS(const Action &OnEnd, const Action &OnError)
{
    CanDownloadGS() ? MakeLive(LoadedGS, UserData::UserID(), UserData::UserPS(), OnEnd, OnError) : OnError();
}

void SaveDataMgrService::DoDownloadPL(const Action &OnEnd, const Action &OnError)
{
    if (!CanDownloadPL()) return OnError();
    const QString id = LoadedPL.Data()->UserID, password = LoadedPL.Data()->UserPS;
    DUVManager::S()->Auth(
        id, password, DeployManager::PlatformName(),
        [=, this, copy = LoadedPL] { MakeLive(copy, id, password, OnEnd, OnError); },
        [OnError](const QString &) { OnError(); });
}

// ---- restoring has a cool-down

bool SaveDataMgrService::CanRetakeDownload()
{
    RedownloadCooldown = Preferences::Number(RetakeTime);
    return ServerTimeManager::IsWaitOver(RedownloadCooldown - ServerTimeManager::Now2().Value, Cooldown);
}

void SaveDataMgrService::SetRetakeDownloadTime()
{
    RedownloadCooldown = ServerTimeManager::Now2().Value + Cooldown;
    Preferences::Set(RetakeTime, TextFormat::Number(RedownloadCooldown, "0.000"));
    Preferences::Flush();
}

// ---- a code for another device

bool SaveDataMgrService::IsAlreadyPublishedBKCode() { return !CurrentBKCode().isEmpty(); }
QString SaveDataMgrService::CurrentBKCode() { return Preferences::Text(StoredCode); }
void SaveDataMgrService::SetCurrentBKCode(const QString &code) { Preferences::Set(StoredCode, code); }

// A stored code that the server refuses is another account's, left by an older version: a new one takes its place.
// The player is told a code once it has been read back.
void SaveDataMgrService::DoPublishBKCode(const TextAction &OnEnd, const TextAction &OnError, bool ForcePublish)
{
    DoUploadGS(
        [=, this] {
            const bool isNew = ForcePublish || !IsAlreadyPublishedBKCode();
            const QString code = isNew ? S::R(32) : CurrentBKCode();
            const QString id = UserData::UserID(), password = UserData::UserPS();
            const auto tell = [=](const DUVService::DUVStockedData &kept) {
                if (!kept.IsExists()) return OnError("BKC-002");
                SetCurrentBKCode(code);
                Preferences::Flush();  // the player notes it down now
                OnEnd(code);
            };
            DUVManager::S()->SetStock(
                code, id, password, CodeCategory, id + ';' + password, 0,
                [=](const QString &) {
                    DUVManager::S()->GetStock(code, password, tell, [=](const QString &) { OnError("BKC-002"); });
                },
                [=, this](const QString &refusal) {
                    isNew || refusal.isEmpty() ? OnError("BKC-002") : DoPublishBKCode(OnEnd, OnError, true);
                });
        },
        [=] { OnError("BKC-001"); });
}

void SaveDataMgrService::DoUseBKCode(const QString &code, const Account &OnEnd, const TextAction &OnError)
{
    using Record = DUVService::DUVStockedData;
    const auto fail = [OnError](const char *error) { return [=](const QString &) { OnError(error); }; };

    DUVManager::S()->GetStock(
        code, UserData::UserPS(),
        [=](const Record &record) {
            if (!record.IsExists() || record.category != CodeCategory) return OnError("BKC-017");
            const QString id = record.body.section(';', 0, 0), password = record.body.section(';', -1);
            DUVManager::S()->GetStock(
                id + ".auth", password,
                [=](const Record &account) {
                    if (!account.IsExists()) return OnError("BKC-016");
                    DUVManager::S()->Auth(
                        id, password, DeployManager::PlatformName(), [=] { OnEnd(id, password); }, fail("BKC-013"));
                },
                fail("BKC-012"));
        },
        fail("BKC-011"));
}

bool SaveDataMgrService::IsSameWithCurrentID(const QString &tID) { return tID == UserData::UserID(); }
void SaveDataMgrService::KeepAccount() { DUVManager::S()->SetCredit(UserData::UserID(), UserData::UserPS()); }

// A server that doesn't know the account yet would take any password for its first: it gets the own one before.
void SaveDataMgrService::DoTakePassword(const QString &password, const Action &OnEnd, const TextAction &OnError)
{
    const auto refuse = [OnError] {
        KeepAccount();
        OnError("BKC-018");
    };
    const auto logIn = [=, id = UserData::UserID()] {
        DUVManager::S()->Auth(
            id, password, DeployManager::PlatformName(),
            [=] {
                UserData::TakeAccount(id, password);
                UserData::SaveServerAll([=](bool) { OnEnd(); });
            },
            [refuse](const QString &) { refuse(); });
    };
    KeepAccount();  // so that the server is asked again
    DUVManager::S()->CheckLogin(refuse, [=] { DUVManager::S()->IsLockedOut ? logIn() : refuse(); });
}

void SaveDataMgrService::DoConfirmUseBKCode(
    const QString &tID, const QString &tPS, const Action &OnEnd, const TextAction &OnError)
{
    DUVManager::S()->SetCredit(tID, tPS);
    UserData::LoadServerAll(
        tID, tPS,
        [=, this](bool ok, const SaveCopy &copy) {
            if (!ok) {
                KeepAccount();
                return OnError("BKC-014");
            }
            LoadedGS = copy;
            MakeLive(
                copy, tID, tPS, [=] { UserData::SaveServerAll([=](bool) { OnEnd(); }); }, [=] { OnError("BKC-015"); });
        },
        1);
}

// ---- the end of a save

void SaveDataMgrService::DoResetData()
{
    if (SSS::S()->IsDuplicated()) return;  // the files there are another's
    SaveHelper::Reset();
    SaveFiles::DeleteFile(SaveFiles::DefaultFile);
    SaveFiles::DeleteFile(UserData::SAVE_FILE);
    LoadedLocal = {};
    UserData::CanSave = UserData::PreparedForSave = false;  // what is still in memory must not come back
}

void SaveDataMgrService::DoDeleteAccount(const Action &OnEnd, const Action &OnError)
{
    const QString id = UserData::UserID(), password = UserData::UserPS();
    const auto fail = [OnError](const QString &) { OnError(); };
    const auto reset = [=, this] {
        PlatformSaveService::I().DeleteCloud();  // it holds the account, and the next start would register it again
        DoResetData();
        OnEnd();
    };
    AskForAccount([=] { DUVManager::S()->DeleteAccount(id, password, reset, fail); }, OnError);
}

/*
 * Carries out the save button's work in a chain of callbacks: the local save, the server upload,
 * then a read of the platform's copy. _DoSafeSave reduces the results to two flags, here and
 * remote, and runs one of four answers; DoSafeSave supplies these as messages. Separately, the
 * link between player ID and platform login is logged. Remote work needs both internet and the
 * enabled platform login.
 */
#include "LoadUserManager3.h"
#include "AsyncManager.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "PlatformLoginManager.h"
#include "S.h"
#include "SaveHelper.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UDL.h"
#include "UserData.h"

static bool IsOnline() { return DeployManager::HasInternet() && UserData::IsEnablePlatformLogin(); }

// Logged under both IDs, so that either one leads to the other. Offline nothing is sent, yet OnEnd
// still gets true, so a caller that waits for it goes on.
void LoadUserManager3::StartUploadConnectionInfo(double, const std::function<void(bool)> &OnEnd)
{
    if (IsOnline()) {
        const QString user = UserData::UserID(), login = PlatformLoginManager::LoginID();
        DUVManager::S()->SetStock(user + ".pl", user, UserData::UserPS(), "platform", login, 0);
        DUVManager::S()->SendLog(user + ".pl-log." + login, user, "platform", login, 0);
        DUVManager::S()->SendLog(login + ".pl-log." + user, login, "platform", user, 0);
    }
    if (OnEnd) OnEnd(true);
}

void LoadUserManager3::DoSafeSave()
{
    const auto toast = [](const char *key) {
        return [key] {
            LoadingManager::CloseLoading();
            ToastManager::AddBody(L::S(key));
        };
    };
    LoadingManager::OpenLoading("Saving...", true);
    _DoSafeSave(
        toast("TEXT_ALERT_SAVE"), toast("TEXT_ERROR_GET_SERVER_DATA"),
        [] {
            LoadingManager::CloseLoading();
            TellByKey("TEXT_ERROR_SAVE_USER_DATA");
        },
        toast("TEXT_ERROR_SAVE_DATA"));
}

// Taken from the record written out again, not from the stored text, so mere differences in
// formatting don't count.
static QString Digest(const SaveCopy &copy) { return copy ? S::Md5Sum(S::ToJson(*copy.Data())) : ""; }

static QString LocalDigest()
{
    try {
        return Digest(SaveCopy(SaveHelper::LoadData(UserData::SAVE_KEY2)));
    } catch (const std::exception &failure) {  // not what was written
        UDL::NoteError("PP2", failure.what());
        return "";
    }
}

void LoadUserManager3::_DoSafeSave(
    const Action &OnSuccess, const Action &OnLocalOnly, const Action &ServerOnly, const Action &OnFailed)
{
    // Each way out passes through here, because PreparedForSave has to be turned on again before
    // the answer runs.
    const auto end = [](const Action &answer) {
        UserData::PreparedForSave = true;
        AsyncManager::RunReturn(answer);
    };
    UserData::PreparedForSave = false;  // no play time while this runs
    UserData::SaveDataImmediately([=](bool local) {
        const QString current = Digest(SaveCopy(UserData::ThisData()));
        // Offline, the reported success is not enough: the save is read back and must have the
        // digest of the live profile.
        if (!IsOnline()) return end(local && LocalDigest() == current ? OnSuccess : OnFailed);
        UserData::SaveServerAll([=](bool all) {
            UserData::LoadByPlatform([=](bool read, const SaveCopy &copy) {
                DebugHelper::L("Current = " + current + "\nLocal   = " + LocalDigest() + "\nServer  = " + Digest(copy));
                const bool remote = all && read;
                // An upload that went well with a failed read counts as no remote copy: local =
                // true, all = true, read = false ends in OnLocalOnly.
                end(local ? remote ? OnSuccess : OnLocalOnly : remote ? ServerOnly : OnFailed);
            });
        });
    });
}

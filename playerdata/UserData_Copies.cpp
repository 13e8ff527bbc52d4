/*
 * Carries whole profiles between this device, the platform's cloud and the game's service. Going
 * out, a profile becomes JSON and is compressed; coming in, the data passes through Answer, which
 * hands the caller a SaveCopy or reports false. Loading does not replace the running profile here,
 * it only gives the copy to the callback. The two full saves set the times in the profile before
 * it is written, so that the copy carries them. The rest deals with a save that failed and with
 * the time from which the service may be written again.
 */
#include "AsyncManager.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "GameControllers.h"
#include "LoadingManager.h"
#include "N.h"
#include "PlatformSaveService.h"
#include "Preferences.h"
#include "SSS.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "UDL.h"
#include "UserData.h"
#include "Zip.h"

// Base64 lets the compressed bytes travel as text in a service record; the cloud takes the bytes
// as they are.
static QString Packed(const StoredUserData2 &profile) { return Zip::Pack(Json::Write(profile)).toBase64(); }

// Tells what came of reading a copy; what can't be read is named and counts as none.
static void Answer(const UserData::CopyAction &OnEnd, const QString &place, const char *warning,
    const std::function<QByteArray()> &read)
{
    SaveCopy copy;
    try {
        // read() runs inside the try, so data that can't be unpacked ends the same way as data
        // that can't be parsed.
        copy = SaveCopy::FromElsewhere(read());
    } catch (const std::exception &failure) {
        DebugHelper::W(QString(warning) + ' ' + failure.what());
        UDL::NoteError(place, failure.what());
    }
    // Outside the try, so that an exception thrown by the callback is not reported as an
    // unreadable copy.
    OnEnd(bool(copy), copy);
}

// ---- the platform's cloud

// A copy in the cloud with more play time is kept as a backup before it is replaced.
static void KeepLongerOne(const QByteArray &data)
{
    if (data.isEmpty()) return;
    Answer(
        [](bool ok, const SaveCopy &cloud) {
            auto *loader = UDL::Instance();
            // Only strictly more counts: 7200 seconds in the cloud against 3600 here makes a
            // backup, 3600 against 3600 does not.
            if (ok && loader && cloud.Head().ThisPlaySec() > UserData::ThisData()->ThisPlaySec())
                loader->DoLocalBackupRotation(cloud);
        },
        "PLT", "[SaveServerAll.Unzip]", [&] { return Zip::Unpack(data); });
}

void UserData::SaveServerAll(const BoolAction &OnEnd)
{
    if (!IsWritable()) return AsyncManager::RunBoolReturn(OnEnd, false);
    // Owner and times go into the profile before any JSON is made, so both the cloud copy and the
    // local one have them.
    Look().UserID = UserID();
    Look().UserPS = UserPS();
    SetTimesBeforeSave();
    if (!DeployManager::HasInternet() || !IsEnablePlatformLogin() || SSS::S()->HasGivenWay()) {
        DebugHelper::L("Can not save on the server!");
        // Without the cloud, the local save alone decides what OnEnd hears.
        return SaveDataImmediately(OnEnd);
    }
    CanSave = true;  // until it lies on this device, too
    PlatformSaveService::I().LoadCloud([OnEnd](bool, const QByteArray &data, const QString &) {
        if (!ThisData()) return;
        KeepLongerOne(data);
        // One text serves the upload and the copy set under PLT, so the two stay equal even if the
        // profile changes while the upload runs.
        const QByteArray text = Json::Write(Look());
        PlatformSaveService::I().SaveCloud(Zip::Pack(text), [OnEnd, text](bool ok, const QString &) {
            if (ok) {
                UDL::SetByKey("PLT", SaveCopy(text));
                SaveDataImmediately(OnEnd);
            } else if (OnEnd) {
                OnEnd(false);
            }
        });
    });
}

void UserData::LoadByPlatform(const CopyAction &OnEnd)
{
    PlatformSaveService::I().LoadCloud([OnEnd](bool ok, const QByteArray &data, const QString &) {
        // A failed load or an empty cloud is answered without noting an error; Answer notes one
        // only for data that came but can't be read.
        if (!ok || data.isEmpty()) return OnEnd(false, {});
        Answer(OnEnd, "PLT", "[LoadByPlatform.Unzip]", [&] { return Zip::Unpack(data); });
    });
}

// ---- the game's service

// Writes a record with the whole profile, its play time as score.
static void Upload(
    const QString &id, const QString &category, qint64 ttl, const char *warning, const UserData::BoolAction &OnEnd)
{
    // Needs a loaded profile. It is packed during this call, so later changes don't reach the
    // record.
    auto &profile = *UserData::ThisData();
    DUVManager::S()->SetStock(
        id, UserData::UserID(), UserData::UserPS(), category, Packed(profile), ttl,
        [OnEnd](const QString &) { AsyncManager::RunBoolReturn(OnEnd, true); },
        [OnEnd, warning](const QString &error) {
            DebugHelper::W(QString(warning) + ' ' + error);
            AsyncManager::RunBoolReturn(OnEnd, false);
        },
        N::Int(profile.FreeVals.Amount("PlaySec")));
}

void UserData::SaveGSSWeb(const BoolAction &OnEnd)
{
    SetTimesBeforeSave();
    CanSave = true;  // or that copy would be the longer played one at the next start
    // LoadServerAll asks for the same .Save ending, so both have to change together.
    Upload(UserID() + ".Save", "Save", 0, "[SaveGSSWeb]", OnEnd);
}

void UserData::LoadServerAll(const CopyAction &OnEnd, int num) { LoadServerAll(UserID(), UserPS(), OnEnd, num); }

// Only a failed request is repeated, with num counting the tries left: 2 means up to three
// requests, and the warning comes after the last. A record that does not exist is an answer, so it
// ends the search at once.
void UserData::LoadServerAll(const QString &id, const QString &password, const CopyAction &OnEnd, int num)
{
    DUVManager::S()->GetStock(
        id + ".Save", password,
        [=](const DUVService::DUVStockedData &record) {
            if (!record.IsExists()) return OnEnd(false, {});
            Answer(OnEnd, "GSS", "[LoadServerAll.Body]", [&] { return record.RawBody().toUtf8(); });
        },
        [=](const QString &error) {
            if (num > 0) return AsyncManager::AddDelayedAction(1, [=] { LoadServerAll(id, password, OnEnd, num - 1); });
            DebugHelper::W("[LoadServerAll.Connect] " + error);
            OnEnd(false, {});
        });
}

// ---- the daily backup, one record for each day of the month

void UserData::PutAutoBackup()
{
    constexpr double wait = 23 * 3600;
    // AutoBackup holds the time when the next backup is due, not that of the last one. If it was
    // set at 1000000 it reads 1082800, and an hour later left is 79200.
    const double now = ServerTimeManager::Now2().Value, left = Look().FreeVals.Amount("AutoBackup") - now;
    if (!ServerTimeManager::IsWaitOver(left, wait) && !DeployManager::IsDebugMode()) return;
    // Set before the upload has answered, so a failed upload also waits the 23 hours. In debug
    // mode each call uploads, whatever the wait.
    Live().FreeVals.Set("AutoBackup", now + wait);
    DoAutoBackup();
}

void UserData::DoAutoBackup(const BoolAction &OnEnd)
{
    // On the 7th the record's id ends in .backup.07, and the same id comes round again next month,
    // so a user has at most 31 of them.
    const QString day = ServerTimeManager::CurrentSystemDay().ToText("dd");
    Upload(UserID() + ".backup." + day, "backup." + day, DUVService::SecondYear(1), "[DoAutoBackup]", OnEnd);
}

// ---- when saving is no longer possible

void UserData::SaveErrorRestart()
{
    DebugHelper::L("SaveErrorRestart()!");
    GameControllers::Destroy();
    LoadingManager::CloseLoading();
    // Passes itself on as the message's action, so that action leads back to this message and not
    // into the game.
    TellByKey("TEXT_ERROR_SAVE_USER_DATA", SaveErrorRestart);
}

// ---- when the service may be written again

static constexpr auto NextServerSave = "nPFuupQq";

bool UserData::CanServerSave() { return ServerTimeManager::Now() >= CanServerSaveTime(); }

DateTime UserData::CanServerSaveTime()
{
    // Missing or unreadable text counts as the present time, so it sets no wait.
    return ServerTimeManager::TryParse(Preferences::Text(NextServerSave)).value_or(ServerTimeManager::Now());
}

void UserData::SetCanServerSaveTime(int seconds)
{
    // Kept in the preferences and not in the profile, so loading another copy of the profile
    // leaves the wait as it is.
    Preferences::Set(NextServerSave, ServerTimeManager::Now().AddSeconds(seconds).ToText());
}

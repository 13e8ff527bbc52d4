#include "AsyncManager.h"
#include "ConditionEnableer.h"
#include "DateHelper.h"
#include "DebugHelper.h"
#include "Frame.h"
#include "PlatformLoginManager.h"
#include "SaveFiles.h"
#include "SaveHelper.h"
#include "SavingManager.h"
#include "ServerTimeManager.h"
#include "SSS.h"
#include "StoredUserData2.h"
#include "UDL.h"
#include "UserData.h"
#include "Zip.h"
#include <QThreadPool>
#include <future>

void UserData::OnWake() { Data2 = std::make_shared<StoredUserData2>(); }
void UserData::OnStart() { StartRoutine(KeepSaving()); }

void UserData::OnUpdate()
{
    constexpr double longestFrame = 600;  // beyond it the device slept, and nobody played
    if (const double step = Frame::I().RealStep(); PreparedForSave && Data2 && step < longestFrame) past += step;
}

Routine UserData::KeepSaving()
{
    for (;;) {
        co_await DateHelper::GetWaitForSec(savetime);
        if (!Data2) continue;
        Data2->FreeVals.Gain("PlaySec", std::exchange(past, 0));
        Data2->PossKeys.Set("LastSaved", ServerTimeManager::Now().ToText("u"));
        if (PlatformLoginManager::IsEnablePlatformLogin()) {
            Data2->PossKeys.Set("LastPlatform", PlatformLoginManager::LoginID());
            Data2->StrSet.Gain("LastPlatform = " + PlatformLoginManager::LoginID());
        }
        Frame::Guard("saving", SaveIfCan);  // whatever happens, the next minute tries again
    }
}

void UserData::SetTimesBeforeSave()
{
    // The longest played copy wins: of two saves within one frame that must be the newer one, too.
    if (UserData *owner = Instance()) Look().FreeVals.Gain("PlaySec", std::max(std::exchange(owner->past, 0), 0.001));
    Look().LastSavedAt = ServerTimeManager::Now().ToText("O");
}

void UserData::SaveIfCan()
{
    if (CanSave) SaveDataImmediately();
}

void UserData::DeleteSaveData() { SaveHelper::Delete(SAVE_KEY2); }

bool UserData::IsWritable()
{
    if (!SSS::S()->IsDuplicated()) return ThisData() && !UDL::IsChoosing();
    DebugHelper::W("[LoadServerAll.Func] This session is duplicated!");
    return false;
}

// Reserves the size of the previous save and an eighth more, so that the text isn't copied while it grows.
static QByteArray TextOf(const StoredUserData2 &profile)
{
    static qsizetype room = 0;
    JsonWriter out;
    out.Text.reserve(room);
    Json::WriteTo(out, profile);
    room = out.Text.size() / 8 * 9;
    return std::move(out.Text);
}

// A thread that stays: a new one would first have to get its memory, which takes as long as packing.
static QThreadPool &Writer()
{
    static QThreadPool thread;
    thread.setMaxThreadCount(1);
    thread.setExpiryTimeout(-1);
    return thread;
}

void UserData::SaveDataImmediately(const BoolAction &OnEnd)
{
    if (!IsWritable()) return AsyncManager::RunBoolReturn(OnEnd, false);
    SavingManager::OpenLoading();
    DebugHelper::L("Do SaveDataImmediately()!");
    SetTimesBeforeSave();

    const QByteArray text = TextOf(Look());  // both places are written side by side
    std::packaged_task<bool()> write(
        [&] { return SaveFiles::Replace(SAVE_FILE, SAVE_FILE, Zip::Pack(text).toBase64()); });
    std::future<bool> file = write.get_future();
    Writer().start([&] { write(); });
    const bool stored = SaveHelper::SaveData(SAVE_KEY2, text);
    const bool filed = file.get();
    if (!filed) UDL::NoteError("Save.FS", "the file can't be written");
    CanSave = !stored && !filed;  // then the next period tries again
    if (!stored) {
        SaveFailed = true;
        Frame::Guard("the mark of a failed save", ConditionEnableer::SetVisualAll);
    }
    AsyncManager::AddDelayedAction(1, SavingManager::CloseLoading);
    AsyncManager::RunBoolReturn(OnEnd, stored || filed);
}

#include "AsyncManager.h"
#include "ConditionEnableer.h"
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

void UserData::OnWake() { Data2 = std::make_shared<StoredUserData2>(); }
void UserData::OnStart() { StartRoutine(KeepSaving()); }

void UserData::OnUpdate()
{
    if (PreparedForSave && Data2) past += Frame::I().RealStep();
}

Routine UserData::KeepSaving()
{
    for (;;) {
        co_await Seconds(savetime);
        if (!Data2) continue;
        Data2->FreeVals.Gain("PlaySec", std::exchange(past, 0));
        Data2->PossKeys.Set("LastSaved", ServerTimeManager::Now().ToText("u"));
        if (PlatformLoginManager::IsEnablePlatformLogin()) {
            Data2->PossKeys.Set("LastPlatform", PlatformLoginManager::LoginID());
            Data2->StrSet.Gain("LastPlatform = " + PlatformLoginManager::LoginID());
        }
        SaveIfCan();
    }
}

void UserData::SetTimesBeforeSave()
{
    UserData *owner = Instance();
    if (owner && owner->past > 0) Live().FreeVals.Gain("PlaySec", std::exchange(owner->past, 0));
    Live().LastSavedAt = ServerTimeManager::Now().ToText("O");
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

void UserData::SaveDataImmediately(const BoolAction &OnEnd)
{
    if (!IsWritable()) return AsyncManager::RunBoolReturn(OnEnd, false);
    SavingManager::OpenLoading();
    DebugHelper::L("Do SaveDataImmediately()!");
    SetTimesBeforeSave();

    const QByteArray text = Json::Write(Live());
    const bool stored = SaveHelper::SaveData(SAVE_KEY2, text);
    const bool filed = SaveFiles::Replace(SAVE_FILE, SAVE_FILE, Zip::Pack(text).toBase64());
    if (!filed) UDL::NoteError("Save.FS", "the file can't be written");
    CanSave = !stored && !filed;                                     // then the next period tries again
    if (!stored) {
        SaveFailed = true;
        ConditionEnableer::SetVisualAll();
    }
    AsyncManager::AddDelayedAction(1, SavingManager::CloseLoading);
    AsyncManager::RunBoolReturn(OnEnd, stored || filed);
}

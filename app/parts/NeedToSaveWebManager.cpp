/*
 * Saves after a short random wait under a loading overlay, which closes whether or not the save
 * succeeds; only success is announced here.
 */
#include "NeedToSaveWebManager.h"
#include "AsyncManager.h"
#include "ControllerMain.h"
#include "L.h"
#include "LoadingManager.h"
#include "Random.h"
#include "Tell.h"
#include "UserData.h"

void NeedToSaveWebManager::SetState(bool val)
{
    for (const NeedToSaveWebManager *button : std::as_const(GOList)) SceneObject::SetActive(button->GOButton, val);
}

void NeedToSaveWebManager::OnClickSave()
{
    if (ControllerMain::Instance() && !ControllerMain::CanOperate()) return;
    LoadingManager::OpenLoading("", true);
    // Nothing is captured, so the button may vanish during the wait.
    AsyncManager::AddDelayedAction(Random::Range(1.5, 3), [] {
        UserData::SaveDataImmediately([](bool saved) {
            LoadingManager::CloseLoading();
            if (saved) TellByKey("TEXT_ALERT_FINISH_SYNC_MANUALLY");
        });
    });
}

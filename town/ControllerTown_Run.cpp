#include "Analytics.h"
#include "AppSettingManager.h"
#include "AsyncManager.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "FadeManager.h"
#include "L.h"
#include "N.h"
#include "Program.h"
#include "Run.h"
#include "SSS.h"
#include "Scenes.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "WhileAlive.h"

// The very record in the roster goes down: no copy is made.
static void Descend(const std::shared_ptr<StoredCharaData> &chara)
{
    Analytics::CustomEvent("Challenge", {{"Job", chara->JobID}, {"Food", chara->FoodID}, {"Amulet", chara->AmuletID}});
    UserData::FinishedTutorial(1);
    chara->LastMessage = "";
    Run::CurrentChara = chara;
    chara->AfterLoadOrInit();
    UserData::SaveData();
    Scenes::I().Load("main");
}

void ControllerTown::OnClickSelectChara(const std::shared_ptr<StoredCharaData> &chara)
{
    if (!AppSettingManager::S()->IsOpened(DeployManager::CurrentGameVersionNumber(), ServerTimeManager::Now()))
        return DeployManager::CloseForNotPlayable(L::S("TEXT_ERROR_NEW_VERSION"));
    if (SSS::S()->IsDuplicated()) return DeployManager::CloseForNotPlayable(L::S("DC-Err-AppIsAlreadyRunning"));
    FadeManager::OpenFade(1, Qt::black, [chara] { Descend(chara); });
}

// The game that plays by itself sends the next one down.
void ControllerTown::DoCheckAutoTest()
{
    if (!DeployManager::IsAutoTest()) return;
    AsyncManager::AddDelayedAction(0.3, WhileAlive(this, [this] {
        if (Program::IsAtGoal()) return;
        const auto &charas = UserData::ThisData()->Charas;
        if (charas.isEmpty()) OnClickOpenCharaCreation();
        else OnClickSelectChara(charas[N::Dice(0, int(charas.size()))]);
    }));
}

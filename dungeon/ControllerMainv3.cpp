#include "ControllerMainv3.h"
#include "BattleSteps.h"
#include "ControllerMain.h"
#include "L.h"
#include "Masters.h"
#include "StoredCharaData.h"
#include "ToastManager.h"

static StoredBattlerData &Player() { return *Run::CurrentChara->CharaBattler; }

void ControllerMainv3::DoEvent(const QString &name)
{
    if (ThisFSM) ThisFSM->Send(name);
}

bool ControllerMainv3::IsIn(const QString &state) const { return ThisFSM && ThisFSM->Current() == state; }

// ---- answers of the player

void ControllerMainv3::OnDoneSelectPAct()
{
    if (!IsIn("SelectPAct") || !Run::WaitOperation) return;
    Run::WaitOperation = false;
    BattleSteps::ConfirmPick();
    DoDONE();
}

void ControllerMainv3::OnSelectEscape()
{
    if (ControllerMain *main = ControllerMain::Instance()) main->CloseGlobalMenu();
    if (!IsIn("SelectPAct")) {
        ToastManager::AddBody(L::S("DC-Err-NotInBattle"));
        return;
    }
    if (!Run::WaitOperation) return;
    Run::WaitOperation = false;
    if (!Player().HasP("Runaway")) {
        Player().LastUsedSkill = std::make_shared<StoredUsingSkillData>();
        Player().LastUsedSkill->Init(Player(), Masters::Values.BasicEscapeSkillID);
    }
    DoDONE();
}

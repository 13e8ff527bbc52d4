#include "ControllerMainv3.h"
#include "AsyncManager.h"
#include "BattleManager.h"
#include "BattleSteps.h"
#include "ClosingStep.h"
#include "ControllerMain.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "PlayedChara.h"
#include "PP.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"

static Fighter &Enemy() { return Run::CurrentChara->CurrentEnemyBattler; }

static StoredBattlerData::HeldSkill NewSkill(const QString &skillID, const QString &modID = "", int level = 0)
{
    const auto skill = std::make_shared<StoredUsingSkillData>();
    skill->Init(Player(), skillID, 0, modID, level);
    return skill;
}

// An enemy stays on the screen for a while after its fight is settled, and so gets into saves. It bears this key then.
static constexpr auto Settled = "Settled";

void ControllerMainv3::DoStepCheckBattle()
{
    if (Enemy() && Enemy()->FreeKeys.Has(Settled)) Enemy().reset();
    Enemy() ? DoYES() : DoNO();
}

static Routine AwaitReader(ControllerMainv3::Action OnRead)
{
    co_await Until([] { return !DialogManager::IsOpen(); });
    OnRead();
}

void ControllerMainv3::DoStepBattleOpening()
{
    if (Player().IsDead()) {
        DoEvent("GAMEOVER");
        return;
    }
    Enemy()->PlayBattleBGM();
    Main->Rotater->OpenPanel(ControllerMain::PANEL_BATTLE);
    Main->Battle->SetDataInit();
    Run::TempSelectedSkill.reset();

    // The room may have to be explained first: its enemy comes, and the fight begins, when that has been read.
    QQuickItem *enemy = Main->Battle->EnemyBattlerVisual->Object();
    SceneObject::SetActive(enemy, !DialogManager::IsOpen());
    if (!DialogManager::IsOpen()) return DoDONE();
    StartRoutine(AwaitReader(WhileHere([=, this] {
        SceneObject::SetActive(enemy, true);
        LetRead();
        AsyncManager::AddScaledAction(0.4, Later("DONE"));  // it is seen before it strikes
    })));
}

void ControllerMainv3::DoStepInitiate() { BattleSteps::Initiate() ? DoYES() : DoNO(); }
void ControllerMainv3::DoStepStartTurn() { BattleSteps::IsPlayersTurn() ? DoYES() : DoNO(); }

// ---- the player's choice

// Any skill there is, at a level that ends fights.
void ControllerMainv3::PickRandomSkill()
{
    const ExMasterData *skill = Masters::PickRand(Masters::GetAll("skill")),
                       *mod = Masters::PickRand(Masters::GetAll("skillmod"));
    Player().LastUsedSkill = NewSkill(skill->ID, mod ? mod->ID : "", 99);
}

static void ExplainLimit()
{
    if (PP::Get("Tuto-Limit") || !(Player().FreeKeys.Has("DoLimit") || Enemy()->FreeKeys.Has("DoLimit"))) return;
    PP::Set("Tuto-Limit");
    TellByKey("DC-Tutorial-About-Limit");
}

void ControllerMainv3::DoStepSelectPAct()
{
    ClosingStep("DGN-BTL-005", [this] {
        if (ControllerMain::OpeningMenu) {
            Main->OpenGlobalMenu();
            Player().CheckRunaway();
        } else {
            const bool byItself =
                DeployManager::IsAutoTest() && Player().HasUsableSkill() && !Player().SuccessRunaway();
            if (byItself) PickRandomSkill();
            if (byItself || BattleSteps::PickByItself()) {
                DoDONE();
                return;
            }
            Player().CheckRunaway();
            Player().UpdateSkillList();
            ExplainLimit();
        }
        Run::WaitOperation = true;
    });
}

void ControllerMainv3::OnDoneSelectPAct()
{
    if (!IsIn("SelectPAct") || !Run::WaitOperation) return;
    Run::WaitOperation = false;
    BattleSteps::ConfirmPick();
    DoDONE();
}

void ControllerMainv3::OnSelectEscape()
{
    Main->CloseGlobalMenu();
    if (!IsIn("SelectPAct")) {
        ToastManager::AddBody(L::S("DC-Err-NotInBattle"));
        return;
    }
    if (!Run::WaitOperation) return;
    if (Player().HasP("Runaway")) return BeginEscape();
    if (Player().HasCurse("FSP00067"))  // No Way Back
        return ToastManager::AddBody(L::S("DC-Err-NoEscape", L::S("MasterName-FSP00067")));
    BattleManager::AskToEscape(WhileHere([this] { BeginEscape(); }));
}

void ControllerMainv3::BeginEscape()
{
    if (!Run::WaitOperation) return;
    Run::WaitOperation = false;
    if (!Player().HasP("Runaway")) Player().LastUsedSkill = NewSkill(Masters::Values.BasicEscapeSkillID);
    DoDONE();
}

// ---- actions

void ControllerMainv3::DoStepSelectEAct()
{
    BattleSteps::PickForEnemy();
    DoDONE();
}

void ControllerMainv3::DoStepDoPAct()
{
    ClosingStep("DGN-BTL-001", [this] { BattleSteps::ActAsPlayer(Later("DONE")); });
}
void ControllerMainv3::DoStepDoEAct()
{
    ClosingStep("DGN-BTL-002", [this] { BattleSteps::ActAsEnemy(Later("DONE")); });
}

// Tests that try out all states give both fighters one each turn.
static void GiveRandomStates()
{
    for (StoredBattlerData *fighter : {&Player(), Enemy().get()}) {
        const ExMasterData *effect = Masters::PickRand(Masters::GetAll("effect"));
        fighter->AddNewParam(effect->ParamKey(), N::Dice(1, 100), 5);
        fighter->SetCurrentParamList();
    }
}

void ControllerMainv3::DoStepTurnEnd()
{
    ClosingStep("DGN-BTL-003", [this] {
        if (DeployManager::IsAutoTest() && Run::CurrentChara->IsTestingRandStatus) GiveRandomStates();
        BattleSteps::EndTurn();
        AsyncManager::AddScaledAction(0.3, WhileHere([this] { BattleSteps::IsOver() ? DoNO() : DoYES(); }));
    });
}

// ---- how it ends

void ControllerMainv3::DoStepBattleEnd()
{
    ClosingStep("DGN-BTL-004", [this] {
        Player().Initiated = false;
        Player().SetActOrder(0);
        UserData::FinishedTutorial(2);
        if (Player().IsDead()) {
            Player().Panel().DisappearDieForEnemy();
            if (Enemy()->IsDead()) Enemy()->Panel().DisappearDieForEnemy();
            BattleManager::DefeatAtBattle();
            AsyncManager::AddScaledAction(2, WhileHere([this] { BehindFade([this] { DoNO(); }); }));
            return;
        }
        Enemy()->FreeKeys.Gain(Settled);  // first: the settlement may write a save itself
        if (Player().SuccessRunaway()) {
            EndBattleAfter(BattleManager::RunawayBattleScreen());
        } else {
            Enemy()->Panel().DisappearDieForEnemy();
            const int level = Player().Level();
            ToastManager::KeepFree(0.01);  // what the victory completes is told after a new level
            double seconds = BattleManager::FinishBattleScreen();
            if (Player().IsDead()) {  // of Till Death
                Player().Panel().DisappearDieForEnemy();
            } else if (Player().Level() > level) {
                seconds += 0.3;  // the slain is seen to burn first
                Main->Battle->TellNewLevel(level);
                ToastManager::KeepFree(seconds);
            }
            EndBattleAfter(seconds);
        }
    });
}

void ControllerMainv3::EndBattleAfter(double seconds)
{
    const Action end = [this] {
        Main->Battle->ClearVisuals();
        Main->SetHeaderValue();
        Enemy().reset();
        DoYES();
    };
    const Action fade = WhileHere([this, end] { BehindFade(end); });
    if (Main->Battle->TellsNewLevel()) AsyncManager::AddDelayedAction(seconds, fade);  // it is read at any speed
    else AsyncManager::AddScaledAction(seconds, fade);
}

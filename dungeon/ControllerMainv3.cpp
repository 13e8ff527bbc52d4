#include "ControllerMainv3.h"
#include "AsyncManager.h"
#include "ClosingStep.h"
#include "ControllerMain.h"
#include "FadeManager.h"
#include "MasterQuery.h"
#include "N.h"
#include "PlayedChara.h"
#include "PointerInput.h"
#include "ServerTimeManager.h"
#include "UserData.h"

void ControllerMainv3::DoEvent(const QString &name)
{
    if (ThisFSM) ThisFSM->Send(name);
}

ControllerMainv3::Action ControllerMainv3::WhileHere(const Action &action) const
{
    return ThisFSM ? ThisFSM->WhileHere(action) : Action();
}

void ControllerMainv3::BehindFade(const Action &OnBlacked) const { FadeManager::BlackFadeInOut(WhileHere(OnBlacked)); }

bool ControllerMainv3::IsIn(const QString &state) const { return ThisFSM && ThisFSM->Current() == state; }

// ---- double speed while the screen is held, or the other way round

void ControllerMainv3::OnEnable()
{
    ServerTimeManager::ResetTotalTimeScale();
    Acceralator = false;
}

void ControllerMainv3::OnDisable() { ServerTimeManager::ResetTotalTimeScale(); }

void ControllerMainv3::OnUpdate()
{
    AlwaysAcceralator = UserData::HasStrKey(UserData::KEY_SAVE_FLG_BATTLE_SPEED_ALWAYS);  // changes during a run
    const bool held = PointerInput::IsHeld() || PointerInput::IsKeyHeld(Qt::Key_Space);
    const bool wanted = held != AlwaysAcceralator;
    if (wanted == Acceralator) return;
    Acceralator = wanted;
    if (wanted) ServerTimeManager::SetTotalTimeScale(2);
    else ServerTimeManager::ResetTotalTimeScale();
}

bool ControllerMainv3::HoldDoubles() const
{
    return !AlwaysAcceralator && !UserData::HasStrKey(UserData::KEY_SAVE_FLG_BATTLE_SPEED_UP_OFF)
        && !DeployManager::IsAutoTest();  // which is faster still
}

// ---- the run

static void FadeWhenRead(const QPointer<DungeonImageVisuals> &window, const std::function<void()> &AtBlack)
{
    if (!window || !window->IsHeld) return FadeManager::BlackFadeInOut(AtBlack);
    AsyncManager::AddDelayedAction(0.1, [=] {
        if (window) FadeWhenRead(window, AtBlack);
    });
}

void ControllerMainv3::DoStepPreparingScreen()
{
    Main->OnOpeningMain();
    const Action close = WhileHere([this] {
        if (Main->DungeonVisual) Main->DungeonVisual->CloseWindow();
        DoDONE();
    });
    const Action fade = WhileHere([this, close] { FadeWhenRead(Main->DungeonVisual, close); });
    FadeManager::CloseFade(0.6, Qt::black, WhileHere([fade] { AsyncManager::AddDelayedAction(1.5, fade); }));
}

void ControllerMainv3::DoStepCheckEvent() { Chara().CurrentRoom &&Chara().CurrentRoom->Recent() ? DoYES() : DoNO(); }

void ControllerMainv3::DoStepSelectRoom()
{
    if (Chara().CharaBattler->IsDead()) {
        DoEvent("GAMEOVER");
        return;
    }
    UserData::SaveData();
    Main->OpenSelectRoom();
    if (ControllerMain::OpeningMenu) Main->OpenGlobalMenu();
}

void ControllerMainv3::DoStepRoomEvent()
{
    ClosingStep("DGN-ROM-002", [this] {
        Main->OpenCurrentEvent();
        if (Chara().CurrentEnemyBattler) return DoYES();
        if (ControllerMain::OpeningMenu) Main->OpenGlobalMenu();
        LetRead();
        if (DeployManager::IsAutoTest()) AnswerEventByItself();
    });
}

void ControllerMainv3::LetRead() const
{
    PointerArea::LetRead(Main->Rotater->Panels.value({Main->Rotater->CurrentIdx, 0}));
}

// What can't be had is declined, or the run would stand still.
void ControllerMainv3::AnswerEventByItself()
{
    AsyncManager::AddDelayedAction(0.3, WhileHere([this] {
        const bool yes = N::Dice() < 50;
        const int panel = Main->Rotater->CurrentIdx;
        if (panel == ControllerMain::PANEL_CORPSE) return;  // answers by itself
        if (panel == ControllerMain::PANEL_SHOP) {
            const auto item = MasterQuery::GetRandomPick(Chara().CurrentShopItemList);
            Main->OnClickConfirmBuyEquip(yes && UserData::EnoughSoulstone(item->ShopPrice()), item);
        } else if (panel == ControllerMain::PANEL_EQUIP) Main->OnClickConfirmChangeEquip(yes);
        else if (panel == ControllerMain::PANEL_SKILL) AnswerSkillByItself(yes);
        else Main->OnClickConfirmableEvent(yes);
    }));
}

void ControllerMainv3::AnswerSkillByItself(bool yes)
{
    const auto &skills = Chara().CharaBattler->Skills;
    if (skills.size() >= ControllerMain::BATTLER_SKILL_NUM_MAX)
        Chara().SetChangingSkillPos(N::Dice(0, ControllerMain::BATTLER_SKILL_NUM_MAX));
    const auto replaced = skills.value(Chara().ChangingSkillPos());
    Main->OnClickConfirmChangeSkill(yes && !(replaced && replaced->Locked));
}

void ControllerMainv3::DoStepGameOver()
{
    ControllerMain::OpeningMenu = false;
    Main->SetHeaderValue();
    Main->OpenGameOverView();
    LetRead();
    Chara().CurrentRoom->ClearEvents();
    if (DeployManager::IsAutoTest()) Main->OnClickCloseGameOver();
}

void ControllerMainv3::OnClickInfoRoomState() { ControllerMain::OpenRoomStateDialog(*Chara().CurrentRoom); }

/*
 * Holds the dungeon scene together: prices, the item or job offered by the newest room event,
 * music, header and the choice of the next room. The steps of a run are driven by
 * ControllerMainv3, whose state decides here whether the player may act. OnOpeningMain prepares
 * the scene, and OpenSelectRoom then shows the doors and works through the messages kept for that
 * moment. Much of this reads CurrentChara without a check, so a run must be set before the scene
 * opens.
 */
#include "ControllerMain.h"
#include "AsyncManager.h"
#include "AudioManager.h"
#include "BannerAdsManager.h"
#include "ControllerMainv3.h"
#include "DeployManager.h"
#include "ExMasterData.h"
#include "L.h"
#include "Masters.h"
#include "N.h"
#include "RoomStateRows.h"
#include "StoredCharaData.h"
#include "Tell.h"
#include "UserData.h"
#include "WhileAlive.h"

// True in the four listed states, and false while the step controller or its state machine doesn't
// exist yet.
bool ControllerMain::CanOperate()
{
    const ControllerMainv3 *steps = ControllerMainv3::Instance();
    if (!steps || !steps->ThisFSM) return false;
    static const QStringList states = {"SelectRoom", "SelectPAct", "RoomEvent", "GameOver"};
    return states.contains(steps->ThisFSM->Current());
}

// Prices and limits are read from the master values at each call, so they follow a reload of the
// tables.
int ControllerMain::STORE_PURCHASE_COST() { return Masters::Values.PurchaseCostInDungeon; }
int ControllerMain::STORE_PURCHASE_COST_LOW() { return Masters::Values.PurchaseCostInDungeonDiscount; }
int ControllerMain::STORE_FORGE_COST() { return Masters::Values.ForgeCost; }
int ControllerMain::STORE_FORGE_COST_LOW() { return Masters::Values.ForgeCostDiscount; }
int ControllerMain::STORE_REROLL_COST() { return Masters::Values.RerollCost; }
int ControllerMain::STORE_REROLL_COST_LOW() { return Masters::Values.RerollCostDiscount; }
int ControllerMain::BATTLE_LOG_MAX_NUM() { return Masters::Values.BattleLogMaxNum; }

// ---- what the newest event offers

static StoredRoomData::RoomEvent Newest()
{
    // Null without a run or a room, so the functions below ask before they use it.
    return Run::CurrentChara && Run::CurrentChara->CurrentRoom ? Run::CurrentChara->CurrentRoom->Recent() : nullptr;
}

std::shared_ptr<StoredEquipData> ControllerMain::ChangingEquip() { return Newest() ? Newest()->PickingItem : nullptr; }
ExMasterData *ControllerMain::ChangingEquipJob() { return Newest() ? Newest()->ThisJob() : nullptr; }

void ControllerMain::SetChangingEquip(const std::shared_ptr<StoredEquipData> &item)
{
    // Without an event there is nowhere to keep the item, and the call does nothing.
    if (const auto event = Newest()) event->PickingItem = item;
}

void ControllerMain::SetChangingEquipJob(const ExMasterData *job)
{
    // A null job is stored as an empty ID, which clears the choice.
    if (CurrentChara) CurrentChara->SetChangingEquipJobID(job ? job->ID : QString());
}

// ---- the scene

void ControllerMain::OnWake()
{
    InTown = false;
    // Paired with OnDestroy, which takes away all listeners of this event, including those that
    // others may have added.
    BattleFailed.AddListener(&ControllerMain::ReportBattleFailure);
}

void ControllerMain::OnDestroy()
{
    InTown = true;
    BattleFailed.RemoveAllListeners();
}

void ControllerMain::OnStart()
{
    if (!UserData::IsPurchaseUser()) BannerAdsManager::ShowBanner();
}

void ControllerMain::OnOpeningMain()
{
    // A skill chosen earlier and a pending wait must not carry over into the newly opened scene.
    TempSelectedSkill.reset();
    WaitOperation = false;
    PlayDungeonBGM();
    RoomProgress->SetBGImage();
    SetHeaderValue();
    SceneObject::SetActive(BtnShare, DeployManager::HasInternet() && UserData::IsEnablePlatformLogin());
    if (DungeonVisual) DungeonVisual->SetVisual(CurrentChara->ThisDungeon());
}

bool ControllerMain::UsesDarkDungeon()
{
    // Needs both: a dungeon with the value above 0 and a fighter with the effect. The cheaper
    // question about the dungeon also spares the second when it fails.
    return DungeonValue("CrySound") > 0 && CurrentChara->CharaBattler->HasP("EF000191");  // Far Side
}
void ControllerMain::PlayDungeonBGM()
{
    // The dark variant is a track of its own, named by a suffix: a track "cave" becomes "caveex".
    AudioManager::PlayBGM(CurrentChara->ThisDungeon()->BGM() + (UsesDarkDungeon() ? "ex" : ""));
}
void ControllerMain::SetHeaderValue()
{
    const ControllerMain *main = Instance();
    // Static and callable from outside the scene: without a main scene, header or run, the general
    // header event is raised instead.
    if (main && main->BattleHeader && CurrentChara)
        main->BattleHeader->SetValue(CurrentChara->CurrentFloor, CurrentChara->CurrentScore);
    else UserData::OnHeaderChange.Invoke();
}

// ---- the choice of a room

void ControllerMain::OpenSelectRoom()
{
    // The music is chosen again here, since a fight or an effect gained in the last room may have
    // changed what should play.
    PlayDungeonBGM();
    Rotater->OpenPanel(PANEL_ROOMS);
    RoomProgress->SetRooms();
    OpenKeptDialogs();
    if (DeployManager::IsAutoTest()) PickRoomByItself();
}

// Again and again: some rooms can't be entered.
void ControllerMain::PickRoomByItself()
{
    const auto pick = ControllerMainv3::Instance()->WhileHere([this] {
        // The next try is queued before the click, because the click may end this state and
        // nothing after it could be relied on. Both waits are bound to the current state, so that
        // they don't click once the run has moved on.
        AsyncManager::AddDelayedAction(3, ControllerMainv3::Instance()->WhileHere([this] { PickRoomByItself(); }));
        RoomProgress->OnClickSelectNextRoom(N::Dice(0, 2));  // which may end the game
    });
    AsyncManager::AddDelayedAction(0.3, pick);
}

// Shows one message at a time and calls itself when it is closed. With A and B kept, the first
// call shows A, the second B, and the third finds the list empty and hands reading over to the
// rooms.
void ControllerMain::OpenKeptDialogs()
{
    const DialogManager *dialog = DialogManager::Instance();
    const Action goOn = WhileAlive(this, [this] { OpenKeptDialogs(); });
    if (DialogManager::IsOpen()) {  // a message of the last room still lies over the doors
        // The callback already set is copied into the new one and runs first, so the open dialog
        // still finishes what it was meant to do. Replacing it would lose that step.
        DialogManager::OnEndDialog = [last = DialogManager::OnEndDialog, goOn] {
            if (last) last();
            goOn();
        };
        return;
    }
    if (KeptDialogs.isEmpty()) return PointerArea::LetRead(RoomProgress->Object());
    // Taken off the list before it is shown, so the call that follows its closing can't show it
    // again.
    TellText(KeptDialogs.takeFirst(), goOn);
    PointerArea::LetRead(dialog->Object());
}

void ControllerMain::OpenRoomStateDialog(const StoredRoomData &room, const QString &more)
{
    const auto entry = [](const QString &name, const QString &body) {
        return L::F("{0}\n{1}", L::CL(name, "FB0"), body);
    };
    QStringList entries;
    // A room with several states at once gets one general entry in place of its list, so the
    // single states aren't revealed.
    if (room.ContainMultiRoomState()) entries = {entry(L::S("WORD_ROOM_STATE_MULTIPLE"), L::S("DC-Room-Multi"))};
    else
        for (const ExMasterData *state : room.ThisRoomStateList())
            entries.append(entry(state->DispName(), RoomStateRows::Desc(*state)));
    if (!more.isEmpty()) entries.append(more);
    // Blank lines part the floor and the entries: floor 3 with entries A and B gives 3F, A and B
    // as three paragraphs. Without entries just the floor is shown.
    TellText(QString::number(CurrentChara->CurrentFloor) + "F\n\n" + entries.join("\n\n"));
}

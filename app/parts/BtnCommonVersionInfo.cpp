/*
 * Shows the game's version and, for admins, lifts a menu onto the stage's canvas. The menu's
 * entries keep what was typed, then change the currencies or the current run at once; those for
 * the run do nothing unless InRun holds. DoAction and Close belong together, since one blocks
 * touches and the other allows them again.
 */
#include "BtnCommonVersionInfo.h"
#include "DeployManager.h"
#include "LblHeaderSoulstone.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "Run.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "Stage.h"
#include "StoredCharaData.h"
#include "StoredRoomData.h"
#include "UntouchableManager.h"
#include "UserData.h"

void BtnCommonVersionInfo::OnEnable()
{
    if (LblVersion) LblVersion->SetText(DeployManager::CurrentGameVersion());
}

void BtnCommonVersionInfo::DoAction()
{
    // A missing menu must stop this before touches are blocked, as there would be nothing to
    // close.
    if (!DeployManager::IsAdmin() || !GOMenu) return;
    DevMenu = true;
    UntouchableManager::DisableTouch();
    GOMenu->setParentItem(Stage::I().Canvas());
    GOMenu->setZ(1);
    SceneObject::SetActive(GOMenu, true);
    // The property inRun has this as its notifier, so the menu learns at each opening whether
    // there is a run.
    emit opened();
}

void BtnCommonVersionInfo::Close()
{
    DevMenu = false;
    SceneObject::SetActive(GOMenu, false);
    UntouchableManager::EnableTouch();
}

void BtnCommonVersionInfo::GainCurrencies(const QString &amount)
{
    gainval = amount.toDouble();
    // Unreadable text already gives 0, but "inf" and "nan" are read as numbers and would spoil a
    // balance for good.
    if (!std::isfinite(gainval)) gainval = 0;
    UserData::GainSoulstone(gainval, "Tester");
    UserData::GainGoldShard(gainval, "Tester");
    UserData::GainFoD(gainval, "Tester");
    UserData::GainDriedLeaf(gainval, "Tester");
    if (MasterQuery::CurrentSeasonEvent()) UserData::GainSeasonPoint(gainval, "Tester");
    LblHeaderSoulstone::SetValues();
}

bool BtnCommonVersionInfo::InRun() { return Scenes::I().Current() == "main" && Run::CurrentChara; }

void BtnCommonVersionInfo::GoToFloor(const QString &floor)
{
    gotoflr = floor.toInt();
    // Text that is no number, or too large for an int, gives 0 and ends here.
    if (!InRun() || gotoflr < 1) return;
    Run::CurrentChara->CurrentFloor = gotoflr;
    LblHeaderSoulstone::SetValues();
}

void BtnCommonVersionInfo::PutEvent(const QString &id)
{
    newevemid = id;
    if (!InRun() || !Masters::GetByID(id)) return;
    for (const auto &room : Run::CurrentChara->ProgressRooms) {
        // Each room gets an event of its own, so a later change in one doesn't reach the others.
        auto event = std::make_shared<StoredRoomEventData>();
        event->RoomType = Run::ROOM_TYPE_EVENT_BY_MASTER;
        event->Body = id;
        room->ClearEvents();
        room->AddEvent(event);
    }
    LblHeaderSoulstone::SetValues();
}

void BtnCommonVersionInfo::EarnPassive(const QString &id, const QString &amount)
{
    newstate = id;
    stval = amount.toInt();
    const ExMasterData *state = Masters::GetByID(id);
    if (!InRun() || !state) return;
    StoredBattlerData &fighter = *Run::CurrentChara->CharaBattler;
    fighter.AddFoodParam(state->ParamKey(), stval);
    fighter.SetCurrentParamList();
}

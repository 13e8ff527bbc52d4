#include "ControllerMain.h"
#include "AudioManager.h"
#include "ControllerMainv3.h"
#include "ExMasterData.h"
#include "StoredCharaData.h"

bool ControllerMain::CanOperate()
{
    const ControllerMainv3 *steps = ControllerMainv3::Instance();
    if (!steps || !steps->ThisFSM) return false;
    static const QStringList states = {"SelectRoom", "SelectPAct", "RoomEvent", "GameOver"};
    return states.contains(steps->ThisFSM->Current());
}

// ---- what the newest event offers

static StoredRoomData::RoomEvent Newest()
{
    return Run::CurrentChara && Run::CurrentChara->CurrentRoom ? Run::CurrentChara->CurrentRoom->Recent() : nullptr;
}

std::shared_ptr<StoredEquipData> ControllerMain::ChangingEquip() { return Newest() ? Newest()->PickingItem : nullptr; }
ExMasterData *ControllerMain::ChangingEquipJob() { return Newest() ? Newest()->ThisJob() : nullptr; }

void ControllerMain::SetChangingEquip(const std::shared_ptr<StoredEquipData> &item)
{
    if (const auto event = Newest()) event->PickingItem = item;
}

void ControllerMain::SetChangingEquipJob(const ExMasterData *job)
{
    if (const auto event = Newest()) event->PickingJobID = job ? job->ID : QString();
}

// ---- the scene

void ControllerMain::PlayDungeonBGM()
{
    const ExMasterData *dungeon = CurrentChara->ThisDungeon();
    const bool cries = DungeonValue("CrySound") > 0 && CurrentChara->CharaBattler->HasP("EF000191");
    AudioManager::PlayBGM(dungeon->BGM() + (cries ? "ex" : ""));
}

void ControllerMain::CloseGlobalMenu() { SceneObject::SetActive(GOMenu, false); }

#include "GridDungeonRow.h"
#include "CharaCreationManager.h"
#include "DungeonImageVisuals.h"
#include "ExMasterData.h"
#include "L.h"
#include "Label.h"
#include "Picture.h"
#include "TextureManager.h"
#include "UserData.h"

bool GridDungeonRow::IsOpen(const ExMasterData &dungeon)
{
    return dungeon.IsInCond("CondBody") && dungeon.IsActiveNow();
}

// Gold when the chosen job has been to the bottom, cyan when anybody has cleared it.
static QString ClearMark(const ExMasterData &dungeon)
{
    const ExMasterData *job = CharaCreationManager::Instance()->CurrentJob;
    if (job && UserData::GetAnalyticsJobCleared(job->ID, dungeon.ID + "-100F")) return L::CL("★", "FB0");
    return UserData::IsDungeonCleared(dungeon.ID) ? L::CL("★", "0FF") : "";
}

void GridDungeonRow::SetVisual()
{
    const ExMasterData &dungeon = *ThisData->ThisMaster;
    const bool open = IsOpen(dungeon);
    LblName->SetText(open ? dungeon.DispName() : "????");
    SceneObject::SetActive(ImgIcon, open);
    if (open) TextureManager::SetSpriteImage(ImgIcon, dungeon.MiscIcon());
    LblCleared->SetText(ClearMark(dungeon));
    Place = {dungeon.PosX() * 80, dungeon.PosY() * 90 - 130};
    emit placed();
}

void GridDungeonRow::OnOpenReadDesc()
{
    const CharaCreationManager *screen = CharaCreationManager::Instance();
    if (IsOpen(*ThisData->ThisMaster)) screen->DungeonView->SetVisual(ThisData->ThisMaster, screen->CurrentJob);
}

#include "GridAnyDictRow.h"
#include "AsyncManager.h"
#include "DictPages.h"
#include "DictVisualManager.h"
#include "ExMasterData.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"
#include "WhileAlive.h"

static void FillAsSkill(DictRowData &row)
{
    row.IconPath = row.ThisMaster->DispImage();
    row.TitleName = row.ThisMaster->DispName();
    row.DescBody = DictPages::Skill(*row.ThisMaster);
    row.Opened = UserData::HasSkillToDict(row.ThisMaster->ID);
}

void GridAnyDictRow::SetVisual()
{
    ++drawing;
    if (!ThisData) return;
    DictRowData &row = *ThisData;
    if (row.UsingMasterLoad == "Skill" && row.ThisMaster) FillAsSkill(row);
    LblTitle->SetText(row.Opened ? row.TitleName : "????");
    SceneObject::SetActive(LblClosed, !row.Opened);
    SceneObject::SetActive(ImgIcon, row.Opened && !row.IconPath.isEmpty());
    SceneObject::SetActive(ImgVisual, row.Opened && row.IconPath.isEmpty() && !row.TexturePath.isEmpty());
    ImgIcon->SetBlank();
    ImgVisual->SetBlank();
    if (!row.Opened) return;
    AsyncManager::AddDelayedAction(0.1, WhileAlive(this, [this, asked = drawing] {
        if (drawing == asked) LoadPicture();
    }));
}

void GridAnyDictRow::LoadPicture()
{
    if (!ThisData->IconPath.isEmpty()) TextureManager::SetSpriteImage(ImgIcon, ThisData->IconPath);
    else if (!ThisData->TexturePath.isEmpty()) TextureManager::SetImage(ImgVisual, ThisData->TexturePath);
}

static void Read(const DictRowData &row)
{
    if (!row.DescBody.isEmpty()) TellText(row.DescBody);
}

void GridAnyDictRow::OnClickEvent()
{
    const auto row = ThisData;  // the tap may fill the list anew
    GridRow::OnClickEvent();
    if (!row || !row->Opened || !row->TouchToOpen) return;
    row->ViewImage ? DictVisualManager::OpenDialog(*row) : Read(*row);
}

void GridAnyDictRow::OnOpenReadDesc()
{
    if (ThisData) Read(*ThisData);
}

#include "GridExDropdownRow.h"
#include "SceneObject.h"
#include "Tell.h"
#include "TextureManager.h"

void GridExDropdownRow::SetVisual()
{
    if (!ThisData) return;
    const RowDataExDropdown &row = *ThisData;
    SceneObject::SetActive(GMOIconSlot, !row.IconName.isEmpty());
    if (ImgIcon && !row.IconName.isEmpty()) ImgIcon->SetBody(TextureManager::FILE_ATLAS_ICON, row.IconName);
    SceneObject::SetActive(GMOImageSlot, !row.ImageName.isEmpty());
    if (ImgBase && !row.ImageName.isEmpty()) ImgBase->SetBody(row.ImageName);
    if (LblBody) LblBody->SetBody(row.Body);  // while it shows: a hidden text keeps its old words
    SceneObject::SetActive(GMOLblSlot, !row.Body.isEmpty());

    const bool hasButton = !row.BtnBody.isEmpty();
    SceneObject::SetActive(GMOBtnSlot, hasButton);
    if (BtnBase) BtnBase->SetInteractable(!hasButton);
    if (BtnButton) BtnButton->SetInteractable(hasButton);
    if (LblBtnBody) LblBtnBody->SetBody(row.BtnBody);
    SceneObject::SetActive(BtnHelp, !row.HelpBody.isEmpty());
    if (Filter) Filter->FilterText = row.FilterText;
}

void GridExDropdownRow::OnLongClickEvent()
{
    if (const auto row = ThisData; row && row->OnLongTag) row->OnLongTag(row->InnerKey);
}

void GridExDropdownRow::OnClickHelp()
{
    if (ThisData) TellText(ThisData->HelpBody);
}

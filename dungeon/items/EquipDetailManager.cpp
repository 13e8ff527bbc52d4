#include "EquipDetailManager.h"
#include "TextureManager.h"

void EquipDetailManager::SetData(
    const StoredEquipData &item, const StoredEquipData *previous, const StoredEquipData *next)
{
    if (ImgIcon && !item.DispImage.isEmpty()) TextureManager::SetSpriteImage(ImgIcon, item.DispImage);
    else if (ImgIcon) ImgIcon->SetColor(Qt::transparent);
    if (Rows) Rows->SetListForItem(item, previous, next);
    slot = item.ThisPos;
    isLegend = item.IsLegend;
    emit shown();
}

void EquipDetailManager::SetCurseData(const PossItems &curses)
{
    if (Rows) Rows->SetListForCurse(curses);
}

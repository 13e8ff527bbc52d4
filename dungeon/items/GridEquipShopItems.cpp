#include "GridEquipShopItems.h"
#include "DebugHelper.h"
#include "ExMasterData.h"
#include "MainEquipShopScreen.h"
#include "TextureManager.h"
#include "UserData.h"

void GridEquipShopItems::SetEquipList(const Records<StoredEquipData> &items)
{
    RowList<RowDataEquipShopItem> rows;
    for (const auto &item : items) {
        rows.append(std::make_shared<RowDataEquipShopItem>());
        rows.last()->Item = item;
        rows.last()->idx = int(rows.size());
    }
    SetData(rows);
}

void GridEquipShopItems::OnSelectItem(RowEquipShopItem *chosen)
{
    for (const auto &object : GridRows)
        if (const auto *row = SceneObject::Get<RowEquipShopItem>(object))
            row->BtnThis->SetInteractable(row->ThisData->idx != chosen->ThisData->idx);
    Parent->OnSelectItem(chosen->ThisData->Item);
}

static QStringList IconsOfEffects(const StoredEquipData &item)
{
    QMultiMap<int, QString> byRarity;
    for (const StateRecord &state : item.States)
        if (const ExMasterData *effect = state->ThisEffect()) byRarity.insert(-effect->Rarity(), effect->DispImage());
    QStringList icons = byRarity.values();
    icons.removeDuplicates();
    return icons;
}

void RowEquipShopItem::SetVisual()
{
    if (!ThisData) return;
    TextureManager::SetSpriteImage(ImgIcon, ThisData->Item->DispImage);
    LblNumber->SetText(QString::number(ThisData->idx));
    LblPrice->SetText(QString::number(ThisData->Item->ShopPrice()));
    BtnThis->SetInteractable(ThisData->idx != 1);
    effects = IconsOfEffects(*ThisData->Item).mid(0, 3);
    affordable = UserData::EnoughSoulstone(ThisData->Item->ShopPrice());
    emit drawn();
}

void RowEquipShopItem::OnClickEvent()
{
    if (!BtnThis->IsInteractable()) return;
    DebugHelper::L("RowEquipShopItem.OnClickEvent()");
    GridRowBase::OnClickEvent();
    if (auto *list = qobject_cast<GridEquipShopItems *>(Parent)) list->OnSelectItem(this);
}

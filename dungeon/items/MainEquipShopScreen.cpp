#include "MainEquipShopScreen.h"
#include "ControllerMain.h"
#include "L.h"
#include "Label.h"
#include "StoredCharaData.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"

const Records<StoredEquipData> &MainEquipShopScreen::Items() { return Run::CurrentChara->CurrentShopItemList; }
MainEquipShopScreen::Item MainEquipShopScreen::CurrentItem(const StoredEquipData &item)
{
    return Run::CurrentChara->CharaBattler->Equips.at(item.ThisPos);
}

bool MainEquipShopScreen::IsAffordable() const { return !CurrentSelectedItem || UserData::EnoughSoulstone(Price()); }

void MainEquipShopScreen::OnEnable()
{
    if (Items().isEmpty()) return;
    Grid->SetEquipList(Items());
    OnSelectItem(Items().first());
    TextureManager::SetImage(ImgChara, L::S("WORD_IMAGE_SHOP"));
    LblBody->SetText(L::S("TEXT_EVENT_EQUIP_SHOP"));
}

void MainEquipShopScreen::OnDisable()
{
    UserData::ResetTempPayingSoulstone();
    ControllerMain::SetHeaderValue();
}

void MainEquipShopScreen::OnSelectItem(const Item &item)
{
    CurrentSelectedItem = item;
    UserData::SetTempPayingSoulstone(-item->ShopPrice());
    Before->SetData(*CurrentItem(*item));
    After->SetData(*item);
    if (LblOKBtn)
        LblOKBtn->SetText(L::S("WORD_ACCEPT") + "\n" + L::CL("-" + QString::number(item->ShopPrice()), "F00"));
    ControllerMain::SetHeaderValue();
    emit selected();
}

void MainEquipShopScreen::OnClickConfirm()
{
    const Item item = CurrentSelectedItem;
    const QString name = item->ByName.isEmpty() ? L::S("WORD_EQUIP_PARAMETER") : item->ByName;
    const QString body =
        L::S("TEXT_CONFIRM_BUY_SHOPITEM", L::S("WORD_NUMED_SOULSTONES", L::F("{0:N0}", item->ShopPrice())), name);
    AskFirst(body, [item] {
        if (ControllerMain *main = ControllerMain::Instance()) main->OnClickConfirmBuyEquip(true, item);
    });
}

void MainEquipShopScreen::OnClickCancel()
{
    if (ControllerMain *main = ControllerMain::Instance()) main->OnClickConfirmBuyEquip(false, nullptr);
}

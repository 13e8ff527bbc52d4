#include "PurchaseInGameItemManager.h"
#include "ControllerTown.h"
#include "Button.h"
#include "L.h"
#include "Label.h"
#include "LblHeaderSoulstone.h"
#include "TextureManager.h"
#include "UserData.h"

void PurchaseInGameItemManager::SetForFood() { Offer(FOOD, "FOOD", UserData::FOOD_PRICE()); }
void PurchaseInGameItemManager::SetForAmulet() { Offer(AMULET, "AMULET", UserData::AMULET_PRICE()); }

void PurchaseInGameItemManager::Offer(PurchaseItemType type, const QString &word, int cost)
{
    CurrentType = type;
    PointerArea::LetRead(LblInBtn);
    LblTitle->SetText(L::S("WORD_BTN_PURCHASE_" + word));
    TextureManager::SetSpriteImage(ImgBox, L::S("WORD_IMG_RAND_" + word));
    LblHeader->SetText(L::S("WORD_BTN_REROLL_COST", cost));
    LblInBtn->SetText(L::S("LB-Box-Buy", LblTitle->Text()));
    LblBody->SetText(L::S("TEXT_CONFIRM_BUY_" + word));
    UserData::SetTempPayingSoulstone(-cost);
    LblHeaderSoulstone::SetValues();
}

void PurchaseInGameItemManager::OnClickPurchase()
{
    ControllerTown *town = ControllerTown::Instance();
    CurrentType == AMULET ? town->OnConfirmPurchaseAmulet() : town->OnConfirmPurchaseFood();
}

void PurchaseInGameItemManager::OnClickClose() { ControllerTown::Instance()->OnClickOpenMenu(); }

void PurchaseInGameItemManager::OnDisable()
{
    UserData::ResetTempPayingSoulstone();
    if (UserData::ThisData()) LblHeaderSoulstone::SetValues();
}

#include "BoxResultScreen.h"
#include "ExMasterData.h"
#include "L.h"
#include "Label.h"
#include "SceneObject.h"
#include "SkillWords.h"
#include "StoredContractData.h"
#include "TextureManager.h"

void BoxResultScreen::SetVisual(const ExMasterData *item, const QString &title, const QString &icon)
{
    LblTitleBuyAmulet->SetText(title);
    TextureManager::SetSpriteImage(ImgAmulet, icon);
    LblNameBuyAmulet->SetText(item->DispName());
    LblCooldownBuyAmulet->SetText(L::S("WORD_NUMED_TURNS", item->Cooldown()));
    SceneObject::SetActive(LblCooldownBuyAmulet, item->Cooldown() > 0);
    QString effects = SkillWords::InBrief(*item);
    if (item->MasterType == "food") {
        const QString amount = StoredContractData::MakeByFoodMaster(item)->Amount();
        effects = L::C(item->GetFoodDesc(), amount.isEmpty() ? "" : "\n", amount);
    }
    LblBodyBuyAmulet->SetText(L::C(item->DispDesc(), "\n", effects).trimmed());
}

#include "BoxResultScreen.h"
#include "ExMasterData.h"
#include "L.h"
#include "Label.h"
#include "SceneObject.h"
#include "SkillWords.h"
#include "TextureManager.h"

void BoxResultScreen::SetVisual(const ExMasterData *item, const QString &title, const QString &icon)
{
    LblTitleBuyAmulet->SetText(title);
    TextureManager::SetSpriteImage(ImgAmulet, icon);
    LblNameBuyAmulet->SetText(item->DispName());
    LblCooldownBuyAmulet->SetText(L::S("WORD_NUMED_TURNS", item->Cooldown()));
    SceneObject::SetActive(LblCooldownBuyAmulet, item->Cooldown() > 0);
    const QString effects = item->MasterType == "food" ? item->GetFoodDesc() : SkillWords::InBrief(*item);
    LblBodyBuyAmulet->SetText(L::C(item->DispDesc(), "\n", effects).trimmed());
}

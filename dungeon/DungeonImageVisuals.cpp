#include "DungeonImageVisuals.h"
#include "L.h"
#include "Label.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "PossItems.h"
#include "S.h"
#include "SceneObject.h"
#include "TextureManager.h"

static QString Specials(const ExMasterData &dungeon)
{
    QStringList specials;
    for (const auto &[key, amount] : dungeon.AllDungeonValue())
        if (const QString text = L::S("Desc-" + key); !text.isEmpty() && !specials.contains(text))
            specials.append(text);
    return specials.isEmpty() ? "" : L::CL(specials.join(", "), "9FF");
}

void DungeonImageVisuals::SetVisual(const ExMasterData *dungeon)
{
    if (!CanDo || !dungeon) return;
    LblName->SetText(dungeon->DispName());
    LblBody->SetText(L::S("MasterDetail-" + dungeon->ID)
                     + S::F("\n{1} {0}\n", dungeon->ScoreMax(), L::S("WORD_MAX_SCORE")) + Specials(*dungeon));
    ImgBody->SetBlank();
    TextureManager::SetImage(ImgBody, dungeon->ArmorIcon());
    LblTips->SetText(L::S(MasterQuery::GetRandomPick(Masters::Values.TipsLangKeys)));
    SceneObject::SetActive(Object(), true);
    CanDo = false;
}

void DungeonImageVisuals::CloseWindow()
{
    SceneObject::SetActive(Object(), false);
    CanDo = true;
}

#include "TownSeasonScreen.h"
#include "DateTimeEx.h"
#include "GOHelper.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "Tell.h"
#include "Template.h"

void TownSeasonScreen::OnEnable()
{
    const ExMasterData *season = MasterQuery::CurrentSeasonEvent();
    if (!season || season->IsActiveNow()) return;
    TellText(L::S("DC-Alt-SeasonNotStart", season->DispName(), DateTimeEx::ToS(season->EnableSpan()->ThisSpanFrom())));
}

void TownSeasonScreen::ShowBanner(const QString &prefab)
{
    AssetBundleManager::GetAsset<QQmlComponent *>(prefab.section('.', 0, 0), prefab.section('.', -1),
        [place = PlaceForSeasonPrefab](bool loaded, QQmlComponent *banner) {
            if (!loaded || !place) return;
            GOHelper::RemoveAllChildren(place);
            Template::Create(banner, place);
        });
}

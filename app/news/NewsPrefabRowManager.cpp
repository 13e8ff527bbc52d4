/*
 * Each operation resolves its own text keys and hands over to the link, share, message or page
 * service. The ways into the town pass a handler to ControllerTown::Visit, whose result tells
 * whether to go on.
 */
#include "NewsPrefabRowManager.h"
#include "ControllerTown.h"
#include "L.h"
#include "Links.h"
#include "PrefabDialogManager.h"
#include "Tell.h"
#include "UserData.h"
#include "WebHelper.h"

void NewsPrefabRowManager::OpenURL()
{
    const QString url = L::S(URLLang), title = URLTitleLang.isEmpty() ? "" : L::S(URLTitleLang);
    // This way opens the page at once and counts no mission.
    if (!CheckOpenURL) return DoOpenURL(url);
    // The key is copied, so the action doesn't depend on this row still existing when the player
    // answers. The profile is tested at that moment too.
    Links::Ask(title, url, [mission = AchievedMissionKeyCode] {
        if (!mission.isEmpty() && UserData::ThisData()) UserData::AddMissionsValue(mission, 1);
    });
}

void NewsPrefabRowManager::DoOpenURL(const QString &target) { WebHelper::OpenURL(target); }
void NewsPrefabRowManager::Tweet() { WebHelper::ShareIntentCommon(TweetLang.isEmpty() ? TweetBody : L::S(TweetLang)); }
void NewsPrefabRowManager::OpenDialog() { TellByKey(DialogLang); }
void NewsPrefabRowManager::OpenPrefabDialog() { PrefabDialogManager::OpenDialog(L::S(DialogLang)); }

void NewsPrefabRowManager::OpenSeasonEvent() { ControllerTown::Visit(&ControllerTown::OnClickSeasonEvent); }
void NewsPrefabRowManager::OpenLab() { ControllerTown::Visit(&ControllerTown::OnClickLab); }
void NewsPrefabRowManager::OpenItemShop() { ControllerTown::Visit(&ControllerTown::OnClickOpenShopMain); }
void NewsPrefabRowManager::OpenMission() { ControllerTown::Visit(&ControllerTown::OnClickOpenMissionDaily); }
void NewsPrefabRowManager::OpenSeasonShop() { ControllerTown::Visit(&ControllerTown::OnClickOpenShopSeason); }

void NewsPrefabRowManager::CloseAllDialogs()
{
    // The page is closed only if the visit to the town succeeded.
    if (!ControllerTown::Visit(&ControllerTown::CloseGrandMenu)) return;
    if (PrefabDialogManager *page = PrefabDialogManager::Instance()) page->CloseDialog();
}

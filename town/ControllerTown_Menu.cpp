#include "AppSettingManager.h"
#include "AudioManager.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "FadeManager.h"
#include "L.h"
#include "Links.h"
#include "LoadUserManager3.h"
#include "LoadingManager.h"
#include "Machine.h"
#include "NewsRollManager.h"
#include "OptionDialogManager.h"
#include "PSaveDataMgr.h"
#include "SSS.h"
#include "ServerTimeManager.h"
#include "Tell.h"
#include "ToastManager.h"
#include "UserData.h"
#include "WebHelper.h"

void ControllerTown::OpenGrandMenu()
{
    if (!AppSettingManager::S()->IsOpened(DeployManager::CurrentGameVersionNumber(), ServerTimeManager::Now()))
        return DeployManager::CloseForNotPlayable(L::S("TEXT_ERROR_NEW_VERSION"));
    SceneObject::SetActive(GOGrandMenu, true);
}

void ControllerTown::CloseGrandMenu() { SceneObject::SetActive(GOGrandMenu, false); }

void ControllerTown::OpenNewsList()
{
    CloseGrandMenu();
    if (NewsRoll) NewsRoll->OnClickOpenList();
}

void ControllerTown::OpenOption() { OptionDialogManager::OpenDialog(); }
void ControllerTown::OnChangeBGMVolume(float value) { AudioManager::SetBGMVolume(value); }
void ControllerTown::OnChangeSEVolume(float value) { AudioManager::SetSEVolume(value); }
void ControllerTown::OnClickBugReport() { TellByKey("DC-Alt-BugReportFromHeader"); }
void ControllerTown::OpenOfficialWiki() { WebHelper::OpenURL(L::S("URL_WIKI")); }
void ControllerTown::OpenOfficialChat() { WebHelper::OpenURL(L::S("URL_BBS")); }

void ControllerTown::OnClickOpenShortStory()
{
    const QString url = DeployManager::Values.URLDirectShortStory;
    Links::Ask(L::S("WORD_SHORT_STORY"), url, [] { UserData::AddMissionsValue("OpenShortStory", 1); });
}

// ---- saving and leaving

void ControllerTown::OnClickSave()
{
    const DateTime now = ServerTimeManager::Now();
    if (CanSave > now) return ToastManager::AddBody(L::S("TEXT_ALERT_DATA_MOVE_DELAY"));
    CanSave = now.AddSeconds(10);
    LoadUserManager3::DoSafeSave();
}

void ControllerTown::OnClickSaveDataMgr()
{
    if (PSaveDataMgr *screen = PSaveDataMgr::Instance()) screen->SetVisual();
}

static void Leave(bool isSaved)
{
    if (SSS::S()->HasGivenWay()) return;  // its message is still to be read
    LoadingManager::CloseLoading();
    if (!isSaved) return TellByKey("TEXT_ERROR_SAVE_USER_DATA");
    FadeManager::OpenFade(1, Qt::black, [] { Machine::I().Quit(0); });
}

// Without a copy in the cloud the player may go, without one on this device what was just won would be lost.
void ControllerTown::OnClickExitGame()
{
    LoadingManager::OpenLoading("");
    UserData::SetCanServerSaveTime(-1);
    UserData::SaveServerAll([](bool isSaved) { isSaved ? Leave(true) : UserData::SaveDataImmediately(Leave); });
}

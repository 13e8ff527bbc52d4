#include "FreshMachine.h"
#include "AssetBundleManager.h"
#include "AudioManager.h"
#include "BadContent.h"
#include "BanCheckService.h"
#include "BrackwellInitializer.h"
#include "ChatDialogs.h"
#include "CommonItemDetailDialog.h"
#include "ConfirmManager.h"
#include "ControllerInit.h"
#include "ControllerMain.h"
#include "ControllerTown.h"
#include "DUVManager.h"
#include "DebugHelper.h"
#include "DeployManager.h"
#include "DialogManager.h"
#include "EmergeData.h"
#include "Frame.h"
#include "GamesPlatform.h"
#include "Http.h"
#include "InputTextConfirmManager.h"
#include "JobInformationDialog.h"
#include "LblClock.h"
#include "Machine.h"
#include "NewHeaderScreen.h"
#include "NewsDataManager.h"
#include "PlatformLoginManager.h"
#include "PrefabDialogManager.h"
#include "Preferences.h"
#include "Random.h"
#include "RankingManager.h"
#include "ReceiveDialogManager.h"
#include "RemoteConfigManager.h"
#include "Run.h"
#include "ServerTimeManager.h"
#include "StateMachine.h"
#include "S.h"
#include "SSS.h"
#include "Syndicate2Service.h"
#include "TermStore.h"
#include "ToastManager.h"
#include "TownJailDetailScreen.h"
#include "TownNewLabManager.h"
#include "UserData.h"
#include "UserReport.h"
#include "VideoAdsPlatform.h"
#include "WebHelper.h"

void FreshMachine::ForgetTheGame()
{
    Http::Reset();

    // ---- foundation
    TermStore::I().Reset();
    AssetBundleManager::Reset();
    S::SetBadWords("");
    DebugHelper::CanUse = false;
    ConfirmManager::OnEndDialog = {};
    DialogManager::OnEndDialog = {};
    InputTextConfirmManager::OnEditDialog = {};
    PrefabDialogManager::OnEndDialog = {};
    ReceiveDialogManager::OnEnd = {};
    ToastManager::BodyStock.clear();
    ToastManager::AutoClose = -1;
    AudioManager::RecentPlayedSE.clear();

    // ---- the profile
    UserData::CanSave = UserData::PreparedForSave = UserData::SaveFailed = UserData::IsNewAccount = false;
    UserData::TempPayingSoulstone = 0;
    UserData::UnreadWhisper = 0;
    UserData::DebugNextPlayerBattleMode = UserData::DebugNextEnemyBattleMode = {};

    // ---- the run
    BadContent::Forget();
    Run::CurrentChara.reset();
    Run::InTown = false;
    Run::LastAttacker.reset();
    Run::TempSelectedSkill.reset();
    Run::ContinuousTurn = 0;
    Run::GainAchiveCount = 1;
    Run::LastCause = "";
    Run::IsTestRunner = Run::WaitOperation = false;
    Run::BattleFailed.RemoveAllListeners();
    ControllerMain::KeptDialogs.clear();
    ControllerMain::OpeningMenu = false;
    CommonItemDetailDialog::SelectedItem.reset();

    // ---- the town
    ControllerTown::AlertNoPlatform = ControllerTown::AutoOpenVersusHome = TownNewLabManager::NeedSort = false;
    JobInformationDialog::SelectedVisual = TownJailDetailScreen::LastOpened = RankingManager::SelectedListKey = "";

    // ---- online
    ServerTimeManager::Reset();
    RemoteConfigManager::SetS(std::make_shared<BWRemoteConfigService>());
    BanCheckService::I() = {};
    Syndicate2Service::I() = {};
    DUVManager::S()->IsLogin = DUVManager::S()->IsLockedOut = DUVManager::S()->IsSilent = false;
    PlatformLoginManager::ConnectTried = false;
    WebHelper::CurrentReport.reset();
    ChatDialogs::Unsent.clear();

    // ---- the program
    SSS::SetS({});  // its data folder is free again
    Preferences::CanWrite = {};
    DeployManager::Reset();
    EmergeData::I() = {};
    ControllerInit::UseLangSelector = false;
    NewHeaderScreen::NoticeVer = NewHeaderScreen::NoticeHot = NewHeaderScreen::NoticeWeb = false;
    NewHeaderScreen::IsSocial = false;
    LblClock::Unsent.clear();
    NewsDataManager::StockedNewsList.clear();
}

// What a case may have told the program's options and the stand-ins of the platform.
static void ForgetSwitches()
{
    BrackwellInitializer::UseAutoTest = false;
    BrackwellInitializer::ForceErrorCode = "";
    StateMachine::OnEntered = {};
    GamesPlatform::Reset();
    VideoAdsPlatform::Reset();
    ReportService::Fails = false;
}

void FreshMachine::OnTestStart(const testing::TestInfo &)
{
    data = std::make_unique<QTemporaryDir>();
    Utc = FirstUtc;
    Machine::Reset();
    Machine &machine = Machine::I();
    machine.Data = data->path();
    machine.UtcNow = [] { return Utc.load(); };
    machine.UtcOffset = [] { return 0; };
    machine.Language = [] { return "English"; };
    machine.Reachable = [] { return true; };
    machine.Headless = true;
    Preferences::Reload();
    ForgetSwitches();
    ForgetTheGame();
    Frame::I().Reset();
    Random::Reset();
    Random::Seed(GTEST_FLAG_GET(random_seed) ? testing::UnitTest::GetInstance()->random_seed() : 1);
}

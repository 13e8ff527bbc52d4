#pragma once
#include "AttachVisualText.h"
#include "Frame.h"
#include "Label.h"
#include "NewsPrefabRowManager.h"
#include "NewsRollManager.h"
#include "PanelRotater.h"
#include "Singleton.h"
#include "StateMachine.h"

// The title: its start button, the steps from there to the town (graph "title"), and a menu of extras. A step that
// fails shows its code and a way on; once that is read, the start button works again and finished steps aren't
// repeated.
class ControllerTitle : public Behaviour, public Singleton<ControllerTitle> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString txtForceLoad MEMBER TxtForceLoad)

public:
    using Behaviour::Behaviour;
    enum Panel { TitleItself, Prologue, Credits };
    Q_ENUM(Panel)

    static constexpr auto PLAYER_PREFS_LAST_ONLINE_VERSION =
        "LastOnlineVersion";  // the newest that passed the online checks
    static constexpr int PLAYER_PREFS_LAST_ONLINE_VERSION_RECENT_VALUE = 10400;

    WIRED(StateMachine, thisFsm, ThisFsm);
    WIRED(PanelRotater, rotater, Rotater);  // title, prologue, credits
    WIRED(Label, lblBeta, LblBeta);
    WIRED(AttachVisualText, lblBtnStartGame, LblBtnStartGame);
    WIRED(NewsRollManager, news, News);
    WIRED(NewsPrefabRowManager, btnSup, BtnSup);            // the link to the support
    QString TxtForceLoad;                                   // set: no daily backup before the town
    WIRED(QQuickItem, goHiddenReporter, GOHiddenReporter);  // the log, for developers who know how to call it
    // The window on the prologue, and the prologue in it
    WIRED(QQuickItem, mskPrologue, MskPrologue);
    WIRED(QQuickItem, lblPrologue, LblPrologue);
    WIRED(QQuickItem, gmoSpecialThanks, GMOSpecialThanks);

    bool FinishLoadServerData = false, FinishLoadServerTime = false, FinishLoadAssetBundles = false,
         FinishLoadMaster = false, FinishLoadLang = false, FinishLoadUser = false, FinishLoadAds = false,
         FinishLoadNews = false, FinishLoadPurchase = false;
    bool IsPurchaseErrorTold = false;  // should the service fail again, the game goes on without it
    Frame::Handle OnTimeoutProc = 0;   // from the start button to the town
    bool OutputTest = false;           // errors show what developers need
    QString StartPhase;                // the last one that the scene's start reached

    void SendEventDoneFSM();
    void SendEventFailedFSM();
    void SendEventConfirmredFSM();
    void LoadError(const QString &code, const QString &body);
    void SetDefaultLang();  // lets the player choose, then the title opens anew

    Q_INVOKABLE void OnClickGameStart();
    Q_INVOKABLE void DoEnableTitleDebug();
    static void HandleAdClosed() {}  // the title shows no ads

    // ---- the steps
    Q_INVOKABLE void Rest();  // until the start button is pressed
    Q_INVOKABLE void LoadServerData();
    Q_INVOKABLE void CheckEULA();
    Q_INVOKABLE void LoadServerTime();
    Q_INVOKABLE void CheckServerMaintenance();
    Q_INVOKABLE void LoadCheckPlayable();
    Q_INVOKABLE void LoadAssetBundles();
    Q_INVOKABLE void LoadMaster();
    Q_INVOKABLE void LoadLang();
    Q_INVOKABLE void CheckMasterData() { SendEventDoneFSM(); }
    Q_INVOKABLE void ConnectPlatform();
    Q_INVOKABLE void CheckPlatformAndGUID() { SendEventDoneFSM(); }
    Q_INVOKABLE void LoadGift();
    Q_INVOKABLE void SetLoadedMasterStatus() { SendEventDoneFSM(); }
    Q_INVOKABLE void LoadDiscountInfo();
    Q_INVOKABLE void LoadUserData();
    Q_INVOKABLE void UploadConnectionInfo();
    Q_INVOKABLE void LoadTempPurchase();
    Q_INVOKABLE void SaveCurrentBeforeStart();
    Q_INVOKABLE void LoadNewsList();
    Q_INVOKABLE void PrepareAds();
    Q_INVOKABLE void CheckBanned();
    Q_INVOKABLE void LoadSyndicate();
    Q_INVOKABLE void FinishAllLoading();

    // ---- the menu and the small buttons
    Q_INVOKABLE void OnClickOpenMenu();
    Q_INVOKABLE void OpenPrologue();
    Q_INVOKABLE void ClosePrologue();
    Q_INVOKABLE void OpenSpecialThanks();
    Q_INVOKABLE void CloseSpecialThanks();
    Q_INVOKABLE void OnClickAboutOffline();
    Q_INVOKABLE void OnClickDeleteCache();
    Q_INVOKABLE void OnClickSaveDataMgr();
    Q_INVOKABLE void OnClickConfigure();
    Q_INVOKABLE void OnClickUserID() {}

protected:
    void OnStart() override;
    void OnUpdate() override;
    void OnDestroy() override { StopTimeout(); }

private:
    using Action = std::function<void()>;
    void Prepare();
    static void ShowReporter();
    void Proceed();
    void OnNotEndTitle();
    void StartTimeout();
    void StopTimeout();
    // Asks at once and then so many times more, some seconds apart.
    void WaitFor(const std::function<bool()> &isReady, int tries, double seconds, const Action &onReady,
        const char *code, const char *body);
    void LoadAssetsOnline();
    void LoadAssetsOffline();
    void OnMenu(bool chosen, const QString &key);
};

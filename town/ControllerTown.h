#pragma once
#include "DateTime.h"
#include "LoadIconByAssetBundle.h"
#include "PanelRotater.h"
#include "ReceiveDialogManager.h"
#include "Singleton.h"
#include "StateMachine.h"
#include "Widgets.h"

class CharaAnalyticsListManager;
class CharaCreationManager;
class DictListManager;
class ExMasterData;
class NewsRollManager;
class RankingManager;
class SelectCharaListManager;
class PurchaseInGameItemManager;
class TownMissionManager;
struct StoredCharaData;
Q_MOC_INCLUDE("NewsRollManager.h")
Q_MOC_INCLUDE("SelectCharaListManager.h")

// The town between two runs: what happens when the player arrives (the graph "town" calls the steps), the panels, the
// menu, and the hand-over of an adventurer to the dungeon.
class ControllerTown : public Behaviour, public Singleton<ControllerTown> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;

    // Numbers of the panels.
    enum PANEL {
        HOME = 0,
        HUNT,
        SOULSTONES,
        UNION,
        CREATION,
        ENCYCLOPEDIA,
        RANKINGS,
        SEASON = 8,
        LAB,
        ADVENTURE_LOG,
        VERSUS,
        VERSUS_HOME,
        SHOP,
        STATISTICS,
        LEAGUE,
        JAIL,
        CONTRACTS
    };
    Q_ENUM(PANEL)
    enum SCREEN { MAIN, BOX };  // the panels of hunt and union also hold the purchase of a box and its result
    Q_ENUM(SCREEN)

    WIRED(StateMachine, thisFsm, ThisFsm);
    WIRED(PanelRotater, rotater, Rotater);
    WIRED_LIST(LoadIconByAssetBundle, iconsSet, IconsSet);
    WIRED(SelectCharaListManager, charaList, CharaList);  // the roster
    WIRED(Label, lblBestScore, LblBestScore);
    WIRED(Button, btnAds, BtnAds);  // offers the video
    WIRED(Button, btnSeasonEvent, BtnSeasonEvent);
    WIRED(Button, btnCurrentLeague, BtnCurrentLeague);
    WIRED(QQuickItem, goGiftsHint, GOGiftsHint);  // leads a new player to the gift box
    WIRED(QQuickItem, goGrandMenu, GOGrandMenu);  // the menu
    WIRED(QQuickItem, tfGrandMenu, TFGrandMenu);  // its buttons
    WIRED(NewsRollManager, newsRoll, NewsRoll);
    WIRED(ReceiveDialogManager, receiveDlg, ReceiveDlg);
    WIRED(Picture, imgIconUnion, ImgIconUnion);
    WIRED(Picture, imgIconUnionMenu, ImgIconUnionMenu);
    DateTime CanSave;                            // no save by hand before, in Japan time
    static inline bool AlertNoPlatform = false;  // the notice of playing offline was shown in this run

    using Handler = void (ControllerTown::*)();
    static bool Visit(Handler handler);  // for what also shows in other scenes: there nothing happens, and it says no

    // ---- steps of arriving; each answers DONE, at once or when its dialogs are closed

    void SendEventDoneFSM() { ThisFsm->Send("DONE"); }
    Q_INVOKABLE void StepStartTown();
    Q_INVOKABLE void StepCheckMaintenance();
    Q_INVOKABLE void StepPrepareTownScreen();
    Q_INVOKABLE void StepSeasonPanel();
    Q_INVOKABLE void StepNewsList() { SendEventDoneFSM(); }
    Q_INVOKABLE void StepDoBackup();
    Q_INVOKABLE void StepCheckAddMission();
    Q_INVOKABLE void StepRecommendPurchase();
    Q_INVOKABLE void StepShowNewsPrefab();
    Q_INVOKABLE void StepAnyMessage();
    Q_INVOKABLE void StepSaveAll();
    Q_INVOKABLE void StepRecommendOtherGames();
    Q_INVOKABLE void StepCheckWebClosing() { SendEventDoneFSM(); }
    Q_INVOKABLE void TellClosedFights();

    // ---- the start of a run

    void OnClickSelectChara(const std::shared_ptr<StoredCharaData> &chara);  // the only way into the dungeon

    // ---- panels

    void OpenSelectChara();              // the home panel, at once
    Q_INVOKABLE void OnClickOpenMenu();  // home, from panels that show a price
    Q_INVOKABLE void OpenMenu();
    Q_INVOKABLE void CloseAnyMenu();  // the same for those that change the profile
    Q_INVOKABLE void OnClickLab();
    Q_INVOKABLE void OnClickJail();
    Q_INVOKABLE void OnClickContractRoom();
    Q_INVOKABLE void OnClickHuntScreen();
    Q_INVOKABLE void OnClickOpenUnion();
    void SetUnion();  // shows the player's emblem
    Q_INVOKABLE void OpenAdventureLog();

    // The behaviour of a type on a panel, which is made for it when it was never open.
    template<class T> T *OnPanel(PANEL panel, SCREEN screen = MAIN) const
    {
        auto *place = qobject_cast<OnDemand *>(Rotater->Panel(panel, screen));
        return place ? place->Get<T>() : nullptr;
    }

    // ---- new adventurers

    CharaCreationManager *Creation() const;
    Q_INVOKABLE void OnClickOpenCharaCreation();

    // ---- missions, shops and boxes

    Q_INVOKABLE void OnClickOpenMissionDaily();  // all that can be done now
    Q_INVOKABLE void OnClickOpenMissionSeason();
    Q_INVOKABLE void OnClickOpenMissionTag(const QString &tag);
    Q_INVOKABLE void OnClickOpenTotalRewardsSeason();  // online it also counts the points gained so far
    Q_INVOKABLE void OnClickOpenShopMain();            // asks which
    Q_INVOKABLE void OnClickOpenShopAll();
    Q_INVOKABLE void OnClickOpenShopSeason();  // nothing while it has no offers
    Q_INVOKABLE void OnClickOpenShopLeague() { OpenShop("League"); }
    Q_INVOKABLE void OnClickOpenShopFoD() { OpenShop("FoD"); }
    Q_INVOKABLE void OnClickOpenShopDriedLeaf() { OpenShop("DriedLeaf"); }
    Q_INVOKABLE void OnClickOpenShopDarkStudy() { OpenShop("DarkStudy"); }
    Q_INVOKABLE void OnClickOpenShopHighLevel() { OpenShop("HighLevel"); }
    Q_INVOKABLE void OnClickOpenShopGoldShard() { OpenShop("GoldShard"); }
    Q_INVOKABLE void OnClickOpenShopSoulstone() { OpenShop("Soulstone"); }
    Q_INVOKABLE void OnClickOpenShopPartsBargain();
    Q_INVOKABLE void OnClickOpenPurchaseHistory();
    Q_INVOKABLE void OnClickOpenPurchaseAmulet();
    Q_INVOKABLE void OnClickOpenPurchaseFood();
    Q_INVOKABLE void OnClickBackToPurchaseInGameItem();  // another box of the same kind
    void OnConfirmPurchaseAmulet();
    void OnConfirmPurchaseFood();
    TownMissionManager *MissionManager() const;
    PurchaseInGameItemManager *BuyInGameManager() const;

    // ---- the encyclopedia and the statistics

    DictListManager *ListDicts() const;
    Q_INVOKABLE void OpenAchive();  // the encyclopedia's panel; its catalogues open over it
    Q_INVOKABLE void OnClickOpenSkillDict();
    Q_INVOKABLE void OnClickOpenFoodDict();
    Q_INVOKABLE void OnClickOpenEnemyDict();
    Q_INVOKABLE void OpenDictJobList();
    Q_INVOKABLE void OpenDictJobSkinList();
    Q_INVOKABLE void OpenDictLegend();
    CharaAnalyticsListManager *Statics() const;
    Q_INVOKABLE void OnClickOpenAnalytics();

    // ---- rankings

    Q_INVOKABLE void OnClickOpenRanking();
    void OpenRankingLeague();
    void OpenRanking();  // loads the total ranking, whatever panel shows
    static void OnOpeningVersusRanking();
    Q_INVOKABLE void OnClickOpenTotalRankingSeason();

    // ---- season, league and versus

    static inline bool AutoOpenVersusHome = false;  // the player comes from the result of a match
    Q_INVOKABLE void OnClickSeasonEvent();
    Q_INVOKABLE void OnClickOpenSeasonEventDetail();
    Q_INVOKABLE void OnClickLeague();
    Q_INVOKABLE void OpenVersus();
    Q_INVOKABLE void OpenVersusHome();

    // ---- soulstones

    Q_INVOKABLE void OnClickOpenPurchaseStone();

    // ---- the menu

    Q_INVOKABLE void OpenGrandMenu();
    Q_INVOKABLE void CloseGrandMenu();
    Q_INVOKABLE void OpenNewsList();
    Q_INVOKABLE void OnClickOpenRecentNews() {}
    Q_INVOKABLE void OpenOption();
    Q_INVOKABLE void OnChangeBGMVolume(float value);
    Q_INVOKABLE void OnChangeSEVolume(float value);
    Q_INVOKABLE void OnClickBugReport();
    Q_INVOKABLE void OpenOfficialWiki();
    Q_INVOKABLE void OpenOfficialChat();
    Q_INVOKABLE void OnClickOpenShortStory();
    Q_INVOKABLE void OnClickSave();
    Q_INVOKABLE void OnClickSaveDataMgr();
    Q_INVOKABLE void OnClickExitGame();  // after a save

    // ---- the bonus chest and gifts

    static bool IsVisibleAds();  // a video can be watched again
    void SetVisibleAds();
    Q_INVOKABLE void OnClickBonusChest();  // for a ticket, else for golden shards
    Q_INVOKABLE void OnClickAds();         // for watching a video
    void HoldToasts();                     // until the page or message that opens now has been read
    void SetGiftsHint();                   // after the first runs, until the box was opened
    Q_INVOKABLE void OpenGiftBox();        // with the rewards of finished missions
    Q_INVOKABLE void OnClickGiftCode();

    // ---- what was received; nothing outside the town

    static void OnOpenReceiveItem(const ExMasterData *reward, bool UseAnimation, const Action &OnEnd, int n);
    static void OnOpenReceiveItem(
        const QString &body, const QString &image, bool UseAnimation, const Action &OnEnd, int n);

protected:
    void OnWake() override;
    void OnDestroy() override;
    void OnPaused(bool paused) override;  // notifications call the player back

private:
    void FadeTo(PANEL panel, const Action &atBlack = {}, SCREEN screen = MAIN);
    void AddMenuButton(const QString &prefab);
    void SendClearRate();
    void FadeToRanking(const std::function<void(RankingManager &)> &open);  // while the rankings are open
    void ShowPage(const QString &name, const Action &OnClosed);
    static Routine AwaitPage(Action OnClosed);
    void Offer(const QString &body, const QString &ok, const QString &cancel, const Action &OnYes);
    void DoCheckAutoTest();
    void DoOpenBonusChest(const Action &Pay);
    void FinishPrize();
    void OpenShopChecker(const Action &fill);
    void OpenShop(const QString &category);
    void OpenBox(const ExMasterData *item, const QString &title, const QString &icon);
    bool boxIsOpening = false;  // paid, and its result not yet shown
};

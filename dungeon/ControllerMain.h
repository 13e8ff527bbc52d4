#pragma once
#include "BattleHeaderManager.h"
#include "BattleManager.h"
#include "ControllerMainMeetingChara.h"
#include "DungeonImageVisuals.h"
#include "EquipDetailManager.h"
#include "PanelRotater.h"
#include "Picture.h"
#include "RoomProgressManager.h"
#include "Run.h"
#include "SkillVisualManager.h"
#include "StringSet.h"

struct GiftData;
struct StoredEquipData;

// The dungeon scene: the run being played (its statics are those of Run) and the panels on which it is played. What a
// room holds is a queue of events; the newest one is opened by its kind, and its answer ends it. One .cpp for each
// topic.
class ControllerMain : public Behaviour, public Singleton<ControllerMain>, public Run {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;

    enum Panel {
        PANEL_BATTLE = 0,
        PANEL_EVENT = 1,
        PANEL_ROOMS = 2,
        PANEL_EQUIP = 3,
        PANEL_SPARE_1 = 4,
        PANEL_SPARE_2 = 5,
        PANEL_SKILL = 6,
        PANEL_GAINED = 7,
        PANEL_GAMEOVER = 8,
        PANEL_CONQUEST = 9,
        PANEL_DISASTER = 10,
        PANEL_PROPHET = 12,
        PANEL_VERSUS = 13,
        PANEL_SHOP = 15,
        PANEL_CORPSE = 17,
    };
    Q_ENUM(Panel)

    static inline StringSet KeptDialogs;     // texts that the room choice shows, one after another
    static inline bool OpeningMenu = false;  // the menu was asked for out of turn

    WIRED(PanelRotater, rotater, Rotater);
    WIRED(BattleManager, battle, Battle);
    WIRED(BattleHeaderManager, battleHeader, BattleHeader);
    WIRED(RoomProgressManager, roomProgress, RoomProgress);
    WIRED(ControllerMainMeetingChara, meeting, Meeting);
    WIRED(QQuickItem, goMenu, GOMenu);

    static bool CanOperate();                     // the player may act in the machine's current state
    static void SetCanOperate(bool) {}            // that state alone decides
    static bool IsVersusMode() { return false; }  // versus is a dungeon like the others
    static void SetVersusPrepare(const StoredBattlerData *) {}

    // Tuning values.
    static int STORE_PURCHASE_COST();
    static int STORE_PURCHASE_COST_LOW();
    static int STORE_FORGE_COST();
    static int STORE_FORGE_COST_LOW();
    static int STORE_REROLL_COST();
    static int STORE_REROLL_COST_LOW();
    static int BATTLE_LOG_MAX_NUM();

    // What the room's newest event offers; none without one.
    static std::shared_ptr<StoredEquipData> ChangingEquip();
    static void SetChangingEquip(const std::shared_ptr<StoredEquipData> &item);
    static ExMasterData *ChangingEquipJob();
    static void SetChangingEquipJob(const ExMasterData *job);

    // ---- the scene

    void OnOpeningMain();
    void PlayDungeonBGM();
    static bool UsesDarkDungeon();  // the second form of its music and picture
    static void SetHeaderValue();
    void OpenSelectRoom();
    void OpenKeptDialogs();
    static void OpenRoomStateDialog(const StoredRoomData &room, const QString &more = "");

    // ---- the menu (_Menu)

    Q_INVOKABLE void OpenGlobalMenu();
    Q_INVOKABLE void SwitchGlobalMenu();
    Q_INVOKABLE void CloseGlobalMenu();
    Q_INVOKABLE void OpenOption();
    Q_INVOKABLE void OnClickBugReports();
    Q_INVOKABLE void OnClickAboutMissionEquip();
    Q_INVOKABLE void OnClickAboutMissionSkill();
    Q_INVOKABLE void OnClickSupport() {}
    Q_INVOKABLE void OnClickMenuBtn();  // the adventurer in detail; from a panel without a screen, back to the event
    Q_INVOKABLE void OpenCharaMenu();
    Q_INVOKABLE void SwitchPermanentParam();  // equipment, lasting effects, all effects, burdens
    void SetCharaInfoParamSet();
    Q_INVOKABLE void OpenSkillList();
    Q_INVOKABLE void OnClickCloseCharaInfo();
    Q_INVOKABLE void OnClickParameterDetails();
    void OpenParameterDetail();
    Q_INVOKABLE void OnClickShareResult();
    Q_INVOKABLE void OnClickReportLastOppoenent();  // another player's adventurer

    // ---- quick looks while a run goes on (_Looks)

    Q_INVOKABLE void OpenMissionList();
    Q_INVOKABLE void OpenCharaSubMissionList();  // the adventurer's own requests
    Q_INVOKABLE void OpenBattleLog();
    Q_INVOKABLE void CloseBattleLog() {}          // its list closes by itself
    Q_INVOKABLE void OnClickOpenDetention();      // the corpses in the holding cell
    Q_INVOKABLE void OnClickParamEasyViewForP();  // the current states of the adventurer
    Q_INVOKABLE void OnClickParamEasyViewForE();  // of the enemy
    static void DoParamEasyView(const StoredBattlerData *fighter);
    static void OnClickSkillIcon(bool tapped, RowDataBase *row);

    // ---- what the room holds: each kind of event has its opener (_Events)

    void OpenCurrentEvent();
    void OpenCurrentEvent_Battle();
    void OpenCurrentEvent_Boss();
    void OpenCurrentEvent_Conquest();
    void OpenCurrentEvent_Battle_by_master();
    void OpenCurrentEvent_Battle_prophet();
    void OpenCurrentEvent_Dungeon_boss_battle();
    void OpenCurrentEvent_Roamer();
    void OpenCurrentEvent_Opened_player_corpse();
    void OpenCurrentEvent_Gain_item();
    void OpenCurrentEvent_Opened_conquest();
    void OpenCurrentEvent_Opened_disaster();
    void OpenCurrentEvent_After_prophet();
    void OpenCurrentEvent_Prophet();
    void OpenCurrentEvent_Dungeon_boss();
    void OpenCurrentEvent_Dungeon_boss100();
    void OpenCurrentEvent_Dungeon_boss_after();
    void OpenCurrentEvent_Dungeon_boss_100_after();
    void OpenCurrentEvent_Register_versus();
    void OpenCurrentEvent_Hall_of_fame();
    void OpenCurrentEvent_Revive();
    void OpenCurrentEvent_Event();  // (_EventScenes)
    void OpenCurrentEvent_Event_by_master();
    void OpenCurrentEvent_Spread_curse();  // (_Burdens)
    void OpenCurrentEvent_Spread_curse_result();
    void OpenCurrentEvent_Event_forge();  // (_Workshop)
    void OpenCurrentEvent_Event_refine();
    void OpenCurrentEvent_Event_learn_skill();
    void OpenCurrentEvent_Event_skill_mod();
    void OpenCurrentEvent_Equip_shop();
    void OpenCurrentEvent_Corpse();  // (_Corpses)
    void OpenCurrentEvent_Corpse_equip();
    void OpenCurrentEvent_Corpse_skill();
    void OpenCurrentEvent_Corpse_legend();
    void OpenCurrentEvent_Corpse_Change_equip();
    void OpenCurrentEvent_Corpse_Pick_other_equip();
    void OpenCurrentEvent_Corpse_Change_skill();
    void OpenCurrentEvent_Corpse_Change_campitem();
    void OpenCurrentEvent_Corpse_Skill_mod();
    static int RandomRoomEventTypeForCorpse();
    static std::shared_ptr<StoredBattlerData>
    RandomCreatedCharaBattler();  // a wanderer made up on the spot; raises without a job

    // ---- a picture, a text and one or two answers (_Confirmable); the answers of each kind (_Answers)

    void SetConfirmableEventScene(const QString &img, const QString &body, const QString &btn1, const QString &btn2);
    Q_INVOKABLE void OnClickConfirmableEvent(
        bool result);  // the first button says no, the second yes; a single one is the first
    void OnClickNewConfirmableEvent(bool result);  // of an event scene
    void OnClickConfirmableEvent_Spread_curse(bool result);
    void OnClickConfirmableEvent_Roamer(bool);
    void OnClickConfirmableEvent_Opened_player_corpse(bool result);
    void OnClickConfirmableEvent_Defeat(bool);
    void OnClickConfirmableEvent_Prophet(bool);
    void OnClickConfirmableEvent_Dungeon_boss(bool);
    void OnClickConfirmableEvent_Dungeon_boss_100(bool);
    void OnClickConfirmableEvent_Hall_of_fame(bool result);
    void OnClickConfirmableEvent_Register_versus(bool result);
    void OnClickConfirmableEvent_Revive(bool);
    static QList<std::shared_ptr<GiftData>> GetHallOfFameRewards();

    // ---- classic events: the finds of the old vaults, known by their number (_Classic)

    void OpenCurrentEvent_Classic();
    void OpenCurrentEvent_Mimic();
    void OpenCurrentEvent_Job_battle_dragoon();
    void OpenAmbush(const QString &enemyID);
    void OnClickConfirmableEvent_Old_HEAL(bool result);
    void OnClickConfirmableEvent_Old_LIGHT(bool result);
    void OnClickConfirmableEvent_Old_VIT(bool result);
    void OnClickConfirmableEvent_Old_VOICE(bool result);
    void OnClickConfirmableEvent_Old_REST(bool result);
    void OnClickConfirmableEvent_Old_TELEPORT(bool result);
    void OnClickConfirmableEvent_Old_SHIELD(bool result);
    void OnClickConfirmableEvent_Old_MAP(bool result);
    void OnClickConfirmableEvent_Old_LUCK(bool result);
    void OnClickConfirmableEvent_Old_POWERUP(bool result);
    void OnClickConfirmableEvent_Old_ARMOR(bool result);
    void OnClickConfirmableEvent_Old_SPEEDUP(bool result);
    void OnClickConfirmableEvent_Old_GLINT(bool result);
    void OnClickConfirmableEvent_Old_RUMMAGE(bool result);
    void OnClickConfirmableEvent_Old_EXPLODE(bool result);
    void OnClickConfirmableEvent_Old_TRAP(bool result);
    void OnClickConfirmableEvent_Old_ACID(bool result);
    void OnClickConfirmableEvent_Old_PARALYZE(bool result);
    void OnClickConfirmableEvent_Old_MAZE(bool result);
    void OnClickConfirmableEvent_Old_IRON(bool result);
    void OnClickConfirmableEvent_Old_ALARM(bool result);
    void OnClickConfirmableEvent_Old_SEAL(bool result);
    void OnClickConfirmableEvent_Old_NOARMOR(bool result);
    void OnClickConfirmableEvent_Old_SLOW(bool result);
    void OnClickConfirmableEvent_Old_BLEED(bool result);
    void OnClickConfirmableEvent_Old_CHEST(bool result);
    void OnClickConfirmableEvent_Old_GLYPH(bool result);
    void OnClickConfirmableEvent_Old_LITHOGRAPH(bool result);
    void OnClickConfirmableEvent_Old_SHORTCUT(bool result);
    void OnClickConfirmableEvent_Old_HIDE(bool result);
    void OnClickConfirmableEvent_Old_COFFIN(bool result);
    void OnClickConfirmableEvent_Old_LAB_PARTS(bool result);
    void OnClickConfirmableEvent_Old_JOB_SAINT(bool);
    void OnClickConfirmableEvent_Old_JOB_DRAGOON(bool);
    void OnClickConfirmableEvent_Old_JOB_DARDELF(bool);
    void OnClickConfirmableEvent_Old_ONLYTEXT_RESULT(bool result);
    static bool CoffinResult();  // it holds a legend

    // ---- an item for the worn one (_EquipExchange)

    using Item = std::shared_ptr<StoredEquipData>;
    void SetMissionIconForEquip(const StoredEquipData &item);
    Q_INVOKABLE void OnClickRerollChangeEquip();
    void DoRerollChangeEquip();
    Q_INVOKABLE void OnClickConfirmChangeEquip(bool accept);
    void OnClickConfirmBuyEquip(bool accept, const Item &item);
    static void SetRerollBtnText(Button *button);  // rerolls are shared with skills
    static void DoBeforeReroll();
    static void AfterDoingRerollAny();

    // ---- a skill, a camp item or a mod (_SkillExchange)

    static constexpr int SKILL_ADDED = 99;  // the place of an offer that replaces nothing
    void SetMissionIconForSkill(const ExMasterData *skill);
    void SetNoAtkAlertForSkill(const ExMasterData *skill);
    void SetChagingSkillIsStar();
    Q_INVOKABLE void OnClickChangingSkillIsStar();  // keeps the held skill from being replaced
    Q_INVOKABLE void OnClickSwitchChangeSkillSlot();
    Q_INVOKABLE void OnClickRerollChangeSkill();
    void DoRerollChangeSkill();
    void DoRerollSkillMod();
    Q_INVOKABLE void OnClickConfirmChangeSkill(bool accept);
    static void OnClickConfirmChangeSkill_Camp();
    static void OnClickConfirmChangeSkill_Default();

    // ---- how answers end an event

    static void EndEventBehindFade();               // it is dealt with already
    static void TurnInto(const QString &roomType);  // another event takes its place
    static void TurnIntoEnemy(const std::shared_ptr<StoredBattlerData> &wanderer);

    // ---- the end of a run: its summary, last words and records (_GameOver)

    void OpenGameOverView();
    Q_INVOKABLE void OpenCurrentEventForVersus();  // the result, once the match is over
    Q_INVOKABLE void OnClickCloseGameOver();
    Q_INVOKABLE void OpenComment();
    Q_INVOKABLE void CloseComment(bool result);
    void FinishWholeBattle();  // the adventurer leaves the roster, the player returns to the town
    static bool CanSendReviewIntroduce();

    // ---- other ways out (_Leaving)

    Q_INVOKABLE void OnClickRevive();
    void DoReviveAction();
    Q_INVOKABLE void OnClickAbandon();
    Q_INVOKABLE void OnClickReturnToTown();
    Q_INVOKABLE void OnClickHallOfFame();
    static void ForceQuit();
    static void ReportBattleFailure(const QString &failure);

    // ---- what the panels show it on

    WIRED(DungeonImageVisuals, dungeonVisual, DungeonVisual);  // while the scene opens
    WIRED(Button, btnShare, BtnShare);
    WIRED(QQuickItem, gmoChara, GMOChara);
    WIRED(QQuickItem, gmoSkill, GMOSkill);
    WIRED(QQuickItem, goPermaParam, GOPermaParam);
    WIRED(BattlerVisualCore, menuCharaVisual, MenuCharaVisual);
    WIRED_LIST(QQuickItem, equipDetails, EquipDetails);  // each with an EquipDetailManager, one a slot
    WIRED(EquipDetailManager, permaParamDetails, PermaParamDetails);
    WIRED(Button, lblBtnCharaParam, LblBtnCharaParam);
    int param_phase = 0;
    WIRED(UsingSkillListManager, menuSkillList, MenuSkillList);
    WIRED(SkillVisualManager, skillVisual, SkillVisual);
    QList<const ExMasterData *> ViewingParameters;  // still to be explained
    WIRED(Picture, imgEventCore, ImgEventCore);
    WIRED(Label, lblEvent, LblEvent);
    WIRED(Label, lblEventSupport, LblEventSupport);
    WIRED(ScrollView, rectEventTxt, RectEventTxt);
    WIRED(Button, btnEvent1, BtnEvent1);
    WIRED(Button, btnEvent2, BtnEvent2);
    WIRED(Label, lblTitleGainedItem, LblTitleGainedItem);
    WIRED(Label, lblNameGainedItem, LblNameGainedItem);
    WIRED(Label, lblCostHeaderGainedItem, LblCostHeaderGainedItem);
    WIRED(Label, lblCostBodyGainedItem, LblCostBodyGainedItem);
    WIRED(Label, lblBodyGainedItem, LblBodyGainedItem);
    WIRED(Picture, imgIconGainedItem, ImgIconGainedItem);
    WIRED(Picture, imgVisualChangeEquip, ImgVisualChangeEquip);
    WIRED(Picture, iconMissionEquip, IconMissionEquip);
    WIRED(Label, lblChangeEquipBody, LblChangeEquipBody);
    WIRED(EquipDetailManager, equipDetailBefore, EquipDetailBefore);
    WIRED(EquipDetailManager, equipDetailAfter, EquipDetailAfter);
    WIRED(Button, btnRerollEquip, BtnRerollEquip);
    WIRED(Picture, imgVisualChangeSkill, ImgVisualChangeSkill);
    WIRED(Picture, lblSkillIsStar, LblSkillIsStar);
    WIRED(Picture, iconMissionSkill, IconMissionSkill);
    WIRED(QQuickItem, iconAlertSkill, IconAlertSkill);
    WIRED(Label, lblSkillDesc, LblSkillDesc);
    WIRED(Label, lblChangeSkillBody, LblChangeSkillBody);
    WIRED(Label, lblSkillLevelUp, LblSkillLevelUp);
    WIRED(Button, btnRerollSkill, BtnRerollSkill);
    WIRED(Button, btnNextSkill, BtnNextSkill);
    WIRED(Button, btnProtectSkill, BtnProtectSkill);
    WIRED(QQuickItem, goNewSkill, GONewSkill);
    WIRED(QQuickItem, goChangeSkill, GOChangeSkill);
    WIRED(GridUsableSkillRow, skillRowNew, SkillRowNew);
    WIRED(GridUsableSkillRow, skillRowBefore, SkillRowBefore);
    WIRED(GridUsableSkillRow, skillRowAfter, SkillRowAfter);
    WIRED(Label, lblBodyDefeat, LblBodyDefeat);
    WIRED(Label, lblAdvLog, LblAdvLog);
    WIRED_LIST(Picture, imgJobCharas, ImgJobCharas);  // the adventurer, wherever it shows
    WIRED(Button, btnRevive, BtnRevive);
    WIRED(Button, btnVersusResult, BtnVersusResult);
    WIRED(QQuickItem, goComment, GOComment);
    WIRED(TextField, ipfComment, IPFComment);

protected:
    void OnWake() override;
    void OnDestroy() override;
    void OnStart() override;
    void OnPaused(bool paused) override;

private:
    using Opener = void (ControllerMain::*)();
    using Answer = void (ControllerMain::*)(bool);
    static const QHash<QString, Opener> &Openers();
    static const QHash<QString, Answer> &Answers();
    static const QHash<int, Answer> &ClassicAnswers();

    void PickRoomByItself();
    bool IsBusyFighting() const;
    void ExplainRoomState();
    std::shared_ptr<StoredRoomData> explainedRoom;
    static void FinishEvent();  // at once
    static void ReplaceEvent(const QString &roomType);
    static bool IsBeyondFighting();
    static void OpenBattleWith(const Action &SetEnemy);
    void OpenNotice(Panel panel);
    void CloseNotice(bool);
    void OpenConfirmable(const QString &img, const QString &body, const char *btn1, const char *btn2 = "");
    void ShowDungeonBehindFade(const QString &message);

    static bool RefusesEquipment();
    void OpenEquipExchange(const QString &image, const QString &body, bool canReroll);
    static void TakeEquip(const Item &item);
    static void CountMissions(const StoredEquipData &item);
    static void CountPicked(const char *statistic);  // of the player and of the adventurer
    static void EndOffer();
    static void Reroll(const char *code, const Action &NewOffer);
    static void ShowNewOffer();

    using HeldSkill = std::shared_ptr<StoredUsingSkillData>;
    static int PlaceToReplace();  // unless the player has chosen one
    void OpenSkillExchange(const QString &body, bool canReroll);
    void OpenCampItemExchange();
    void OpenSkillModExchange();
    void OpenSkillPanel(const QString &image, const char *header, const QString &body, bool canReroll);
    void ShowAddition(const HeldSkill &offer);
    void ShowReplacement(const HeldSkill &before, const HeldSkill &after, bool isLevelUp);
    static void DrawSkillMod();
    static void OnClickConfirmChangeSkill_Default_Preset(const HeldSkill &taken);             // gets its place
    static void OnClickConfirmChangeSkill_Default_Picked(const StoredUsingSkillData &taken);  // what follows from it
    static void OnClickConfirmChangeSkill_AfterAdd();

    void AskForFreeRevival();
    void AskForPaidRevival();
};

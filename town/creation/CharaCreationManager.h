#pragma once
#include "AdvPrepareService.h"
#include "Behaviour.h"
#include "Singleton.h"
#include "Widgets.h"

class CreationChoice;
class DungeonImageVisuals;
class ExMasterData;
class GridPanelBase;
class PAdvPrepareBrassKey;
class RowExDD2;
struct RowDataBase;
struct RowDataExDD2;
struct StoredCharaData;
struct StoredContractData;
struct StoredJailData;
struct StoredStateData;
Q_MOC_INCLUDE("CreationChoice.h")
Q_MOC_INCLUDE("DungeonImageVisuals.h")
Q_MOC_INCLUDE("GridPanelBase.h")
Q_MOC_INCLUDE("PAdvPrepareBrassKey.h")

// The screen on which a new adventurer is put together and sent down. It holds the choice and its price; nothing of the
// choice is saved or paid before the confirmation. One .cpp for each topic.
class CharaCreationManager : public Behaviour, public Singleton<CharaCreationManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    using Row = const ExMasterData *;
    using Contract = std::shared_ptr<StoredContractData>;
    using Corpse = std::shared_ptr<StoredJailData>;
    using Bonus = std::shared_ptr<StoredStateData>;

    WIRED(TextField, ipfName, IPFName);
    WIRED(Label, lblJob, LblJob);  // with price and marks
    WIRED(Label, lblJobName, LblJobName);
    WIRED(Label, lblJobDesc, LblJobDesc);
    WIRED(Label, lblSkin, LblSkin);
    WIRED(Label, lblNextBonus, LblNextBonus);
    WIRED(Label, lblCost, LblCost);
    WIRED(Picture, imgJob, ImgJob);
    WIRED(QQuickItem, goMission, GOMission);
    WIRED(QQuickItem, goName, GOName);
    WIRED(CreationChoice, foodRow, FoodRow);
    WIRED(CreationChoice, amulRow, AmulRow);
    WIRED(CreationChoice, consRow, ConsRow);
    WIRED(CreationChoice, bonusRow, BonusRow);
    WIRED(CreationChoice, dungeonRow, DungeonRow);
    WIRED(PAdvPrepareBrassKey, brassKey, BrassKey);
    WIRED(GridPanelBase, gridJobs, GridJobs);
    WIRED(GridPanelBase, gridCommon, GridCommon);
    WIRED(GridPanelBase, gridDungeons, GridDungeons);
    WIRED(Label, lblListHeader, LblListHeader);
    WIRED_LIST(QQuickItem, goSelectors, GOSelectors);  // the pages of the three grids
    WIRED(DungeonImageVisuals, dungeonView, DungeonView);

    // ---- the choice: a job or a corpse, never both

    Row CurrentJob = nullptr;
    Corpse CurrentJail;
    Row CurrentJobSkin = nullptr;  // none: the job's own look
    Contract CurrentFood;
    Row CurrentAmulet = nullptr, CurrentConsumable = nullptr, CurrentDungeon = nullptr;
    Bonus CurrentBonus;
    QString DefaultCharaName;  // the one proposed, which isn't remembered
    QList<ExMasterData *> AvailableDungeons;
    // Each begins with an empty entry, which stands for no choice.
    QList<Contract> SelectableFoodList;
    QList<Row> SelectableAmuletList, SelectableConsumableList;
    QList<Bonus> SelectableBonusList;
    AdvPrepareService AP;

    void SetInit();  // at every opening
    void SetCurrentJob(Row job, bool refresh);
    void SetCurrentJob(const Corpse &jail);
    void SetCurrentJobRandom();  // of those owned
    QString SelectingJobBody(Row job) const;
    Q_INVOKABLE void OnClickViewParams();

    // ---- looks (_Skins)

    Q_INVOKABLE void OnSelectJobSkin();
    QString GetCurrentJobVisual() const;
    QString GetCurrentJobName() const;

    // ---- explanations (_Help)

    Q_INVOKABLE void OnClickJobHelp();
    Q_INVOKABLE void OnClickAboutJobHelp();
    Q_INVOKABLE void OnClickAboutJobMission();
    Q_INVOKABLE void OnClickFoodHelp();
    Q_INVOKABLE void OnClickAmuletHelp();
    Q_INVOKABLE void OnClickFreeHelp();
    Q_INVOKABLE void OnClickConsumableHelp();

    // ---- price, brass key and sending down (_Submit)

    void CalcPayingStones();
    Q_INVOKABLE void OnClickFreeCost();  // uses a brass key, or takes it back
    Q_INVOKABLE void OnClickConfirmChara();

    // ---- choices saved under a name, for any job (_Presets)

    Q_INVOKABLE void OnClickOpenAdvPreset();
    void OnSelectSpecificAdvPreset(const QString &preset);

    // ---- sortable lists with favourites (_Lists)

    Q_INVOKABLE void OnSelectJob();
    Q_INVOKABLE void OnClickChangerFood();
    Q_INVOKABLE void OnClickChangerAmulet();
    Q_INVOKABLE void OnClickChangerConsumable();
    Q_INVOKABLE void OnClickChangerBonusStock();

    // ---- grids of pictures and the map (_Grids)

    Q_INVOKABLE void OnClickOpenJobSelect();
    Q_INVOKABLE void OnClickOpenFoodSelect();
    Q_INVOKABLE void OnClickOpenAmuletSelect();
    Q_INVOKABLE void OnClickOpenConsumableSelect();
    Q_INVOKABLE void OnClickOpenDungeonSelect();
    Q_INVOKABLE void OnCloseAllSelector();

protected:
    void OnWake() override { SetInstance(this); }
    void OnDisable() override;  // however the screen is left, its price leaves the header

private:
    void Fill();
    void SetSelectableLists();
    void SetFirstDungeon();
    void ChangeCurrentJob();
    void ShowJob();
    void SetJobPreset();  // what was last taken along with the job
    void OnSelectFood();
    void OnSelectAmulet();
    void OnSelectConsumable();
    void OnSelectBonus();
    void ShowChoices();  // those four
    void ShowChoice(CreationChoice *row, const QString &text, const QString &icon);
    void SetDungeonName();
    static QString PriceOf(Row row);  // "" for what is free
    static QString WithPrice(Row row);
    static QString BonusBody(const StoredStateData &bonus);
    // OK or cancel. No answer comes once the screen is gone or the adventurer is on the way.
    void Ask(const QString &question, const Action &OnYes, const char *yes = "WORD_OK");

    void SetJobSkinList();
    void SetJobVisual();
    void SetDefaultJobSkin();
    void OfferSkin(Row skin);
    bool BuySkin(Row skin);

    double Cost() const;
    static void Pay(double cost);
    void SetVisualBrassKey();
    void ConfirmChara();
    void ConfirmByItself();
    void SubmitCreateChara();
    void Submit();
    void RememberChoice();
    std::shared_ptr<StoredCharaData> MakeChara(const QString &name, bool isPreview) const;

    void OnSelectAdvPresetRow(bool ok, const QString &key);
    void OnClickAddNewAdvPreset();
    void OnRemoveAdvPreset(const QString &preset);
    QString AdvPresetText(const QString &name) const;

    static int Ex2JobListSortOrderProtected(const RowDataExDD2 &a, const RowDataExDD2 &b);
    static int Ex2JobListSortOrderID(const RowDataExDD2 &a, const RowDataExDD2 &b);
    static int Ex2JobListSortOrderName(const RowDataExDD2 &a, const RowDataExDD2 &b);
    static void Ex2JobListOnClickBtn(RowExDD2 *row);
    static void Ex2JobListOnClickTglStar(RowExDD2 *row);
    static QString Ex2JobListOnClickFooterFunc();
    void Ex2JobListOnClickRecord(const QString &key);

    void OpenSelector(GridPanelBase *grid, const QList<std::shared_ptr<RowDataBase>> &rows);
    void OpenCommonSelector(const char *header, const QList<Row> &rows, void (CharaCreationManager::*OnTap)(Row));
    void OnClickSelectJob(Row job);
    void OnClickSelectFood(Row food);
    void OnClickSelectAmulet(Row amulet);
    void OnClickSelectConsumable(Row consumable);
    void OnClickSelectDungeon(Row dungeon);

    bool submitted = false;
};

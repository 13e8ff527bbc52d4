#pragma once
#include "EquipDetailManager.h"
#include "GMOQuickFilter.h"
#include "GridLabPartsRow.h"

class ExMasterData;
class RowExDD2;
struct RowDataExDD2;
struct StoredLabSetData;

// The lab: parts are developed, kept in storage, fitted to jobs and salvaged. Whatever pays or earns is asked first,
// with the amount pending in the header, and acts only on parts that still lie in storage; starred ones are never sold.
class TownNewLabManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int fitted MEMBER Fitted NOTIFY jobShown)
    Q_PROPERTY(double fitPrice MEMBER FitPrice NOTIFY jobShown)
    Q_PROPERTY(double takeOffPrice MEMBER TakeOffPrice NOTIFY jobShown)

public:
    using Behaviour::Behaviour;
    using Part = std::shared_ptr<StoredLabPartsData>;
    using Parts = QList<Part>;

    WIRED(QQuickItem, goPoss, GOPoss);  // development: the parts that were kept, above the four grades
    WIRED(GridPanelBase, listPoss, ListPoss);
    WIRED(Button, btnSortPoss, BtnSortPoss);
    WIRED(Button, btnMassSell, BtnMassSell);
    WIRED(GMOQuickFilter, quickFilter, QuickFilter);
    WIRED(QQuickItem, goRemodel, GORemodel);  // the job with its parts
    WIRED(Label, lblJob, LblJob);
    WIRED(Picture, imgJob, ImgJob);
    WIRED(EquipDetailManager, labDetail, LabDetail);
    WIRED_OPTIONAL(QQuickItem, goSelectJob, GOSelectJob);  // for a scene with a job list of its own
    WIRED_OPTIONAL(GridPanelBase, listSelectJob, ListSelectJob);
    WIRED(QQuickItem, goFreeLab, GOFreeLab);
    WIRED(Label, lblCurrency, LblCurrency);
    WIRED(Label, lblPartsNum, LblPartsNum);
    WIRED(Label, lblDiscountDetail, LblDiscountDetail);
    WIRED(Behaviour, backKeeps, BackKeeps);  // takes the back key while "cancel" would sell a new part

    const ExMasterData *SelectedJob = nullptr;
    double paying = 0;                    // death fragments of the open question; negative: a price
    static inline bool NeedSort = false;  // parts came or went; storage is still sorted only on request
    bool SentBugReport = false;
    Parts WholePossList;  // behind the rows of the fitting list

    // ---- the screen

    void SetCurrency(double amount);
    void ResetCurrency() { SetCurrency(0); }
    void SetMassSellButton(bool shown);
    static LabPartsRowData::Ptr MakePartsRow() { return std::make_shared<LabPartsRowData>(); }
    Q_INVOKABLE void OnClickOpenRemodelPanel();
    Q_INVOKABLE void OnClickOpenDevelopPanel();
    Q_INVOKABLE void OnClickClose();  // from development to the job, from there to the town
    Q_INVOKABLE void OnClickFreeHelp();
    Q_INVOKABLE void OnClickDevNewParts();  // the shop

    // ---- lists (_Lists)

    Q_INVOKABLE void OnClickOpenRemodelSelectJob();
    Q_INVOKABLE void OnClickOpenSelectParts();
    Q_INVOKABLE void OnClickOpenPossParts();
    Q_INVOKABLE void OnClickPossListSort();
    void OpenSortLogicDialog();
    void CheckSort() {}
    void DoSort();

    // ---- fitting and sets (_Fitting)

    void _OnClickOpenSelectParts_SelRow(RowExDD2 *row);
    Q_INVOKABLE void OnClickSelectPartsForAttach(GridLabPartsRow *row);
    Q_INVOKABLE void OnClickJobPartsDettach();
    Q_INVOKABLE void OnClickSaveLabSet();
    Q_INVOKABLE void OnClickLoadLabSet();

    // ---- development and sales (_Trade)

    void OnClickSelectPartsForDev(bool, RowDataBase *row);
    Q_INVOKABLE void KeepNewPart();
    Q_INVOKABLE void OnClickPossListSell(GridLabPartsRow *row);  // describes its part
    void OnClickSelectPartsForSell(bool, RowDataBase *row);
    Q_INVOKABLE void OnClickMassSell();
    void OnClickSalvage(const Parts &listed);  // of the storage list: what is ticked, else all without a star

signals:
    void jobShown();

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    static bool IsStored(const Part &part);
    static void TellError(const QString &code);

    QList<GridLabPartsRow *> PossRows() const;
    void AddGradeRows();
    void AddKeptRow(const Part &part);
    void RefreshPossRows();  // rows of parts that left storage go; stars and prices follow

    void AddPartsToEx2List(RowList<RowDataExDD2> &rows, const Part &part, bool useBtn, const QString &subText);
    void BuildPossPartsList();
    bool Refuses(const Part &part) const;  // to fit it to the job, and tells why
    void OfferFitting(const Part &part, bool fromList);
    void Fit(const Part &part, double price);
    void OfferSet(const std::shared_ptr<StoredLabSetData> &set);

    void OfferDevelopment(int level);
    void Develop(int level, double price);
    void AskToKeep(const Part &part, int level, double refund);
    void _DoConfirmMassSell(const Parts &parts, const QString &wordingKey);
    void _DoMassSalvage(const Parts &parts);
    void Sell(Parts parts, bool forMissions);  // at their prices; their rows go once that is saved

    int Fitted = 0;
    double FitPrice = 0, TakeOffPrice = 0;
};

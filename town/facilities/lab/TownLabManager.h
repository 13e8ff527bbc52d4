#pragma once
#include "EquipDetailManager.h"
#include "Widgets.h"

class ExMasterData;
class SeededRandom;

// The dice lab, the older and simpler one: a roll for a job is paid and saved, then its part is fitted or thrown away.
// The town has the other lab; this one stands in the scene "dice-lab".
class TownLabManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Picture, imgDoc, ImgDoc);
    WIRED(Picture, imgIconDoF, ImgIconDoF);
    WIRED(Label, lblCurrency, LblCurrency);
    WIRED(Label, lblDiscountDetail, LblDiscountDetail);
    WIRED(QQuickItem, goPanel, GOPanel);
    WIRED(Dropdown, ddJobs, DDJobs);
    WIRED(EquipDetailManager, labDetail, LabDetail);
    WIRED(Button, btnReset, BtnReset);
    WIRED(Button, lblBtnClose, LblBtnClose);
    WIRED(Label, lblBtnDo, LblBtnDo);

    double Paying = 0;             // for the next roll
    bool UnderConfirming = false;  // a result waits
    const ExMasterData *LastSelectedJob = nullptr;
    StateRecord LastRemodel;
    bool NoCheckAbandon = false;

    Q_INVOKABLE void OpenLabMenu();
    Q_INVOKABLE void CloseLabMenu();  // a waiting result is thrown away instead
    Q_INVOKABLE void OnChangeDDJob();
    Q_INVOKABLE void OnClickLabConfirm();  // rolls, or fits the waiting result
    Q_INVOKABLE void OnClickResetRemodel();
    Q_INVOKABLE static void OnClickHelp(int page);
    const ExMasterData *CurrentJob() const;

    static StateRecord LabResultState(const ExMasterData *job);  // by the saved seed; none when no part suits the job
    static int RarityForRemodel(SeededRandom &dice, int min, int max);
    static QString DDJobName(const ExMasterData *job);

protected:
    void OnEnable() override;
    void OnDisable() override;

private:
    void OpenConfirmLabResult();
    void FitResult();
    void AbandonRemodelResult();
    void ForgetResult();
    void Rest();
    void ListJobs();
    void SetCurrency();
    void SetBtnLabels(bool confirming);
};

#include "TownLabManager.h"
#include "AudioManager.h"
#include "ConfirmManager.h"
#include "Dropdown.h"
#include "LabCounter.h"
#include "LblHeaderSoulstone.h"
#include "Masters.h"
#include "NumberSet.h"
#include "Random.h"
#include "SceneObject.h"
#include "Tell.h"
#include "TextureManager.h"
#include "Tween.h"
#include "UserData.h"
#include "WhileAlive.h"

void TownLabManager::OnEnable()
{
    TextureManager::SetImage(ImgDoc, L::S("WORD_IMAGE_LAB_DOCTOR"), Qt::gray);
    TextureManager::SetSpriteImage(ImgIconDoF, L::S("WORD_IMAGE_FOD"));
    Tween::Kill(ImgDoc);
    Tween::Rotate(ImgDoc, 0.5, {.Duration = 0.1, .Curve = Tween::Ease::InOutElastic, .Loops = -1, .YoYo = true});
    Rest();
    SetBtnLabels(false);
    ListJobs();
    DDJobs->SetIndexSilently(0);
}

void TownLabManager::OnDisable()
{
    Tween::Kill(ImgDoc);
    if (std::exchange(Paying, 0) != 0) UserData::FoD().ResetTemp();
}

void TownLabManager::ForgetResult()
{
    UnderConfirming = false;
    LastRemodel = nullptr;
}

void TownLabManager::Rest()
{
    ForgetResult();
    LastSelectedJob = nullptr;
    Paying = 0;
    SetCurrency();
}

// ---- what shows

QString TownLabManager::DDJobName(const ExMasterData *job)
{
    const QString name = UserData::HasJob(job->ID) ? job->DispName() : L::CL(job->DispName(), "F00");
    const int fitted = UserData::GetRemodelNum(job);
    return fitted > 0 ? L::F("{0} <color=#0F0>+{1}</color>", name, fitted) : name;
}

void TownLabManager::ListJobs()
{
    QStringList names;
    for (const ExMasterData *job : Masters::GetAll("job")) names.append(DDJobName(job));
    DDJobs->SetOptions(names);
}

void TownLabManager::SetCurrency()
{
    UserData::FoD().SetTemp(-Paying);
    LblCurrency->SetText(UserData::FoD().CurrentForPlusMinus("N0"));
    LblHeaderSoulstone::SetValues();
}

void TownLabManager::SetBtnLabels(bool confirming)
{
    const QString price = L::F("\n<color=#F00>-{0}</color>", TextFormat::Number(Paying, "N0"));
    LblBtnDo->SetText(confirming ? L::S("WORD_APPLY_RESULT") : L::S("WORD_BTN_DO_LAB") + price);
    LblBtnClose->SetText(L::S(confirming ? "WORD_CANCEL" : "WORD_CLOSE"));
    SceneObject::SetActive(BtnReset, !confirming);
    LabCounter::ShowDiscount(LblDiscountDetail);
}

// ---- the menu

const ExMasterData *TownLabManager::CurrentJob() const { return Masters::GetAll("job").value(DDJobs->Index()); }

void TownLabManager::OpenLabMenu()
{
    SceneObject::SetActive(GOPanel, true);
    ForgetResult();
    OnChangeDDJob();
}

void TownLabManager::CloseLabMenu()
{
    if (!UnderConfirming) {
        SceneObject::SetActive(GOPanel, false);
        return Rest();
    }
    if (NoCheckAbandon) return AbandonRemodelResult();
    AskFirst(L::S("TEXT_ALERT_CANCEL_LAB"), L::S("WORD_ABANDON_RESULT"),
        WhileAlive(this, [this] { AbandonRemodelResult(); }));
}

void TownLabManager::OnChangeDDJob()
{
    if (UnderConfirming) {
        DDJobs->SetIndexSilently(int(Masters::GetAll("job").indexOf(LastSelectedJob)));
        return TellByKey("TEXT_ALERT_NO_CHANGE_JOB_LAB");
    }
    LastSelectedJob = CurrentJob();
    if (!LastSelectedJob) return;
    LabDetail->SetData(*UserData::GetRemodelList(LastSelectedJob));
    const bool full = UserData::GetRemodelNum(LastSelectedJob) >= UserData::REMODEL_MAX;
    Paying = full ? 0 : UserData::CostForRemodel(LastSelectedJob);
    ListJobs();
    SetCurrency();
    SetBtnLabels(false);
}

void TownLabManager::OnClickHelp(int page)
{
    if (page > 4) return;
    ConfirmManager::OpenDialog(
        L::S("TEXT_ABOUT_LAB" + QString::number(page)), L::S("WORD_PROGRESS"), L::S("WORD_STOP"), [page](bool next) {
            if (next) OnClickHelp(page + 1);
        });
}

// Working on a job makes its record, and a job with a record counts as owned.
static bool Refused(const ExMasterData *job)
{
    if (job && UserData::HasJob(job->ID)) return false;
    TellByKey(job ? "TEXT_ALERT_NO_JOB_LAB" : "TEXT_ALERT_LAB_SELECT_JOB");
    return true;
}

void TownLabManager::OnClickLabConfirm()
{
    if (UnderConfirming) return FitResult();
    if (Refused(LastSelectedJob)) return;
    if (!UserData::FoD().Enough(Paying)) return TellByKey("TEXT_NOT_ENOUGH_FOD");
    if (UserData::GetRemodelNum(LastSelectedJob) < UserData::REMODEL_MAX) OpenConfirmLabResult();
    else OnClickResetRemodel();
}

void TownLabManager::OnClickResetRemodel()
{
    const ExMasterData *job = LastSelectedJob;
    if (Refused(job)) return;
    LabCounter::OfferTakeOff(job, Masters::Values.RemodelResetCost, [job, lab = QPointer(this)] {
        TellText(L::S("TEXT_CONFIRM_JOB_LAB_RESET", job->DispName()));
        if (lab) lab->OnChangeDDJob();
    });
}

// ---- the roll

int TownLabManager::RarityForRemodel(SeededRandom &dice, int min, int max)
{
    int rarity = min;
    while (dice.Next(0, 10000) < 3000 && rarity < max) ++rarity;
    return rarity;
}

StateRecord TownLabManager::LabResultState(const ExMasterData *job)
{
    SeededRandom dice(quint32(UserData::GetDiceFreeValue("LabDice")));
    UserData::ResetDiceFreeValue("LabDice");
    const QList<int> categories{job->JobCategory(), job->SubJobCategory(), dice.Next(0, 5), dice.Next(0, 5)};
    for (int rarity = RarityForRemodel(dice, 1, 4); rarity >= 1; --rarity) {
        const MasterRows rows = Masters::GetByCond("lab", [&](const ExMasterData *row) {
            return row->AllowPop() && row->Rarity() == rarity && categories.contains(row->JobCategory());
        });
        if (!rows.isEmpty()) return rows[dice.Next(0, int(rows.size()))]->StateFromThis();
    }
    return nullptr;
}

void TownLabManager::OpenConfirmLabResult()
{
    LastRemodel = LabResultState(LastSelectedJob);
    if (!LastRemodel) return TellByKey("TEXT_ALERT_LAB_NO_PART");
    AudioManager::PlaySE("audio.buff");
    UserData::UseFoD(std::exchange(Paying, 0), "Payment");
    UserData::SaveDataImmediately();
    SetCurrency();
    UnderConfirming = true;
    const auto parts = UserData::GetRemodelList(LastSelectedJob);
    parts->States.append(LastRemodel);
    LabDetail->SetData(*parts);
    SetBtnLabels(true);
}

void TownLabManager::FitResult()
{
    AudioManager::PlaySE("audio.parry");
    UserData::AddRemodelData(LastSelectedJob, LastRemodel);
    UserData::SaveDataImmediately();
    ForgetResult();
    OnChangeDDJob();
}

void TownLabManager::AbandonRemodelResult()
{
    AudioManager::PlaySE("audio.avoid");
    NoCheckAbandon = true;
    UserData::SaveDataImmediately();
    ForgetResult();
    OnChangeDDJob();
}

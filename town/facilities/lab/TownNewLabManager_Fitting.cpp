#include "AskForName.h"
#include "AudioManager.h"
#include "ClosingStep.h"
#include "ConfirmManager.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "InputTextConfirmManager.h"
#include "LabCounter.h"
#include "Masters.h"
#include "NumberEx.h"
#include "RowExDD2.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "TownNewLabManager.h"
#include "UserData.h"
#include "WhileAlive.h"

// ---- one part

void TownNewLabManager::_OnClickOpenSelectParts_SelRow(RowExDD2 *row)
{
    OfferFitting(WholePossList.value(row->ThisData->idx), true);
}

void TownNewLabManager::OnClickSelectPartsForAttach(GridLabPartsRow *row)
{
    OfferFitting(row->ThisData ? row->ThisData->ThisParts : nullptr, false);
}

static bool IsRare(const TownNewLabManager::Part &part) { return part->ThisRarity() > 4; }

bool TownNewLabManager::Refuses(const Part &part) const
{
    if (!IsStored(part)) TellError("LAB-004");
    else if (IsRare(part) && UserData::JobHasRareParts(SelectedJob)) TellByKey("TEXT_ALERT_MAX_REMODEL_LAB_RARE");
    else if (UserData::JobRemodelCount(SelectedJob) >= UserData::REMODEL_MAX)
        TellText(L::S("TEXT_ALERT_MAX_REMODEL_LAB", SelectedJob->DispName()));
    else return false;
    return true;
}

void TownNewLabManager::OfferFitting(const Part &part, bool fromList)
{
    if (Refuses(part)) return;
    const QString job = SelectedJob->DispName(), name = part->ThisEffect() ? part->VisualStateName() : part->EffectID;
    const double price = UserData::CostForRemodel(SelectedJob);
    SetCurrency(-price);
    const QString question = IsRare(part) ? L::S("TEXT_CONFIRM_ATTACH_LAB_RARE1", job, name)
                                                + L::CL(L::S("TEXT_CONFIRM_ATTACH_LAB_RARE2"), "B00")
                                          : L::S("TEXT_CONFIRM_ATTACH_LAB", job, name);
    ConfirmManager::OpenDialog(question + LabCounter::BalanceLine(-price), L::S("WORD_DO_CONFIRM"), L::S("WORD_STOP"),
        WhileAlive(this, [=, this](bool yes) {
            if (yes && fromList) ExDD2::Close();
            if (yes) Fit(part, price);
            ResetCurrency();
        }));
}

void TownNewLabManager::Fit(const Part &part, double price)
{
    if (!IsStored(part)) return;  // a second answer: it is fitted
    if (Refuses(part)) return;
    if (!UserData::FoD().Enough(price)) return TellByKey("TEXT_NOT_ENOUGH_FOD");
    ClosingStep("TWN-LAB-012", [&] {
        UserData::UseFoD(price, "Payment");
        AudioManager::PlaySE("audio.parry");
        const Part copy = StoredLabPartsData::Made(*part);
        copy->Star = part->Star;
        UserData::EquipPartsToJob(SelectedJob->ID, copy);
        UserData::LostLabParts(part);
        UserData::SaveDataImmediately();
        OnClickOpenRemodelPanel();
    });
}

void TownNewLabManager::OnClickJobPartsDettach()
{
    LabCounter::OfferTakeOff(SelectedJob, TakeOffPrice, WhileAlive(this, [this] { OnClickOpenRemodelPanel(); }));
}

// ---- sets

// What fits on a row, without tags; the job and the time when that leaves nothing.
static QString SetName(const QString &typed, const ExMasterData *job)
{
    constexpr int longest = 40;
    const QString name = TidiedName(typed, longest);
    return name.isEmpty() ? job->DispName() + '-' + ServerTimeManager::Now().ToText("yyyy/MM/dd HH:mm") : name;
}

void TownNewLabManager::OnClickSaveLabSet()
{
    if (UserData::ThisData()->LabSet.size() >= UserData::MaxNumLabSet())
        return ToastManager::AddBody(L::S("TEXT_ALERT_LAB_SET_MAX"));
    if (UserData::GetRemodelNum(SelectedJob) == 0)
        return ToastManager::AddBody(L::S("TEXT_ALERT_NO_PARTS_FOR_LAB_SET"));
    InputTextConfirmManager::OpenIPFDialog(
        L::S("TEXT_PLACEHOLDER_CHARA_NAME"), L::S("WORD_OK"), L::S("WORD_CANCEL"),
        [job = SelectedJob](bool ok, const QString &typed) {
            if (!ok) return;
            const QString name = SetName(typed, job);
            UserData::AddNewLabSet(name, job);
            UserData::SaveData();
            ToastManager::AddBody(L::S("LB-Lab-SetSaved", name));
        },
        "");
}

static void AskToDelete(const std::shared_ptr<StoredLabSetData> &set)
{
    AskFirst(L::S("TEXT_CONFIRM_DELETE_ITEM", set->Name), [set] {
        ExDropdownManager::CloseDialog();
        UserData::ThisData()->LabSet.removeOne(set);
        UserData::SaveData();
    });
}

void TownNewLabManager::OnClickLoadLabSet()
{
    const auto sets = UserData::ThisData()->LabSet;
    if (sets.isEmpty()) return ToastManager::AddBody(L::S("TEXT_ALERT_NO_LAB_SET"));
    RowList<RowDataExDropdown> rows;
    for (const auto &set : sets) {
        RowDataExDropdown &row = *rows.emplaceBack(std::make_shared<RowDataExDropdown>());
        row.Body = set->Name + '\n' + L::CLZ(L::S("TEXT_HELP_LONG_TOUCH_TO_DELETE"), "BBB", 12);
        row.InnerKey = QString::number(rows.size() - 1);
        row.OnLongTag = [set](const QString &) { AskToDelete(set); };
    }
    ExDropdownManager::OpenDialog(rows, [=, this](bool chosen, const QString &key) {
        if (chosen) OfferSet(sets[NumberEx::SafeIntParse(key)]);
    });
    ExDropdownManager::SetNum(L::F("{0} {1}/{2}", L::S("LB-Lab-Sets"), sets.size(), UserData::MaxNumLabSet()));
}

// Every entry is paid for, whether storage has its part or not, and no discount applies.
void TownNewLabManager::OfferSet(const std::shared_ptr<StoredLabSetData> &set)
{
    if (set->HasNothingFor(SelectedJob)) return ToastManager::AddBody(L::S("TEXT_ALERT_LAB_SET_NOTHING_TO_FIT"));
    const bool costs = !UserData::EnableFreeLab();
    const double stones = costs && UserData::GetRemodelNum(SelectedJob) > 0 ? Masters::Values.RemodelResetCost : 0;
    double fragments = 0;
    for (int place = 0; costs && place < set->SetContent.size(); ++place)
        fragments += GameVariables::PriceAt(Masters::Values.RemodelCostForNum, place);

    UserData::SetTempPayingSoulstone(-stones);
    SetCurrency(-fragments);
    QString question = L::S("TEXT_CONFIRM_ATTACH_LAB_SET", SelectedJob->DispName());
    const int parts = int(set->SetContent.size()), ready = set->CountForJob(SelectedJob);
    if (ready < parts) question += '\n' + L::CL(L::S("LB-Lab-SetParts", ready, parts), "F00");
    question += LabCounter::BalanceLine(-fragments);
    if (stones > 0) question += '\n' + L::CL(L::S("TEXT_EVENT_ADD_PAYING", stones), "F00");
    ConfirmManager::OpenDialog(
        costs, question, L::S("WORD_OK"), L::S("WORD_CANCEL"), WhileAlive(this, [=, this](bool yes) {
            if (yes && !UserData::EnoughSoulstone(stones)) ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_STONES"));
            else if (yes && !UserData::FoD().Enough(fragments)) ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_FOD"));
            else if (yes) {
                UserData::UseSoulstone(stones);
                UserData::UseFoD(fragments, "Payment");
                set->EquipThis(SelectedJob);
                UserData::SaveDataImmediately();
            }
            UserData::ResetTempPayingSoulstone();
            OnClickOpenRemodelPanel();
        }));
}

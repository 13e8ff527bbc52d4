#include "AsyncManager.h"
#include "AudioManager.h"
#include "ClosingStep.h"
#include "ConfirmManager.h"
#include "ControllerTown.h"
#include "DUVManager.h"
#include "ExDD2.h"
#include "InputTextConfirmManager.h"
#include "LabCounter.h"
#include "LoadingManager.h"
#include "MasterQuery.h"
#include "S.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "TownNewLabManager.h"
#include "UserData.h"
#include "WhileAlive.h"

using Part = TownNewLabManager::Part;
using Parts = TownNewLabManager::Parts;

static double Worth(const Parts &parts)
{
    double sum = 0;
    for (const Part &part : parts)
        if (const ExMasterData *row = part->GetPartsMaster()) sum += row->SellPrice();
    return sum;
}

static void GiveAway(const Parts &parts, double income)
{
    UserData::GainFoD(income, "SellItem");
    QStringList notes;
    for (const Part &part : parts) {
        UserData::LostLabParts(part);
        notes.append(S::F("{0}:{1}", part->ParamKey, part->value));
    }
    const QString user = UserData::UserID();
    DUVManager::S()->SendLog(S::F("{0}.LostParts.{1}", user, S::R(8)), user, "LostParts",
        S::F("Parts={0}", notes.join(',')), DUVService::SecondYear(1));
}

// ---- development: question, save, what was received, keep or sell, and the question again

void TownNewLabManager::OnClickSelectPartsForDev(bool, RowDataBase *row)
{
    const auto *grade = dynamic_cast<const LabPartsRowData *>(row);
    if (grade) OfferDevelopment(grade->BuyLevel);
    else TellError("LAB-002");
}

void TownNewLabManager::OfferDevelopment(int level)
{
    if (UserData::HasFullLabParts()) return TellByKey("TEXT_ALERT_LAB_PARTS_MAX");
    if (level < 1 || level > 4) return TellError("LAB-003");
    const double price = UserData::CostForDevelopLabParts(level);
    SetCurrency(-price);
    ConfirmManager::OpenDialog(L::S("TEXT_CONFIRM_DEV_LAB") + LabCounter::BalanceLine(-price),
        L::CL(L::S("WORD_DO_CONFIRM"), "0F0"), L::CL(L::S("WORD_STOP"), "BBB"), WhileAlive(this, [=, this](bool yes) {
            if (yes) Develop(level, price);
            ResetCurrency();
        }));
    ConfirmManager::AvoidFinger();  // it may just have agreed to a salvage, or to "Take"
}

void TownNewLabManager::Develop(int level, double price)
{
    if (UserData::HasFullLabParts()) return TellByKey("TEXT_ALERT_LAB_PARTS_MAX");
    if (!UserData::FoD().Enough(price)) return TellByKey("TEXT_NOT_ENOUGH_FOD");
    const Part part = MasterQuery::GetNewRandomLabByDev(level);
    if (!part) return TellByKey("TEXT_ALERT_LAB_NO_PART");
    UserData::UseFoD(price, "Payment");
    AudioManager::PlaySE("audio.parry");
    UserData::AddMissionsValue("DevNewParts", 1);
    UserData::AddNewLabParts(part);
    const auto ask = WhileAlive(this, [=, this] { AskToKeep(part, level, price / 5); });
    UserData::SaveDataImmediately([=](bool) {
        const QString icon = ExMasterData::GetRewardIconImage("LabParts", "");
        ControllerTown::OnOpenReceiveItem(part->VisualStateName(), icon, false, ask, 1);
    });
}

void TownNewLabManager::AskToKeep(const Part &part, int level, double refund)
{
    SetCurrency(refund);
    const auto answered = [=, this](bool keep) {
        BackKeeps->SetEnabled(false);
        if (keep) {
            AddKeptRow(part);
        } else if (IsStored(part)) {
            GiveAway({part}, refund);
            UserData::AddMissionsValue("SalvageParts", 1);
            UserData::SaveData();
        }
        ResetCurrency();
        RefreshPossRows();
        NeedSort = true;
        LoadingManager::OpenLoading("", true);
        AsyncManager::AddDelayedAction(0.1, WhileAlive(this, [=, this] {
            ListPoss->ScrollForInit->SetVertical(0);
            if (IsActiveAndEnabled()) OfferDevelopment(level);
            LoadingManager::CloseLoading();
        }));
    };
    const QString result = part->VisualStateName() + '\n' + L::CLZ(part->StateDetail(), "A98", 14);
    ConfirmManager::OpenDialog(L::S("TEXT_ALERT_DEV_LAB_PARTS", result), L::CL(L::S("WORD_RECEIVE"), "0FF"),
        L::CL(L::S("WORD_SELL_LAB_PARTS"), "F00"), WhileAlive(this, answered));
    BackKeeps->SetEnabled(true);
}

void TownNewLabManager::KeepNewPart()
{
    BackKeeps->SetEnabled(false);
    ConfirmManager *question = ConfirmManager::Instance();
    if (SceneObject::IsActive(question->GOPanel)) question->CloseDialog(true);
}

void TownNewLabManager::OnClickPossListSell(GridLabPartsRow *row) { row->OnOpenReadDesc(); }

// ---- sales

void TownNewLabManager::Sell(Parts parts, bool forMissions)
{
    parts.removeIf([](const Part &part) { return part->Star || !IsStored(part); });
    if (parts.isEmpty()) return RefreshPossRows();
    GiveAway(parts, Worth(parts));
    if (forMissions) UserData::AddMissionsValue("SalvageParts", double(parts.size()));
    AudioManager::PlaySE("audio.gold");
    UserData::SaveDataImmediately();
    RefreshPossRows();
}

void TownNewLabManager::OnClickSelectPartsForSell(bool, RowDataBase *row)
{
    const Part part = static_cast<LabPartsRowData *>(row)->ThisParts;
    if (!part->GetPartsMaster()) return TellError("LAB-001");
    if (part->Star) return ToastManager::AddBody(L::S("TEXT_ALERT_LAB_PART_PROTECTED"));
    const double income = Worth({part});
    SetCurrency(income);
    ConfirmManager::OpenDialog(
        L::S("TEXT_CONFIRM_SELL_LAB_PARTS", part->VisualStateName()) + LabCounter::BalanceLine(income),
        L::S("WORD_DO_CONFIRM"), L::S("WORD_STOP"), WhileAlive(this, [=, this](bool yes) {
            if (yes) Sell({part}, true);
            ResetCurrency();
        }));
}

static QString MassSaleQuestion(const Parts &parts, const QString &wordingKey)
{
    return L::S("TEXT_CONFIRM_MASS_SELL_TEMPLATE", L::S(wordingKey), L::CL(QString::number(parts.size()), "F00"),
        L::S("WORD_LAB_PARTS"), L::CL(TextFormat::Number(Worth(parts)), "0F0"), L::S("WORD_FOD"));
}

void TownNewLabManager::OnClickMassSell()
{
    if (ListPoss->UnderLoading) return;
    Parts ticked;
    for (const GridLabPartsRow *row : PossRows())
        if (row->ThisData->ThisParts && row->ThisData->IsSelected) ticked.append(row->ThisData->ThisParts);
    if (ticked.isEmpty()) return ToastManager::AddBody(L::S("TEXT_ALERT_NEW_LAB_MASS_SELL_NO_PARTS"));
    _DoConfirmMassSell(ticked, "WD-Selected");
}

void TownNewLabManager::_DoConfirmMassSell(const Parts &parts, const QString &wordingKey)
{
    SetCurrency(Worth(parts));
    ConfirmManager::OpenDialog(MassSaleQuestion(parts, wordingKey), L::S("WORD_SELL_LAB_PARTS"), L::S("WORD_CANCEL"),
        WhileAlive(this, [=, this](bool yes) {
            if (yes) QuickFilter->IPFFilter->SetText("");
            if (yes) Sell(parts, false);
            ResetCurrency();
        }));
}

void TownNewLabManager::OnClickSalvage(const Parts &listed)
{
    const bool everything = ExDD2::SelectedList().isEmpty();
    Parts parts;
    for (const auto &row : everything ? ExDD2::UnselectedList() : ExDD2::SelectedList())
        if (!row->Fav) parts.append(listed[row->idx]);
    if (parts.isEmpty()) return TellByKey("TEXT_ALERT_NEW_LAB_MASS_SELL_NO_PARTS");

    ExDD2::Close();
    SetCurrency(Worth(parts));
    const auto answered = WhileAlive(this, [=, this](bool yes) {
        ResetCurrency();
        if (yes) _DoMassSalvage(parts);
    });
    const QString question = MassSaleQuestion(parts, everything ? "WD-NotStared" : "WD-Selected");
    const QString ok = L::CL(L::S("WORD_SALVAGE"), "F00"), cancel = L::S("WORD_CANCEL");
    if (!everything) return ConfirmManager::OpenDialog(question, ok, cancel, answered);
    InputTextConfirmManager::OpenIPFDialog(
        question, ok, cancel, [=](bool yes, const QString &typed) { answered(yes && typed == "OK"); }, "",
        L::S("DC-Alt-InputConfirmText"));
}

void TownNewLabManager::_DoMassSalvage(const Parts &parts)
{
    ClosingStep("TWN-LAB-011", [&] {
        QuickFilter->IPFFilter->SetText("");
        Sell(parts, true);
        ToastManager::AddBody(L::S("TEXT_ALERT_ABANDON_JAIL_RESULT"));
        ResetCurrency();
        OnClickOpenPossParts();
    });
}

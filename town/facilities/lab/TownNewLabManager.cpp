#include "TownNewLabManager.h"
#include "ConfirmManager.h"
#include "ControllerTown.h"
#include "DeployManager.h"
#include "GOHelper.h"
#include "LabCounter.h"
#include "LblHeaderSoulstone.h"
#include "Masters.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "TextureManager.h"
#include "UserData.h"
#include "WebHelper.h"

static void IntroduceOnce()
{
    if (UserData::FreeVal("Lab2Tutorial") != 0) return;
    UserData::SetFreeValue("Lab2Tutorial", 1);
    UserData::SaveData();
    ConfirmManager::OpenDialog(L::S("TEXT_CONFIRM_NEW_LAB"), L::S("WORD_OPEN_URL"), L::S("WORD_CLOSE"), [](bool open) {
        if (open) WebHelper::OpenURL(L::S("URL_ABOUT_LAB"));
    });
}

void TownNewLabManager::OnEnable()
{
    SelectedJob = Masters::GetOneByCond("job", [](const ExMasterData *job) { return UserData::HasJob(job->ID); });
    OnClickOpenRemodelPanel();
    IntroduceOnce();
}

void TownNewLabManager::OnDisable()
{
    if (std::exchange(paying, 0) != 0) UserData::FoD().ResetTemp();
}

void TownNewLabManager::SetCurrency(double amount)
{
    paying = amount;
    UserData::FoD().SetTemp(amount);
    LblCurrency->SetText(UserData::FoD().CurrentForPlusMinus());
    LblPartsNum->SetText(L::F("{0}/{1}", UserData::ThisData()->PossLabParts.size(), UserData::LAB_NUM_MAX()));
    LblHeaderSoulstone::SetValues();
    LabCounter::ShowDiscount(LblDiscountDetail);
}

void TownNewLabManager::SetMassSellButton(bool shown) { SceneObject::SetActive(BtnMassSell, shown); }

void TownNewLabManager::OnClickOpenRemodelPanel()
{
    SceneObject::SetActive(GOPoss, false);
    SceneObject::SetActive(GORemodel, true);
    SceneObject::SetActive(GOFreeLab, UserData::EnableFreeLab());
    ResetCurrency();
    RefreshPossRows();
    LblJob->SetText(UserData::RemodelJobName(SelectedJob));
    TextureManager::SetImage(ImgJob, SelectedJob->DispImage());
    LabDetail->SetData(*UserData::GetRemodelList(SelectedJob));
    Fitted = UserData::GetRemodelNum(SelectedJob);
    FitPrice = UserData::CostForRemodel(SelectedJob);
    TakeOffPrice = UserData::EnableFreeLab() ? 0 : Masters::Values.RemodelResetCost;
    emit jobShown();
}

void TownNewLabManager::OnClickOpenDevelopPanel()
{
    SceneObject::SetActive(GORemodel, false);
    SceneObject::SetActive(GOPoss, true);
    if (PossRows().isEmpty()) AddGradeRows();
    RefreshPossRows();
}

void TownNewLabManager::OnClickClose()
{
    if (SceneObject::IsActiveSelf(GOPoss)) OnClickOpenRemodelPanel();
    else ControllerTown::Instance()->CloseAnyMenu();
}

void TownNewLabManager::OnClickFreeHelp() { TellByKey("WORD_FREE_LAB"); }
void TownNewLabManager::OnClickDevNewParts() { ControllerTown::Instance()->OnClickOpenShopFoD(); }

bool TownNewLabManager::IsStored(const Part &part) { return UserData::ThisData()->PossLabParts.contains(part); }

void TownNewLabManager::TellError(const QString &code)
{
    DeployManager::OpenErrorDialog(code, L::S("TEXT_ERROR_OPEN_DATA"), {});
}

// ---- the rows of the development list

QList<GridLabPartsRow *> TownNewLabManager::PossRows() const
{
    QList<GridLabPartsRow *> rows;
    for (const auto &object : ListPoss->GridRows)
        if (auto *row = SceneObject::Get<GridLabPartsRow>(object); row && row->ThisData) rows.append(row);
    return rows;
}

void TownNewLabManager::AddGradeRows()
{
    RowList<LabPartsRowData> grades;
    for (int level = 1; level <= 4; ++level)
        MakePartsRow()
            ->SetTitle(L::S("LB-Lab-Level", level) + '\n' + L::CLZ(L::S(L::F("LB-Lab-Level{0}", level)), "A98", 13))
            ->SetBuyLevel(level)
            ->SetOnTap(std::bind_front(&TownNewLabManager::OnClickSelectPartsForDev, this))
            ->AddList(grades);
    for (const auto &grade : grades) ListPoss->AddNewRow(grade);
}

void TownNewLabManager::AddKeptRow(const Part &part)
{
    const auto row = MakePartsRow()
                         ->SetTitle(part->LabPartsMainBody())
                         ->SetBtnBody(L::S("WORD_SELL_LAB_PARTS"))
                         ->SetDescBody(part->StateDetail())
                         ->SetParts(part)
                         ->SetButtonType(LabPartsRowData::PartButtons)
                         ->SetShowIcon(false)
                         ->SetOnTap(std::bind_front(&TownNewLabManager::OnClickSelectPartsForSell, this));
    QQuickItem *object = ListPoss->AddNewRow(row);
    if (!object) return;
    auto &objects = ListPoss->GridRows;
    if (objects.size() > 1) object->stackBefore(objects.first());
    objects.prepend(objects.takeLast());
}

void TownNewLabManager::RefreshPossRows()
{
    bool anyPart = false;
    for (GridLabPartsRow *row : PossRows()) {
        LabPartsRowData &data = *row->ThisData;
        if (data.ThisParts && !IsStored(data.ThisParts)) {
            ListPoss->GridRows.removeOne(row->Object());
            GOHelper::Despawn(row->Object());
            continue;
        }
        if (data.ThisParts) anyPart = true;
        else data.BtnBody = TextFormat::Number(UserData::CostForDevelopLabParts(data.BuyLevel));
        row->SetVisual();
    }
    SetMassSellButton(anyPart && SceneObject::IsActiveSelf(GOPoss));
    QuickFilter->UpdateFilter();
}

#include "GridNewContract.h"
#include "AudioManager.h"
#include "ClosingStep.h"
#include "ContractLists.h"
#include "DUVManager.h"
#include "GOHelper.h"
#include "QualityHelper.h"
#include "Tell.h"
#include "ToastManager.h"
#include "Toggle.h"
#include "TownContractRoomScreen.h"
#include "WhileAlive.h"

void GridNewContract::OnEnable()
{
    if (UserData::CheckStrKeyYet("Tutorial.OpeRoom.List")) TellByKey("DC-Tutorial-NewOperationRoom");
    SetVisual();
}

void GridNewContract::SetVisual()
{
    BtnBulkSalvage->SetInteractable(false);
    RowList<RowDataContract> rows;
    for (const auto &contract : ContractLists::Owned()) {
        rows.append(std::make_shared<RowDataContract>());
        rows.last()->Contract = contract;
        rows.last()->UseIcon = QualityHelper::QualityIsBetterThanNormal();
    }
    SetData(rows);
    SetNum();
}

void GridNewContract::AfterSetData()
{
    GridPanelBase::AfterSetData();
    BtnBulkSalvage->SetInteractable(true);
}

void GridNewContract::SetNum() { LblNum->SetText(ContractLists::Count()); }
void GridNewContract::OnClickClose() { SceneObject::SetActive(Object(), false); }

QList<RowNewContract *> GridNewContract::Rows() const
{
    QList<RowNewContract *> rows;
    for (const auto &object : GridRows)
        if (auto *row = SceneObject::Get<RowNewContract>(object)) rows.append(row);
    return rows;
}

void GridNewContract::RemoveList(const Records<StoredContractData> &gone)
{
    for (RowNewContract *row : Rows()) {
        if (!gone.contains(row->ThisData->Contract)) continue;
        GridRows.removeOne(row->Object());
        GOHelper::Despawn(row->Object());
    }
    SetNum();
}

// ---- merging

void GridNewContract::OnClickMerge(const Contract &contract)
{
    if (UnderLoading) return;
    QList<RowNewContract *> ticked = Rows();
    ticked.removeIf([](const RowNewContract *row) { return !row->ThisData->Selected; });
    for (RowNewContract *row : ticked) row->TglSelected->SetOn(false);
    if (!ticked.isEmpty()) ToastManager::AddBody(L::S("DC-Alt-UncheckedForBulk"));
    Parent->Merger->Init(contract);
}

void GridNewContract::UpdateList(const Contract &base, const Contract &material)
{
    for (RowNewContract *row : Rows())
        if (row->ThisData->Contract == base) row->SetVisual();
    RemoveList({material});
}

// ---- salvage

void GridNewContract::OnClickBulkSalvage()
{
    if (UnderLoading) return;
    SelectedList.clear();
    for (const RowNewContract *row : Rows())
        if (row->ThisData->Selected) SelectedList.append(row->ThisData->Contract);
    SelectedList = ContractLists::Salvageable(SelectedList);
    if (!SelectedList.isEmpty()) ConfirmBulkSalvage();
}

void GridNewContract::ConfirmBulkSalvage()
{
    QuickFilter->IPFFilter->SetText("");
    const QString name = SelectedList.size() > 1
                           ? L::Items(QString::number(SelectedList.size()), ' ' + L::S("WORD_CONTRACT"))
                           : SelectedList.first()->ByName;
    const QString exchange = L::F(L::CL("(-{0})\n", "F00") + L::CL("({1})", "0F0"), name,
        L::Amount(L::C("+", ContractLists::SellPrice(SelectedList)), L::S("NM-DarkStudy")));
    AskFirst(L::S("DC-Cfm-SellContract") + '\n' + exchange, WhileAlive(this, [this] { DoBulkSalvage(); }));
}

void GridNewContract::DoBulkSalvage()
{
    const auto chosen = ContractLists::Salvageable(std::exchange(SelectedList, {}));
    if (chosen.isEmpty()) return;
    AudioManager::PlaySE("audio.gold");
    ClosingStep("TWN-CNT-012", [&] {
        DUVManager::S()->SendSimpleLog({}, {"Action", "LostFood", "Foods", ContractLists::KeysForLog(chosen)});
        ContractLists::Salvage(chosen);
        RemoveList(chosen);
        Parent->SetVisual();
    });
}

#include "TownContractRoomScreen.h"
#include "AsyncManager.h"
#include "AudioManager.h"
#include "ContractLists.h"
#include "ControllerTown.h"
#include "DiscountNote.h"
#include "ExDropdownManager.h"
#include "Label.h"
#include "MasterQuery.h"
#include "RowExDD2.h"
#include "Tell.h"
#include "WhileAlive.h"

using namespace ContractLists;

void TownContractRoomScreen::OnEnable()
{
    Merger->Hide();  // the town's menu may have led away from it
    SetVisual();
}

void TownContractRoomScreen::SetVisual()
{
    LblList->SetText(L::S("WD-Poss-List") + '\n' + Count());
    const QString note = DiscountNote(MasterQuery::OpeRoomDiscount());
    LblDiscountDetail->SetText(note);
    SceneObject::SetActive(LblDiscountDetail, !note.isEmpty());
}

void TownContractRoomScreen::OnClickClose()
{
    if (auto *town = SceneObject::FindActive<ControllerTown>()) town->OnClickOpenMenu();  // the grid's scene has none
    UserData::SaveData();
}

// ---- the list

ExDD2 *TownContractRoomScreen::GetExDD2List(bool forSalvage)
{
    const QString hint = Owned().isEmpty() ? L::S("LB-Contract-Empty")
                       : forSalvage        ? L::S("LB-Contract-SalvageHint")
                                           : L::S("LB-Contract-ListHint");
    const auto hasButton = [forSalvage](
                               const UserData::Contract &contract) { return !forSalvage || !contract->IsStar; };
    return Start(forSalvage ? Starred::Last : Starred::First, hasButton)
        ->SetOnClickRecord([this](RowExDD2 *row) { Rename(row); })
        ->SetFooterFunc([hint] { return L::S("LB-List-Held", Count()) + '\n' + hint; })
        ->SetSortHistory(forSalvage ? "Contracts" : "PossFoods");
}

void TownContractRoomScreen::OnClickOpenList()
{
    const auto merge = [this](RowExDD2 *row) {
        const auto contract = UserData::FindContract(row->ThisData->OpenKey);
        if (!contract) return;
        ExDD2::Close();
        Merger->Init(contract);
    };
    const auto protect = [](RowExDD2 *row) {
        if (const auto contract = UserData::FindContract(row->ThisData->OpenKey)) contract->IsStar = row->ThisData->Fav;
        UserData::SaveData();
        row->SetVisual();
    };
    GetExDD2List(false)->SetOnClickBtn(false, merge)->SetOnTglStar(protect)->Open();
}

void TownContractRoomScreen::Rename(RowExDD2 *row)
{
    const auto data = row->ThisData;
    const auto contract = UserData::FindContract(data->OpenKey);
    if (!contract) return;
    ContractLists::Rename(
        contract, L::S("TEXT_PLACEHOLDER_CHARA_NAME"), [data, contract, row = QPointer(row), room = QPointer(this)] {
            Describe(*data, *contract);
            if (row) row->Parent->ListView->Refresh();  // the name may take another line
            if (room) room->SetVisual();
        });
}

// ---- salvage

static Contracts Ticked()
{
    Contracts contracts;
    for (const auto &row : ExDD2::SelectedList()) contracts.append(UserData::FindContract(row->OpenKey));
    return Salvageable(contracts);
}

void TownContractRoomScreen::OnClickSalvageList()
{
    GetExDD2List(true)->SetOnTglCheck({})->SetBalk(L::S("WORD_SALVAGE"), [this] { ConfirmBulkSalvage(); })->Open();
}

void TownContractRoomScreen::ConfirmBulkSalvage()
{
    ExDD2::Close();
    const bool takesAll = ExDD2::SelectedList().isEmpty();
    if (takesAll)
        for (const auto &row : ExDD2::UnselectedList()) row->Selected = !row->Fav;
    const Contracts chosen = Ticked();
    if (chosen.isEmpty()) return TellByKey("LB-Contract-NothingToSalvage");

    const int paying = SellPrice(chosen);
    const QString question = L::S("TEXT_CONFIRM_MASS_SELL_TEMPLATE",
        takesAll ? L::S("WD-NotStared") : L::S("WD-Selected"), L::CL(L::C(int(chosen.size())), "F00"),
        L::S("WORD_CONTRACT"), L::CL(L::C(paying), "0F0"), L::S("NM-DarkStudy"));
    AskFirst(question, L::CL(L::S("WORD_SALVAGE"), "F00"), WhileAlive(this, [this] { DoBulkSalvage(); }));
}

void TownContractRoomScreen::DoBulkSalvage()
{
    const Contracts chosen = Ticked();
    if (chosen.isEmpty()) return;
    AudioManager::PlaySE("audio.gold");
    LogLoss(chosen);
    Salvage(chosen);
    SetVisual();
    ExDD2::Instance()->DoSetPage(0);
}

// ---- the order in which they are kept

static QString NameOfOrder(const QString &key)
{
    return key == "st" ? L::S("LabLogicName-Lk") : key == "nm" ? L::S("LabLogicName-Nm") : L::S("LabLogicName-Rr");
}

void TownContractRoomScreen::OnClickSortList()
{
    RowList<RowDataExDropdown> rows;
    for (const QString &key : UserData::GetContractListSortList()) {
        rows.append(std::make_shared<RowDataExDropdown>());
        rows.last()->InnerKey = key;
        rows.last()->Body = L::C(int(rows.size()), ". ", NameOfOrder(key));
    }
    const auto showNewOrder = WhileAlive(this, [this] {
        if (SceneObject::IsActive(ExDropdownManager::Instance()->GMO)) OnClickSortList();
        if (List) List->SetVisual();
    });
    const auto onSelect = [showNewOrder](bool chosen, const QString &key) {
        if (!chosen) return ExDropdownManager::CloseDialog();
        UserData::SetContractListSortList(key);
        UserData::SaveData();
        AsyncManager::AddDelayedAction(0.1, showNewOrder);
    };
    ExDropdownManager::SetNum(L::S("LB-Contract-Order") + '\n' + L::CLZ(L::S("LB-Contract-OrderHint"), "A98", 16));
    ExDropdownManager::OpenDialog(rows, onSelect, false);
}

#include "ContractMergeManager.h"
#include "AudioManager.h"
#include "ClosingStep.h"
#include "ContractLists.h"
#include "LblHeaderSoulstone.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "RowExDD2.h"
#include "Tell.h"
#include "ToastManager.h"
#include "TownContractRoomScreen.h"
#include "WhileAlive.h"

void ContractMergeManager::Init(const Contract &base)
{
    if (base->States.size() >= Masters::Values.NewContractParamNumLimit) return TellByKey("DC-Alt-CantMerge5Ability");
    BaseContract = base;
    MatContract.reset();
    SetVisual();
}

int ContractMergeManager::Price() const
{
    return MasterQuery::CurrentOpeRoomPrice(BaseContract->MergeCost(*MatContract));
}

void ContractMergeManager::SetVisual()
{
    BasePanel->SetVisual(ContractMergeOnePanel::Base, BaseContract, MatContract);
    MatPanel->SetVisual(ContractMergeOnePanel::Material, MatContract, BaseContract);
    LblCost->SetText(MatContract ? L::S("WORD_COST") + ": " + L::Amount(Price(), L::S("NM-DarkStudy")) : "");
    SceneObject::SetActive(Object(), true);
}

void ContractMergeManager::Hide()
{
    BaseContract = MatContract = nullptr;
    SceneObject::SetActive(Object(), false);
}

void ContractMergeManager::OnClickClose()
{
    Hide();
    Parent->OnClickOpenList();
}

void ContractMergeManager::OnClickChangeMaterial()
{
    const auto canBeUsed = [this](const Contract &contract) { return !contract->IsStar && contract != BaseContract; };
    const auto choose = [this](RowExDD2 *row) {
        const QString key = row->ThisData->OpenKey;  // closing deals the rows anew
        ExDD2::Close();
        if (!BaseContract) return;
        MatContract = UserData::FindContract(key);
        SetVisual();
    };
    ContractLists::Start(ContractLists::Starred::Last, canBeUsed)
        ->SetOnClickBtn(false, choose)
        ->SetFooterFunc([] { return L::S("DC-Cfm-ChooseMaterial"); })
        ->SetSortHistory("ContractMerge")
        ->Open();
}

// ---- merging

void ContractMergeManager::OnClickMerge() { MatContract ? ConfirmMerge() : TellByKey("DC-Cfm-ChooseMaterial"); }

void ContractMergeManager::ConfirmMerge()
{
    const int price = Price();
    QString question = L::S("DC-Cfm-MergeContract") + '\n'
                     + L::F(L::CL("(-{0})\n({1})\n", "F00") + L::CL("({2} +1)", "0FF"), MatContract->ByName,
                         L::Amount(L::C("-", price), L::S("NM-DarkStudy")), BaseContract->ByName);
    if (MatContract->ContainUnique()) question += L::CL("\n(" + L::S("DC-Help-ContractMerge-NoUnique") + ")", "F00");
    AskFirst(question, WhileAlive(this, [this, price, material = MatContract] {
        if (MatContract == material && ContractLists::Owned().contains(material)) MergeFor(price);
    }));
}

void ContractMergeManager::MergeFor(int paying)
{
    if (!MatContract->HasAddingParamOnMerge()) return ToastManager::AddBody(L::S("DC-Alt-CanNotMerge-NoParam"));
    if (!UserData::EnoughDarkStudy(paying)) return ToastManager::AddBody(L::S("TEXT_NOT_ENOUGH_DARK_STUDY"));
    ClosingStep("TWN-CNT-011", [&] { DoMerge(paying); });
}

void ContractMergeManager::DoMerge(int paying)
{
    UserData::LoseDarkStudy(paying, "Payment");
    AudioManager::PlaySE("audio.gold");
    ContractLists::LogLoss({BaseContract});
    const auto added = BaseContract->MergeContract(*MatContract);
    UserData::LoseNewContract(MatContract);
    UserData::AddMissionsValue("MergeContract", 1);
    UserData::SaveDataImmediately();
    LblHeaderSoulstone::SetValues();
    if (added) ToastManager::AddBody(L::CL(L::F("{0} +{1}!", BaseContract->ByName, added->VisualStateName()), "0FF"));
    Parent->SetVisual();
    if (Parent->List) Parent->List->UpdateList(BaseContract, MatContract);
    OnClickClose();
}

#include "ContractLists.h"
#include "AskForName.h"
#include "DUVManager.h"
#include "ExMasterData.h"
#include "LblHeaderSoulstone.h"
#include "S.h"
#include "StoredUserData2.h"
#include "TaggedText.h"
#include "Tell.h"
#include "ToastManager.h"

namespace ContractLists {

const Contracts &Owned() { return UserData::ThisData()->Contracts; }
QString Count() { return L::F("{0}/{1}", int(Owned().size()), UserData::PossContractLimit()); }

// ---- the list dialog

static int ByName(const RowDataExDD2 &a, const RowDataExDD2 &b)
{
    return S::CompareNames(a.SortKeys.Get("Name"), b.SortKeys.Get("Name"));
}

static int ByRarity(const RowDataExDD2 &a, const RowDataExDD2 &b)
{
    const int order = b.SortKeys.Get("Rare").compare(a.SortKeys.Get("Rare"));
    return order ? order : ByName(a, b);
}

// A narrow letter takes one place, a Japanese one two.
static int Lines(const QString &text, int placesInALine)
{
    int places = 0;
    for (const QChar letter : text) places += letter.unicode() < 0x2000 ? 1 : 2;
    return std::max(1, (places + placesInALine - 1) / placesInALine);
}

// Beyond three.
static int MoreLines(const StoredContractData &contract)
{
    const QString text = TaggedText::Read(contract.ListBody()).Plain;
    const int inALine = contract.States.size() > 1 ? 24 : contract.Amount().isEmpty() ? 30 : 26;
    return std::max(0, Lines(text.section(QChar::LineSeparator, 0, 0), 25)
                           + Lines(text.section(QChar::LineSeparator, 1), inALine) - 3);
}

void Describe(RowDataExDD2 &row, const StoredContractData &contract)
{
    row.OpenKey = contract.OpenKey;
    row.DispIconImage1 = contract.DispImage;
    row.DispName = row.FilterText = contract.ListBody();
    row.DispBody = contract.Amount();
    row.BodyBeside = true;
    row.MoreLines = MoreLines(contract);
    row.Fav = contract.IsStar;
    row.SortKeys.Set("Name", S::ForSortBody(contract.ByName));
    row.SortKeys.Set("Rare", QString("%1").arg(contract.SellPrice(), 4, 10, QChar('0')));
}

ExDD2 *Start(Starred starred, const std::function<bool(const UserData::Contract &)> &hasButton)
{
    ExDD2::Records rows;
    for (const auto &contract : Owned()) {
        const auto row = std::make_shared<RowDataExDD2>();
        row->idx = int(rows.size());
        row->UseBtn = hasButton(contract);
        Describe(*row, *contract);
        rows.append(row);
    }
    const auto byStar = [starred](const RowDataExDD2 &a, const RowDataExDD2 &b) {
        if (a.Fav == b.Fav) return ByName(a, b);
        return a.Fav == (starred == Starred::First) ? -1 : 1;
    };
    return ExDD2::Start()
        ->SetTitle(L::S("LB-Town-Contracts"))
        ->SetList(rows)
        ->SetUseFilter(true)
        ->SetSort(L::S("WD-Protected"), byStar)
        ->SetSort(L::S("LabLogicName-Rr"), ByRarity)
        ->SetSort(L::S("TEXT_NAME"), ByName);
}

void Rename(const UserData::Contract &contract, const QString &question, const std::function<void()> &OnRenamed)
{
    if (contract->AddNum == 0) return TellByKey("DC-Err-CantRenameContract");
    AskForName(question, contract->ByName, [=](const QString &name) {
        contract->ByName = name;
        UserData::SaveData();
        OnRenamed();
    });
}

// ---- salvage

Contracts Salvageable(Contracts contracts)
{
    contracts.removeIf([](const auto &contract) { return !Owned().contains(contract) || contract->IsStar; });
    return contracts;
}

int SellPrice(const Contracts &contracts)
{
    int sum = 0;
    for (const auto &contract : contracts) sum += contract->SellPrice();
    return sum;
}

QString KeysForLog(const Contracts &contracts)
{
    QStringList keys;
    for (const auto &contract : contracts) keys.append(contract->ShortKeysForLog());
    return keys.join(" ; ");
}

void LogLoss(const Contracts &contracts)
{
    const QString user = UserData::UserID();
    DUVManager::S()->SendLog(L::F("{0}.LostFood.{1}", user, S::R(8)), user, "LostFood", "IDs=" + KeysForLog(contracts),
        DUVService::SecondYear(1));
}

void Salvage(const Contracts &contracts)
{
    const int price = SellPrice(contracts);
    for (const auto &contract : contracts) UserData::LoseNewContract(contract);
    UserData::GainDarkStudy(price, "SellItem");
    UserData::AddMissionsValue("SalvageContract", double(contracts.size()));
    UserData::SaveDataImmediately();
    LblHeaderSoulstone::SetValues();
    ToastManager::AddBody(L::CL(L::Amount(L::C("+", price), L::S("NM-DarkStudy")) + '!', "0F0"));
}

}

#include "DeployManager.h"
#include "ExDD2.h"
#include "ExDropdownManager.h"
#include "Masters.h"
#include "RowExDD2.h"
#include "S.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "TownNewLabManager.h"
#include "UserData.h"
#include "WebHelper.h"

namespace {

using Row = RowDataExDD2;
using Part = TownNewLabManager::Part;

Row &AddRow(ExDD2::Records &rows, const QString &key, const QString &name, const QString &sortName)
{
    Row &row = *rows.emplaceBack(std::make_shared<Row>());
    row.idx = int(rows.size()) - 1;
    row.OpenKey = key;
    row.DispName = row.FilterText = name;
    row.SortKeys.Set("Name", S::ForSortBody(sortName));
    return row;
}

QString Padded(int number) { return QString::number(number).rightJustified(4, '0'); }
int MostFirst(const QString &key, const Row &a, const Row &b)
{
    return b.SortKeys.Get(key).compare(a.SortKeys.Get(key));
}

int ByPlace(const Row &a, const Row &b) { return a.idx - b.idx; }
int ByName(const Row &a, const Row &b) { return S::CompareNames(a.SortKeys.Get("Name"), b.SortKeys.Get("Name")); }
int ByFitted(const Row &a, const Row &b)
{
    const int order = MostFirst("Lab", a, b);
    return order ? order : ByPlace(a, b);
}
int ByRarity(const Row &a, const Row &b)
{
    const int order = MostFirst("Rare", a, b);
    return order ? order : ByName(a, b);
}
int ByStar(const Row &a, const Row &b)
{
    const int order = MostFirst("Fav", a, b);
    return order ? order : ByRarity(a, b);
}

void TellAboutJob(const ExMasterData *job)
{
    StoredCharaData fresh;
    fresh.Init("", job->ID, "", "", "");
    fresh.CharaBattler->SetCurrentParamList();
    QStringList params;
    for (const StateRecord &state : fresh.CharaBattler->CurrentParamList) params.append(state->VisualStateName());
    TellText(L::F("{0}\n\n{1}\n{2}", job->ListJobDesc(), L::S("WORD_PARAMETERS"), L::Z(params.join('\n'), 14)));
}

void SetStar(Row &row, bool starred)
{
    row.Fav = starred;
    row.SortKeys.Set("Fav", starred ? "1" : "0");
}

Row &AddPartRow(ExDD2::Records &rows, const StoredLabPartsData &part)
{
    Row &row = AddRow(rows, part.OpenKey, part.LabPartsMainBody(), part.NoTagStateName());
    row.FilterText += ';' + part.LabPartsRarityBody();
    row.DispIconImage1 = "icon.IconAtlas.2011-12-23_1-153";
    row.SortKeys.Set("Rare", Padded(part.ThisRarity()));
    SetStar(row, part.Star);
    return row;
}

void UntickStarred(RowExDD2 *row)
{
    if (row->ThisData->Fav && std::exchange(row->ThisData->Selected, false)) row->SetVisual();
}

QString Footer()
{
    const qsizetype stored = UserData::ThisData()->PossLabParts.size();
    const QString counts = L::S("LB-List-Held", L::F("{1}/{2}\n{0} FoD", UserData::FoD().CurrentForPlusMinus(), stored,
                                                    UserData::LAB_NUM_MAX()))
                         + " (" + L::S("WORD_FOD").trimmed() + ')';
    return stored > 0 ? counts : L::S("LB-Lab-NoParts") + '\n' + counts;
}

// The list dialog for parts; a row's idx is its part's place among them.
ExDD2 *StartPartsList(const ExDD2::Records &rows, const TownNewLabManager::Parts &parts, const QString &history)
{
    return ExDD2::Start()
        ->SetTitle(L::S("WORD_LAB_PARTS"))
        ->SetList(rows)
        ->SetUseFilter(true)
        ->SetSort(L::S("WD-Protected"), ByStar)
        ->SetSort(L::S("LabLogicName-Rr"), ByRarity)
        ->SetSort(L::S("TEXT_NAME"), ByName)
        ->SetSortHistory(history)
        ->SetFooterFunc(Footer)
        ->SetOnTglStar([parts](RowExDD2 *row) {
            parts[row->ThisData->idx]->Star = row->ThisData->Fav;
            SetStar(*row->ThisData, row->ThisData->Fav);
            UserData::SaveData();
            UntickStarred(row);
        })
        ->SetOnClickRecord([parts](RowExDD2 *row) {
            if (const Part &part = parts[row->ThisData->idx]; part->ThisEffect()) TellText(part->StateDetail());
        });
}

}  // namespace

void TownNewLabManager::OnClickOpenRemodelSelectJob()
{
    ExDD2::Records rows;
    for (const ExMasterData *job : Masters::GetAll("job")) {
        if (!UserData::HasJob(job->ID)) continue;
        Row &row = AddRow(rows, job->ID, job->ListJobName(), job->DispName());
        row.DispImage = job->DispImage();
        row.SortKeys.Set("Lab", Padded(UserData::GetRemodelNum(job)));
    }
    ExDD2::Start()
        ->SetTitle(L::S("LB-Lab-ChangeJob"))
        ->SetList(rows)
        ->SetUseFilter(true)
        ->SetSort("ID", ByPlace)
        ->SetSort(L::S("TEXT_NAME"), ByName)
        ->SetSort(L::S("WORD_LAB_PARTS"), ByFitted)
        ->SetSortHistory("SelectJobInLab")
        ->SetOnClickRecord([this](RowExDD2 *row) {
            SelectedJob = Masters::GetByID(row->ThisData->OpenKey);
            OnClickOpenRemodelPanel();
            ExDD2::Close();
        })
        ->SetOnClickBtn(true, [](RowExDD2 *row) { TellAboutJob(Masters::GetByID(row->ThisData->OpenKey)); })
        ->Open();
}

void TownNewLabManager::AddPartsToEx2List(ExDD2::Records &rows, const Part &part, bool useBtn, const QString &subText)
{
    Row &row = AddPartRow(rows, *part);
    if (!subText.isEmpty()) row.DispName.replace('\n', ' ');  // the second line is taken
    row.DispBody = subText;
    row.UseBtn = useBtn;
    WholePossList.append(part);
}

// Stored parts can be chosen; those on jobs only tell where they are.
void TownNewLabManager::OnClickOpenSelectParts()
{
    ExDD2::Records rows;
    WholePossList.clear();
    for (const Part &part : UserData::ThisData()->PossLabParts) AddPartsToEx2List(rows, part, true, "");
    for (const auto &job : UserData::ThisData()->JobList)
        for (const Part &part : job->Remodels)
            if (part->GetPartsMaster()) AddPartsToEx2List(rows, part, false, L::CLZ(job->ThisName(), "0FF", 14));
    StartPartsList(rows, WholePossList, "SelectPartsInLab")
        ->SetOnClickBtn(false, [this](RowExDD2 *row) { _OnClickOpenSelectParts_SelRow(row); })
        ->Open();
}

void TownNewLabManager::OnClickOpenPossParts()
{
    try {
        BuildPossPartsList();
    } catch (const std::exception &failure) {
        if (std::exchange(SentBugReport, true)) return;
        DeployManager::OpenErrorDialog("TWN-LAB-001", L::S("TEXT_ERROR_GET_USER_DATA"), {});
        WebHelper::PublishReport(
            [text = QString(failure.what())] { WebHelper::SendReport("[OpenLabPartsList] " + text, [](bool) {}); });
    }
}

void TownNewLabManager::BuildPossPartsList()
{
    const Parts parts = UserData::ThisData()->PossLabParts;
    ExDD2::Records rows;
    for (const Part &part : parts) AddPartRow(rows, *part);
    StartPartsList(rows, parts, "PossPartsInLab")
        ->SetOnTglCheck(UntickStarred)
        ->SetBalk(L::S("WORD_BTN_DISMANTLING"), [=, this] { OnClickSalvage(parts); })
        ->SetOnClose([this] { RefreshPossRows(); })
        ->Open();
}

// ---- the order of storage

void TownNewLabManager::OnClickPossListSort()
{
    if (!ListPoss->UnderLoading) OpenSortLogicDialog();
}

void TownNewLabManager::OpenSortLogicDialog()
{
    UserData::FillDefaultSortLogic();
    RowList<RowDataExDropdown> rows;
    for (const QString &key : UserData::PossKey("LabSortLogic").split(':')) {
        RowDataExDropdown &row = *rows.emplaceBack(std::make_shared<RowDataExDropdown>());
        row.Body = row.FilterText = L::S("LabLogicName-" + key);
        row.InnerKey = key;
    }
    RowDataExDropdown &execute = *rows.emplaceBack(std::make_shared<RowDataExDropdown>());
    execute.BtnBody = execute.FilterText = L::S("WORD_SORT") + ' ' + L::S("WORD_DO_CONFIRM");
    execute.InnerKey = "Execute";

    const auto chosen = [this](bool ok, const QString &key) {
        if (ok && key != "Execute") {
            UserData::InsertTopSortLogic(key);
            UserData::SaveData();
            return OpenSortLogicDialog();
        }
        ExDropdownManager::CloseDialog();
        if (!ok) return;
        DoSort();
        OnClickOpenPossParts();
    };
    ExDropdownManager::OpenDialog(rows, chosen, false);
    ExDropdownManager::SetNum(L::S("WORD_SORT"));
}

void TownNewLabManager::DoSort()
{
    UserData::SortLabPartsListByStoredLogic();
    UserData::SaveData();
}

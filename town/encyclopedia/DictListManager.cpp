#include "DictListManager.h"
#include "CommonItemDetailDialog.h"
#include "DictPages.h"
#include "ExDD2.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "PrefabDialogManager.h"
#include "RowExDD2.h"
#include "S.h"
#include "StoredEquipData.h"
#include "Tell.h"
#include "UserData.h"

namespace {

struct Catalogue {
    const char *Title;
    MasterRows (*Rows)();
    bool (*IsOpened)(const QString &id);
};

// In the order of DictListManager::CATALOGUE
const Catalogue catalogues[] = {
    {"LB-Dict-Skills", MasterQuery::GetDictSkillList, UserData::HasSkillToDict},
    {"LB-Dict-Contracts",
        [] { return Masters::GetByCond("food", [](const ExMasterData *row) { return row->OnDict(); }); },
        UserData::HasFood},
    {"LB-Dict-Enemies", MasterQuery::GetDictEnemyList, UserData::HasEnemyToDict},
    {"LB-Dict-Jobs", MasterQuery::GetSelectableJobs, UserData::HasJob},
    {"LB-Dict-Skins", MasterQuery::ActivatableJobSkins, UserData::HasSkin},
    {"LB-Dict-Legendary", [] { return Masters::GetAll("legendarm"); }, UserData::HasLegendary},
};

std::shared_ptr<RowDataExDD2> Entry(const ExMasterData &row, bool opened, bool UseIcon)
{
    const auto entry = std::make_shared<RowDataExDD2>();
    const QString name = row.DispName();
    entry->OpenKey = row.ID;
    entry->DispBody = opened ? name : QString(name.size(), '?');
    entry->FilterText = opened ? name : "-";
    if (opened) (UseIcon ? entry->DispIconImage1 : entry->DispImage) = row.DispImage();
    return entry;
}

void ShowSkill(const ExMasterData &skill)
{
    TellText(L::CL(skill.DispName(), "FB0") + '\n' + DictPages::Skill(skill).trimmed());
}

void ShowContract(const ExMasterData &food) { TellText(L::CL(food.DispName(), "FB0") + '\n' + food.GetFoodDesc()); }

void ShowLegendary(const ExMasterData &arm)
{
    const auto item = std::make_shared<StoredEquipData>();
    item->DispImage = arm.DispImage();
    item->States = arm.MiscStateIn();
    item->ByName = arm.DispName();
    item->IsLegend = true;
    item->ParentID = arm.ID;
    CommonItemDetailDialog::OpenDialog(item);
}

template<QString (*Page)(const ExMasterData &)> void ShowPage(const ExMasterData &row)
{
    PrefabDialogManager::OpenRawBodyPrefabs(Page(row));
}

}  // namespace

void DictListManager::OpenSkillDict() { LoadDictCommonByExDD2(SKILLS, ShowSkill, true); }
void DictListManager::OpenFoodDict() { LoadDictCommonByExDD2(CONTRACTS, ShowContract, true); }
void DictListManager::OpenEnemyDict() { LoadDictCommonByExDD2(ENEMIES, ShowPage<DictPages::Enemy>, false); }
void DictListManager::OpenJobDict() { LoadDictCommonByExDD2(JOBS, ShowPage<DictPages::Job>, false); }
void DictListManager::OpenJobSkinDict() { LoadDictCommonByExDD2(SKINS, ShowPage<DictPages::Skin>, false); }
void DictListManager::OpenLegendary() { LoadDictCommonByExDD2(LEGENDARY, ShowLegendary, true); }

int DictListManager::Total(CATALOGUE catalogue) const { return int(catalogues[catalogue].Rows().size()); }

int DictListManager::Opened(CATALOGUE catalogue) const
{
    const Catalogue &source = catalogues[catalogue];
    return int(std::ranges::count_if(source.Rows(), [&](const ExMasterData *row) { return source.IsOpened(row->ID); }));
}

void DictListManager::LoadDictCommonByExDD2(CATALOGUE catalogue, void (*OnSelect)(const ExMasterData &), bool UseIcon)
{
    ExDD2 *dialog = ExDD2::Start();
    if (!dialog) return;
    const Catalogue &source = catalogues[catalogue];
    ExDD2::Records entries;
    int opened = 0;
    for (const ExMasterData *row : Masters::SortedBy(source.Rows(), &ExMasterData::Order)) {
        const bool met = source.IsOpened(row->ID);
        opened += met;
        entries.append(Entry(*row, met, UseIcon));
    }
    const float share = entries.isEmpty() ? 0 : float(opened) / float(entries.size());
    const QString footer = S::F("{0}/{1} ({2})", opened, entries.size(), TextFormat::Number(share, "0%"));
    dialog->SetList(entries)
        ->SetTitle(L::S(source.Title))
        ->SetUseFilter(true)
        ->SetFooterFunc([footer] { return footer; })
        ->SetOnClickRecord([IsOpened = source.IsOpened, OnSelect](RowExDD2 *tapped) {
            const ExMasterData *row = Masters::GetByID(tapped->ThisData->OpenKey);
            if (row && IsOpened(row->ID)) OnSelect(*row);
        })
        ->Open();
}

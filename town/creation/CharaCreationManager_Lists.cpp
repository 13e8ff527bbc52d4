#include "CharaCreationManager.h"
#include "ContractLists.h"
#include "ExDD2.h"
#include "JobInformationDialog.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "NumberEx.h"
#include "RowExDD2.h"
#include "S.h"
#include "StoredContractData.h"
#include "StoredJailData.h"
#include "StoredStateData.h"
#include "StoredUserData2.h"
#include "Tell.h"
#include "UserData.h"
#include <QRegularExpression>

using Record = RowDataExDD2;
using Order = ExDD2::Comparison;
constexpr int MostWithIcons = 50;

// ---- orders

static int ByPlace(const Record &a, const Record &b) { return a.idx - b.idx; }
static int ByName(const Record &a, const Record &b)
{
    return S::CompareNames(a.SortKeys.Get("Name"), b.SortKeys.Get("Name"));
}
static int ByStar(const Record &a, const Record &b) { return int(b.Fav) - int(a.Fav); }

static Order Downwards(const char *key)
{
    return
        [key](const Record &a, const Record &b) { return -S::CompareNames(a.SortKeys.Get(key), b.SortKeys.Get(key)); };
}

// The row that chooses nothing stays first, whatever the order.
static Order RemoveFirst(const Order &order, const Order &ties = {})
{
    return [=](const Record &a, const Record &b) {
        if (a.OpenKey.isEmpty() || b.OpenKey.isEmpty()) return int(b.OpenKey.isEmpty()) - int(a.OpenKey.isEmpty());
        const int result = order(a, b);
        return result || !ties ? result : ties(a, b);
    };
}

static QString Padded(double number) { return QString::number(qint64(number)).rightJustified(4, '0'); }

// ---- rows

static Record &AddRow(ExDD2::Records &rows, const QString &key, const QString &text)
{
    Record &row = *rows.emplaceBack(std::make_shared<Record>());
    row.idx = int(rows.size()) - 1;
    row.OpenKey = key;
    row.DispName = row.FilterText = text;
    return row;
}

static ExDD2::Records RemoveRow(const QString &text = L::S("WORD_BTN_REMOVE"))
{
    ExDD2::Records rows;
    Record &row = AddRow(rows, "", text);
    row.FilterText.clear();
    row.DispIconImage1 = "ui_cross";
    row.UseFav = row.UseBtn = false;
    return rows;
}

static Record &AddSkillRow(ExDD2::Records &rows, const ExMasterData &skill)
{
    const QString category = skill.CategoryNameForSkillInList();
    Record &row = AddRow(
        rows, skill.ID, S::F("{0}\n{1}", L::CLZ(category, skill.ColorForSkillCategoryInList(), 11), skill.DispName()));
    row.DispIconImage1 = skill.DispImage();
    row.Fav = UserData::HasStrKey("Fav-" + skill.ID);
    row.SortKeys.Set("Name", S::ForSortBody(S::F("{0};{1}", skill.DispName(), category)));
    return row;
}

static void ToggleFavourite(RowExDD2 *row) { UserData::SetStrKey("Fav-" + row->ThisData->OpenKey, row->ThisData->Fav); }

static void ExplainSkill(RowExDD2 *row)
{
    if (const ExMasterData *skill = Masters::GetByID(row->ThisData->OpenKey))
        TellText(skill->SkillDetailTextWithCooldown());
}

static ExDD2 *StartList(const char *titleKey, const ExDD2::Records &rows, const char *history, const QString &footer,
    const std::function<void(const QString &key)> &choose)
{
    const auto pick = [choose](RowExDD2 *row) {
        choose(row->ThisData->OpenKey);
        ExDD2::Close();
    };
    return ExDD2::Start()
        ->SetTitle(L::S(titleKey))
        ->SetList(rows)
        ->SetUseFilter(true)
        ->SetSortHistory(history)
        ->SetFooterFunc([footer] { return footer; })
        ->SetOnClickRecord(pick);
}

static QString CountOf(const ExDD2::Records &rows)
{
    return L::S("LB-List-Offered", S::F("{0}/*", int(rows.size()) - 1));
}

// ---- the five lists

static QString PriceAboveName(QString caption)
{
    static const QRegularExpression afterPrice("(?<=>) ");
    return caption.replace(afterPrice, "\n");
}

// Favourites before the others, owned jobs before those to buy, corpses last.
static ExDD2::Records JobRows()
{
    ExDD2::Records rows;
    for (const ExMasterData *job : MasterQuery::SelectableJobs()) {
        Record &row = AddRow(rows, job->ID, PriceAboveName(job->GetString("SelBody")));
        row.FilterText = job->DispName();
        row.DispIconImage1 = job->WeaponIcon();
        row.Fav = UserData::HasStrKey("Fav-" + job->ID);
        row.SortKeys.Set(
            "Star", L::C(job->Order() + (UserData::HasJob(job->ID) ? 0 : 10'000) + (row.Fav ? 0 : 100'000)));
        row.SortKeys.Set("Name", S::ForSortBody(job->DispName()));
    }
    for (const auto &corpse : UserData::ThisData()->Jails) {
        Record &row = AddRow(rows, corpse->OpenKey, L::CL(corpse->ByName, "F0F"));
        row.FilterText = corpse->ByName;
        row.DispBody = corpse->Particulars();
        row.DispImage = corpse->DispImage;
        row.UseBtn = row.UseFav = false;
        row.SortKeys.Set("Star", L::C(row.idx + 1'000'000));
        row.SortKeys.Set("Name", S::ForSortBody(corpse->ByName));
    }
    return rows;
}

int CharaCreationManager::Ex2JobListSortOrderProtected(const Record &a, const Record &b)
{
    return NumberEx::SafeIntParse(a.SortKeys.Get("Star")) - NumberEx::SafeIntParse(b.SortKeys.Get("Star"));
}
int CharaCreationManager::Ex2JobListSortOrderID(const Record &a, const Record &b) { return ByPlace(a, b); }
int CharaCreationManager::Ex2JobListSortOrderName(const Record &a, const Record &b) { return ByName(a, b); }
QString CharaCreationManager::Ex2JobListOnClickFooterFunc() { return L::S("LB-Create-SelectJob"); }
void CharaCreationManager::Ex2JobListOnClickTglStar(RowExDD2 *row) { ToggleFavourite(row); }

void CharaCreationManager::Ex2JobListOnClickBtn(RowExDD2 *row)
{
    if (Row job = Masters::GetByID(row->ThisData->OpenKey)) TellText(JobInformationDialog::Preview(*job));
}

void CharaCreationManager::Ex2JobListOnClickRecord(const QString &key)
{
    if (key == (CurrentJail ? CurrentJail->OpenKey : CurrentJob->ID)) return;  // what goes along stays
    if (Row job = Masters::GetByID(key)) SetCurrentJob(job, true);
    for (const Corpse &corpse : UserData::ThisData()->Jails)
        if (corpse->OpenKey == key) SetCurrentJob(corpse);
    SetJobPreset();  // once more, so that the remembered skin wins
}

void CharaCreationManager::OnSelectJob()
{
    StartList("LB-Create-Job", JobRows(), "SelJobInCC", Ex2JobListOnClickFooterFunc(),
        [this](const QString &key) { Ex2JobListOnClickRecord(key); })
        ->SetSort(L::S("WD-Protected"), Ex2JobListSortOrderProtected)
        ->SetSort("ID", Ex2JobListSortOrderID)
        ->SetSort(L::S("TEXT_NAME"), Ex2JobListSortOrderName)
        ->SetOnClickBtn(true, Ex2JobListOnClickBtn)
        ->SetOnTglStar(Ex2JobListOnClickTglStar)
        ->Open();
}

void CharaCreationManager::OnClickChangerFood()
{
    ExDD2::Records rows = RemoveRow();
    for (const Contract &contract : SelectableFoodList.mid(1))
        ContractLists::Describe(AddRow(rows, contract->OpenKey, ""), *contract);
    const auto choose = [this](const QString &key) {
        CurrentFood = UserData::FindContract(key);
        OnSelectFood();
    };
    const auto protect = [](RowExDD2 *row) {
        if (const Contract contract = UserData::FindContract(row->ThisData->OpenKey)) {
            contract->IsStar = row->ThisData->Fav;
            UserData::SaveData();
        }
    };
    StartList("LB-Create-Contract", rows, "SelFoodInCC",
        L::S("LB-List-Held", S::F("{0}/{1}", int(rows.size()) - 1, UserData::PossContractLimit())), choose)
        ->SetSort(L::S("WD-Protected"), RemoveFirst(ByStar, ByName))
        ->SetSort(L::S("LabLogicName-Rr"), RemoveFirst(Downwards("Rare"), ByName))
        ->SetSort(L::S("TEXT_NAME"), RemoveFirst(ByName))
        ->SetOnTglStar(protect)
        ->Open();
}

void CharaCreationManager::OnClickChangerAmulet()
{
    ExDD2::Records rows = RemoveRow();
    for (Row amulet : SelectableAmuletList.mid(1)) {
        Record &row = AddSkillRow(rows, *amulet);
        row.idx = int(amulet->Order());
        row.UseBtn = !amulet->SkillDetailTextWithCooldown().isEmpty();
    }
    StartList("LB-Create-Amulet", rows, "SelAmuInCC", CountOf(rows),
        [this](const QString &key) { OnClickSelectAmulet(Masters::GetByID(key)); })
        ->SetSort(L::S("WD-Protected"), RemoveFirst(ByStar, ByPlace))
        ->SetSort("ID", RemoveFirst(ByPlace))
        ->SetSort(L::S("TEXT_NAME"), RemoveFirst(ByName))
        ->SetOnClickBtn(true, ExplainSkill)
        ->SetOnTglStar(ToggleFavourite)
        ->Open();
}

void CharaCreationManager::OnClickChangerConsumable()
{
    ExDD2::Records rows = RemoveRow();
    for (Row consumable : SelectableConsumableList.mid(1)) {
        Record &row = AddSkillRow(rows, *consumable);
        if (const QString price = PriceOf(consumable); !price.isEmpty())
            row.DispName += '\n' + L::CLZ(price, "FB0", 13);
        if (SelectableConsumableList.size() > MostWithIcons) row.DispIconImage1.clear();
        row.SortKeys.Set("Cost", Padded(consumable->Price()));
    }
    StartList("LB-Create-Consumable", rows, "SelConInCC", CountOf(rows),
        [this](const QString &key) { OnClickSelectConsumable(Masters::GetByID(key)); })
        ->SetSort(L::S("WD-Protected"), RemoveFirst(ByStar, ByPlace))
        ->SetSort("ID", RemoveFirst(ByPlace))
        ->SetSort(L::S("WORD_COST"), RemoveFirst(Downwards("Cost")))
        ->SetSort(L::S("TEXT_NAME"), RemoveFirst(ByName))
        ->SetOnClickBtn(true, ExplainSkill)
        ->SetOnTglStar(ToggleFavourite)
        ->Open();
}

void CharaCreationManager::OnClickChangerBonusStock()
{
    ExDD2::Records rows = RemoveRow("");
    QHash<QString, Bonus> byKey;
    for (const Bonus &bonus : SelectableBonusList.mid(1)) {
        Record &row = AddRow(rows, L::C(bonus->ParamKey, ":", bonus->value), BonusBody(*bonus));
        if (Row effect = bonus->ThisEffect(); effect && SelectableBonusList.size() <= MostWithIcons)
            row.DispIconImage1 = effect->DispImage();
        row.SortKeys.Set("Name", S::ForSortBody(bonus->NoTagStateName()));
        row.SortKeys.Set("Num", Padded(bonus->LastTurn));
        byKey[row.OpenKey] = bonus;
    }
    const auto choose = [this, byKey](const QString &key) {
        CurrentBonus = byKey[key];
        OnSelectBonus();
    };
    const auto explain = [byKey](RowExDD2 *row) {
        if (const Bonus bonus = byKey[row->ThisData->OpenKey]) TellText(bonus->StateDetail());
    };
    StartList("LB-Create-Bonus", rows, "SelBonusInCC", CountOf(rows), choose)
        ->SetSort("ID", RemoveFirst(ByPlace))
        ->SetSort(L::S("TEXT_NAME"), RemoveFirst(ByName))
        ->SetSort(L::S("WD-Poss"), RemoveFirst(Downwards("Num")))
        ->SetOnClickBtn(true, explain)
        ->Open();
}

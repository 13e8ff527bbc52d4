#include "AsyncManager.h"
#include "CharaCreationManager.h"
#include "GridAnyDictRow.h"
#include "GridDungeonRow.h"
#include "GridPanelBase.h"
#include "L.h"
#include "Label.h"
#include "MasterQuery.h"
#include "MasterRowData.h"
#include "Masters.h"
#include "S.h"
#include "UserData.h"

static std::shared_ptr<MasterRowData> Cell(const ExMasterData *master, const std::function<void()> &OnTap)
{
    auto cell = std::make_shared<MasterRowData>();
    cell->ThisMaster = master;
    cell->OnTapEvent = [OnTap](bool, RowDataBase *) { OnTap(); };
    return cell;
}

void CharaCreationManager::OpenSelector(GridPanelBase *grid, const RowList<RowDataBase> &rows)
{
    grid->ClearList();
    for (QQuickItem *page : GOSelectors) SceneObject::SetActive(page, page->isAncestorOf(grid->GridList));
    AsyncManager::AddDelayedAction(0.1, [rows, grid = QPointer(grid)] {
        if (grid && grid->IsActiveAndEnabled()) grid->SetData(rows);
    });
}

void CharaCreationManager::OnCloseAllSelector()
{
    for (QQuickItem *page : GOSelectors) SceneObject::SetActive(page, false);
}

// ---- jobs

void CharaCreationManager::OnClickOpenJobSelect()
{
    RowList<RowDataBase> cells;
    for (Row job : Masters::GetAll("job"))
        if (UserData::HasJob(job->ID) || job->IsVisible())
            cells.append(Cell(job, [=, this] { OnClickSelectJob(job); }));
    OpenSelector(GridJobs, cells);
}

void CharaCreationManager::OnClickSelectJob(Row job)
{
    job == CurrentJob ? OnCloseAllSelector() : SetCurrentJob(job, true);
}

// ---- what is taken along

void CharaCreationManager::OpenCommonSelector(
    const char *header, const QList<Row> &rows, void (CharaCreationManager::*OnTap)(Row))
{
    RowList<RowDataBase> cells;
    for (Row row : rows) {
        const auto cell = std::make_shared<GridAnyDictRow::DictRowData>();
        cell->Opened = true;
        cell->TouchToOpen = false;
        cell->ThisMaster = row;
        cell->OnTapEvent = [=, this](bool, RowDataBase *) { (this->*OnTap)(row); };
        cells.append(cell);
        if (!row) continue;
        cell->TitleName = OnTap == &CharaCreationManager::OnClickSelectAmulet ? row->DispName() : WithPrice(row);
        cell->DescBody = row->MasterType == "food" ? row->GetFoodDesc() : row->SkillDetailTextWithCooldown();
        cell->IconPath = row->DispImage();
    }
    LblListHeader->SetText(L::S(header).trimmed());
    OpenSelector(GridCommon, cells);
}

void CharaCreationManager::OnClickOpenFoodSelect()
{
    QList<Row> foods;
    for (Row food : Masters::GetAll("food"))
        if (UserData::HasFood(food->ID)) foods.append(food);
    std::ranges::stable_sort(foods, [](Row a, Row b) { return S::CompareNames(a->DispName(), b->DispName()) < 0; });
    foods.prepend(nullptr);
    OpenCommonSelector("WORD_CONTRACT", foods, &CharaCreationManager::OnClickSelectFood);
}

void CharaCreationManager::OnClickOpenAmuletSelect()
{
    OpenCommonSelector("WORD_AMULET", SelectableAmuletList, &CharaCreationManager::OnClickSelectAmulet);
}

void CharaCreationManager::OnClickOpenConsumableSelect()
{
    OpenCommonSelector("WORD_TAKING", SelectableConsumableList, &CharaCreationManager::OnClickSelectConsumable);
}

// The grid shows kinds of contracts, not the player's own: those are chosen in their list.
void CharaCreationManager::OnClickSelectFood(Row) { OnSelectFood(); }

void CharaCreationManager::OnClickSelectAmulet(Row amulet)
{
    CurrentAmulet = amulet;
    OnSelectAmulet();
}

void CharaCreationManager::OnClickSelectConsumable(Row consumable)
{
    CurrentConsumable = consumable;
    OnSelectConsumable();
}

// ---- the map

void CharaCreationManager::OnClickOpenDungeonSelect()
{
    RowList<RowDataBase> cells;
    for (Row dungeon : MasterQuery::GetAllDungeons())
        if (!dungeon->HasTag("Weekly") || dungeon->IsInCond("CondBody"))
            cells.append(Cell(dungeon, [=, this] { OnClickSelectDungeon(dungeon); }));
    OpenSelector(GridDungeons, cells);
}

void CharaCreationManager::OnClickSelectDungeon(Row dungeon)
{
    if (!GridDungeonRow::IsOpen(*dungeon)) return;
    CurrentDungeon = dungeon;
    SetDungeonName();
    OnCloseAllSelector();
}

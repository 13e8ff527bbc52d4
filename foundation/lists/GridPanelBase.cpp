/*
 * Fills a container with row objects over several frames by means of a coroutine. Fill marks the
 * new run, clears the old objects and starts RunFill, which makes the prefix objects, the rows and
 * the suffix objects in that order and ends in AfterSetData. Session and RunningToken are shared
 * with runs still under way: a run keeps copies and compares them after waiting, so an older one
 * gives up.
 */
#include "GridPanelBase.h"
#include "AsyncManager.h"
#include "Frame.h"
#include "GOHelper.h"
#include "GridRow.h"
#include "N.h"
#include "SceneObject.h"
#include "S.h"

static constexpr int Tokens = 100000000;
static constexpr int RowsShownAtOnce = 250;  // many screens full; more would make the frame long

void GridPanelBase::Fill(const RowList<RowDataBase> &rows)
{
    // Both marks must be new before RunFill starts, as it copies them to learn later whether it
    // was overtaken.
    Session = S::RandomString(8);
    UnderLoading = true;
    if (UseIndicator) SceneObject::SetActive(GOIndicator, true);
    ClearList();
    RunningToken = N::Dice(0, Tokens);
    AsyncManager::AddCoroutine(RunFill(rows));
}

// Static in all but name: the panel may end while it runs.
Routine GridPanelBase::RunFill(RowList<RowDataBase> rows)
{
    // The panel may be gone after a wait, so it is reached through this weak pointer, and the
    // marks and Async are kept as local copies.
    const QPointer<GridPanelBase> panel = this;
    const QString mark = Session;
    const int token = RunningToken;
    const bool shows = Async;

    struct Piece {
        QPointer<QQmlComponent> Prefab;
        std::shared_ptr<RowDataBase> Row;
    };
    QList<Piece> pieces;
    for (const auto &prefab : PrefixPrefab) pieces.append({prefab, nullptr});
    for (const auto &row : rows) pieces.append({nullptr, row});
    for (const auto &prefab : SuffixPrefab) pieces.append({prefab, nullptr});

    QList<QPointer<QQuickItem>> made;
    int count = 0;
    for (const Piece &piece : pieces) {
        if (!panel || panel->IsDestroy || panel->RunningToken != token) break;
        QQuickItem *object =
            piece.Row ? panel->AddNewRow(piece.Row) : GOHelper::AddLoadedUI(piece.Prefab, panel->GridList);
        // Nothing was made, as happens to rows while the container is off; such a piece isn't
        // counted and costs no frame.
        if (!object) continue;
        SceneObject::SetActive(object, shows);
        made.append(object);
        // The count starts at 0, so this waits after objects 1, 11, 21 and so on.
        if (panel->UseIndicator && count % 10 == 0) co_await NextFrame();
        if (shows) co_await NextFrame();
        ++count;
    }

    co_await NextFrame();
    const auto isNewest = [&] { return panel && !panel->IsDestroy && panel->Session == mark; };
    // With 600 objects it waits after 250 and 500, then shows the last 100.
    for (int i = 0; i < made.size() && !shows && isNewest(); ++i) {
        SceneObject::SetActive(made[i], true);
        if ((i + 1) % RowsShownAtOnce == 0) co_await NextFrame();
    }
    co_await NextFrame();
    if (!isNewest()) co_return;
    if (panel->GridList
        && panel->GridList->inherits("QQuickBasePositioner"))  // columns and grids: the way to scroll depends on it
        QMetaObject::invokeMethod(panel->GridList, "forceLayout");
    panel->AfterSetData();
}

QQuickItem *GridPanelBase::Place(QQmlComponent *prefab)
{
    QQuickItem *object = GOHelper::AddLoadedUI(prefab ? prefab : RowPrefab.data(), GridList);
    // Set before AddNewRow calls SetData, so that a row can reach its panel while it draws.
    if (auto *row = SceneObject::Get<GridRow>(object)) row->Parent = this;
    return object;
}

QQuickItem *GridPanelBase::AddNewRow(const std::shared_ptr<RowDataBase> &row, QQmlComponent *prefab)
{
    if (!SceneObject::IsActiveSelf(GridList)) return nullptr;
    QQuickItem *object = Place(prefab);
    if (!object) return nullptr;
    GridRows.append(object);
    if (auto *shown = SceneObject::Get<GridRow>(object)) {
        Frame::Guard("row of a list", [&] {
            if (Async) shown->BeforeSetDataAsync();
            shown->SetData(row);
            SetDataForType(shown);
        });
    }
    if (row) row->Parent = object;
    return object;
}

QQuickItem *GridPanelBase::AddNewBlankRow(QQmlComponent *prefab)
{
    QQuickItem *object = Place(prefab);
    if (!object) return nullptr;
    GridRows.append(object);
    if (auto *shown = SceneObject::Get<GridRow>(object)) shown->SetBlank();
    return object;
}

void GridPanelBase::ClearList()
{
    // An empty container leaves the remembered place alone, so clearing twice doesn't lose it.
    if (ScrollForInit && ResetPlaceScroll && !SceneObject::Children(GridList).isEmpty()) {
        LastScrollH = float(ScrollForInit->Horizontal());
        LastScrollV = float(ScrollForInit->Vertical());
    }
    // GridRows is emptied before the first row is given back, so code that runs meanwhile finds no
    // old rows in it. Prefix and suffix objects aren't in it and go with RemoveAllChildren.
    for (const auto &row : std::exchange(GridRows, {})) GOHelper::Despawn(row);
    GOHelper::RemoveAllChildren(GridList);
}

void GridPanelBase::AfterSetData()
{
    // With Async the rows were in view during the fill, so the scroll position stays as it is.
    if (ScrollForInit && !Async) {
        ScrollForInit->SetVertical(ResetPlaceScroll ? LastScrollV : 1);
        ScrollForInit->SetHorizontal(ResetPlaceScroll ? LastScrollH : 1);
    }
    if (UseIndicator) SceneObject::SetActive(GOIndicator, false);
    UnderLoading = false;
}

void GridPanelBase::SetSample()
{
    SetData(RowList<RowDataBase>{
        std::make_shared<RowDataBase>(), std::make_shared<RowDataBase>(), std::make_shared<RowDataBase>()});
}

void GridPanelBase::OnDestroy()
{
    RunningToken = N::Dice(0, Tokens);
    IsDestroy = true;
}

#include "ExDD2.h"
#include "L.h"
#include "Preferences.h"
#include "RowExDD2.h"
#include "RowsAtAGlance.h"
#include "SceneObject.h"
#include "S.h"
#include <algorithm>

// ---- setting it up

ExDD2 *ExDD2::Start()
{
    ExDD2 *dialog = Instance();
    if (!dialog) return nullptr;
    dialog->OnClickBalk = dialog->OnCloseAction = {};
    dialog->OnClickRecord = dialog->OnClickBtn = dialog->OnTglCheck = dialog->OnTglStar = {};
    dialog->GetFooter = {};
    dialog->CurrentPage = 0;
    dialog->MaxPage = 1;
    dialog->UseFav = dialog->UseCheck = dialog->UseQuestion = dialog->UseFilter = false;
    dialog->UseSortHistory = dialog->SortHistorySet = false;
    dialog->Title.clear();
    dialog->BtnName = L::S("WORD_SELECT");
    dialog->Filtering.clear();
    dialog->CurrentSortKey.clear();
    dialog->SortKeys.clear();
    dialog->SortList.clear();
    if (dialog->GMOQuickFilter) dialog->GMOQuickFilter->SetTextSilently("");
    return dialog;
}

static int Pages(qsizetype rows) { return int((rows + ExDD2::PerPage - 1) / ExDD2::PerPage); }

ExDD2 *ExDD2::SetList(const Records &list)
{
    DataList = list;
    MaxPage = Pages(list.size());
    return this;
}

ExDD2 *ExDD2::SetTitle(const QString &title)
{
    Title = title;
    return this;
}

ExDD2 *ExDD2::SetBtnName(const QString &name)
{
    BtnName = name;
    return this;
}

ExDD2 *ExDD2::SetBalk(const QString &NameBtn, const Action &Action)
{
    if (LblBalk) LblBalk->SetBody(NameBtn);
    OnClickBalk = Action;
    return this;
}

ExDD2 *ExDD2::SetOnClickRecord(const RowAction &Action)
{
    OnClickRecord = Action;
    return this;
}

ExDD2 *ExDD2::SetOnClickBtn(bool IsQuestion, const RowAction &Action)
{
    UseQuestion = IsQuestion;
    OnClickBtn = Action;
    return this;
}

ExDD2 *ExDD2::SetOnTglCheck(const RowAction &Action)
{
    UseCheck = true;
    OnTglCheck = Action;
    return this;
}

ExDD2 *ExDD2::SetOnTglStar(const RowAction &Action)
{
    UseFav = true;
    OnTglStar = Action;
    return this;
}

ExDD2 *ExDD2::SetSort(const QString &nm, const Comparison &Func)
{
    SortList[nm] = Func;
    SortKeys.append(nm);
    return this;
}

ExDD2 *ExDD2::SetSortHistory(const QString &val)
{
    SortHistoryPPKey = val;
    UseSortHistory = true;
    SortHistorySet = false;
    return this;
}

ExDD2 *ExDD2::SetUseFilter(bool val)
{
    UseFilter = val;
    return this;
}

ExDD2 *ExDD2::SetFooterFunc(const std::function<QString()> &func)
{
    GetFooter = func;
    return this;
}

ExDD2 *ExDD2::SetOnClose(const Action &action)
{
    OnCloseAction = action;
    return this;
}

void ExDD2::Open()
{
    emit opened();
    BuildPage();
    SceneObject::SetActive(GMOBase, true);
    SceneObject::SetActive(GMOBtnSort, !SortList.empty());
    SceneObject::SetActive(GMOBtnBalk, bool(OnClickBalk));
    NextSort();
    Sort();
}

// ---- closing it, what was chosen

void ExDD2::Close()
{
    if (ExDD2 *dialog = Instance()) dialog->OnClickClose();
}

void ExDD2::OnClickClose()
{
    if (const auto act = OnCloseAction) act();
    SceneObject::SetActive(GMOBase, false);
}

void ExDD2::RemoveRow(const std::shared_ptr<RowDataExDD2> &row)
{
    if (ExDD2 *dialog = Instance()) dialog->DataList.removeOne(row);
}

ExDD2::Records ExDD2::ListOf(bool selected)
{
    Records found;
    if (const ExDD2 *dialog = Instance())
        std::ranges::copy_if(
            dialog->DataList, std::back_inserter(found), [=](const auto &row) { return row->Selected == selected; });
    return found;
}

// ---- what the player does

// By value: what is told may set the dialog up anew.
void ExDD2::Tell(RowAction action, RowExDD2 *row)
{
    if (action && row && row->ThisData) action(row);
}

void ExDD2::DoOnClickBalk()
{
    if (const auto act = OnClickBalk) act();
}

void ExDD2::DoOnClickPagePrev()
{
    if (CurrentPage > 0) DoSetPage(CurrentPage - 1);
}

void ExDD2::DoOnClickPageNext()
{
    if (CurrentPage < MaxPage - 1) DoSetPage(CurrentPage + 1);
}

void ExDD2::DoSetPage(int page)
{
    CurrentPage = page;
    BuildPage();
}

void ExDD2::OnClickSort()
{
    NextSort();
    Sort();
}

void ExDD2::OnChangeFilterText()
{
    if (!GMOQuickFilter || GMOQuickFilter->Text() == Filtering) return;
    Filtering = GMOQuickFilter->Text();
    MaxPage = Pages(std::ranges::count_if(DataList, [this](const auto &row) { return Passes(*row); }));
    DoSetPage(0);
}

// ---- the page

static QString Folded(const QString &text) { return S::ToHiragana(text.toLower()); }

bool ExDD2::Passes(const RowDataExDD2 &row) const
{
    if (Filtering.isEmpty() || row.FilterText.isEmpty()) return true;
    const QString text = Folded(row.FilterText);
    return std::ranges::all_of(Folded(Filtering).split(' '), [&](const QString &word) { return text.contains(word); });
}

void ExDD2::BuildPage()
{
    if (LblPage) LblPage->SetBody(QString("%1/%2").arg(CurrentPage + 1).arg(MaxPage));
    Records passing;
    for (const auto &row : DataList) {
        row->ThisRow = nullptr;
        if (Passes(*row)) passing.append(row);
    }
    CurrentList = passing.mid(qsizetype(PerPage) * CurrentPage, PerPage);

    if (ListView && !std::exchange(ListPrepared, true))
        ListView->Init(
            int(CurrentList.size()), [this](int index) { return MakeRow(index); },
            [this](int index) { return HeightOf(index); });
    else if (ListView) ListView->SetCount(int(CurrentList.size()));

    SceneObject::SetActive(GMOBtnPage_m1, CurrentPage > 0);
    SceneObject::SetActive(GMOBtnPage_p1, CurrentPage < MaxPage - 1);
    if (LblFooter) LblFooter->SetBody(GetFooter ? GetFooter() : "");
    SceneObject::SetActive(GMOQuickFilter, UseFilter && (DataList.size() > RowsAtAGlance || !Filtering.isEmpty()));
    emit pageBuilt();
}

double ExDD2::HeightOf(int index) const { return ListView->RowHeight + 20 * CurrentList[index]->MoreLines; }

QQuickItem *ExDD2::MakeRow(int index)
{
    QQuickItem *view = ListView->Take("ListDialogRow");
    auto *row = SceneObject::Get<RowExDD2>(view);
    if (!row) return view;
    view->setSize({ListView->contentItem()->width(), HeightOf(index)});
    CurrentList[index]->ThisRow = row;
    row->Parent = this;
    row->SetData(CurrentList[index]);
    return view;
}

// ---- the order

void ExDD2::NextSort()
{
    const QString place = "ExDD2:Sort:" + SortHistoryPPKey;
    for (qsizetype turn = 0; turn <= SortKeys.size() && !SortList.empty(); ++turn) {
        if (!CurrentSortKey.isEmpty()) SortKeys.append(SortKeys.takeFirst());
        CurrentSortKey = SortKeys[0];
        if (!UseSortHistory) return;
        if (SortHistorySet) return Preferences::Set(place, CurrentSortKey);
        const QString remembered = Preferences::Text(place);
        if (remembered.isEmpty() || remembered == CurrentSortKey || !SortKeys.Has(remembered)) break;
    }
    SortHistorySet = true;
}

void ExDD2::Sort()
{
    if (SortList.empty()) {
        if (LblSort) LblSort->SetBlank();
        return;
    }
    if (LblSort) LblSort->SetBody(L::Z(L::S("WD-Sort"), 14) + '\n' + CurrentSortKey);
    const Comparison compare = SortList[CurrentSortKey];
    std::ranges::stable_sort(DataList, [&](const auto &a, const auto &b) { return compare(*a, *b) < 0; });
    DoSetPage(0);
}

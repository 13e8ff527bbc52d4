#pragma once
#include "AttachVisualText.h"
#include "RecycledList.h"
#include "RowDataExDD2.h"
#include "Singleton.h"
#include "StringSet.h"
#include "TextField.h"

// The one large list dialog: any number of records, 50 to a page, with a filter, sort orders in turn, tick boxes, stars
// and a button for each row. A screen sets it up anew each time:
//
//   ExDD2::Start()->SetList(rows)->SetSort(L::S("TEXT_NAME"), byName)->SetOnClickRecord([](RowExDD2 *row) { ...
//   })->Open();
//
// It stays open until it is closed; then SelectedList tells what was ticked, also on other pages and behind the filter.
class ExDD2 : public Behaviour, public Singleton<ExDD2> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString title MEMBER Title NOTIFY opened)
    Q_PROPERTY(bool isEmpty READ IsEmpty NOTIFY pageBuilt)

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    using RowAction = std::function<void(RowExDD2 *)>;
    using Comparison = std::function<int(const RowDataExDD2 &, const RowDataExDD2 &)>;  // below, 0 or above 0
    using Records = QList<std::shared_ptr<RowDataExDD2>>;

    // Setting it up
    static ExDD2 *Start();  // forgets everything but the records
    ExDD2 *SetList(const Records &list);
    ExDD2 *SetTitle(const QString &title);
    ExDD2 *SetBtnName(const QString &name);  // of the button on each row, where it doesn't just select
    ExDD2 *SetBalk(const QString &NameBtn, const Action &Action);  // a button for all that is ticked
    ExDD2 *SetOnClickRecord(const RowAction &Action);
    ExDD2 *SetOnClickBtn(bool IsQuestion, const RowAction &Action);  // a button on each row
    ExDD2 *SetOnTglCheck(const RowAction &Action);
    ExDD2 *SetOnTglStar(const RowAction &Action);
    ExDD2 *SetSort(const QString &nm, const Comparison &Func);
    ExDD2 *SetSortHistory(const QString &val);  // the chosen order is remembered by this name
    ExDD2 *SetUseFilter(bool val);              // a list that is seen at a glance has none
    ExDD2 *SetFooterFunc(const std::function<QString()> &func);
    ExDD2 *SetOnClose(const Action &action);
    void Open();

    static void Close();
    static void RemoveRow(const std::shared_ptr<RowDataExDD2> &row);  // the page isn't built again
    static Records SelectedList() { return ListOf(true); }
    static Records UnselectedList() { return ListOf(false); }

    // What the player does
    Q_INVOKABLE void OnClickClose();
    Q_INVOKABLE void OnClickSort();
    Q_INVOKABLE void OnChangeFilterText();
    Q_INVOKABLE void DoOnClickBalk();
    Q_INVOKABLE void DoOnClickPagePrev();
    Q_INVOKABLE void DoOnClickPageNext();
    Q_INVOKABLE void DoOnClickPageNow() {}
    void DoSetPage(int page);
    void DoOnClickRecord(RowExDD2 *row) { Tell(OnClickRecord, row); }
    void DoOnClickBtn(RowExDD2 *row) { Tell(OnClickBtn, row); }
    void DoOnTglCheck(RowExDD2 *row) { Tell(OnTglCheck, row); }
    void DoOnTglStar(RowExDD2 *row) { Tell(OnTglStar, row); }

    WIRED(QQuickItem, gmoBase, GMOBase);
    WIRED(QQuickItem, gmoBtnPage_m1, GMOBtnPage_m1);
    WIRED(QQuickItem, gmoBtnPage_p1, GMOBtnPage_p1);
    WIRED(QQuickItem, gmoBtnBalk, GMOBtnBalk);
    WIRED(QQuickItem, gmoBtnSort, GMOBtnSort);
    WIRED(RecycledList, listView, ListView);
    WIRED(TextField, gmoQuickFilter, GMOQuickFilter);
    WIRED(AttachVisualText, lblFooter, LblFooter);
    WIRED(AttachVisualText, lblPage, LblPage);
    WIRED(AttachVisualText, lblBalk, LblBalk);
    WIRED(AttachVisualText, lblSort, LblSort);

    Action OnClickBalk, OnCloseAction;
    RowAction OnClickRecord, OnClickBtn, OnTglCheck, OnTglStar;
    std::function<QString()> GetFooter;
    Records DataList, CurrentList;  // all; those on the page
    int CurrentPage = 0, MaxPage = 1;
    static constexpr int PerPage = 50;
    QString Title, BtnName;
    QString Filtering;
    bool UseFav = false, UseQuestion = false, UseCheck = false, UseFilter = false;
    QString SortHistoryPPKey;
    bool UseSortHistory = false, SortHistorySet = false;  // SortHistorySet: the remembered order was looked for
    OrderedMap<Comparison> SortList;
    StringSet SortKeys;  // the orders in turn, the current one first
    QString CurrentSortKey;
    bool ListPrepared = false;

signals:
    void opened();
    void pageBuilt();

protected:
    void OnWake() override { SetInstance(this); }

private:
    static Records ListOf(bool selected);
    static void Tell(RowAction action, RowExDD2 *row);
    bool IsEmpty() const { return CurrentList.isEmpty(); }
    void BuildPage();
    double HeightOf(int index) const;
    QQuickItem *MakeRow(int index);
    bool Passes(const RowDataExDD2 &row) const;
    void NextSort();
    void Sort();
};

#pragma once
#include "Behaviour.h"
#include "RowDataBase.h"
#include "ScrollView.h"
#include <QQmlComponent>

class GridRow;

// Turns a list of records into row objects below one container. It fills over several frames, so that long lists don't
// hold the screen up, and takes rows from the object pool; they appear together when all are made.
//
//   GridPanelBase { gridList: column; scrollForInit: list; rowPrefab: Component { MissionRow { } } }
//
// A newer fill, or the panel's end, overtakes a running one: that adds no more rows, shows nothing and tells nobody.
class GridPanelBase : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool resetPlaceScroll MEMBER ResetPlaceScroll)
    Q_PROPERTY(bool useIndicator MEMBER UseIndicator)
    Q_PROPERTY(bool async MEMBER Async)

public:
    using Behaviour::Behaviour;

    WIRED_OPTIONAL(QQuickItem, gridList, GridList);  // the container
    WIRED_OPTIONAL(ScrollView, scrollForInit, ScrollForInit);
    bool ResetPlaceScroll = false;  // after a refill back to where the player was, else to the top
    bool UseIndicator = false;      // fills ten objects a frame behind GOIndicator
    WIRED_OPTIONAL(QQuickItem, goIndicator, GOIndicator);
    // Objects before and after the rows
    WIRED_LIST(QQmlComponent, prefixPrefab, PrefixPrefab);
    WIRED_LIST(QQmlComponent, suffixPrefab, SuffixPrefab);
    WIRED_OPTIONAL(QQmlComponent, rowPrefab, RowPrefab);
    bool Async = false;  // every row shows as soon as it is made, one a frame

    bool UnderLoading = false;               // from SetData until AfterSetData
    float LastScrollH = 1, LastScrollV = 1;  // normalised, 1 is the top
    QList<QPointer<QQuickItem>> GridRows;
    QString Session;       // the newest fill: only it shows its rows and tells its end
    int RunningToken = 0;  // the fill that may still add rows
    bool IsDestroy = false;

    template<class T> void SetData(const RowList<T> &rows) { Fill({rows.begin(), rows.end()}); }
    QQuickItem *AddNewRow(
        const std::shared_ptr<RowDataBase> &row, QQmlComponent *prefab = nullptr);  // none while the container is off
    QQuickItem *AddNewBlankRow(QQmlComponent *prefab = nullptr);  // a fixed row without a record, after a fill
    void ClearList();
    void ResetScrollPos() { LastScrollH = LastScrollV = 1; }
    Q_INVOKABLE void SetSample();  // three empty rows

protected:
    virtual void AfterSetData();                  // the list stands; those who override it call this first
    virtual void SetDataForType(GridRow *row) {}  // after every new row's SetData
    void OnDestroy() override;

private:
    void Fill(const RowList<RowDataBase> &rows);
    Routine RunFill(RowList<RowDataBase> rows);
    QQuickItem *Place(QQmlComponent *prefab);
};

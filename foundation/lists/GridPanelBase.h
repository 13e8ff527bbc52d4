#pragma once
#include "Behaviour.h"
#include "RowDataBase.h"
#include "ScrollView.h"
#include "WiredList.h"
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
    Q_PROPERTY(QQuickItem *gridList MEMBER GridList)
    Q_PROPERTY(ScrollView *scrollForInit MEMBER ScrollForInit)
    Q_PROPERTY(bool resetPlaceScroll MEMBER ResetPlaceScroll)
    Q_PROPERTY(bool useIndicator MEMBER UseIndicator)
    Q_PROPERTY(QQuickItem *goIndicator MEMBER GOIndicator)
    Q_PROPERTY(QQmlListProperty<QQmlComponent> prefixPrefab READ PrefixWiring)
    Q_PROPERTY(QQmlListProperty<QQmlComponent> suffixPrefab READ SuffixWiring)
    Q_PROPERTY(QQmlComponent *rowPrefab MEMBER RowPrefab)
    Q_PROPERTY(bool async MEMBER Async)

public:
    using Behaviour::Behaviour;

    QPointer<QQuickItem> GridList;  // the container
    QPointer<ScrollView> ScrollForInit;
    bool ResetPlaceScroll = false;  // after a refill back to where the player was, else to the top
    bool UseIndicator = false;      // fills ten objects a frame behind GOIndicator
    QPointer<QQuickItem> GOIndicator;
    QList<QPointer<QQmlComponent>> PrefixPrefab, SuffixPrefab;  // objects before and after the rows
    QPointer<QQmlComponent> RowPrefab;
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
    QQmlListProperty<QQmlComponent> PrefixWiring() { return WiredList(this, PrefixPrefab); }
    QQmlListProperty<QQmlComponent> SuffixWiring() { return WiredList(this, SuffixPrefab); }
};

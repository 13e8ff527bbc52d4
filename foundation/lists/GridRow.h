#pragma once
#include "RowDataBase.h"
#include "TouchableBehavior.h"

class GridPanelBase;
Q_MOC_INCLUDE(<QQuickItem>)

// What list panels know of their rows. Screens derive theirs from GridRowBase<T>.
class GridRow : public TouchableBehavior {
    Q_OBJECT

public:
    using TouchableBehavior::TouchableBehavior;

    QPointer<GridPanelBase> Parent;  // made this row
    // Shown until late content has come, and from then on
    WIRED_OPTIONAL(QQuickItem, gmoBefore, GMOBefore);
    WIRED_OPTIONAL(QQuickItem, gmoAfter, GMOAfter);

    virtual std::shared_ptr<RowDataBase> Data() const = 0;
    virtual void SetData(const std::shared_ptr<RowDataBase> &Row) = 0;
    virtual void SetVisual() {}                    // draws every part of the row: rows are used again
    virtual void ResetData() { SetData(Data()); }  // draws it anew
    virtual void SetBlank() {}                     // a row without a record
    virtual void BeforeSetDataAsync();
    virtual void AfterSetDataAsync();  // by the row, once its late content is there
    void SetInvisiblePosition();

    void OnClickEvent() override;
    Q_INVOKABLE void Tap() { OnClickEvent(); }  // for a button inside that stands for the row
};

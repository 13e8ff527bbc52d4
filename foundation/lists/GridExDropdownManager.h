#pragma once
#include "Button.h"
#include "GridPanelBase.h"
#include "RowDataExDropdown.h"

// The list of the pick-one dialog.
class GridExDropdownManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Button *btnCancel MEMBER BtnCancel)
    Q_PROPERTY(PointerArea *coverCancel MEMBER CoverCancel)
    Q_PROPERTY(QQuickItem *goFilter MEMBER GOFilter)

public:
    using GridPanelBase::GridPanelBase;
    using OnSelect = std::function<void(bool, const QString &)>;
    QPointer<Button> BtnCancel;
    QPointer<PointerArea> CoverCancel;  // all around the dialog
    QPointer<QQuickItem> GOFilter;      // shows when there is something to filter by

    void SetList(const RowList<RowDataExDropdown> &Data, const OnSelect &OnSelectAction, bool ForceShowIcons);

private:
    QList<QMetaObject::Connection> cancels;
};

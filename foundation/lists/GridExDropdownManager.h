#pragma once
#include "Button.h"
#include "GridPanelBase.h"
#include "RowDataExDropdown.h"

// The list of the pick-one dialog.
class GridExDropdownManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;
    using OnSelect = std::function<void(bool, const QString &)>;
    WIRED(Button, btnCancel, BtnCancel);
    WIRED(PointerArea, coverCancel, CoverCancel);  // all around the dialog
    WIRED(QQuickItem, goFilter, GOFilter);         // shows when there is something to filter by

    void SetList(const RowList<RowDataExDropdown> &Data, const OnSelect &OnSelectAction, bool ForceShowIcons);

private:
    QList<QMetaObject::Connection> cancels;
};

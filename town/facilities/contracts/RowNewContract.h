#pragma once
#include "GridRowBase.h"
#include "QuickFilterTarget.h"
#include "StoredContractData.h"
#include "Widgets.h"

struct RowDataContract : RowDataBase {
    std::shared_ptr<StoredContractData> Contract;
    bool Selected = false;  // for salvage
    bool UseIcon = true;
};

// A contract in the grid. A protected one never stays ticked.
class RowNewContract : public GRID_ROW(RowDataContract) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase<RowDataContract>::GridRowBase;
    WIRED(Toggle, tglLocked, TglLocked);
    WIRED(Toggle, tglSelected, TglSelected);
    WIRED(Picture, imgIcon, ImgIcon);
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblAmount, LblAmount);
    WIRED(QuickFilterTarget, filter, Filter);

    void SetVisual() override;
    void SetTglsByData();
    void SetDataByToggles();

    Q_INVOKABLE void OnClickToggleState() { SetDataByToggles(); }
    Q_INVOKABLE void OnClickName();
    Q_INVOKABLE void OnClickMerge();
};

// The part of a row that is held down to rename its contract.
class RowNewContractChild : public TouchableBehavior {
    Q_OBJECT
    QML_ELEMENT

public:
    using TouchableBehavior::TouchableBehavior;
    WIRED(RowNewContract, row, Parent);

    void OnLongClickEvent() override { Parent->OnClickName(); }
};

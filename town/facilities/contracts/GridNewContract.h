#pragma once
#include "GMOQuickFilter.h"
#include "GridPanelBase.h"
#include "RowNewContract.h"

class TownContractRoomScreen;
Q_MOC_INCLUDE("TownContractRoomScreen.h")

// All contracts on one page, each with a star, a tick for salvage and a button to merge: the room's other list.
class GridNewContract : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;
    using Contract = std::shared_ptr<StoredContractData>;

    WIRED(TownContractRoomScreen, room, Parent);
    WIRED(Button, btnBulkSalvage, BtnBulkSalvage);
    WIRED(Label, lblNum, LblNum);
    WIRED(GMOQuickFilter, quickFilter, QuickFilter);
    Records<StoredContractData> SelectedList;  // for the salvage that waits for its answer

    void SetVisual();
    void SetNum();
    void ConfirmBulkSalvage();
    void DoBulkSalvage();
    void RemoveList(const Records<StoredContractData> &gone);
    void UpdateList(const Contract &base, const Contract &material);  // after a merge
    void OnClickMerge(const Contract &contract);

    Q_INVOKABLE void OnClickBulkSalvage();
    Q_INVOKABLE void OnClickClose();

protected:
    void OnEnable() override;
    void AfterSetData() override;

private:
    QList<RowNewContract *> Rows() const;
};

#pragma once
#include "ContractMergeManager.h"
#include "GridNewContract.h"

class ExDD2;
class RowExDD2;

// The contract room: the player's contracts in the list dialog, to protect, rename, merge or salvage them, and the
// order in which they are kept.
class TownContractRoomScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    WIRED(Label, lblList, LblList);
    WIRED(Label, lblDiscountDetail, LblDiscountDetail);
    WIRED_OPTIONAL(GridNewContract, list, List);  // the town has none
    WIRED(ContractMergeManager, merger, Merger);

    void SetVisual();
    ExDD2 *GetExDD2List(bool forSalvage);  // not open yet
    void DoBulkSalvage();

    Q_INVOKABLE void OnClickOpenList();
    Q_INVOKABLE void OnClickSalvageList();
    Q_INVOKABLE void OnClickSortList();
    Q_INVOKABLE void OnClickClose();

protected:
    void OnEnable() override;

private:
    void Rename(RowExDD2 *row);
    void ConfirmBulkSalvage();
};

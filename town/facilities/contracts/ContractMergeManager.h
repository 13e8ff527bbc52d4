#pragma once
#include "ContractMergeOnePanel.h"

class TownContractRoomScreen;
Q_MOC_INCLUDE("TownContractRoomScreen.h")

// The merge panel: a base gains one state of a material, which is used up, for dark studies. It returns to the room's
// list.
class ContractMergeManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Contract = std::shared_ptr<StoredContractData>;

    WIRED(TownContractRoomScreen, room, Parent);
    WIRED(ContractMergeOnePanel, basePanel, BasePanel);
    WIRED(ContractMergeOnePanel, matPanel, MatPanel);
    WIRED(Label, lblCost, LblCost);
    Contract BaseContract, MatContract;

    void Init(const Contract &base);  // opens, unless the base is full
    void SetVisual();
    void Hide();
    void ConfirmMerge();
    void DoMerge(int paying);

    Q_INVOKABLE void OnClickChangeMaterial();
    Q_INVOKABLE void OnClickMerge();
    Q_INVOKABLE void OnClickClose();

private:
    int Price() const;
    void MergeFor(int paying);  // or says why not
};

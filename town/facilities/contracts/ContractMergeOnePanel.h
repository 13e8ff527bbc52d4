#pragma once
#include "GridParamRowManager.h"
#include "StoredContractData.h"

// One side of a merge: the base with all its states, or the material with those that it can pass on.
class ContractMergeOnePanel : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Contract = std::shared_ptr<StoredContractData>;
    enum Side { Base, Material };

    WIRED(Label, lblHeader, LblHeader);
    WIRED(Label, lblName, LblName);
    WIRED(Picture, imgIcon, ImgIcon);
    WIRED(GridParamRowManager, params, Params);
    WIRED(Button, lblBtnMerge, LblBtnMerge);

    void SetVisual(Side side, const Contract &data, const Contract &oppo);  // either may be none
};

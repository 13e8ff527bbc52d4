#pragma once
#include "GridPanelBase.h"

// A list of adventurers: the player's roster on the home panel, or a ranking. A loading overlay ends when it stands.
class SelectCharaListManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;

    void SetListForSelect();  // the roster, and an empty slot while it has room

protected:
    void AfterSetData() override;
};

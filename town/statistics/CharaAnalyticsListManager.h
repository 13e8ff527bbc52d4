#pragma once
#include "GridPanelBase.h"

// The records of each job that the player has.
class CharaAnalyticsListManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;
    void SetList();
};

#pragma once
#include "GridPanelBase.h"

// The newest headlines as a list; a tap opens the page at once.
class NewsListManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;

protected:
    void OnEnable() override;
};

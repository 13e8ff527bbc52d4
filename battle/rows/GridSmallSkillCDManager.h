#pragma once
#include "DialogManager.h"
#include "GridPanelBase.h"
#include "L.h"

// The small list of cooldowns.
class GridSmallSkillCDManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;
    Q_INVOKABLE void OnClickAbout()
    {
        DialogManager::OpenDialog(L::S("TEXT_ALERT_ABOUT_SMALL_CDS"), L::S("WORD_CLOSE"));
    }
};

#pragma once
#include "Behaviour.h"
#include <QQuickItem>

// A set of panels of which one shows.
class PanelRotater : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED_LIST(QQuickItem, panels, Panels);
    int CurrentIdx = -1;  // as it was asked for, also when there is no such panel

    Q_INVOKABLE void OpenPanel(int idx);
    Q_INVOKABLE void CloseAllPanels();
    Q_INVOKABLE void FadePanel(int idx);  // behind a black fade
};

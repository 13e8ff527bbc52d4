#pragma once
#include "Behaviour.h"
#include <QMap>
#include <QQuickItem>

// A set of panels of which one shows. Each joins it with a NumberedPanel. Where a number stands for several screens,
// the opener says which.
class PanelRotater : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    QMap<std::pair<int, int>, QPointer<QQuickItem>> Panels;  // by number and screen
    int CurrentIdx = -1;                                     // as it was asked for, also when there is no such panel

    QQuickItem *Panel(int idx, int screen = 0) const;  // a missing one is logged as a failure
    Q_INVOKABLE void OpenPanel(int idx, int screen = 0);
    Q_INVOKABLE void CloseAllPanels();
    Q_INVOKABLE void FadePanel(int idx);  // behind a black fade
};

// Makes its object a panel: `NumberedPanel { rotater: panels; number: ControllerMain.PANEL_BATTLE }`
class NumberedPanel : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int number MEMBER Number REQUIRED)
    Q_PROPERTY(int screen MEMBER Screen)

public:
    using Behaviour::Behaviour;
    WIRED(PanelRotater, rotater, Rotater);
    int Number = 0, Screen = 0;

protected:
    void OnWake() override;
};

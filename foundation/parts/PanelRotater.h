#pragma once
#include "Behaviour.h"
#include "WiredList.h"
#include <QQuickItem>

// A set of panels of which one shows.
class PanelRotater : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQmlListProperty<QQuickItem> panels READ Wiring)

public:
    using Behaviour::Behaviour;
    QList<QPointer<QQuickItem>> Panels;
    int CurrentIdx = -1;  // as it was asked for, also when there is no such panel

    Q_INVOKABLE void OpenPanel(int idx);
    Q_INVOKABLE void CloseAllPanels();
    Q_INVOKABLE void FadePanel(int idx);  // behind a black fade

private:
    QQmlListProperty<QQuickItem> Wiring() { return WiredList(this, Panels); }
};

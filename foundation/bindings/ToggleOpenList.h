#pragma once
#include "Behaviour.h"
#include "WiredList.h"
#include <QQuickItem>

// A group of objects of which one is open.
class ToggleOpenList : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQmlListProperty<QQuickItem> toggleList READ Wiring)

public:
    using Behaviour::Behaviour;
    QList<QPointer<QQuickItem>> ToggleList;

    Q_INVOKABLE void Open(QQuickItem *Target);  // one that isn't in the list closes them all

private:
    QQmlListProperty<QQuickItem> Wiring() { return WiredList(this, ToggleList); }
};

#pragma once
#include "Behaviour.h"
#include <QQuickItem>

// A group of objects of which one is open.
class ToggleOpenList : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED_LIST(QQuickItem, toggleList, ToggleList);

    Q_INVOKABLE void Open(QQuickItem *Target);  // one that isn't in the list closes them all
};

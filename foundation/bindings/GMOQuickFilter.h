#pragma once
#include "Behaviour.h"
#include "ScrollView.h"
#include "TextField.h"

// Hides the children of a list whose text doesn't hold every word that the player types; case counts. Children without
// a text stay.
class GMOQuickFilter : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, parentGMO, ParentGMO);
    WIRED(TextField, ipfFilter, IPFFilter);
    WIRED(ScrollView, scrollForInit, ScrollForInit);

    Q_INVOKABLE void UpdateFilter();

protected:
    void OnEnable() override;
};

#pragma once
#include "Behaviour.h"
#include "ScrollView.h"
#include "TextField.h"

// Hides the children of a list whose text doesn't hold every word that the player types; case counts. Children without
// a text stay.
class GMOQuickFilter : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *parentGMO MEMBER ParentGMO)
    Q_PROPERTY(TextField *ipfFilter MEMBER IPFFilter)
    Q_PROPERTY(ScrollView *scrollForInit MEMBER ScrollForInit)

public:
    using Behaviour::Behaviour;
    QPointer<QQuickItem> ParentGMO;
    QPointer<TextField> IPFFilter;
    QPointer<ScrollView> ScrollForInit;

    Q_INVOKABLE void UpdateFilter();

protected:
    void OnEnable() override;
};

#pragma once
#include "Behaviour.h"
#include "Label.h"
#include <QQmlComponent>
#include <QQuickItem>

// The hands of the exhibits' page: what its buttons need to set the small behaviours going.
class ExhibitGallery : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    Q_INVOKABLE void Go(const QString &scene);
    Q_INVOKABLE void Leave() { Go("gallery"); }
    Q_INVOKABLE void Take(QQmlComponent *prefab, QQuickItem *parent);  // from the pool
    Q_INVOKABLE void MakeKeepsake();
    Q_INVOKABLE void ShowAs(const QString &language, QQuickItem *label);  // the player's own choice stays
    Q_INVOKABLE void TellLastTouched(Label *label);
};

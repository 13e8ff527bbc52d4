#pragma once
#include "Behaviour.h"
#include <QQuickItem>

// How an adventurer is prepared for versus.
class TownVersusManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, permanents, Permanents);  // about the lasting effects

    static QString ScoreKeyForVersus();
    Q_INVOKABLE void OnClickSwitchPermanentParameter();
    Q_INVOKABLE void OnClickCloseWindow();
};

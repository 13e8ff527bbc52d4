#pragma once
#include "Behaviour.h"

// The door to versus: how to prepare, its ranking and its help pages.
class TownVersusHomeManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    Q_INVOKABLE void OnClickPrepareBattle();
    Q_INVOKABLE void OnClickOpenRanking();
    Q_INVOKABLE void OnClickHelpForVersus();
    Q_INVOKABLE void OnClickHelpForRewards();
    Q_INVOKABLE void OnClickCloseWindow();
};

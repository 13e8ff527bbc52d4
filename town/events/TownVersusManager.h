#pragma once
#include "BattlerVisualCore.h"
#include "EquipDetailManager.h"
#include "Label.h"

// How an adventurer is prepared for versus.
class TownVersusManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, permanents, Permanents);  // about the lasting effects
    // For a scene that shows a champion; the panel writes none of them.
    WIRED_OPTIONAL(BattlerVisualCore, visual, Visual);
    WIRED_OPTIONAL(Label, lblWinNum, LblWinNum);
    WIRED_LIST(EquipDetailManager, equips, Equips);

    static QString ScoreKeyForVersus();
    Q_INVOKABLE void OnClickStartVersus() {}  // a match is started from the roster
    Q_INVOKABLE void OnClickSwitchPermanentParameter();
    Q_INVOKABLE void OnClickCloseWindow();
};

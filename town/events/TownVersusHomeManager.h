#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "Picture.h"

// The door to versus: how to prepare, its ranking and its help pages.
class TownVersusHomeManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    // For a scene that shows a champion; the panel writes none of them.
    WIRED_LIST(QQuickItem, goExistBattlers, GOExistBattlers);
    WIRED_OPTIONAL(Label, lblName, LblName);
    WIRED_OPTIONAL(Label, lblJob, LblJob);
    WIRED_OPTIONAL(Picture, imgHero, ImgHero);
    WIRED_OPTIONAL(Label, lblScore, LblScore);
    WIRED_OPTIONAL(Label, lblBest, LblBest);

    Q_INVOKABLE void OnClickPrepareBattle();
    Q_INVOKABLE void OnClickAbandonVersus() {}  // a match is given up like any run
    Q_INVOKABLE void OnClickOpenRanking();
    Q_INVOKABLE void OnClickHelpForVersus();
    Q_INVOKABLE void OnClickHelpForRewards();
    Q_INVOKABLE void OnClickCloseWindow();
};

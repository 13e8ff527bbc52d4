#pragma once
#include "Behaviour.h"
#include <QQuickItem>

// The season's panel. It says so when the season is announced but hasn't begun.
class TownSeasonScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, placeForSeasonPrefab, PlaceForSeasonPrefab);

    void ShowBanner(const QString &prefab);  // one that can't be loaded leaves the old one

protected:
    void OnEnable() override;
};

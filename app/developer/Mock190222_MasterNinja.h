#pragma once
#include "Behaviour.h"

// Its picture grows, and turns its face every quarter of a second.
class Mock190222_MasterNinja : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    WIRED(QObject, scale, Scale);  // of its picture

protected:
    void OnUpdate() override;

private:
    double width = 1, height = 1, sinceTurn = 0;
};

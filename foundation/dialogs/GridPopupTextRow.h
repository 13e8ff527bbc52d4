#pragma once
#include "Behaviour.h"
#include <QPointF>

// A text that drifts and vanishes by itself, back into the object pool. Its owner sets the text.
class GridPopupTextRow : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double autoDeleteTime MEMBER AutoDeleteTime)
    Q_PROPERTY(QPointF moveTo MEMBER MoveTo)
    Q_PROPERTY(double moveTime MEMBER MoveTime)

public:
    using Behaviour::Behaviour;
    double AutoDeleteTime = 2.5;  // seconds of game time, like all here
    QPointF MoveTo;               // from where it appears, y upwards; 0: no drift on that axis
    double AutoDelete = 2.5;      // time left
    double MoveTime = 2;

protected:
    void OnEnable() override;
    void OnUpdate() override;
};

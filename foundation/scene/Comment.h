#pragma once
#include "Behaviour.h"

// A note for those who write scenes; gone as soon as the scene runs.
class Comment : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString body MEMBER Body)

public:
    using Behaviour::Behaviour;
    QString Body;

protected:
    void OnEnable() override { Remove(); }
};

#pragma once
#include "Behaviour.h"
#include "UserData.h"
#include "Widgets.h"

// The header strip of the battle screen. Its values are those of every header and change together.
class BattleHeaderManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED_OPTIONAL(Label, lblFloor, LblFloor);
    void SetValue(int Floor, double score) { UserData::OnHeaderChange.Invoke(); }
};

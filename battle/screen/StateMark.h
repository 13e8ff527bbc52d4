#pragma once
#include "Behaviour.h"
#include "Widgets.h"

struct StoredStateData;

// A timed state of a fighter: its icon and the turns left, in the colour of boons or ailments.
class StateMark : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Picture *imgIcon MEMBER ImgIcon)
    Q_PROPERTY(Label *lblTurns MEMBER LblTurns)

public:
    using Behaviour::Behaviour;
    QPointer<Picture> ImgIcon;
    QPointer<Label> LblTurns;
    void SetState(const StoredStateData &state);  // shows the mark
};

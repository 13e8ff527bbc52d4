#pragma once
#include "Behaviour.h"
#include "Widgets.h"

struct StoredStateData;

// A timed state of a fighter: its icon and the turns left, in the colour of boons or ailments.
class StateMark : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool ending MEMBER isEnding NOTIFY changed)

public:
    using Behaviour::Behaviour;
    WIRED(Picture, imgIcon, ImgIcon);
    WIRED(Label, lblTurns, LblTurns);
    void SetState(const StoredStateData &state, bool ending = false);  // shows the mark

signals:
    void changed();

private:
    bool isEnding = false;  // no longer there when its holder acts
};

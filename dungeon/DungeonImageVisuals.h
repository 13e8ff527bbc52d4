#pragma once
#include "Behaviour.h"
#include "Widgets.h"

class ExMasterData;

// The window of a dungeon: its name and picture, what is special there, and a piece of advice. Fills itself once, until
// it has been closed.
class DungeonImageVisuals : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblBody, LblBody);
    WIRED(Label, lblTips, LblTips);
    WIRED(Picture, imgBody, ImgBody);
    bool CanDo = true;

    void SetVisual(const ExMasterData *dungeon);
    Q_INVOKABLE void CloseWindow();
};

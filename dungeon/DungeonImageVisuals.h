#pragma once
#include "Behaviour.h"
#include "Widgets.h"

class ExMasterData;

// The window of a dungeon: its name and picture, what is special there, and a piece of advice. Fills itself once, until
// it has been closed.
class DungeonImageVisuals : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Label *lblName MEMBER LblName)
    Q_PROPERTY(Label *lblBody MEMBER LblBody)
    Q_PROPERTY(Picture *imgBody MEMBER ImgBody)
    Q_PROPERTY(Label *lblTips MEMBER LblTips)

public:
    using Behaviour::Behaviour;
    QPointer<Label> LblName, LblBody, LblTips;
    QPointer<Picture> ImgBody;
    bool CanDo = true;

    void SetVisual(const ExMasterData *dungeon);
    Q_INVOKABLE void CloseWindow();
};

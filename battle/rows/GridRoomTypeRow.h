#pragma once
#include "Behaviour.h"
#include "Widgets.h"

class ExMasterData;

// A small mark with a word and a picture: what waits in a room, or a state of it.
class GridRoomTypeRow : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblName, LblName);
    WIRED(Picture, imgIcon, ImgIcon);

    void SetRoomData(const QString &key);          // a room type, or the ID of a room state
    void SetRoomState(const ExMasterData *state);  // shows the mark
};

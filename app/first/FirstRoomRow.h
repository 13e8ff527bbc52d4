/*
 * Declares the row that FirstScreen adds for a room and fills at once through SetData.
 */
#pragma once
#include "Behaviour.h"
#include "Widgets.h"

// One room of the list.
class FirstRoomRow : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Picture *imgIcon MEMBER ImgIcon)
    Q_PROPERTY(Label *lblName MEMBER LblName)
    Q_PROPERTY(Label *lblBody MEMBER LblBody)

public:
    using Behaviour::Behaviour;
    // SetData follows these pointers without a check, so the scene must have set all three before.
    QPointer<Picture> ImgIcon;
    QPointer<Label> LblName, LblBody;
    void SetData(const QString &icon, const QString &name, const QString &body);
};

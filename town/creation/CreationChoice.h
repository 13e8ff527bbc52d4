#pragma once
#include "Behaviour.h"
#include "Widgets.h"

// One line of the creation screen: what is chosen there, if anything.
class CreationChoice : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblBody, LblBody);
    WIRED(Picture, imgIcon, ImgIcon);

    void Show(const QString &text, const QString &icon);  // both empty: nothing is chosen
    void SetOffered(bool offered);                        // a line without anything to choose stays away
};

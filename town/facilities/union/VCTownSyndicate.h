#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "Picture.h"

// Names the widgets of the union screen; ControllerTownUnion and PSyndicateInfo draw them.
class VCTownSyndicate : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblNameUnion, LblNameUnion);
    WIRED(Picture, imgIconUnion, ImgIconUnion);
    WIRED(Label, lblNameSyndicate, LblNameSyndicate);
    WIRED(Label, lblBodySyndicate, LblBodySyndicate);
    WIRED(QQuickItem, gmoJoined, GMOJoined);
    WIRED(QQuickItem, gmoNoJoin, GMONoJoin);
};

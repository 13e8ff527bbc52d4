#pragma once
#include "Behaviour.h"
#include "Widgets.h"

class ExMasterData;

// What came out of a box.
class BoxResultScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblTitleBuyAmulet, LblTitleBuyAmulet);
    WIRED(Picture, imgAmulet, ImgAmulet);
    WIRED(Label, lblNameBuyAmulet, LblNameBuyAmulet);
    WIRED(Label, lblCooldownBuyAmulet, LblCooldownBuyAmulet);
    WIRED(Label, lblBodyBuyAmulet, LblBodyBuyAmulet);

    void SetVisual(const ExMasterData *item, const QString &title, const QString &icon);
};

#pragma once
#include "Behaviour.h"
#include "Widgets.h"

// The offer of one box for soulstones. While it shows, the header shows what would be left.
class PurchaseInGameItemManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    enum PurchaseItemType { FOOD, AMULET };

    PurchaseItemType CurrentType = FOOD;
    WIRED(Label, lblTitle, LblTitle);
    WIRED(Picture, imgBox, ImgBox);
    WIRED(Label, lblHeader, LblHeader);  // the price
    WIRED(Button, lblInBtn, LblInBtn);
    WIRED(Label, lblBody, LblBody);

    void SetForFood();
    void SetForAmulet();
    Q_INVOKABLE void OnClickPurchase();
    Q_INVOKABLE void OnClickClose();

protected:
    void OnDisable() override;

private:
    void Offer(PurchaseItemType type, const QString &word, int cost);
};

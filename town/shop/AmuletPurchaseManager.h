#pragma once
#include "Behaviour.h"

// Stands on the panel of the boxes and does nothing: PurchaseInGameItemManager sells the amulet box too.
class AmuletPurchaseManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
};

#pragma once
#include "Behaviour.h"
#include "Label.h"

class ExMasterData;

// A pack of soulstones with its price in money.
class GridPurchaseStoneRow : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Label, lblBody, LblBody);
    WIRED(Label, lblAmount, LblAmount);
    QString StoreKey;  // what the store calls the pack

    void SetData(const ExMasterData *product);
};

#include "GridPurchaseStoneRow.h"
#include "ExMasterData.h"
#include "L.h"
#include <QQuickItem>

void GridPurchaseStoneRow::SetData(const ExMasterData *product)
{
    if (!product) return;
    StoreKey = product->StoreKey();
    Object()->setObjectName(product->ID);
    const QString once = product->OnceOnly() ? L::S("TEXT_BODY_PURCHASE_STONE_ONCEONLY") : QString();
    LblBody->SetText(L::S("TEXT_BODY_PURCHASE_STONE", product->DispName(), product->Price()) + once);
    LblAmount->SetText(L::C("+", product->Amount()));
}

#pragma once
#include "Button.h"
#include "GridPanelBase.h"
#include "GridRowBase.h"
#include "Label.h"
#include "Picture.h"
#include "StoredEquipData.h"

class MainEquipShopScreen;
class RowEquipShopItem;
Q_MOC_INCLUDE("MainEquipShopScreen.h")

struct RowDataEquipShopItem : RowDataBase {
    std::shared_ptr<StoredEquipData> Item;
    int idx = 1;  // from 1 on
};

// What the shop offers, numbered; one item is always chosen.
class GridEquipShopItems : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;
    WIRED(MainEquipShopScreen, shop, Parent);

    void SetEquipList(const Records<StoredEquipData> &items);
    void OnSelectItem(RowEquipShopItem *row);
};

class RowEquipShopItem : public GRID_ROW(RowDataEquipShopItem) {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QStringList effects MEMBER effects NOTIFY drawn)  // the icons of the three rarest
    Q_PROPERTY(bool affordable MEMBER affordable NOTIFY drawn)

public:
    using GridRowBase<RowDataEquipShopItem>::GridRowBase;
    WIRED(Button, btnThis, BtnThis);  // can't be pressed while the item is chosen
    WIRED(Picture, imgIcon, ImgIcon);
    WIRED(Label, lblNumber, LblNumber);
    WIRED(Label, lblPrice, LblPrice);

    void SetVisual() override;
    void OnClickEvent() override;

signals:
    void drawn();

private:
    QStringList effects;
    bool affordable = true;
};

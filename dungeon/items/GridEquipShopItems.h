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
    Q_PROPERTY(MainEquipShopScreen *shop MEMBER Parent)

public:
    using GridPanelBase::GridPanelBase;
    QPointer<MainEquipShopScreen> Parent;

    void SetEquipList(const Records<StoredEquipData> &items);
    void OnSelectItem(RowEquipShopItem *row);
};

class RowEquipShopItem : public GridRowBase<RowDataEquipShopItem> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Button *btnThis MEMBER BtnThis)
    Q_PROPERTY(Picture *imgIcon MEMBER ImgIcon)
    Q_PROPERTY(Label *lblNumber MEMBER LblNumber)

public:
    using GridRowBase<RowDataEquipShopItem>::GridRowBase;
    QPointer<Button> BtnThis;  // can't be pressed while the item is chosen
    QPointer<Picture> ImgIcon;
    QPointer<Label> LblNumber;

    void SetVisual() override;
    void OnClickEvent() override;
};

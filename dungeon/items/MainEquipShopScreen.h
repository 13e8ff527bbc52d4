#pragma once
#include "EquipDetailManager.h"
#include "GridEquipShopItems.h"

// A merchant in the dungeon: five items for one slot, of which one may be bought. The header shows what is left after
// it.
class MainEquipShopScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int price READ Price NOTIFY selected)
    Q_PROPERTY(bool affordable READ IsAffordable NOTIFY selected)

public:
    using Behaviour::Behaviour;
    using Item = std::shared_ptr<StoredEquipData>;

    WIRED(Picture, imgChara, ImgChara);
    WIRED(Label, lblBody, LblBody);
    WIRED(GridEquipShopItems, grid, Grid);
    WIRED(EquipDetailManager, before, Before);
    WIRED(EquipDetailManager, after, After);
    WIRED_OPTIONAL(Button, lblOKBtn, LblOKBtn);
    Item CurrentSelectedItem;

    static const Records<StoredEquipData> &Items();
    static Item CurrentItem(const StoredEquipData &item);  // what is worn in its slot
    int Price() const { return CurrentSelectedItem ? CurrentSelectedItem->ShopPrice() : 0; }
    bool IsAffordable() const;
    void OnSelectItem(const Item &item);
    Q_INVOKABLE void OnClickConfirm();
    Q_INVOKABLE void OnClickCancel();

signals:
    void selected();

protected:
    void OnEnable() override;
    void OnDisable() override;  // whatever the way out, nothing stays to be paid
};

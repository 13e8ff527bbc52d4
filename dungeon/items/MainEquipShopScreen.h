#pragma once
#include "EquipDetailManager.h"
#include "GridEquipShopItems.h"

// A merchant in the dungeon: five items for one slot, of which one may be bought. The header shows what is left after
// it.
class MainEquipShopScreen : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Picture *imgChara MEMBER ImgChara)
    Q_PROPERTY(Label *lblBody MEMBER LblBody)
    Q_PROPERTY(GridEquipShopItems *grid MEMBER Grid)
    Q_PROPERTY(EquipDetailManager *before MEMBER Before)
    Q_PROPERTY(EquipDetailManager *after MEMBER After)
    Q_PROPERTY(Button *lblOKBtn MEMBER LblOKBtn)

public:
    using Behaviour::Behaviour;
    using Item = std::shared_ptr<StoredEquipData>;

    QPointer<Picture> ImgChara;
    QPointer<Label> LblBody;
    QPointer<GridEquipShopItems> Grid;
    QPointer<EquipDetailManager> Before, After;
    QPointer<Button> LblOKBtn;
    Item CurrentSelectedItem;

    static const Records<StoredEquipData> &Items();
    static Item CurrentItem(const StoredEquipData &item);  // what is worn in its slot
    void OnSelectItem(const Item &item);
    Q_INVOKABLE void OnClickConfirm();
    Q_INVOKABLE void OnClickCancel();

protected:
    void OnEnable() override;
    void OnDisable() override;  // whatever the way out, nothing stays to be paid
};

#pragma once
#include "GridParamRowManager.h"

// An equipment item: its icon above its effects. Either part may be absent.
class EquipDetailManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(GridParamRowManager *rows MEMBER Rows)
    Q_PROPERTY(Picture *imgIcon MEMBER ImgIcon)

public:
    using Behaviour::Behaviour;
    QPointer<GridParamRowManager> Rows;
    QPointer<Picture> ImgIcon;

    // Marked as in GridParamRowManager: beside the item it would replace, or beside the one that would replace it.
    void SetData(
        const StoredEquipData &item, const StoredEquipData *previous = nullptr, const StoredEquipData *next = nullptr);
    void SetCurseData(const PossItems &curses);
};

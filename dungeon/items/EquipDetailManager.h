#pragma once
#include "GridParamRowManager.h"

// An equipment item: its icon above its effects. Either part may be absent.
class EquipDetailManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int slot MEMBER slot NOTIFY shown)  // of the item that shows
    Q_PROPERTY(bool isLegend MEMBER isLegend NOTIFY shown)

public:
    using Behaviour::Behaviour;
    WIRED(GridParamRowManager, rows, Rows);
    WIRED(Picture, imgIcon, ImgIcon);

    // Marked as in GridParamRowManager: beside the item it would replace, or beside the one that would replace it.
    void SetData(
        const StoredEquipData &item, const StoredEquipData *previous = nullptr, const StoredEquipData *next = nullptr);
    void SetCurseData(const PossItems &curses);

signals:
    void shown();

private:
    int slot = 0;
    bool isLegend = false;
};

#pragma once
#include "GridPanelBase.h"
#include "GridParamRow.h"
#include "StoredEquipData.h"

class PossItems;

// A list of effects: of an equipment item beside another, of the burdens carried, or of any states.
class GridParamRowManager : public GridPanelBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPanelBase::GridPanelBase;

    // Marks what is better, worse, new or lost: beside the item it would replace, or beside the one that would replace
    // it.
    void SetListForItem(
        const StoredEquipData &item, const StoredEquipData *previous = nullptr, const StoredEquipData *next = nullptr);
    void SetListForCurse(const PossItems &curses);
    // The states come after the given rows, and the extra one last.
    void SetRawList(const Records<StoredStateData> &states, const QString &extra = "", RowList<RowParamData> rows = {});
};

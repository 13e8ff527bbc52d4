#pragma once
#include "StoredStateData.h"

// One equipment item of a fighter.
struct StoredEquipData : StoredData {
    QString DispImage;
    Records<StoredStateData> States;
    int ThisPos = -1;       // its slot; -1: none
    QString ParentID = "";  // a legendary item: its row of the table "legendarm"
    QString ByName = "";
    bool IsLegend = false;
    RECORD

    int ShopPrice() const;
    void ConvertTargetLevel(int targetLevel, int originalLevel);
};

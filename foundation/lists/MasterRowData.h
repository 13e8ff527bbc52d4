#pragma once
#include "RowDataBase.h"

class ExMasterData;

// A row that shows a row of the game's tables.
struct MasterRowData : RowDataBase {
    const ExMasterData *ThisMaster = nullptr;
};

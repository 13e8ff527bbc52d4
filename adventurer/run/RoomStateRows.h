#pragma once
#include "BattleKeys.h"

class ExMasterData;

// The rows of the table "roomstate" by their `Order`, the number that rooms keep.
class RoomStateRows {
public:
    static ExMasterData *Row(int number);  // none for 0 and for a number without a row
    static RoomKey Key(int number);
    static QString Desc(const ExMasterData &state);  // its last line: what the room does to the score, if anything
};

#pragma once
#include "Run.h"
#include "StoredCharaData.h"

// The adventurer being played, for code that only runs during a run.
inline StoredCharaData &Chara() { return *Run::CurrentChara; }
inline StoredBattlerData &Player() { return *Chara().CharaBattler; }
inline StoredRoomEventData &NewestEvent() { return *Chara().CurrentRoom->Recent(); }

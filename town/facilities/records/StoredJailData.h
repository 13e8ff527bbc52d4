#pragma once
#include "MasterID.h"
#include "StoredStateData.h"

struct StoredCharaData;

// A captured corpse; in the trade-in list also a request for one.
struct StoredJailData : StoredData {
    StoredJailData();                          // with a random identity
    QString OpenKey;
    QString ByName = "", DispImage = "";
    MasterID JobID;
    double Power = 0, Tough = 0;
    int Injury = 0;                            // percent
    bool IsStar = false;                       // locked
    Records<StoredStateData> Params;           // hidden parameters; "Jail" sorts first
    Records<MasterID> Skills;
    RECORD
};

#pragma once
#include "StoredStateData.h"

// A contract of the player's: passive states for a whole run, from a "food" row and from merges.
struct StoredContractData {
    QString OpenKey;
    QString ByName, DispImage;
    Records<StoredStateData> States;
    int AddNum = 0;                            // merges done into it
    bool IsStar = false;                       // locked
    RECORD
};

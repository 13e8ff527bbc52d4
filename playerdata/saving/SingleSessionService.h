#pragma once
#include "Preferences.h"
#include "S.h"

// Names this running copy of the game. No copy is ever refused: every one saves.
class SingleSessionService {
public:
    QString PPKey = "SessionProcess";
    QString CurrentProcess;

    void SetProcess()
    {
        CurrentProcess = S::GenerateKey();
        Preferences::Set(PPKey, CurrentProcess);
    }
    bool IsDuplicated() const { return false; }
};

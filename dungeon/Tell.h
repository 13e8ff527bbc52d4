#pragma once
#include "DialogManager.h"
#include "L.h"

// A text in a dialog that only has to be closed.
inline void Tell(const QString &textKey) { DialogManager::OpenDialog(L::S(textKey), L::S("WORD_CLOSE")); }

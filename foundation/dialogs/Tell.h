#pragma once
#include "DialogManager.h"
#include "L.h"

// A message that only has to be closed: a finished text, or the one under a key.
inline void TellText(const QString &text, const DialogManager::Action &OnClosed = {})
{
    DialogManager::OpenDialog(text, L::S("WORD_CLOSE"), OnClosed);
}
inline void TellByKey(const QString &key, const DialogManager::Action &OnClosed = {}) { TellText(L::S(key), OnClosed); }

#pragma once
#include "ConfirmManager.h"
#include "DialogManager.h"
#include "L.h"

// A message that only has to be closed: a finished text, or the one under a key.
inline void TellText(
    const QString &text, const DialogManager::Action &OnClosed = {}, const DialogManager::Goods &goods = {})
{
    DialogManager::OpenDialog(text, L::S("WORD_CLOSE"), OnClosed, goods);
}
inline void TellByKey(const QString &key, const DialogManager::Action &OnClosed = {}) { TellText(L::S(key), OnClosed); }

// A question before something is done: the button with the text "yes" does it, "Cancel" leaves all as it is.
inline void AskFirst(const QString &question, const QString &yes, const DialogManager::Action &OnYes)
{
    ConfirmManager::OpenDialog(question, yes, L::S("WORD_CANCEL"), [OnYes](bool agreed) {
        if (agreed) OnYes();
    });
}
inline void AskFirst(const QString &question, const DialogManager::Action &OnYes)
{
    AskFirst(question, L::S("WORD_OK"), OnYes);
}

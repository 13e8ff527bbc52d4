/*
 * Shows the notices of a screen one after another. StartCheckNotice queues those with a matching
 * ScreenKey, and each dialog's end opens the next until the queue is empty and OnEnd runs.
 */
#include "ScreenNoticeService.h"
#include "ConfirmManager.h"
#include "ContentStore.h"
#include "DialogManager.h"
#include "L.h"
#include "PP.h"
#include "PrefabDialogManager.h"

ScreenNoticeService &ScreenNoticeService::I()
{
    // Read once, at the first call, so the content must be there by then.
    static ScreenNoticeService service{Json::Read<QList<ScreenNoticeConfigData>>(ContentStore::Bytes("notices")), {}};
    return service;
}

void ScreenNoticeService::StartCheckNotice(const QString &ScreenKey, const Action &OnEnd)
{
    // What an earlier check still had waiting is dropped.
    CurrentConfig.clear();
    for (const ScreenNoticeConfigData &notice : ConfigList)
        if (notice.ScreenKey == ScreenKey) CurrentConfig.append(notice);
    OpenNoticeRecursive(OnEnd);
}

void ScreenNoticeService::OpenNoticeRecursive(const Action &OnEnd)
{
    if (!CurrentConfig.isEmpty())
        return DoOpenOneNotice(CurrentConfig.takeFirst(), [=, this] { OpenNoticeRecursive(OnEnd); });
    if (OnEnd) OnEnd();
}

void ScreenNoticeService::DoOpenOneNotice(const ScreenNoticeConfigData &Next, const Action &OnEnd)
{
    if (Next.IsOnceOnly && PP::Get(Next.ID)) return OnEnd();
    // Remembered before the dialog opens, so a notice counts as shown even if the player never
    // closes it.
    PP::Set(Next.ID);
    switch (Next.ThisType) {
    case NoticeType::DIALOG: return DialogManager::OpenDialog(L::S(Next.Body), L::S(Next.BtnOK), OnEnd);
    case NoticeType::CONFIRM:
        // Either answer leads on to the next notice.
        return ConfirmManager::OpenDialog(
            L::S(Next.Body), L::S(Next.BtnOK), L::S(Next.BtnCancel), [=](bool) { OnEnd(); });
    case NoticeType::PREFAB: return PrefabDialogManager::OpenCommonPrefabs(Next.Body, OnEnd);
    case NoticeType::RAW_PREFAB: return PrefabDialogManager::OpenDialog(Next.Body, OnEnd);
    }
    // A type outside the enum shows nothing, but the queue goes on.
    OnEnd();
}

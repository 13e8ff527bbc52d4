#include "InputTextConfirmManager.h"
#include "SceneObject.h"

void InputTextConfirmManager::OpenIPFDialog(const QString &body, const QString &ok, const QString &cancel,
    const Answer &OnEnd, const std::optional<QString> &prepared, const QString &placeholder, int longest)
{
    InputTextConfirmManager *dialog = Instance();
    if (!dialog) return;
    OnEditDialog = OnEnd;
    dialog->setProperty("asksForCode", false);
    if (dialog->LblBody) dialog->LblBody->SetText(body);
    if (dialog->LblOK) dialog->LblOK->SetText(ok);
    if (dialog->LblCancel) dialog->LblCancel->SetText(cancel);
    SceneObject::SetActive(dialog->GOPanel, true);
    PointerArea::LetRead(dialog->Object());
    if (!dialog->IPFBody) return;
    dialog->IPFBody->setMaxLength(longest);
    if (prepared) dialog->IPFBody->SetText(*prepared);
    dialog->IPFBody->SetPlaceholder(placeholder);
    dialog->IPFBody->forceActiveFocus();
}

void InputTextConfirmManager::OpenCodeDialog(
    const QString &body, const QString &ok, const QString &cancel, const Answer &OnEnd, const QString &prepared)
{
    OpenIPFDialog(body, ok, cancel, OnEnd, prepared);
    if (InputTextConfirmManager *dialog = Instance()) dialog->setProperty("asksForCode", true);
}

void InputTextConfirmManager::CloseDialog(bool result)
{
    SceneObject::SetActive(GOPanel, false);
    if (const Answer answer = OnEditDialog) answer(result, IPFBody ? IPFBody->Text() : QString());
}

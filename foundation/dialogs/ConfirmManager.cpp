#include "ConfirmManager.h"
#include "AsyncManager.h"
#include "BrackwellInitializer.h"
#include "PointerInput.h"
#include "SceneObject.h"
#include "Stage.h"

void ConfirmManager::OpenDialog(
    const QString &body, const QString &ok, const QString &cancel, const BoolAction &OnEnd, const QString &tex)
{
    ConfirmManager *dialog = Instance();
    if (!dialog) return;
    OnEndDialog = OnEnd;
    if (dialog->LblBody) dialog->LblBody->SetText(body);
    if (dialog->LblOK) dialog->LblOK->SetText(ok);
    if (dialog->LblCancel) dialog->LblCancel->SetText(cancel);
    if (dialog->Img) tex.isEmpty() ? dialog->Img->SetBlank() : dialog->Img->SetTexture(tex);
    dialog->setProperty("lift", 0);
    SceneObject::SetActive(dialog->GOPanel, true);
    PointerArea::LetRead(dialog->Object());

    const int opening = ++dialog->opening;
    if (!BrackwellInitializer::UseAutoTest) return;
    AsyncManager::AddDelayedAction(0.3, [opening, dialog = QPointer(dialog)] {
        AsyncManager::RunAfterAnswers([=] {
            if (dialog && dialog->opening == opening) dialog->CloseDialog(true);
        });
    });
}

void ConfirmManager::AvoidFinger()
{
    ConfirmManager *dialog = Instance();
    const double between = Stage::I().Canvas()->height() / 2 - 20;  // the two places of its buttons
    if (dialog && PointerInput::Position().y() > between) dialog->setProperty("lift", 110);
}

void ConfirmManager::CloseDialog(bool result)
{
    ++opening;
    SceneObject::SetActive(GOPanel, false);
    Answer(OnEndDialog, result);
}

bool ConfirmManager::IsLeaving()
{
    const ConfirmManager *dialog = Instance();
    return dialog && SceneObject::IsActive(dialog->Face) && !SceneObject::IsActive(dialog->GOPanel);
}

void ConfirmManager::Answer(const BoolAction &OnEnd, bool result)
{
    if (OnEnd) AsyncManager::RunAnswer([=] { OnEnd(result); });
}

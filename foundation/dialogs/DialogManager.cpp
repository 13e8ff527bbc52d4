#include "DialogManager.h"
#include "AsyncManager.h"
#include "BrackwellInitializer.h"
#include "SceneObject.h"

bool DialogManager::IsOpen()
{
    const DialogManager *dialog = Instance();
    return dialog && SceneObject::IsActive(dialog->GOPanel);
}

void DialogManager::OpenDialog(const QString &body, const QString &ok, const Action &OnEnd, const Goods &goods)
{
    DialogManager *dialog = Instance();
    if (!dialog || (dialog->isLast && IsOpen())) return;
    dialog->isLast = false;
    OnEndDialog = OnEnd;
    if (dialog->LblBody) dialog->LblBody->SetText(body);
    if (dialog->LblOK) dialog->LblOK->SetText(ok);
    dialog->goods = goods;
    emit dialog->goodsChanged();
    SceneObject::SetActive(dialog->GOPanel, true);

    const int opening = ++dialog->opening;
    if (!BrackwellInitializer::UseAutoTest) return;
    AsyncManager::AddDelayedAction(0.3, [opening, dialog = QPointer(dialog)] {
        AsyncManager::RunAfterAnswers([=] {
            if (dialog && dialog->opening == opening) dialog->CloseDialog();
        });
    });
}

void DialogManager::OpenLast(const QString &body, const QString &ok, const Action &OnEnd)
{
    DialogManager *dialog = Instance();
    if (!dialog) return;
    dialog->isLast = false;
    OpenDialog(body, ok, OnEnd);
    dialog->isLast = true;
}

void DialogManager::CloseDialog()
{
    ++opening;
    SceneObject::SetActive(GOPanel, false);
    AsyncManager::RunAnswer(std::exchange(OnEndDialog, {}));
}

void DialogManager::Skip(const Action &OnEnd) { AsyncManager::RunAnswer(OnEnd); }

#include "ExDropdownManager.h"
#include "L.h"
#include "SceneObject.h"

void ExDropdownManager::OpenDialog(
    const RowList<RowDataExDropdown> &Data, const OnSelect &OnSelectAction, bool Closer, bool ForceShowIcons)
{
    ExDropdownManager *dialog = Instance();
    if (!dialog) return;
    SceneObject::SetActive(dialog->GMO, true);
    if (!dialog->Grid) return;
    dialog->Grid->SetList(
        Data,
        [=](bool chosen, const QString &key) {
            if (Closer) CloseDialog();
            if (OnSelectAction) OnSelectAction(chosen, key);
        },
        ForceShowIcons);
}

void ExDropdownManager::CloseDialog()
{
    ExDropdownManager *dialog = Instance();
    if (!dialog) return;
    SceneObject::SetActive(dialog->GMO, false);
    if (dialog->LblNum) dialog->LblNum->SetBlank();
}

void ExDropdownManager::Reopen()
{
    if (const ExDropdownManager *dialog = Instance()) SceneObject::SetActive(dialog->GMO, true);
}

void ExDropdownManager::HideCancel()
{
    if (const ExDropdownManager *dialog = Instance()) SceneObject::SetActive(dialog->Grid->BtnCancel, false);
}

void ExDropdownManager::SetNum(int num, int max) { SetNum(L::F("{0}/{1}", num, max)); }

void ExDropdownManager::SetNum(const QString &body)
{
    if (const ExDropdownManager *dialog = Instance(); dialog && dialog->LblNum) dialog->LblNum->SetBody(body);
}

void ExDropdownManager::SetScrollRevert(bool value)
{
    if (const ExDropdownManager *dialog = Instance(); dialog && dialog->Grid) dialog->Grid->ResetPlaceScroll = value;
}

void ExDropdownManager::ResetScrollPos()
{
    if (const ExDropdownManager *dialog = Instance(); dialog && dialog->Grid) dialog->Grid->ResetScrollPos();
}

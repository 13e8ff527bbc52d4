/*
 * Keeps the active controls in the order of their activation and, on Escape, cancels the topmost
 * one that no ScreenCover hides. The static calls do nothing while there is no manager.
 */
#include "CancelOperationManager.h"
#include "PP.h"
#include "PointerInput.h"
#include "ScreenCover.h"

void CancelOperationManager::AddNode(CancelOperation *node)
{
    if (CancelOperationManager *manager = Instance(); manager && !manager->Nodes.contains(node))
        manager->Nodes.append(node);
}

void CancelOperationManager::RemoveNode(CancelOperation *node)
{
    if (CancelOperationManager *manager = Instance()) manager->Nodes.removeOne(node);
}

void CancelOperationManager::SetUseCanceling()
{
    if (CancelOperationManager *manager = Instance()) manager->UseCanceling = !PP::Get("NoCancelShortcut");
}

void CancelOperationManager::SetDisabled(bool val)
{
    if (CancelOperationManager *manager = Instance()) manager->Disabled = val;
}

void CancelOperationManager::OnUpdate()
{
    if (!UseCanceling || Disabled) return;
    Canceling = PointerInput::KeyWentDown(Qt::Key_Escape);
    if (Canceling) DoCancel();
}

void CancelOperationManager::DoCancel()
{
    // Walks from the newest back and returns straight after the action, which may close its
    // control and so change Nodes under the iterator.
    for (auto node = Nodes.crbegin(); node != Nodes.crend(); ++node)
        if (*node && !ScreenCover::IsOver((*node)->Object())) return (*node)->DoAction();
}

/*
 * Opens the operators' dialog for administrators only; the click itself repeats the IsOffered()
 * check.
 */
#include "DungeonMainDebugger.h"
#include "DeployManager.h"
#include "ForAdminAccountManager.h"

bool DungeonMainDebugger::IsOffered() const { return DeployManager::IsAdmin(); }

void DungeonMainDebugger::OnClickButton()
{
    if (IsOffered()) ForAdminAccountManager::OpenDialog();
}

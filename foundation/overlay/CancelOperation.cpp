/*
 * Joins CancelOperationManager's list when enabled and leaves it when disabled.
 */
#include "CancelOperation.h"
#include "CancelOperationManager.h"

void CancelOperation::OnEnable() { CancelOperationManager::AddNode(this); }
void CancelOperation::OnDisable() { CancelOperationManager::RemoveNode(this); }

/*
 * Sends Escape to the newest child whose object is active, and to no other.
 */
#include "EscKeyManager.h"
#include "PointerInput.h"
#include "SceneObject.h"

void EscKeyManager::OnUpdate()
{
    if (!PointerInput::KeyWentDown(Qt::Key_Escape)) return;
    // Walks a copy, as a handler may change KeyChildren.
    const auto walk = KeyChildren;
    for (const auto &child : walk)
        if (child && SceneObject::IsActiveSelf(child->Object())) return child->DoAction();
}

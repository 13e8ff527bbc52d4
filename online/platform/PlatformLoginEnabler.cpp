/*
 * Switches the targets by comparing the sign-in state with val: signed out with val off shows
 * them, signed out with val on hides them.
 */
#include "PlatformLoginEnabler.h"
#include "PlatformLoginManager.h"
#include "SceneObject.h"

void PlatformLoginEnabler::SetVisual()
{
    for (const auto &target : GOTargets)
        SceneObject::SetActive(target, PlatformLoginManager::IsEnablePlatformLogin() == val);
}

void PlatformLoginEnabler::SetVisualAll()
{
    // A local list stays the same while SetVisual switches objects.
    const QList<Behaviour *> walk = Behaviour::All();
    for (Behaviour *behaviour : walk)
        if (auto *each = qobject_cast<PlatformLoginEnabler *>(behaviour)) each->SetVisual();
}

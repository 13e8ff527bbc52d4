/*
 * Recounts the registered figures at each enabling; a destroyed one has become a null QPointer and
 * is skipped.
 */
#include "UserAnalyticsManager.h"
#include "SceneObject.h"

void UserAnalyticsManager::OnEnable()
{
    for (const auto &figure : Targets)
        if (figure) figure->SetValue();
    SceneObject::SetActive(BtnPlatform, UserData::IsEnablePlatformLogin());
}

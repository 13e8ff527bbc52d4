/*
 * Asks at every enabling whether the step is finished; if so, the target and this behaviour both
 * go.
 */
#include "TutorialManager.h"
#include "SceneObject.h"
#include "UserData.h"

void TutorialManager::OnEnable()
{
    if (!UserData::CheckTutorialFinished(TutorialNo)) return SceneObject::SetActive(GOTarget, true);
    SceneObject::Destroy(GOTarget);
    Remove();
}

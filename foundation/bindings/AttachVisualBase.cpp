/*
 * A new value clears IsSet; drawing follows now or on OnEnable.
 */
#include "AttachVisualBase.h"
#include "SceneObject.h"

void AttachVisualBase::AfterSetBody()
{
    IsSet = false;
    if (SceneObject::IsActiveSelf(Object())) DrawIfNew();
}

void AttachVisualBase::DrawIfNew()
{
    if (IsSet) return;
    SetVisual();
    IsSet = true;
}

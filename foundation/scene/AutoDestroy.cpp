#include "AutoDestroy.h"
#include "Frame.h"
#include "SceneObject.h"
#include "Template.h"

void AutoDestroy::OnUpdate()
{
    DestroyTime -= Frame::I().GameStep();
    if (DestroyTime > 0) return;
    if (ThisType == DESTROY) return SceneObject::Destroy(Object());
    DestroyTime = defaultTime;
    Template::Return(Object());
}

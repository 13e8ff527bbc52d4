#include "DontDestroy.h"
#include "SceneObject.h"
#include "Scenes.h"

void DontDestroy::OnWake() { SceneObject::SetParent(Object(), Scenes::I().RootLayer()); }

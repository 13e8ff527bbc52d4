#include "ToggleOpenList.h"
#include "SceneObject.h"

void ToggleOpenList::Open(QQuickItem *Target)
{
    for (const auto &object : ToggleList) SceneObject::SetActive(object, object == Target);
}

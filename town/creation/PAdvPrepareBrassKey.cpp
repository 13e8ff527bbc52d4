#include "PAdvPrepareBrassKey.h"
#include "SceneObject.h"

void PAdvPrepareBrassKey::SetData(const AdvPrepareViewData &data)
{
    Data = data;
    SetVisual();
}

void PAdvPrepareBrassKey::SetVisual()
{
    SceneObject::SetActive(GMOBtnUseBrassKey, Data.IsUsable);
    for (QQuickItem *mark : GMOsEnabledBrassKey) SceneObject::SetActive(mark, Data.IsEnable);
}

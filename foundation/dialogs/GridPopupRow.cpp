#include "GridPopupRow.h"
#include "SceneObject.h"

void GridPopupRow::SetData(const QString &body, const QString &icon)
{
    SceneObject::SetActive(LblBody, !body.isEmpty());
    SceneObject::SetActive(ImgIcon, !icon.isEmpty());
    if (LblBody && !body.isEmpty()) LblBody->SetText(body);
    if (ImgIcon && !icon.isEmpty()) ImgIcon->SetIcon(icon);
}

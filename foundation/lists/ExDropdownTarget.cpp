#include "ExDropdownTarget.h"

void ExDropdownTarget::SetVisual(const QString &body, const QString &img)
{
    if (LblBody) LblBody->SetBody(body);
    if (ImgBody) ImgBody->SetBody(img);
}

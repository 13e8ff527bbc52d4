/*
 * Hands one room's icon and two texts to the row's widgets.
 */
#include "FirstRoomRow.h"
#include "Label.h"
#include "Picture.h"

void FirstRoomRow::SetData(const QString &icon, const QString &name, const QString &body)
{
    ImgIcon->SetIcon(icon);
    LblName->SetText(name);
    LblBody->SetText(body);
}

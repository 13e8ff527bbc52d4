/*
 * Fills its text field at every enabling; another kind of object is left alone.
 */
#include "IPFUserID.h"
#include "TextField.h"
#include "UserData.h"

void IPFUserID::OnEnable()
{
    if (auto *field = qobject_cast<TextField *>(Object())) field->SetText(UserData::UserID());
}

/*
 * Reaches the live profile through the UserData object. Look demands that a profile exists; Live
 * does too, and also marks it for saving.
 */
#include "UserData.h"
#include "DataIsNullException.h"
#include "StoredUserData2.h"

const UserData::Profile &UserData::ThisData()
{
    // Lets a reference be returned even when there is no owner.
    static const Profile none;
    const UserData *owner = Instance();
    return owner ? owner->Data2 : none;
}

void UserData::SetThisData(Profile data)
{
    // Without an owner the profile is dropped silently.
    if (UserData *owner = Instance()) owner->Data2 = std::move(data);
}

StoredUserData2 &UserData::Look()
{
    if (!ThisData()) throw UserDataIsNullException("there is no profile");
    return *ThisData();
}

StoredUserData2 &UserData::Live()
{
    // Before the save is loaded nothing is marked, so changes made until then don't trigger a save
    // by themselves.
    if (PreparedForSave) SaveData();
    return Look();
}

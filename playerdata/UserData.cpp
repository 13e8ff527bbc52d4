#include "UserData.h"
#include "StoredUserData2.h"

std::shared_ptr<StoredUserData2> UserData::ThisData()
{
    const UserData *owner = Instance();
    return owner ? owner->Data2 : nullptr;
}

void UserData::SetThisData(std::shared_ptr<StoredUserData2> data)
{
    if (UserData *owner = Instance()) owner->Data2 = std::move(data);
}

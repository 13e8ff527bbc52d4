#include "AdvPrepareService.h"
#include "UserData.h"

bool AdvPrepareService::IsUsingBrassKey() const { return UserData::HasStrKey("FreeCost"); }
bool AdvPrepareService::CanUseBrassKey() const { return UserData::EnoughFreeCostPoss(1); }
int AdvPrepareService::NumPossBrassKey() const { return UserData::NumFreeCostPoss(); }

void AdvPrepareService::DoUseBrassKey() const
{
    if (IsUsingBrassKey()) return;
    UserData::SetStrKey("FreeCost");
    UserData::LoseFreeCostPoss(1);
}

void AdvPrepareService::DoRevertBrassKeyUsing() const
{
    if (!IsUsingBrassKey()) return;
    UserData::RemoveStrKey("FreeCost");
    UserData::GainFreeCostPoss(1);
}

#include "TownJailActionRepository.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "StoredJailData.h"
#include "StoredUserData2.h"
#include "UserData.h"

bool TownJailActionRepository::CanAddJail() const { return UserData::ThisData()->Jails.size() < UserData::JailMax(); }

const ExMasterData *TownJailActionRepository::GetConsumeItemForCopy()
{
    if (!_GetConsumeItemForCopy) _GetConsumeItemForCopy = MasterQuery::GetFreeCurrencyByKey("CopyJail");
    return _GetConsumeItemForCopy;
}

int TownJailActionRepository::NumPossCosumeItemForCopy()
{
    const ExMasterData *material = GetConsumeItemForCopy();
    return material ? N::RoundToInt(UserData::GetFreeCurrency(material->ID)) : 0;
}

QString TownJailActionRepository::CanCopyJail()
{
    if (!GetConsumeItemForCopy() || NumPossCosumeItemForCopy() < Masters::Values.JailConsumeMaterialForCopy)
        return "NoConsume";
    return CanAddJail() ? "" : "JailMax";
}

void TownJailActionRepository::CopyJail(const StoredJailData &target)
{
    UserData::LoseFreeCurrency(GetConsumeItemForCopy()->ID, Masters::Values.JailConsumeMaterialForCopy);
    const auto copy = std::make_shared<StoredJailData>();
    copy->ByName = target.ByName;
    copy->DispImage = target.DispImage;
    copy->JobID.ID = target.JobID.ID;
    copy->Power = target.Power;
    copy->Tough = target.Tough;
    copy->Injury = 99;
    for (const auto &state : target.Params) copy->Params.append(state->CopyThis());
    for (const auto &skill : target.Skills) copy->Skills.append(std::make_shared<MasterID>(skill->ID));
    UserData::AddToJail(copy);
    UserData::SaveDataImmediately();
}

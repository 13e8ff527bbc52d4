#include "BrackwellCommonException.h"
#include "DeployManager.h"
#include "MasterQuery.h"
#include "S.h"
#include "StoredCharaData.h"
#include "StoredJailData.h"
#include "UserData.h"

// The corpse goes back down: its strength and toughness, its skills and its hidden parameters last for the whole run.
std::shared_ptr<StoredCharaData> StoredJailData::MakeCharaData(bool isPreview) const
{
    const ExMasterData *job = JobID.ThisMaster();
    if (!job) throw BrackwellCommonException("There is no job " + JobID.ID);
    auto chara = std::make_shared<StoredCharaData>();
    chara->IsPreview = isPreview;
    chara->OpenKey = S::R(16);
    chara->CharaID = S::R(16);
    chara->ByName = ByName;
    chara->DispImage = job->DispImage();
    chara->JobID = job->ID;
    chara->ThisScoreVersion = DeployManager::Values.ScoreKey;

    chara->CharaBattler = std::make_shared<StoredBattlerData>();
    StoredBattlerData &fighter = *chara->CharaBattler;
    fighter.Init(ByName, chara->DispImage);
    fighter.JobID = job->ID;
    fighter.AddFoodParam("IncPowerPLv", Power);
    const bool hasHP = job->HasTag("maxhp"), hasShield = job->HasTag("shield");
    const double toughness = Tough * (hasHP && hasShield ? 3 : 6);
    if (hasHP) fighter.AddFoodParam("MaxHPPLv", toughness);
    if (hasShield) fighter.AddFoodParam("ShieldPLv", toughness);

    for (const auto &skill : Skills) chara->AddSkill(skill->ID);
    for (const auto &state : Params)
        if (MasterQuery::GetParamByKey(state->ParamKey)) fighter.AddFoodParam(state->ParamKey, state->value);
    if (const auto bonus = UserData::GetNextBonus()) fighter.AddFoodParam(bonus->ParamKey, bonus->value);
    chara->IsPreview = true;  // what it wears is worth nothing, and no find
    for (int slot = 0; slot < 3; ++slot) {
        fighter.Equips.append(chara->CreateRandomNewEquip(slot, 4, 3));
        fighter.Equips.last()->States.clear();
    }
    chara->IsPreview = isPreview;
    chara->EnterFirstRoom();
    chara->AfterLoadOrInit();
    return chara;
}

bool StoredJailData::IsFilledWithTradeinCondition(const StoredJailData &request) const
{
    if (IsStar || Power < request.Power || Tough < request.Tough || Injury > request.Injury) return false;
    const auto chara = MakeCharaData();
    return std::all_of(request.Params.cbegin(), request.Params.cend(),
        [&](const StateRecord &state) { return chara->CharaBattler->PVal(state->ParamKey) >= state->value; });
}

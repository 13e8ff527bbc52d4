#include "StoredJailData.h"
#include "BMQ.h"
#include "LogService.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "S.h"

DESCRIBE(StoredJailData, FIELDS(OpenKey, ByName, DispImage, JobID, Power, Tough, Injury, IsStar, Params, Skills))

StoredJailData::StoredJailData() : OpenKey(S::R(16)) {}

std::shared_ptr<StoredJailData> StoredJailData::CreateNew(const ExMasterData *job, int bonus)
{
    if (!job) {
        LogService::ToWarn("[StoredJailData._SetParamByJob] Can not find job!");
        return nullptr;
    }
    auto made = std::make_shared<StoredJailData>();
    made->_SetInit(job);
    made->_SetSkillsByJob(job);
    made->_SetParamByJob(job, bonus);
    return made;
}

StoredJailData::Measures StoredJailData::_MeasuresOf(const ExMasterData &job, int (*roll)(int least, int most))
{
    const GameVariables &values = Masters::Values;
    Measures sum;
    for (const auto &state : job.EquipStateIn(0)) {
        if (state->ParamKey == "STR")
            sum.Power += state->value + roll(values.JailMinPowerBase, values.JailMaxPowerBase);
        if (state->ParamKey == "MaxHP")
            sum.Tough += state->value + roll(values.JailMinToughBase, values.JailMaxToughBase);
    }
    return sum;
}

void StoredJailData::_SetInit(const ExMasterData *job)
{
    ByName = job->DispName();
    DispImage = job->DispImage();
    JobID.ID = job->ID;
    const Measures drawn = _MeasuresOf(*job, [](int least, int most) { return N::Dice(least, most + 1); });
    Power = drawn.Power;
    Tough = drawn.Tough;
    Injury = N::Dice(10, 50);
}

void StoredJailData::_SetSkillsByJob(const ExMasterData *job)
{
    for (const ExMasterData *skill : BMQ::Shuffled(job->PossSkillData()))
        if (skill) Skills.append(std::make_shared<MasterID>(skill->ID));
}

// What somebody would want of a corpse: neither the mark of the jail nor the weakness that all of them have.
static Records<StoredStateData> TraitsOf(const ExMasterData &job)
{
    Records<StoredStateData> traits = job.SecretStateIn();
    traits.removeIf([](const auto &state) { return !state->IsGood(); });
    return traits;
}

// Further parameters come from other jobs of the jail: first the bonus, then by chance while there are few.
void StoredJailData::_SetParamByJob(const ExMasterData *job, int bonus)
{
    const GameVariables &values = Masters::Values;
    Params = job->SecretStateIn();
    int added = 0;
    while (true) {
        const int draw = N::Dice(0, 100);
        if (bonus <= 0 && (draw >= values.JailAddParamRate || added >= values.JailAddParamMaxNum)) break;
        const ExMasterData *other = MasterQuery::RandomJailJob();
        if (!other) {
            LogService::ToWarn("[StoredJailData._SetParamByJob] Can not find random job!");
            break;
        }
        if (const auto state = BMQ::GetRandomPick(TraitsOf(*other))) {
            GainParam(*state);
            Injury += N::Dice(5, 25);
            ++added;
        }
        --bonus;
    }
    Params = BMQ::Shuffled(Params);
    std::stable_partition(Params.begin(), Params.end(), [](const auto &state) { return state->ParamKey == "Jail"; });
}

void StoredJailData::GainParam(const StoredStateData &state)
{
    for (const auto &own : Params)
        if (own->ParamKey == state.ParamKey) {
            own->value += state.value;
            return;
        }
    Params.append(state.CopyThis());
}

std::shared_ptr<StoredJailData> StoredJailData::CreateTradein(const ExMasterData *job)
{
    auto request = CreateNew(job, 0);
    if (!request) return nullptr;
    request->Power = N::Dice(10, 30);
    request->Tough = N::Dice(10, 30);

    Records<StoredStateData> wanted;
    for (int i = 0; i < 2; ++i)
        if (const ExMasterData *other = MasterQuery::RandomJailJob()) wanted += TraitsOf(*other);
    request->Params = BMQ::Shuffled(wanted).mid(0, 2);
    request->Injury = N::Dice(50, 100);
    return request;
}

std::shared_ptr<StoredJailData> StoredJailData::CreateTradeinReward() const
{
    auto reward = CreateNew(JobID.ThisMaster(), 2);
    if (reward) reward->Injury = N::Dice(RewardInjuryMin, RewardInjuryMax + 1);
    return reward;
}

void StoredJailData::Combine(const StoredJailData &material)
{
    Power += material.Power;
    Tough += material.Tough;
    Injury += material.Injury;
    if (Skills.size() <= 4 && !material.Skills.isEmpty())
        Skills.append(std::make_shared<MasterID>(*material.Skills.first()));
    for (const auto &state : material.Params) GainParam(*state);
}

double StoredJailData::AbandonSS() const { return Injury < 75 ? 0 : N::Round(Power * 500 / (Injury + 100)); }
double StoredJailData::AbandonFoD() const { return Injury < 75 ? 0 : N::Round(Tough * 1000 / (Injury + 100)); }

ExMasterData *StoredJailData::AbandonLabParts() const
{
    if (Injury < Masters::Values.JailCanBecomeLabPartsInjuryLimit || Params.isEmpty()) return nullptr;
    const MasterRows rows = Masters::GetByCond(
        "lab", [&](const ExMasterData *row) { return row->ParamKey() == Params.last()->ParamKey && row->AllowPop(); });
    return rows.isEmpty() ? nullptr : rows.last();
}

int StoredJailData::JailMarketPrice() const
{
    const ExMasterData *job = JobID.ThisMaster();
    return GameVariables::PriceAt(Masters::Values.JailMarketBuyPrices, job ? job->Rarity() : 0);
}

int StoredJailData::BaseMasterParamNum() const
{
    const ExMasterData *job = JobID.ThisMaster();
    return job ? int(job->SecretStateIn().size()) : 0;
}

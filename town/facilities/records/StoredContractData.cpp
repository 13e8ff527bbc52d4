#include "StoredContractData.h"
#include "ExMasterData.h"
#include "L.h"
#include "MasterIndex.h"
#include "Masters.h"
#include "N.h"
#include "S.h"

DESCRIBE(StoredContractData, FIELDS(OpenKey, ByName, DispImage, States, AddNum, IsStar))

static bool Merges(const std::shared_ptr<StoredStateData> &state) { return state->CanMergeByOperation(); }

std::shared_ptr<StoredContractData> StoredContractData::MakeByFoodMaster(const ExMasterData *food)
{
    auto contract = std::make_shared<StoredContractData>();
    contract->OpenKey = S::RandomString(8);
    contract->ByName = food->DispName();
    contract->DispImage = food->DispImage();
    contract->States = food->FoodStateIn();
    return contract;
}

ExMasterData *StoredContractData::GetOrigianlMaster() const
{
    if (AddNum > 0) return nullptr;
    QStringList states;
    for (const auto &state : States)
        states.append(state->ParamKey + ',' + QString::number(N::RoundToInt(state->value)));
    static MasterIndex foods("food", "FoodState");
    return foods.First(S::ToJson(states));
}

std::shared_ptr<StoredStateData> StoredContractData::MergeContract(const StoredContractData &material)
{
    Records<StoredStateData> candidates;
    std::copy_if(material.States.cbegin(), material.States.cend(), std::back_inserter(candidates), Merges);
    if (candidates.isEmpty() || States.size() >= Masters::Values.NewContractParamNumLimit) return nullptr;
    const auto added =
        candidates[N::SeedByString(OpenKey + ':' + material.OpenKey, 0, int(candidates.size()))]->CopyThis();
    States.append(added);
    ++AddNum;
    return added;
}

bool StoredContractData::HasAddingParamOnMerge() const { return std::any_of(States.cbegin(), States.cend(), Merges); }
bool StoredContractData::ContainUnique() const { return !std::all_of(States.cbegin(), States.cend(), Merges); }

int StoredContractData::MergeCost(const StoredContractData &material) const
{
    const int more = int(States.size()) + 1;
    return std::max(1, more * more - int(material.States.size()));
}

int StoredContractData::SellPrice() const
{
    int price = 0;
    for (const auto &state : States) {
        const ExMasterData *effect = state->ThisEffect();
        const int rarity = effect ? effect->Rarity() : 0;
        price += rarity > 0 ? rarity : Masters::Values.NewContractSellPriceForRare;
    }
    return price;
}

QString StoredContractData::SimpleListBody() const
{
    return AddNum > 0 ? ByName + L::CL(" +" + QString::number(AddNum), "0F0") : ByName;
}

QString StoredContractData::ListBody() const
{
    if (States.isEmpty()) return SimpleListBody();
    if (States.size() == 1) {
        const ExMasterData *effect = States.first()->ThisEffect();
        return SimpleListBody() + '\n' + L::CLZ(effect ? effect->DispDesc() : States.first()->EffectID, "999", 12);
    }
    QStringList names;
    for (const auto &state : States) names.append(state->ThisEffect() ? state->NameOrWarning() : state->EffectID);
    return SimpleListBody() + '\n' + L::CLZ(names.join(L::S("LB-Comma")), "0D0", 12);
}

QString StoredContractData::Terms() const
{
    QStringList terms;
    for (const auto &state : States)
        terms.append(state->ThisEffect()
                         ? L::CL(state->VisualStateName(), state->strColorStateGoodBad()) + '\n' + state->StateDetail()
                         : state->EffectID);
    return terms.join("\n\n");
}

QString StoredContractData::Amount() const
{
    const ExMasterData *effect = States.size() == 1 ? States.first()->ThisEffect() : nullptr;
    return effect && effect->UseValue() ? L::CL(L::F(effect->SuffixFormat(), States.first()->value), "0D0") : "";
}

QString StoredContractData::ShortKeysForLog() const
{
    QStringList states;
    for (const auto &state : States) states.append(state->ParamKey + '=' + TextFormat::Number(state->value));
    return OpenKey + ':' + states.join(',');
}

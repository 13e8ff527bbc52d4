#include "StoredEquipData.h"
#include "Masters.h"
#include "StoredBattlerData.h"

DESCRIBE(StoredEquipData, FIELDS(DispImage, States, ThisPos, ParentID, ByName, IsLegend))

int StoredEquipData::ShopPrice() const
{
    return GameVariables::PriceAt(Masters::Values.PriceShopItem, int(States.size()) + IsLegend);
}

void StoredEquipData::ConvertTargetLevel(int targetLevel, int originalLevel)
{
    for (const auto &state : States)
        if (const ExMasterData *effect = state->ThisEffect(); effect && effect->LevelRelated())
            state->value = StoredBattlerData::LevelRatedValue(state->value, targetLevel, originalLevel);
}

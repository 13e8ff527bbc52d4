/*
 * Finds the lab discount in force and applies it to a price.
 */
#include "DeployVariables.h"
#include "ExMasterData.h"
#include "Masters.h"
#include "NumberEx.h"
#include "N.h"

ExMasterData *DeployVariables::LabDiscountRow() const
{
    static const MasterColumn condition("CondBody");
    return Masters::GetOneByCond("discount", [](const ExMasterData *row) {
        return row->RewardType() == "Lab" && row->IsInCond(condition) && row->IsActiveNow();
    });
}

double DeployVariables::CalcedLabPrice(double price) const
{
    const ExMasterData *discount = LabDiscountRow();
    if (!discount) return price;
    // RewardMasterID holds the percentage taken off, as text: "30" turns 1000 into (100 - 30) *
    // 1000 / 100 = 700. Without a discount the price returns unrounded.
    return N::Round((100.0f - NumberEx::SafeFloatParse(discount->RewardMasterID())) * float(price) / 100.0f);
}

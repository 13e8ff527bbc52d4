/*
 * Works out how many rerolls a room gives, free and paid, and what the next one costs.
 * _GoProgressRoom_AfterPastTurn takes the two default numbers anew with each move.
 */
#include "Masters.h"
#include "StoredCharaData.h"

// "Guest" and its levels give more of them.
int StoredCharaData::RerollSumNum() const
{
    const GameVariables &values = Masters::Values;
    const int sums[] = {
        values.RerollSumNum, values.RerollSumNumGuest1, values.RerollSumNumGuest2, values.RerollSumNumGuest3};
    // The level is used as an index without a check, so it must be from 0 to 3.
    return sums[CharaBattler->Levels("Guest")];
}

int StoredCharaData::FreeRerollsByGuest() const
{
    const GameVariables &values = Masters::Values;
    const int free[] = {
        values.RerollFreeNum, values.RerollFreeNumGuest1, values.RerollFreeNumGuest2, values.RerollFreeNumGuest3};
    return free[CharaBattler->Levels("Guest")];
}

int StoredCharaData::DefaultRerollNumFree() const { return CharaBattler->HasP("Cristic04") ? 0 : FreeRerollsByGuest(); }
// With a sum of 5 and 2 free ones, 3 are paid. "Cristic04" takes the free ones away but doesn't
// turn them into paid ones.
int StoredCharaData::DefaultRerollNumCosted() const { return RerollSumNum() - FreeRerollsByGuest(); }

int StoredCharaData::CurrentRerollCost() const
{
    if (FreeReroll > 0 || CharaBattler->HasP("OvernightMoney")) return 0;
    const int cost =
        CharaBattler->HasP("EnpoweredReroll") ? Masters::Values.RerollCostEnpowered : Masters::Values.RerollCost;
    const int haggling = CharaBattler->Levels("Haggle");
    // The first level takes off 2, each further one 1 more: a cost of 10 becomes 8, then 7.
    return haggling > 0 ? cost - haggling - 1 : cost;
}

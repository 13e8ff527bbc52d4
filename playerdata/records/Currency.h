#pragma once
#include "NumberSet.h"

// A currency that can also be bought with money and be moved to the sequel. Nothing clamps its balance.
class Currency : public NumberSet {
public:
    double paid = 0;   // bought; mirrors the backend's record
    double moved = 0;  // transferred to the sequel
    double Current() const override { return gain + paid - used - moved; }
    void Purchase(double value) { paid += value; }
    void SetPaid(double value) { paid = value; }
    RECORD
};

// One movement of a currency, inside a purchase receipt.
struct CurrencyMoveHistoryData {
    QString currencyKey;
    double Var = 0;    // the change: the amount paid, negated
    double After = 0;  // the balance after the purchase
    RECORD
};

#pragma once
#include <QString>
#include <functional>

class ExMasterData;
class Label;

// What the lab and the dice lab do alike.
class LabCounter {
public:
    using Action = std::function<void()>;

    static void ShowDiscount(Label *notice);    // hidden without one
    static QString BalanceLine(double change);  // below a question: the death fragments before and after
    // Asks, takes the soulstones, returns the job's parts to storage and saves.
    static void OfferTakeOff(const ExMasterData *job, double price, const Action &OnTaken);
};

#pragma once
#include <QString>

class ExMasterData;

// "20% off until 1/08 05:00" for a "discount" row; empty without one.
QString DiscountNote(const ExMasterData *discount);

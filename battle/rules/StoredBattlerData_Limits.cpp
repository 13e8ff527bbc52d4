#include "BrackwellCommonException.h"
#include "EffectRows.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

double StoredBattlerData::ValueLimit(double value, bool crit, const QString &reason)
{
    if (!EffectRows::Row("LimitBreak")) throw BrackwellCommonException("mLimitBreak can not be found!");
    double limit = ReachesLevel1("LimitBreak") ? 999'999 : HasP("LimitBreak") ? 99'999 : 9'999;
    if (ReachesLevel2("LimitBreak") || IsEnemy || crit || HasP("NewDoor") || Run::InRoom("RoomDream")
        || (reason == "Shield" && HasP("ShieldBoost")) || (reason == "HP" && HasP("HPBoost")))
        limit = 9'999'999;
    if (value >= limit) GainFreeKeys("DoLimit");
    return N::Range(-limit, double(N::Round(value)), limit);
}

void StoredBattlerData::GainFreeKeys(const QString &key) { FreeKeys.Gain(key); }
void StoredBattlerData::LoseFreeKeys(const QString &key) { FreeKeys.Lose(key); }

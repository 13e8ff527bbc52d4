#include "EffectRows.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

// ---- the shield: points that go before hit points

double StoredBattlerData::MyShield()
{
    double full = PVal("Shield");
    if (HasP("ShieldPLv")) full += LevelRatedValue(PVal("ShieldPLv"), level);
    if (HasP("ShieldMaster")) {
        full += N::Round(PVal("MaxHP") * (PVal("MaxHPRate") + 100) / 100);
        if (HasP("MaxHPPLv")) full += LevelRatedValue(PVal("MaxHPPLv"), level);
    }
    if (HasP("ReactiveShield")) full *= 0.25;
    if (HasCurse("FSP00019")) full *= 0.75;  // Thin Shield
    if (Run::RoomColor() == 3) full *= 1.15f;
    const double rate = PVal("ShieldRate") * (HasP("ShieldBoost") ? 2 : 1);
    return ValueLimit(N::Round(full * (rate + 100) / 100), false, "Shield");
}

void StoredBattlerData::GainShield(double val, bool recursive, const QString &ReasonBy)
{
    if (!AppliesNow(ReasonBy)) return;
    if (recursive && HasP("Icewall")) return GainBarrier(2, recursive, "Icewall");
    if (HasP("Wallofmeat")) GainBarrier(1, recursive, "Wallofmeat");
    if (Run::InRoom("RoomPetal")) val *= 2;
    if (HasP("Tradition")) val *= 2;
    if (HasP("ShieldAmplify") && HasP("Heal")) {
        const double more = N::Round(PVal("Heal") * PVal("ShieldAmplify") / 100);
        val = N::Round(val * (more + 100) / 100);
    }
    if (!HasP("InfiniteGrowth")) shield += val;
    shield = ValueLimit(shield, false, "Shield");
}

// ---- the barrier: charges, each of which may block a whole hit or ailment

void StoredBattlerData::GainBarrier(double val, bool recursive, const QString &ReasonBy)
{
    if (!AppliesNow(ReasonBy) || HasP("IgnoreBarrier") || HasP("Tradition")) return;
    if (HasP("Shugendo")) {
        AddNewParam("Avoid", 100, 5, 0, true, "Shugendo");
        return;
    }
    if (Run::InRoom("RoomChocolate")) {
        HealHP(maxHP);
        return;
    }
    if (HasP("Grief")) val *= 2;
    if (Run::InRoom("RoomPetal")) val *= 2;
    if (HasP("InfiniteGrowth")) val *= EffectRows::LevelPower0("InfiniteGrowth");
    if (!HasCurse("FSP00057")) {  // Nothing Between Us
        if (recursive && HasP("Vitality")) {
            AddNewParam("MaxHPRate", val * 25, 10, 0, true, "Vitality");
            return;
        }
        barrier += val;
    }
    AdjustBarrierRange();
    PopWord("WORD_BATTLE_POP_BARRIER");
    SetHPVisual();
}

void StoredBattlerData::UseBarrier(int cost)
{
    if (cost <= 0) return;
    barrier = std::max(barrier - cost, 0.0);
    SetHPVisual();
}

void StoredBattlerData::UseSkillBarrierCost(const StoredUsingSkillData &skill) { UseBarrier(skill.UseBarrierAmount()); }

int StoredBattlerData::MaxBarrier() const
{
    if (IsEnemy || ReachesLevel2("LimitBreak")) return 9999;
    return ReachesLevel1("LimitBreak") ? 999 : HasP("LimitBreak") ? 99 : 9;
}

void StoredBattlerData::AdjustBarrierRange() { barrier = N::Range(0.0, barrier, double(MaxBarrier())); }

// 55 percent with one charge, 5 more with each further one.
float StoredBattlerData::BarrierActiveRate() const
{
    if (barrier <= 0) return 0;
    if (HasP("Fairywings")) return 100;
    if (HasP("Cristic05") && barrier < TempParamList.size()) return 100;
    if (HasP("Spreadbarrier")) return 0;
    float rate = 0.05f * float(barrier) + 0.5f;
    const double enpowered = PVal("EnpoweredBarrier");
    rate += enpowered >= 3 ? 0.45f : enpowered >= 2 ? 0.3f : enpowered >= 1 ? 0.15f : 0;
    if (Run::RoomColor() == 4) rate += 0.25f;
    if (HasCurse("FSP00047")) rate *= 0.65f;  // Leaky Barrier
    return N::Range(1.f, N::Round(rate * 100), 95.f);
}

bool StoredBattlerData::BarrierActivate()
{
    const int draw = N::Dice();
    const bool always = barrier > 0 && HasP("Assimilateair") && barrier <= EffectRows::LevelPower0("Assimilateair");
    if (BarrierActiveRate() <= draw && !always) return false;
    barrier -= 1;
    if (barrier > 0 && HasP("Fairywings")) barrier -= 1;
    AdjustBarrierRange();
    SetHPVisual();
    return true;
}

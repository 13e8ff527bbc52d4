/*
 * Works out the chances behind a blow: hitting, being avoided or parried, striking critically,
 * piercing and leaving an ailment. The Calced methods are asked of the one who strikes; most
 * settle the certain cases first and then add up parameters, mods, curses and rooms. Apart from
 * the penetration pair nothing here rolls, so a returned percentage still has to be held against a
 * draw.
 */
#include "DebugHelper.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"

// Rates are whole percent; an event happens when a draw 0..99 is below its rate.

static bool Has(const BattlerSkillNodeLogicData *node, NodeOption option) { return node && node->HasOption(option); }

// ---- hitting

int StoredBattlerData::CalcedHitrate(const BattlerSkillNodeLogicData &node, StoredBattlerData &target)
{
    const auto surely = [this](const char *reason) {
        LogBecause("WORD_SKILL_LEVEL_ADD_OPTION_AbsHit", reason);
        return 100;
    };
    if (&target == this) return 100;
    // Order decides conflicts: a target with Blindfold2 can't be hit even by a Sniper or an AbsHit
    // node, while a blow at oneself has already returned 100.
    if (HasP("Pupa") || target.HasP("Blindfold2")) return 0;
    if (HasP("Sniper")) {
        LogBecause("WORD_SKILL_LEVEL_ADD_OPTION_AbsHit", ParamKey("Sniper"));
        return 100;
    }
    if (node.HasOption("AbsHit")) return 100;
    if (Run::InRoom("RoomNarrow")) return surely("MasterName-RS000010");
    if (LastMod == "Aimed") return surely("MasterName-SM000022");

    int rate = node.ThisAccu() + int(PVal("Accuracy"));
    if (!HasP("Infravision")) {
        rate -= int(PVal("Blind"));
        if (HasP("Oneshotaim") && !ReachesLevel2("Oneshotaim")) rate -= 50;
        if (const StoredBattlerData *opponent = Opponent()) {
            // Assigns instead of subtracting, so accuracy and blindness counted so far are
            // dropped. With Clunker, Brilliant and RoomVast the rate goes 50, 25, 6; Accurate
            // would then lift it to 56.
            if (HasP("Clunker") || opponent->HasP("Clunker")) rate = 50;
            if (opponent->HasP("Brilliant")) rate /= 2;
        }
        if (Run::InRoom("RoomVast")) rate /= 4;
    }
    if (LastMod == "Accurate") rate += 50;
    if (HasCurse("FSP00044")) rate -= 25;  // Shaky Hands
    return std::clamp(rate, 5, 95);
}

// ---- being missed

int StoredBattlerData::AvoidVal() const { return N::Int(PVal("Avoid") * (Run::InRoom("RoomExpect") ? 3 : 1)); }

bool StoredBattlerData::IsInCrisis(ParamKey key) const
{
    const float line = ReachesLevel2(key) ? 0.4f : ReachesLevel1(key) ? 0.25f : 0.2f;
    return HasP(key) && line > float(hp / maxHP);
}

int StoredBattlerData::CalcedAvoidrate(const BattlerSkillNodeLogicData *node, StoredBattlerData &target)
{
    if (&target == this || HasP("Sniper") || Run::InRoom("RoomNarrow") || Has(node, "AbsHit")) return 0;
    int rate = 0;
    if (!HasP("Tracking")) {
        rate = target.AvoidVal();
        if (target.HasP("Mindseye")) rate += 50;
        if (HasCurse("Wind") && HasOpponent() && Opponent()->IsEnemy) rate += int(20 * GetSpreadCurseValue("Wind"));
        if (target.IsInCrisis("AvoidinCrisis")) rate += 50;
    }
    // Stays outside the Tracking test, so the result can fall below zero: Tracking against Bind 35
    // gives -35, which no draw is under.
    rate -= int(target.PVal("Bind"));
    return target.HasCurse("FSP00063") ? 0 : std::min(rate, 95);  // Rooted
}

int StoredBattlerData::CalcedParryrate(const BattlerSkillNodeLogicData *node, StoredBattlerData &target)
{
    if (Has(node, "AbsHit") || HasP("Sniper") || target.HasCurse("FSP00068")) return 0;  // Clumsy Guard
    int rate = HasP("Tracking") ? 0 : int(target.PVal("Parry"));
    rate -= int(target.PVal("Bind"));
    return std::min(rate, 95);
}

// ---- critical hits and what stops them

int StoredBattlerData::CalcedCritrate(const BattlerSkillNodeLogicData *node)
{
    if (HasP("Decisivebattle") || HasP("Oneshotaim") || Run::InRoom("RoomElec") || HasP("Charged")) return 100;
    // Comes after the certain criticals above but before AbsCrit below, so the curse cancels the
    // node's option but not, say, Charged.
    if (HasCurse("FSP00037")) return 0;  // No Edge
    int rate = 5 + int(PVal("Critical"));
    if (LastMod == "Exact") rate += 30;
    if (HasP("Technique")) rate += int(PVal("Accuracy"));
    if (Run::InRoom("RoomExpect")) rate *= 3;
    if (Has(node, "AbsCrit")) return 100;
    return Has(node, "DoubleCrit") ? rate * 2 : rate;
}

int StoredBattlerData::GetAvoidCriticalRate() const
{
    return N::Int(PVal("AvoidCritical2") + 50 * PVal("AvoidCritical") + (Run::InRoom("RoomWhite") ? 50 : 0));
}

// Draws anew on every call, so two calls for one blow can disagree; the cap of 95 lets some draws
// fail.
bool StoredBattlerData::CanPenetrate() const { return std::min(PVal("Penetrate2"), 95.0) > N::Dice(); }
bool StoredBattlerData::IsPenetrating() const { return CanPenetrate() || LastMod == "Penetrating"; }

// ---- ailments

int StoredBattlerData::CalcedAilmentHitrate(const BattlerSkillNodeLogicData *node, StoredBattlerData &target)
{
    int rate = 100;
    // An accuracy of exactly zero keeps the base of 100, while an unset one takes ThisAccu().
    if (node && (!node->Accuracy || *node->Accuracy != 0)) rate = node->ThisAccu();
    rate += int(PVal("Effective")) + int(target.PVal("Pollution"));
    if (target.HasCurse("Pollution")) rate += int(50 * target.GetSpreadCurseValue("Pollution"));

    // The perk opens the deduction and its level sets the weight: a Parry of 25 with ParryAilment
    // takes off 25, then 37 at level 1 and 50 at level 2.
    const auto dodge = [&](ParamKey key, double value) {
        if (target.HasP(key))
            rate -= int(value * (target.ReachesLevel2(key) ? 2 : target.ReachesLevel1(key) ? 1.5 : 1));
    };
    dodge("ParryAilment", target.PVal("Parry"));
    dodge("AvoidAilment", target.AvoidVal());
    rate -= int(target.PVal("Resistance"));
    if (OpponentHas("Mushrooms")) rate -= 100;
    if (OpponentHas("Dreadnought")) rate -= 50;
    if (target.HasP("Plating")) rate -= 25;
    // Only a floor, applied after all deductions: 100 less Mushrooms and Dreadnought is -50, which
    // becomes 5. Nothing caps the upper end.
    rate = std::max(rate, 5);
    if (DebugHelper::CanUse) DebugHelper::L("rate = " + QString::number(rate), "add state");
    return rate;
}

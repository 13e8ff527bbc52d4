/*
 * Puts together the figures of a skill as they will be at its next use. Figures takes the nodes at
 * the current level, adjusts power, accuracy and turns for the mod and the skill's states, and
 * adds cost and cooldown. StatesCount builds on the result to tell whether the lasting effects get
 * at least one turn that counts.
 */
#include "ExMasterData.h"
#include "N.h"
#include "SkillWords.h"
#include "StoredBattlerData.h"

// The basis goes in and out: "Outstanding" turns a power of 30 into 6 and rewrites the basis to
// "Level", so the caller's node scales differently afterwards. A "Const" basis is left alone.
double StoredUsingSkillData::PowerByMod(SkillModKey mod, double power, NodeBasis &basis)
{
    struct Factor {
        SkillModKey Mod;
        double Times;
    };
    static constexpr Factor factors[] = {{"Light", 0.75}, {"Enhanced", 1.25}, {"Energy", 2}, {"Full-power", 6},
        {"Legendary", 1.5}, {"Disposable", 2.5}, {"Bloody", 2}};
    for (const Factor &factor : factors)
        if (mod == factor.Mod) return power * factor.Times;
    if (mod == "Five") return 5;
    if (mod == "Compact") return 1;
    if (mod != "Outstanding" || basis == "Const") return power;
    basis = "Level";
    return N::Round(power * 0.2);
}

int StoredUsingSkillData::TurnsByMod(SkillModKey mod, int turns)
{
    // Effects without turns do not gain one, and "Short" does not cut an effect below one turn.
    if (mod == "Long" && turns >= 1) return turns + 1;
    return mod == "Short" && turns > 1 ? turns - 1 : turns;
}

// Prices and finds are what they are, whatever the skill has become.
static bool IsFixed(const BattlerSkillNodeLogicData &node)
{
    return node.Relate == "AbsConst" || node.Type == "Merchant" || node.Type == "GainSoulstone"
        || node.Type == "GainSeason";
}

static double HitByMod(SkillModKey mod, double rate)
{
    // A rate of zero or less passes through unchanged, even with "Aimed". "Accurate" turns 30 into
    // 80, but 60 stops at 95.
    if (rate <= 0 || mod == "Aimed") return rate > 0 ? 100 : rate;
    return mod == "Accurate" ? std::min(rate + 50, 95.0) : rate;
}

// Needs a skill with a row, because ThisSkill is dereferenced at once.
SkillFigures StoredUsingSkillData::Figures() const
{
    SkillFigures figures(*ThisSkill());
    // States that end before the next use are gone from this copy, so power and cooldown are read
    // from it.
    const StoredUsingSkillData used = WhenUsed();
    const SkillModKey mod = ModKey();
    figures.Nodes = GetCurrentSkillEffects();
    for (const SkillNode &node : std::as_const(figures.Nodes)) {
        if (IsFixed(*node)) continue;
        // A level raises all nodes, also those that have no use for it.
        double power = node->Relate.IsEmpty() ? 0 : used.PowerBySkillState(node->ThisPower());
        // A positive power does not vanish by rounding: 2 with "Outstanding" gives 0.4, which
        // rounds to 0 and is lifted to 1.
        if (power > 0 && node->Type != "ExtractParam")
            power = std::max(N::Round(PowerByMod(mod, power, node->Relate)), 1.f);
        node->Power = power;
        if (node->Type == "Attack") node->Accuracy = HitByMod(mod, node->ThisAccu());
        if (node->Type == "Gain" && !node->HasOption("Confirm")) node->Turn = TurnsByMod(mod, node->ThisTurn());
    }
    figures.UseBarrier = UseBarrierAmount();
    // Must be set before the cooldown below, whose minimum depends on it.
    figures.UseTurn = ThisSkillUseTurn() && mod != "Handy";
    figures.Cooldown = std::max(used.ThisCoolDown(), figures.UseTurn ? 0 : 1);  // never twice in one turn
    figures.OnceOnly = UseOnceOnly();
    figures.UseInit = CanUseInit();
    return figures;
}

bool StoredUsingSkillData::StatesCount() const
{
    SkillFigures figures = Figures();
    // The mod's own node is checked like the others. The list belongs to this local copy, so the
    // addition stays here.
    figures.Nodes.append(std::make_shared<BattlerSkillNodeLogicData>(StoredBattlerData::NodeOfMod(ModKey())));
    return std::all_of(figures.Nodes.cbegin(), figures.Nodes.cend(), [&](const SkillNode &node) {
        return node->Effect.IsEmpty() || node->ThisTurn() < 1 || node->HasOption("Passive")
            || SkillWords::TurnsThatCount(*node, figures.UseTurn) > 0;
    });
}

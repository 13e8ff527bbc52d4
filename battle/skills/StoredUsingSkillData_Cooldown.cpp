/*
 * Works out how many turns a skill rests after a use and keeps that number in LastCooldown.
 * ThisCoolDown gives the nominal figure from the row, the level, the mod, the room and the skill's
 * own states. SetCooldown sends that figure through the ordered list of steps, where the owner's
 * perks and the room change it, then applies the limits and stores it. Each step takes the result
 * of the one before, so moving a row changes the outcome.
 */
#include "Cases.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "N.h"
#include "Run.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"

int StoredUsingSkillData::ThisSkillCooldownBase() const { return ThisSkill() ? ThisSkill()->Cooldown() : 0; }
bool StoredUsingSkillData::ThisSkillAbsCooldown() const { return ThisSkill() && ThisSkill()->AbsCooldown(); }
bool StoredUsingSkillData::ThisSkillUseTurn() const { return !ThisSkill() || ThisSkill()->UseTurn(); }

// The sum is made in 64 bits, so a huge value cannot overflow before the clamp: 95 plus 10 ends at
// 99. A negative value shortens the cooldown, down to 0.
void StoredUsingSkillData::GainCooldown(int value)
{
    LastCooldown = int(std::clamp<qint64>(qint64(LastCooldown) + value, 0, 99));
}

void StoredUsingSkillData::ReduceCooldown(int value, int min)
{
    // A skill that is ready stays ready; without the test, min would put it back on cooldown. From
    // 5, a value of 10 with min 1 leaves 1.
    if (LastCooldown > 0) LastCooldown = std::max({0, LastCooldown - value, min});
}

// ---- the nominal cooldown: the skill's row, its level, its mod

int StoredUsingSkillData::ThisCoolDown() const
{
    // clang-format off
    static const Cases<SkillModKey, int (*)(int)> byMod{
        {"Triple", [](int turns) { return turns + 25; }},
        {"Scout", [](int turns) { return turns + 10; }},
        {"Laboring", [](int turns) { return turns + 5; }},
        {"Saved", [](int turns) { return turns + 3; }},
        {"Handy", [](int turns) { return turns + 3; }},
        {"Long", [](int turns) { return turns + 2; }},
        {"Aimed", [](int turns) { return turns + 1; }},
        {"Light", [](int turns) { return turns - 1; }},
        {"Legendary", [](int turns) { return turns - 1; }},
        {"Mind", [](int turns) { return turns - 5; }},
        {"Ridiculous", [](int turns) { return turns - 5; }},
        {"Double", [](int turns) { return turns * 2; }},
        {"Fatal", [](int turns) { return turns * 2; }},
        {"Full-power", [](int turns) { return turns * 5; }},
        {"Three", [](int) { return 3; }},
        {"Five", [](int) { return 5; }},
        {"Compact", [](int) { return 0; }},
    };
    // clang-format on
    const ExMasterData *skill = ThisSkill();
    if (!skill) return 0;
    // Level 2 is asked first because a skill that reaches it can pass the test for level 1 too.
    // The level's number replaces the plain one instead of adding to it.
    int turns = EnableLevel2() ? skill->CooldownLv2() : EnableLevel1() ? skill->CooldownLv1() : skill->Cooldown();
    // An absolute cooldown leaves here, before mod, room and states can touch it.
    if (ThisSkillAbsCooldown()) return turns;
    if (const auto change = byMod.Find(ModKey())) turns = change(turns);
    // Doubling comes after the mod and before the states: "Three" gives 3, the room makes it 6,
    // and a SkillCD+ of 2 makes it 8, not 10.
    if (Run::InRoom("RoomQuake")) turns *= 2;
    if (HasAnyState()) turns += PVal("SkillCD+") - PVal("SkillCD-");
    // Subtractions may go below zero on the way: "Mind" turns 3 into -2, which ends as 0.
    return std::max(turns, 0);
}

// ---- the cooldown after a use

namespace {

// What a step may look at besides the running number. It holds references, so it must not outlive
// the SetCooldown call that builds it.
struct Use {
    const StoredUsingSkillData &Skill;
    const StoredBattlerData &Owner;
    bool TakesTurn;
};

using Step = int (*)(int turns, const Use &);

// In this order: what adds, what takes away, what overrides all that, what doubles it.
constexpr Step steps[] = {
    [](int turns, const Use &use) { return turns + use.Owner.HasP("ShadowWalk"); },
    [](int turns, const Use &use) {
        // The bool counts as one turn. The perk costs this turn until its level 2 is reached.
        return turns + (use.Owner.HasP("Ninjutsu") && !use.Owner.ReachesLevel2("Ninjutsu"));
    },
    [](int turns, const Use &use) { return turns + (use.Owner.HasP("Sniper") && !use.Owner.ReachesLevel2("Sniper")); },
    [](int turns, const Use &use) { return turns + use.Owner.HasCurse("FSP00030"); },  // Stiff Joints
    [](int turns, const Use &use) { return turns + int(use.Owner.PVal("Slow")); },
    [](int turns, const Use &use) { return turns - int(use.Owner.PVal("Speedup")); },
    [](int turns, const Use &use) {
        return turns + (use.Owner.HasP("Dreadnought") && !use.Owner.ReachesLevel2("Dreadnought"));
    },
    [](int turns, const Use &) { return turns + Run::InRoom("RoomSwamp"); },
    [](int turns, const Use &) { return turns + (Run::InRoom("RoomChill") && N::Dice() <= 24 ? 5 : 0); },
    [](int turns, const Use &use) { return turns + use.Owner.OpponentHas("Devourer"); },
    [](int turns, const Use &) { return turns + (Run::RoomColor() == 6); },
    [](int turns, const Use &use) {
        // The chance is capped by the perk's first level power, however high the owner's value has
        // grown; the second one is the number of turns added.
        const double chance = std::min(use.Owner.PVal("Spring2021"), double(EffectRows::LevelPower0("Spring2021")));
        return turns + (use.Owner.HasP("Spring2021") && chance > N::Dice() ? EffectRows::LevelPower1("Spring2021") : 0);
    },
    [](int turns, const Use &use) {
        // The test reads the row's plain cooldown, not the running number, so a row with 5 still
        // qualifies when earlier steps have brought turns down to 2.
        return turns - (use.Skill.ThisSkillCooldownBase() >= 5 ? use.Owner.Levels("Jackpot") : 0);
    },
    [](int turns, const Use &use) {
        return turns - (use.Skill.ThisSkillCooldownBase() <= 2 ? use.Owner.Levels("Finesse") : 0);
    },
    [](int turns, const Use &use) { return turns - (use.TakesTurn && use.Owner.HasP("Advantage")); },
    [](int turns, const Use &use) { return turns - (!use.TakesTurn && turns >= 2 && use.Owner.HasP("Funnycharm")); },
    [](int turns, const Use &use) {
        // This sees what the step before has left. With both perks, 3 falls to 2 and then to 1,
        // while 2 falls to 1 and stops there.
        return turns - (!use.TakesTurn && turns >= 2 && use.Owner.ReachesLevel1("Ninjutsu"));
    },
    [](int turns, const Use &use) { return turns - use.Owner.HasP("Rudra"); },
    [](int turns, const Use &use) { return turns - use.Owner.ReachesLevel2("Idaten"); },
    [](int turns, const Use &) { return turns - (Run::RoomColor() == 2); },
    [](int turns, const Use &use) {
        struct Master {
            ParamKey Perk;
            const char *Basis;
        };
        static constexpr Master masters[] = {
            {"STRMaster", "STR"}, {"DEXMaster", "DEX"}, {"INTMaster", "INT"}, {"PIEMaster", "PIE"}};
        // Each perk that matches takes one turn, so a skill related to both STR and DEX loses two
        // if the owner has both perks. The row is used without a null test because SetCooldown
        // returns early when there is none.
        for (const Master &master : masters)
            turns -= use.Owner.HasP(master.Perk) && use.Skill.ThisSkill()->ContainSkillRelate(master.Basis);
        return turns;
    },
    [](int turns, const Use &) { return Run::InRoom("RoomMuddy") ? std::clamp(turns, 2, 4) : turns; },
    [](int turns, const Use &use) { return turns >= 5 && use.Owner.HasP("ColorFromFar") ? 4 : turns; },
    [](int turns, const Use &use) { return use.Owner.HasP("Curseof5") ? 3 : turns; },
    [](int turns, const Use &use) { return use.Owner.HasP("Animalization") ? 1 : turns; },
    [](int turns, const Use &use) { return use.Owner.HasP("Tempest") || use.Owner.OpponentHas("Tempest") ? 1 : turns; },
    [](int turns, const Use &) { return Run::InRoom("RoomTailwind") ? 0 : turns; },
    [](int turns, const Use &use) { return use.Owner.HasP("EFL00078") || use.Owner.HasP("EFJ00049") ? 0 : turns; },
    [](int turns, const Use &use) {
        // The sum is asked for before SetCooldown writes LastCooldown, so the new cooldown is not
        // in it yet.
        return use.Owner.HasP("Bragging") && use.Owner.TotalCooldownSum() >= EffectRows::LevelPower0("Bragging")
                 ? 0
                 : turns;
    },
    [](int turns, const Use &use) { return use.Owner.HasP("EFJ00050") ? turns * 2 : turns; },  // Say It Twice
    [](int turns, const Use &use) {
        // This stands after the steps that set 0, so a zero stays zero. Together with the doubling
        // before it, 3 becomes 12.
        return use.Owner.Shield() <= 0 && use.Owner.Barrier() <= 0 && Run::InRoom("RoomSnowroad") ? turns * 2 : turns;
    },
};

}

void StoredUsingSkillData::SetCooldown()
{
    const ExMasterData *skill = ThisSkill();
    StoredBattlerData *owner = Parent();
    int turns = ThisCoolDown();
    // Without a row or an owner there is nothing for the steps to read. Camp items have both but
    // keep the nominal number, untouched by perks.
    if (!skill || !owner || skill->CampItem()) {
        LastCooldown = turns;
        return;
    }
    const Use use{*this, *owner, skill->UseTurn()};
    for (const Step step : steps) turns = step(turns, use);
    // The steps may leave a negative number; it is brought into 0 to 99 here, after the action
    // timing has had its say.
    turns = std::clamp(N::Int(CalcByActionTiming("SetCooldown", turns)), 0, 99);
    // Reading the flag also clears it, so this minimum of one turn holds for a single pass through
    // this line.
    if (std::exchange(initiating, false)) turns = std::max(turns, 1);

    // Ready at once only when this use takes the turn.
    const int least = owner->UseTurnCurrent() ? 0 : 1;
    if (!skill->UseTurn()) turns = std::max(turns, 1);
    // For an absolute cooldown the row's number replaces all that was worked out above, and least
    // is the one floor that still applies to it.
    turns = std::max(ThisSkillAbsCooldown() ? skill->Cooldown() : turns, least);
    LastCooldown = turns;

    const auto &all = owner->Skills;
    const auto isLeft = [](const auto &held) {
        const ExMasterData *row = held->ThisSkill();
        return held->CanUse() && !(row && row->HasTag("stopgap"));
    };
    // This has to follow the store above, so that the skill just used is judged with its new
    // cooldown. If nothing but stopgap skills can be used, all skills are set free; 99 is the cap
    // kept by GainCooldown, so a capped cooldown drops to 0.
    if (Run::InRoom("RoomSilent") && std::none_of(all.cbegin(), all.cend(), isLeft))
        for (const auto &held : all) held->ReduceCooldown(99, 0);
}

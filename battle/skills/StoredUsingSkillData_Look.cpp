/*
 * Sets up a skill and answers what it is: its row, its mod, its owner and its barrier cost. The
 * skill stores IDs, and the rows are looked up by them at each call. Init has to run first, since
 * the lookups and the fallback in Parent depend on what it stores.
 */
#include "EffectRows.h"
#include "Masters.h"
#include "Run.h"
#include "StoredCharaData.h"

void StoredUsingSkillData::Init(
    StoredBattlerData &battler, const QString &skillID, int cooldown, const QString &modID, int level, bool copy)
{
    SkillID = skillID;
    SkillModID = modID;
    LastCooldown = cooldown;
    SkillLevelPlus = level;
    ParentIsEnemy = battler.IsEnemy;
    const ExMasterData *skill = ThisSkill();
    if (!skill) return;
    if (skill->OnceOnly()) {
        // Here the level is a count. A new skill without one starts with the row's number, while a
        // copy keeps what it was given, even 0.
        if (level <= 0 && !copy) SkillLevelPlus = skill->OnceOnlyNum();
        return;
    }
    if (!copy) return;  // a copied level has the owner's perks in it
    // CurrentSkillLevel adds this perk's level again: a copied 4 is stored as 3 and counts as 4.
    if (!skill->CampItem() && battler.HasP("Successor")) --SkillLevelPlus;
    if (battler.HasP("Cristic06")) SkillLevelPlus = EffectRows::LevelPower0("Cristic06");
}

// Falls back on the two battlers of the current character when the direct owner is gone or was not
// set. The result is null in town or without a character, so callers must test it; the pointer
// does not keep the battler alive.
StoredBattlerData *StoredUsingSkillData::Parent() const
{
    if (const auto owner = directParent.lock()) return owner.get();
    if (!Run::CurrentChara || Run::InTown) return nullptr;
    return ParentIsEnemy ? Run::CurrentChara->CurrentEnemyBattler.get() : Run::CurrentChara->CharaBattler.get();
}

ExMasterData *StoredUsingSkillData::ThisSkill() const { return Masters::GetByID(SkillID); }
ExMasterData *StoredUsingSkillData::ThisSkillMod() const { return Masters::GetByID(SkillModID); }

SkillModKey StoredUsingSkillData::ModKey() const
{
    const ExMasterData *mod = ThisSkillMod();
    // An empty key stands for no mod, which lets callers compare names without a null test.
    return mod ? SkillModKey(mod->ParamKey()) : SkillModKey();
}

bool StoredUsingSkillData::UseOnceOnly() const
{
    const ExMasterData *skill = ThisSkill();
    return (skill && skill->OnceOnly()) || ModKey() == "Disposable";
}

bool StoredUsingSkillData::CanUseInit() const
{
    const ExMasterData *skill = ThisSkill();
    return ModKey() == "Scout" || (skill && skill->UseInit());
}

int StoredUsingSkillData::UseBarrierAmount() const
{
    const StoredBattlerData *owner = Parent();
    if (owner && owner->HP() <= 1 && owner->HasP("Meditation")) return 0;
    const int plain = ThisSkill() ? ThisSkill()->UseBarrier() : 0;
    int cost = plain;
    const SkillModKey mod = ModKey();
    if (mod == "Mind") cost += 1;
    if (mod == "Energy") cost += 2;
    if (owner) cost -= int(owner->PVal("Efficiency"));
    if (mod == "Saved") cost -= 1;
    // A skill that has a cost in its row does not get below 1: a cost of 1 with an "Efficiency" of
    // 3 gives -2 and ends as 1. One that is free in its row may end at 0.
    return std::max(cost, plain > 0 ? 1 : 0);
}

bool StoredUsingSkillData::ForceSkillBoost() const { return CalcByActionTiming("ForceBoosted", 0) > 0; }

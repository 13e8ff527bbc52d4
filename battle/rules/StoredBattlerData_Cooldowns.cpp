#include "EffectRows.h"
#include "BMQ.h"
#include "Run.h"
#include "StoredBattlerData.h"

// ---- one skill; with "OneRope" what adds takes away, and the other way round

void StoredBattlerData::AddCooldownToASkill(StoredUsingSkillData &skill, double value)
{
    if (HasP("OneRope")) skill.ReduceCooldown(int(value), 0);
    else if (!HasP("Idaten")) skill.GainCooldown(int(value));
}

void StoredBattlerData::ReduceCooldownToASkill(
    StoredUsingSkillData &skill, double value, bool canZero, bool canRevert) const
{
    if (!canRevert || !HasP("OneRope")) skill.ReduceCooldown(int(value), canZero ? 0 : 1);
    else if (!HasP("Idaten")) skill.GainCooldown(int(value));
}

// ---- all of them

void StoredBattlerData::AddCooldownToAllSkill(double value, const QString &reason)
{
    if (!AppliesNow(reason) || Skills.isEmpty()) return;
    if (Run::InRoom("RoomAromatic")) value *= 2;
    const auto all = Skills;  // a reaction to the barrier may cost a skill
    for (const HeldSkill &skill : all) {
        if (!Skills.contains(skill)) continue;
        AddCooldownToASkill(*skill, value);
        if (OpponentHas("TasteDream")) Opponent()->GainBarrier(value, true, "TasteDream");
    }
    UpdateSkillList();
}

void StoredBattlerData::ReduceCooldownToAllSkill(double value, bool canZero, bool canRevert)
{
    for (const HeldSkill &skill : std::as_const(Skills)) ReduceCooldownToASkill(*skill, value, canZero, canRevert);
    UpdateSkillList();
}

int StoredBattlerData::TotalCooldownSum() const
{
    int sum = 0;
    for (const HeldSkill &skill : Skills) sum += skill->LastCooldown;
    return sum;
}

// ---- a random one

void StoredBattlerData::AddCooldownToRandomSkill(double value, const QString &reason)
{
    if (!AppliesNow(reason) || Skills.isEmpty()) return;
    if (HasP("Love2021")) value += std::min(PVal("Love2021"), double(EffectRows::LevelPower0("Love2021")));
    if (Run::InRoom("RoomAromatic")) value *= 2;
    if (Run::InRoom("RoomCliff")) value *= 2;
    AddCooldownToASkill(*PickCompletelyRandomSkill(), value);
    if (StoredBattlerData *opponent = Opponent()) {
        if (opponent->HasP("Onewind")) {
            for (const HeldSkill &skill : std::as_const(opponent->Skills)) skill->ReduceCooldown(int(value), 1);
            opponent->UpdateSkillList();
        }
        if (opponent->HasP("TasteDream")) opponent->GainBarrier(value, true, "TasteDream");
    }
    UpdateSkillList();
}

StoredBattlerData::HeldSkill StoredBattlerData::RandomCoolingSkill() const
{
    Records<StoredUsingSkillData> cooling = Skills;
    cooling.removeIf([](const HeldSkill &skill) { return !skill->IsUnderCooldown(); });
    return BMQ::GetRandomPick(cooling);
}

void StoredBattlerData::ReduceCooldownToRandomSkill(double value, bool canZero)
{
    const HeldSkill skill = RandomCoolingSkill();
    if (!skill) return;
    ReduceCooldownToASkill(*skill, value, canZero, true);
    UpdateSkillList();
}

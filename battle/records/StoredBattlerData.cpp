#include "StoredBattlerData.h"

// The amounts behind rules are read back as they were written, without the rules of their setters; the two views of
// the escape answer 0 for enemies and would wipe the real values.
DESCRIBE(StoredBattlerData, BASE(UniqueStoredData),
    FIELDS(ByName, DispImage, JobID, EnemyID, KilledSound, ParentUnionID, EnemyMod, Equips, IsEnemy, IsBoss),
    FIELD_AS("HP", hp), FIELD_AS("MaxHP", maxHP), FIELD_AS("Shield", shield), FIELD_AS("Barrier", barrier),
    FIELDS(DamageOverTime, PetrifyOverTime), PROPERTY("LastMod", LastModText, SetLastModText), FIELDS(Initiated),
    FIELD_AS("ActOrder", actOrder), FIELDS(BattleCurrentTurn, AutoTestEscape), FIELD_AS("Level", level),
    FIELD_AS("Exp", exp), FIELD_AS("PossScore", possScore),
    FIELDS(SeedForNextAction, FreeKeys, CurrentParamList, EquipParamList, FoodParamList, TempParamList,
        ThisDungeonTypes, CanRun, RunOK),
    PROPERTY("LastUsedSkill", SavedLastUsedSkill, LoadLastUsedSkill), PROPERTY("Skills", SavedSkills, LoadSkills),
    FIELDS(SlayerName, SlayerCauseName, LastCapturedSkill), VIEW("CanRunawayCount", CanRunawayCount),
    VIEW("SuccessRunaway", SuccessRunaway))

// The skill used last is one of those held, when it still is; the save holds it twice.
void StoredBattlerData::LoadSkills(const Records<StoredUsingSkillData> &skills)
{
    Skills = skills;
    if (!LastUsedSkill) return;
    const QByteArray last = Json::Write(*LastUsedSkill);
    const auto same = std::find_if(
        Skills.cbegin(), Skills.cend(), [&](const HeldSkill &skill) { return skill && Json::Write(*skill) == last; });
    if (same != Skills.cend()) LastUsedSkill = *same;
}

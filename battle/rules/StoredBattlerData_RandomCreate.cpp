/*
 * Builds a whole random battler out of the run: level, three pieces of equipment, parameters,
 * union and five skills.
 */
#include "BMQ.h"
#include "ExMasterData.h"
#include "StoredBattlerData.h"
#include "StoredCharaData.h"

// A made-up adventurer, for corpses and wanderers when nobody else's is at hand.
void StoredBattlerData::SetRandomCreate(StoredCharaData &run)
{
    level = run.CurrentEnemyLevelNormal();
    Equips.clear();
    for (int slot = 0; slot < 3; ++slot) Equips.append(run.CreateRandomNewEquip(slot, 4, 1));
    // Both lists are rebuilt here because the level and the equipment have just been replaced.
    SetEquipParamList();
    SetCurrentParamList();
    const m_union *faction = BMQ::GetRandomUnion();
    run.ParentUnionID = ParentUnionID = faction ? faction->ID : "";
    Skills.clear();
    for (int i = 0; i < 5; ++i) {
        auto skill = std::make_shared<StoredUsingSkillData>();
        skill->SkillID = run.PickupRandomNewSkill(1, 4)->ID;
        Skills.append(skill);
    }
}

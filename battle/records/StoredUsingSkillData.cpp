#include "StoredUsingSkillData.h"

DESCRIBE(StoredUsingSkillData, FIELDS(ParentIsEnemy, SkillID, SkillModID, States, Locked, LastCooldown, SkillLevelPlus))

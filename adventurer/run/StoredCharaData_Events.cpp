#include "GameVariables.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "UserData.h"

// The classic events of a room, one after another with a chance of its own (of 10,000). The first that comes up is it.

namespace {

using V = GameVariables;
using Rate = int GameVariables::*;

struct ClassicEvent {
    Rate Appears;
    int Number;
    bool (*Fits)(const StoredCharaData &) = nullptr;  // asked when it has come up
    const char *Begun = nullptr;  // a job's story: from floor 6 on; once begun it has a second chance
    Rate Again = nullptr;
};

// clang-format off
const ClassicEvent events[] = {
    {&V::DungeonEventAppearRate_Chest, Run::ROOM_EVENT_TYPE_CHEST},
    {&V::DungeonEventAppearRate_Heal, Run::ROOM_EVENT_TYPE_HEAL},
    {&V::DungeonEventAppearRate_Light, Run::ROOM_EVENT_TYPE_LIGHT},
    {&V::DungeonEventAppearRate_Shortcut, Run::ROOM_EVENT_TYPE_SHORTCUT},
    {&V::DungeonEventAppearRate_Vit, Run::ROOM_EVENT_TYPE_VIT},
    {&V::DungeonEventAppearRate_Hide, Run::ROOM_EVENT_TYPE_HIDE},
    {&V::DungeonEventAppearRate_Glyph, Run::ROOM_EVENT_TYPE_GLYPH},
    {&V::DungeonEventAppearRate_Map, Run::ROOM_EVENT_TYPE_MAP},
    {&V::DungeonEventAppearRate_Voice, Run::ROOM_EVENT_TYPE_VOICE},
    {&V::DungeonEventAppearRate_Luck, Run::ROOM_EVENT_TYPE_LUCK},
    {&V::DungeonEventAppearRate_Forge, Run::ROOM_EVENT_TYPE_FORGE},
    {&V::DungeonEventAppearRate_Shield, Run::ROOM_EVENT_TYPE_SHIELD},
    {&V::DungeonEventAppearRate_Armor, Run::ROOM_EVENT_TYPE_ARMOR},
    {&V::DungeonEventAppearRate_Powerup, Run::ROOM_EVENT_TYPE_POWERUP},
    {&V::DungeonEventAppearRate_LearnSkill, Run::ROOM_EVENT_TYPE_LEARN_SKILL, [](const StoredCharaData &run) { return run.CharaBattler->Skills.size() > 4; }},
    {&V::DungeonEventAppearRate_Refine, Run::ROOM_EVENT_TYPE_REFINE},
    {&V::DungeonEventAppearRate_SkillMod, Run::ROOM_EVENT_TYPE_SKILL_MOD, [](const StoredCharaData &run) { return !run.CharaBattler->Skills.isEmpty(); }},
    {&V::DungeonEventAppearRate_Speedup, Run::ROOM_EVENT_TYPE_SPEEDUP},
    {&V::DungeonEventAppearRate_Teleport, Run::ROOM_EVENT_TYPE_TELEPORT},
    {&V::DungeonEventAppearRate_Glint, Run::ROOM_EVENT_TYPE_GLINT},
    {&V::DungeonEventAppearRate_Rumamge, Run::ROOM_EVENT_TYPE_RUMMAGE},
    {&V::DungeonEventAppearRate_Coffin, Run::ROOM_EVENT_TYPE_COFFIN},
    {&V::DungeonEventAppearRate_JobDragoon, Run::ROOM_EVENT_TYPE_JOB_DRAGOON, nullptr, "EVENT_JOB_DRAGOON", &V::DungeonEventAppearRate_JobDragoon_Re},
    {&V::DungeonEventAppearRate_JobSaint, Run::ROOM_EVENT_TYPE_JOB_SAINT, nullptr, "EVENT_JOB_SAINT", &V::DungeonEventAppearRate_JobSaint_Re},
    {&V::DungeonEventAppearRate_JobDarkelf, Run::ROOM_EVENT_TYPE_JOB_DARDELF, nullptr, "EVENT_JOB_DARKELF", &V::DungeonEventAppearRate_JobDarkelf_Re},
    {&V::DungeonEventAppearRate_Lithograph, Run::ROOM_EVENT_TYPE_LITHOGRAPH,
     [](const StoredCharaData &run) { return run.CurrentFloor > 10 && UserData::GetFreeValue("LITHOGRAPH") < 5; }},
    {&V::DungeonEventAppearRate_Rest, Run::ROOM_EVENT_TYPE_REST},
    {&V::DungeonEventAppearRate_Explode, Run::ROOM_EVENT_TYPE_EXPLODE},
    {&V::DungeonEventAppearRate_Trap, Run::ROOM_EVENT_TYPE_TRAP},
    {&V::DungeonEventAppearRate_Acid, Run::ROOM_EVENT_TYPE_ACID},
    {&V::DungeonEventAppearRate_Paralyze, Run::ROOM_EVENT_TYPE_PARALYZE},
    {&V::DungeonEventAppearRate_Maze, Run::ROOM_EVENT_TYPE_MAZE},
    {&V::DungeonEventAppearRate_Grate, Run::ROOM_EVENT_TYPE_IRON},
    {&V::DungeonEventAppearRate_Alarm, Run::ROOM_EVENT_TYPE_ALARM},
    {&V::DungeonEventAppearRate_Seal, Run::ROOM_EVENT_TYPE_SEAL},
    {&V::DungeonEventAppearRate_NoArmor, Run::ROOM_EVENT_TYPE_NOARMOR},
    {&V::DungeonEventAppearRate_Slow, Run::ROOM_EVENT_TYPE_SLOW},
    {&V::DungeonEventAppearRate_Bleed, Run::ROOM_EVENT_TYPE_BLEED},
    {&V::DungeonEventAppearRate_LabParts, Run::ROOM_EVENT_TYPE_LAB_PARTS},
    {&V::DungeonEventAppearRate_LabPartsRare, Run::ROOM_EVENT_TYPE_LAB_PARTS_RARE},
};
// clang-format on

bool ComesUp(Rate rate) { return N::Dice(0, 10'000) < Masters::Values.*rate; }

bool IsUnderWay(const char *story)
{
    const double told = UserData::GetFreeValue(story);
    return told > 0 && told < 10;
}

}

int StoredCharaData::PickupThisRoomEvent() const
{
    for (const ClassicEvent &event : events) {
        if (event.Begun && CurrentFloor <= 5) continue;
        if (ComesUp(event.Appears) && (!event.Fits || event.Fits(*this))) return event.Number;
        if (event.Begun && IsUnderWay(event.Begun) && ComesUp(event.Again)) return event.Number;
    }
    return Run::ROOM_EVENT_TYPE_CHEST;
}

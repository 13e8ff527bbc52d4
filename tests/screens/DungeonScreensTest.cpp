// The picture tour of the dungeon.
#include "PictureTour.h"

namespace {

// clang-format off
const Screen fight[] = {
    {"fight", ""},
    {"run-menu", "menu"},
    {"run-adventurer", "menu menuAdventurer"},
    {"run-skills", "menu menuSkills"},
    {"run-equipment", "menu menuEffects"},
    {"run-log", "menu menuLog"},
    {"run-missions", "menu menuMissions"},
    {"run-give-up", "menu menuGiveUp", true},
};
const struct {
    const char *Name, *Event;
    int Number = 0;
} rooms[] = {
    {"room-event", Run::ROOM_TYPE_EVENT},
    {"room-item-offer", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_EQUIP},
    {"room-skill-offer", Run::ROOM_TYPE_CORPSE, Run::ROOM_EVENT_TYPE_CHANGE_SKILL},
    {"room-merchant", Run::ROOM_TYPE_EQUIP_SHOP},
    {"room-prophet", Run::ROOM_TYPE_PROPHET},
    {"room-forge", Run::ROOM_TYPE_EVENT_FORGE},
};
// clang-format on

class DungeonScreens : public PictureTour {
protected:
    static void EnterRoom(const char *event, int number)
    {
        Chara().CurrentRoom->ClearEvents();
        if (event) Chara().CurrentRoom->AddEvent(event, number);
        bool entered = false;
        Scenes::I().Load("main", [&] { entered = true; });
        ASSERT_TRUE(Stage::I().StepUntil([&] { return entered; }));
        Stage::I().Step(240);
    }
};

TEST_P(DungeonScreens, OfAFightToItsEnd)
{
    MeetEnemy();
    Enter("SelectPAct");
    Tour(fight);
    Die();
    Look("run-end");
    Tap("closeRun");
    Look("run-last-words");
}

TEST_P(DungeonScreens, OfTheRooms)
{
    UserData::SetFreeValue("RoomTutorial-SkillMod", 1);
    EnterRoom(nullptr, 0);
    Look("room-choice");
    for (const auto &room : rooms) {
        EnterRoom(room.Event, room.Number);
        Look(room.Name);
    }
}

INSTANTIATE_TEST_SUITE_P(, DungeonScreens, testing::Values("English", "Japanese"),
    [](const auto &language) { return std::string(language.param); });

}  // namespace

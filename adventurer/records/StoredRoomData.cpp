#include "StoredRoomData.h"
#include "Masters.h"
#include "RoomStateRows.h"
#include "Run.h"
#include "StoredCharaData.h"

DESCRIBE(
    StoredRoomEventData, FIELDS(RoomType, RoomEventType, ByName, Image, Body, PickingItem, PickingJobID, PickingSkillID,
                             PickingSkillModID, PickingLabID, PickingPos, ChosePlace, CurrentRoamer))
DESCRIBE(StoredRoomData, FIELDS(RoomTypes, NewRoomEvents, RoomState, RoomStates, RoomColor, Closed))

// ---- an event

std::shared_ptr<StoredRoomEventData> StoredRoomEventData::CreateInstance(
    const QString &roomType, int eventNumber, const std::shared_ptr<StoredEquipData> &item, const QString &skillID)
{
    auto event = std::make_shared<StoredRoomEventData>();
    event->RoomType = roomType;
    event->RoomEventType = eventNumber;
    event->PickingItem = item;
    event->PickingSkillID = skillID;
    return event;
}

ExMasterData *StoredRoomEventData::ThisMaster() const { return Masters::GetByID(Body); }
ExMasterData *StoredRoomEventData::ThisSkill() const { return Masters::GetByID(PickingSkillID); }
ExMasterData *StoredRoomEventData::ThisJob() const { return Masters::GetByID(PickingJobID); }
ExMasterData *StoredRoomEventData::ThisLab() const { return Masters::GetByID(PickingLabID); }

void StoredRoomEventData::SetItem(int pos, const std::shared_ptr<StoredEquipData> &item, const QString &jobID)
{
    PickingPos = pos;
    PickingItem = item;
    PickingJobID = jobID;
}

void StoredRoomEventData::SetSkill(int pos, const ExMasterData *skill, const QString &jobID)
{
    PickingPos = pos;
    PickingSkillID = skill->ID;
    PickingJobID = jobID;
}

void StoredRoomEventData::SetEvent(int number, const QString &body, const QString &image, const QString &name)
{
    RoomEventType = number;
    Body = body;
    Image = image;
    ByName = name;
}

void StoredRoomEventData::SetCorpse(const std::shared_ptr<StoredBattlerData> &fighter, const QString &comment)
{
    CurrentRoamer = fighter;
    CurrentRoamer->SetActOrder(0);
    Body = comment;
}

// ---- a room's states

ExMasterData *StoredRoomData::ThisRoomState() const { return RoomStateRows::Row(RoomState); }
QString StoredRoomData::RoomParam() const { return ThisRoomState() ? ThisRoomState()->ParamKey() : ""; }

MasterRows StoredRoomData::ThisRoomStateList() const
{
    MasterRows states;
    if (ThisRoomState()) states.append(ThisRoomState());
    for (const double number : RoomStates)
        if (ExMasterData *state = RoomStateRows::Row(int(number))) states.append(state);
    return states;
}

bool StoredRoomData::ContainRoomState(RoomKey key) const
{
    if (RoomStateRows::Key(RoomState) == key) return !key.IsEmpty();
    return std::any_of(RoomStates.cbegin(), RoomStates.cend(),
        [&](double number) { return number > 0 && RoomStateRows::Key(int(number)) == key; });
}

void StoredRoomData::RemoveAllStates()
{
    RoomState = 0;
    RoomStates.clear();
}

// ---- its queue of events

void StoredRoomData::AddEvent(const QString &roomType, int eventNumber)
{
    AddEvent(StoredRoomEventData::CreateInstance(roomType, eventNumber));
}
void StoredRoomData::InsertEvent(const QString &roomType, int eventNumber)
{
    InsertEvent(StoredRoomEventData::CreateInstance(roomType, eventNumber));
}

void StoredRoomData::DeleteRecentEvent()
{
    if (!NewRoomEvents.isEmpty()) NewRoomEvents.removeFirst();
}

void StoredRoomData::SetCurrentEventContentNo(int number)
{
    if (!NewRoomEvents.isEmpty()) NewRoomEvents.first()->RoomEventType = number;
    else if (Run::CurrentChara) Run::CurrentChara->SetCurrentRoomEventType(number);
}

static bool HoldsEvent(const Records<StoredRoomEventData> &events, std::initializer_list<const char *> types)
{
    return std::any_of(events.cbegin(), events.cend(), [&](const auto &event) {
        return std::any_of(types.begin(), types.end(), [&](const char *type) { return event->RoomType == type; });
    });
}

bool StoredRoomData::ContainAnyRomaer() const
{
    return HoldsEvent(NewRoomEvents, {Run::ROOM_TYPE_ROAMER, Run::ROOM_TYPE_OPENED_PLAYER_CORPSE});
}
bool StoredRoomData::ContainAnyKarmaBattle() const { return HoldsEvent(NewRoomEvents, {Run::ROOM_TYPE_VERSUS_BATTLE}); }

bool StoredRoomData::ExistBattle() const
{
    return HoldsEvent(NewRoomEvents,
        {Run::ROOM_TYPE_BATTLE, Run::ROOM_TYPE_RISKY, Run::ROOM_TYPE_BOSS, Run::ROOM_TYPE_CONQUEST,
            Run::ROOM_TYPE_DISASTER, Run::ROOM_TYPE_PROPHET, Run::ROOM_TYPE_SEASON_BOSS, Run::ROOM_TYPE_DUNGEON_BOSS,
            Run::ROOM_TYPE_DUNGEON_BOSS_100, Run::ROOM_TYPE_SPECIAL_BATTLE});
}

// Other states matter in fights and to the eye. To who walks through they give or take a few hit points or turns.
bool StoredRoomData::IsQuiet() const
{
    static constexpr RoomKey acting[] = {"RoomDrown", "RoomGlyph", "RoomSilent", "RoomDispel", "RoomIllusion",
        "RoomMaze", "RoomTrace", "RoomLocked", "RoomMiracle", "RoomBranch", "RoomHidden", "RoomForked", "RoomChamber",
        "RoomNest", "RoomUrn", "RoomExtreme", "RoomGrave", "RoomCliff", "RoomDirect", "RoomGate", "RoomDistortion",
        "RoomSleepy", "RoomConfess", "RoomCondemn", "RoomLeaf", "RoomWhite"};
    return NewRoomEvents.isEmpty()
        && std::ranges::none_of(acting, [this](RoomKey state) { return ContainRoomState(state); });
}

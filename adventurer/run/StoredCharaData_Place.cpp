/*
 * Answers questions about where the adventurer is: the room, its events, the dungeon, the theme of
 * the floor and the curses spread on it. Room, dungeon and theme may each be absent, and the
 * getters then give a neutral value (false, 0, -1 or an empty text), so the rules can ask without
 * checking first. The methods that change events do nothing without a room.
 */
#include "Masters.h"
#include "Run.h"
#include "StoredCharaData.h"

// ---- the room it is in

bool StoredCharaData::ContainCurrentRoomState(RoomKey key) const
{
    return CurrentRoom && CurrentRoom->ContainRoomState(key);
}

// 0 stands for no room and for "FengShui", but it is also one of the colors a room can be given,
// so it doesn't tell these cases apart.
int StoredCharaData::CurrentAffectedRoomColor() const
{
    if (!CurrentRoom || (CharaBattler && CharaBattler->HasP("FengShui"))) return 0;
    return CurrentRoom->RoomColor;
}

// A room can hold its kinds in RoomTypes or in its events. RoomTypes goes first, and the recent
// event is asked when that list is empty.
QString StoredCharaData::NewRecentRoomType() const
{
    if (CurrentRoom && !CurrentRoom->RoomTypes.isEmpty()) return CurrentRoom->RoomTypes.first();
    return RecentEvent() ? RecentEvent()->RoomType : "";
}

int StoredCharaData::NewRecentRoomEventType() const { return CurrentRoomEventType(); }
int StoredCharaData::NewRecentRoomPickingPos() const { return RecentEvent() ? RecentEvent()->PickingPos : -1; }

// Matches these three kinds exactly; a new kind of boss room must be added here to count.
bool StoredCharaData::IsBossRoom(const QString &roomType)
{
    return roomType == Run::ROOM_TYPE_BOSS || roomType == Run::ROOM_TYPE_DUNGEON_BOSS_BATTLE
        || roomType == Run::ROOM_TYPE_DUNGEON_BOSS_100_BATTLE;
}

void StoredCharaData::RemoveRecentEvent()
{
    if (!CurrentRoom) return;
    if (!CurrentRoom->RoomTypes.isEmpty()) {
        // Must come before the removal, while the entry it belongs to is still the first.
        SetCurrentRoomEventType(0);
        CurrentRoom->RoomTypes.removeFirst();
    }
    CurrentRoom->DeleteRecentEvent();
}

void StoredCharaData::InsertRecentEvent(const QString &roomType)
{
    if (CurrentRoom) CurrentRoom->InsertEvent(roomType, 0);
}

void StoredCharaData::AddLastEvent(const QString &roomType)
{
    if (CurrentRoom) CurrentRoom->AddEvent(roomType, 0);
}

// ---- the dungeon and the floor

ExMasterData *StoredCharaData::ThisDungeon() const { return Run::DungeonOfType(ThisDungeonTypes); }

QString StoredCharaData::ThisDungeonID() const
{
    const ExMasterData *dungeon = ThisDungeon();
    return dungeon ? dungeon->ID : "";
}

double StoredCharaData::ThisDungeonValue(DungeonKey key) const
{
    const ExMasterData *dungeon = ThisDungeon();
    if (!dungeon) return 0;
    // A dungeon with a seed works out its values from SeedForDungeon, others read them from their
    // row. "UseSeed" has to be asked of the row directly, since asking through this method here
    // would call itself without end.
    return dungeon->DungeonValue("UseSeed") > 0 ? ThisDungeonValueForHunt(key.Text())
                                                : dungeon->DungeonValue(key.Text());
}

double StoredCharaData::ThisDungeonValueForHunt(const QString &key) const
{
    const ExMasterData *dungeon = ThisDungeon();
    return dungeon ? dungeon->ThisDungeonValueForHunt(SeedForDungeon, key) : 0;
}

// Without a theme the key is empty, so comparisons with a theme's name simply fail.
ThemeKey StoredCharaData::CurrentThemedFloorParam() const
{
    const ExMasterData *theme = CurrentFloorTheme ? CurrentFloorTheme->ThisMaster() : nullptr;
    return theme ? ThemeKey(theme->ParamKey()) : ThemeKey();
}

double StoredCharaData::GetSpreadCurseValue(CurseKey key) const
{
    for (const auto &[curse, amount] : SpreadCurses)
        if (CurseKey(curse) == key) return amount.Current();
    return 0;
}

// Being in the list is not enough: a curse whose amount has come down to 0 doesn't count.
bool StoredCharaData::ExistsSpreadCurse() const
{
    return std::any_of(
        SpreadCurses.begin(), SpreadCurses.end(), [](const auto &curse) { return curse.second.Current() > 0; });
}

void StoredCharaData::AddSpreadCurseValue(const QString &key, double amount) { SpreadCurses.Gain(key, amount); }

/*
 * Draws what lies ahead of the adventurer. CreateRoomsData fixes for a whole floor where corpses
 * and events lie and which state is frequent; SetProgressRoom then makes the rooms of one step,
 * two for the next step and four for the one after. For each step DrawStep first decides which
 * slots are special, and each room then passes through states, events, the rules for far rooms and
 * the options. Those stages overwrite one another's work, so their order matters. Nearly every
 * choice is a throw of the dice, so laying out again gives other rooms.
 */
#include "BrackwellCommonException.h"
#include "DeployManager.h"
#include "EffectRows.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"
#include "Run.h"
#include "S.h"
#include "StoredCharaData.h"
#include "UserData.h"

// What lies ahead: the layout of a floor, and the rooms of the next two steps.

// ---- the floor

void StoredCharaData::ResetFloorRoomsData()
{
    // The places and the frequent state must be drawn first, because the rooms are made from them.
    CreateRoomsData();
    LayOutRoomsAhead();
}

void StoredCharaData::LayOutRoomsAhead()
{
    // Rooms are appended, so the old ones must go first. Slots 0 and 1 are then the next step and
    // 2 to 5 the one after, which is the index GoProgressRoom takes.
    ProgressRooms.clear();
    SetProgressRoom(1);
    SetProgressRoom(2);
}

// The upper end is exclusive. A place drawn twice is dropped and not drawn again, so a floor can
// hold fewer places than draws.
static void Place(QList<int> &places, int min, int max)
{
    if (const int place = N::Dice(min, max); !places.contains(place)) places.append(place);
}

void StoredCharaData::CreateRoomsData()
{
    const GameVariables &values = Masters::Values;
    CorpsePos.clear();
    EventPos.clear();
    for (int i = CharaBattler->HasP("Smelltracking") ? values.NaturalCorpseFloorNumSmell : values.NaturalCorpseFloorNum;
         i > 0; --i) {
        // Each round puts one corpse in rooms 1 to 15 and one in rooms 16 to 50.
        Place(CorpsePos, 1, 16);
        Place(CorpsePos, 16, 51);
    }
    int events = 25;
    // "LongJourney" replaces the number and hides "Listener" when both are there. The curse and
    // the theme then change the result: 25 events become 75 with "EventFill", before the number is
    // held to the length of the floor.
    if (CharaBattler->HasP("LongJourney")) events = EffectRows::LevelPower0("LongJourney");
    else if (CharaBattler->HasP("Listener")) events = CharaBattler->PPowByLv("Listener", 0);
    if (GetSpreadCurseValue("FSP00013") > 0) events = N::Int(events * 0.75);  // Quiet Floors
    if (CurrentThemedFloorParam() == "EventFill") events *= 3;
    for (int i = std::clamp(events, 1, values.ForceToBossRoomNum); i > 0; --i)
        Place(EventPos, 1, values.ForceToBossRoomNum + 1);
    // Drawn once per floor; SetStates gives it to many rooms and, with SameState, to a whole step.
    CurrentFloorFreqState = RandomRoomState();
}

// ---- room states to draw from

int StoredCharaData::RandomRoomStateForHunt() const
{
    return ThisDungeon() ? ThisDungeon()->RandomRoomStateForHunt(SeedForDungeon) : 0;
}

int StoredCharaData::FillLaterRoomStateForHunt() const
{
    return ThisDungeon() ? ThisDungeon()->FillLaterRoomStateForHunt(SeedForDungeon) : 0;
}

// Gives the Order of a state, the number that RoomState holds, or 0 when there is none to draw.
int StoredCharaData::RandomRoomState() const
{
    const ExMasterData *dungeon = ThisDungeon();
    if (!dungeon || dungeon->ID.isEmpty()) return 0;
    if (dungeon->DungeonValue("UseSeed") > 0) return RandomRoomStateForHunt();
    MasterRows states;
    for (const ExMasterData *row : MasterQuery::GetDRoomStateList(dungeon->ID))
        if (ExMasterData *state = Masters::GetByID(row->BossID()); state && state->Rank() <= CurrentFloor)
            states.append(state);
    const ExMasterData *picked = MasterQuery::GetRandomPick(states);
    return picked ? int(picked->Order()) : 0;
}

int StoredCharaData::FillLaterRoomState() const
{
    const ExMasterData *dungeon = ThisDungeon();
    if (!dungeon) return 0;
    if (dungeon->DungeonValue("UseSeed") > 0) return FillLaterRoomStateForHunt();
    // The first row marked FillLater decides. Without one, a state is picked by sorting the
    // dungeon's states by dice.
    for (const ExMasterData *row : MasterQuery::GetDRoomStateList(dungeon->ID))
        if (row->FillLater()) return int(row->Order());
    const MasterRows shuffled =
        Masters::SortedBy(dungeon->RandomRoomState(0), [](const ExMasterData *) { return N::Dice(); });
    return shuffled.isEmpty() ? 0 : int(shuffled.first()->Order());
}

// ---- one step ahead

// Which of its rooms is special; -1: none.
struct StoredCharaData::StepDraws {
    // These are slots within the step, drawn before its rooms are made, so each kind comes at most
    // once per step. Several kinds may fall on the same slot.
    int Corpse = -1, Event = -1, Shop = -1, Curse = -1, Boss = -1, SeasonBoss = -1, Prophet = -1, Closed = -1,
        PlayerCorpse = -1, Roamer = -1;
    bool SameState = false;
};

// At difficulty 3 and above every floor is deep, at 2 those from 11 on, and below that those from
// 26 on.
bool StoredCharaData::IsDeep() const
{
    const int difficulty = Run::CurrentDifficulty();
    return CurrentFloor > 25 || (CurrentFloor >= 11 && difficulty > 1) || difficulty >= 3;
}

StoredCharaData::StepDraws StoredCharaData::DrawStep(int range)
{
    const GameVariables &values = Masters::Values;
    const int place = ProgressInFloor + range, rooms = 2 * range;
    // The upper end is exclusive, so this gives 0 or 1 for the next step and 0 to 3 for the one
    // after.
    const auto any = [rooms] { return N::Dice(0, rooms); };
    StepDraws draws;
    if (CorpsePos.contains(place)) draws.Corpse = any();
    if (EventPos.contains(place)) draws.Event = any();
    if (N::Dice() < values.RateDungeonShopAppear && UserData::ThisData()
        && UserData::EnoughSoulstone(values.NeedSSDungeonShopAppear))
        draws.Shop = any();
    // The names set along the way are for failures: SetProgressRoom puts the last one into its
    // message.
    SetprogressStep("Curse");
    // The place must match exactly, so a walk that skips rooms, as after RoomDrown, can pass it
    // by.
    const bool isCurse = place == values.SpecificFloorAppearSpreadCurse
                      || (place == values.SpecificFloorAppearSpreadCurseAgain && CharaBattler->HasP("Challenger"));
    if (isCurse && IsDeep()) draws.Curse = any();
    SetprogressStep("BossIdx");
    const int boss = N::Dice();
    // Below 100 a boss shows up just two steps ahead: at a rate of 30, when the dice give 29 or
    // less. From 100 on, both steps get one.
    if ((range == 2 && CurrentBossRate > boss) || CurrentBossRate >= 100) draws.Boss = any();
    SetprogressStep("ExBossIdx");
    if (CurrentFloor == SeasonBossFloor && place == SeasonBossRoomNum) draws.SeasonBoss = any();
    if (CurrentFloor == ProphetBossFloor && place == ProphetBossRoomNum) draws.Prophet = any();
    SetprogressStep("ExIdx");
    // The next step has no slot 2, so there half of these draws close nothing.
    if (N::Dice() < values.ClosedRoomAppearRate && CurrentFloor >= 6) draws.Closed = N::Dice() < 50 ? 0 : 2;
    // Each test throws the dice anew, and a step has either the corpse of a player or a roamer,
    // not both.
    if (N::Dice() < values.DungeonRoamerRate) draws.PlayerCorpse = any();
    // Popular
    else if (N::Dice() < values.DungeonRoamerIncreasedRate && GetSpreadCurseValue("FSP00036") > 0) draws.Roamer = any();
    else if (N::Dice() < values.DungeonRoamerRate) draws.Roamer = any();
    SetprogressStep("SameState");
    draws.SameState = N::Dice() < values.AllRoomSameStateRate;
    return draws;
}

// Makes the 2 * range rooms of one step and appends them. Without a dungeon or a current room it
// shows an error and stops, leaving the rooms appended so far. Any exception is thrown again with
// the name of the stage it came from.
void StoredCharaData::SetProgressRoom(int range)
{
    SetprogressStep("Init");
    try {
        const StepDraws draws = DrawStep(range);
        SetprogressStep("EachRoom");
        for (int slot = 0; slot < 2 * range; ++slot) {
            auto room = std::make_shared<StoredRoomData>();
            const ExMasterData *dungeon = ThisDungeon();
            if (!dungeon) return DeployManager::OpenErrorDialog("DGN-SPG-001");
            // Events come after states, since a special fight draws a new state for its room.
            // SetFarRoom comes next because it may throw out all events, and SetProgressRoomOption
            // last, because it trims and appends the finished room.
            SetStates(*room, *dungeon, draws, slot, range);
            SetEvents(*room, draws, slot);
            SetFarRoom(*room, ProgressInFloor + range);
            if (!CurrentRoom) return DeployManager::OpenErrorDialog("DGN-SPG-002");
            SetProgressRoomStates2(*room);
            SetProgressRoomOption(room, slot);
        }
    } catch (const std::exception &failure) {
        throw BrackwellCommonException(S::F("[{0}]\n{1}", progressStep, QString::fromUtf8(failure.what())));
    }
}

// ---- the states of a room; later rules replace earlier ones

void StoredCharaData::SetStates(
    StoredRoomData &room, const ExMasterData &dungeon, const StepDraws &draws, int slot, int range)
{
    const GameVariables &values = Masters::Values;
    SetprogressStep("EachRoom.closed");
    room.Closed = slot == draws.Closed;
    SetprogressStep("EachRoom.Freq");
    if (CurrentFloorFreqState >= 1 && N::Dice() < values.RoomStateConstAppearRate)
        room.RoomState = CurrentFloorFreqState;
    SetprogressStep("EachRoom.Random");
    // The difficulty is asked first, so the rate for deep floors matters just below difficulty 2.
    const int rate = Run::CurrentDifficulty() >= 2                   ? values.RoomStateHardRandomAppearRate
                   : CurrentFloor >= values.RoomStateInDeepFloorFrom ? values.RoomStateRandomAppearRateInDeep
                                                                     : values.RoomStateRandomAppearRate;
    // This draw may also give 0 and so take away the frequent state set above.
    if (N::Dice() < rate) room.RoomState = RandomRoomState();
    SetprogressStep("EachRoom.RoomFill");
    if (CurrentThemedFloorParam() == "RoomFill")
        if (const ExMasterData *state =
                MasterQuery::GetRandomPick(CurrentFloorTheme->ThisMaster()->RandomRoomState(999)))
            room.RoomState = int(state->Order());
    SetprogressStep("EachRoom.SetRandom");
    // Key "PutRS5" holds the chance of the state with Order 5. All states are tried, and the last
    // one that hits stays.
    for (const ExMasterData *state : dungeon.RandomRoomState(0)) {
        const double put = ThisDungeonValue(QString("PutRS%1").arg(int(state->Order())));
        if (put > 0 && put > N::Dice()) room.RoomState = int(state->Order());
    }
    SetprogressStep("EachRoom.AllSame");
    // If the floor has no frequent state this sets 0, and the call below then draws for each room
    // on its own.
    if (draws.SameState) room.RoomState = CurrentFloorFreqState;
    SetProgressRoomStates1(room, range);
}

// Fills a room that has no state yet; others are left as they are. The first state that hits ends
// the loop, so those early in the list have the better chance.
void StoredCharaData::SetProgressRoomStates1(StoredRoomData &room, int)
{
    if (!room.NoState()) return;
    for (const ExMasterData *state : MasterQuery::GetRandomRoomState(CurrentFloor)) {
        if (N::Dice() >= state->DefaultRate()) continue;
        room.RoomState = int(state->Order());
        break;
    }
    // Replaces even a state that was drawn just above.
    if (CharaBattler->ReachesLevel2("Smell") && N::Dice() <= 2)
        if (const ExMasterData *extreme = Masters::GetOneByKey("roomstate", "ParamKey", "RoomExtreme"))
            room.RoomState = int(extreme->Order());
    if (room.NoState() && ThisDungeonValue("RoomFill") < N::Dice()) room.RoomState = RandomRoomState();
    if (room.NoState() && CharaBattler->HasP("OverlappingVision")) room.RoomState = RandomRoomState();
}

void StoredCharaData::SetProgressRoomStates2(StoredRoomData &room)
{
    if (IsDeep() && !CurrentRoom->NoState() && N::Dice() < Masters::Values.RoomStateMultipleRate)
        room.AddRoomState(RandomRoomState());
}

// ---- its events

QString StoredCharaData::BossKind() const
{
    // Floors 100 and 200 have the boss of the hundreds, unless the adventurer was revived, and
    // then the ordinary one. Floors 25, 75 and 125 have the dungeon boss, all others, 50 included,
    // the ordinary one.
    if (CurrentFloor % 100 == 0
        && (!FreeVals.contains(Run::CHARA_VAL_REVIVED) || FreeVals.at(Run::CHARA_VAL_REVIVED) <= 0))
        return Run::ROOM_TYPE_DUNGEON_BOSS_100;
    return CurrentFloor % 25 == 0 && CurrentFloor % 50 != 0 ? Run::ROOM_TYPE_DUNGEON_BOSS : Run::ROOM_TYPE_BOSS;
}

void StoredCharaData::SetEvents(StoredRoomData &room, const StepDraws &draws, int slot)
{
    const GameVariables &values = Masters::Values;
    SetprogressStep("EachRoom.RoomColor");
    room.RoomColor = N::Dice(0, 8);
    // Only one branch of this chain is taken, so a boss or a roamer leaves no ordinary fight in
    // its room.
    if (slot == draws.SeasonBoss) {
        room.AddEvent(Run::ROOM_TYPE_SEASON_BOSS, 0);
    } else if (slot == draws.Prophet) {
        room.AddEvent(Run::ROOM_TYPE_PROPHET, 0);
    } else if (slot == draws.Roamer) {
        room.AddEvent(Run::ROOM_TYPE_ROAMER, 0);
    } else if (slot == draws.Boss) {
        SetprogressStep("EachRoom.Boss");
        // The rate counts in ten-thousandths: 4,500 means a fight in 45 of 100 rooms.
        room.AddEvent(BossKind(), 0);
    } else if (N::Dice(0, 10'000) < CurrentEnemyAppearRate()) {
        SetprogressStep("EachRoom.Enemy");
        const int special = CharaBattler->HasP("Fragrance") ? values.DungeonEnemySpecialRateWithFragrance
                                                            : values.DungeonEnemySpecialRate;
        const bool isSpecial = CurrentFloor >= 6 && N::Dice() < special;
        room.AddEvent(isSpecial ? Run::ROOM_TYPE_SPECIAL_BATTLE : Run::ROOM_TYPE_BATTLE, 0);
        if (isSpecial) room.RoomState = RandomRoomState();
    } else if (CurrentThemedFloorParam() == "FillEnemy") {
        room.AddEvent(Run::ROOM_TYPE_BATTLE, 0);
    }
    SetprogressStep("EachRoom.ExBoss");
    // These are added to whatever the room has already. SetProgressRoomOption keeps the first
    // three events, so the order here decides what is lost: after a fight, a corpse and an event,
    // the shop is dropped.
    if (slot == draws.PlayerCorpse && CurrentFloor >= 6) room.AddEvent(Run::ROOM_TYPE_OPENED_PLAYER_CORPSE, 0);
    if (slot == draws.Corpse) room.AddEvent(Run::ROOM_TYPE_CORPSE, 0);
    if (slot == draws.Event) room.AddEvent(Run::ROOM_TYPE_EVENT, 0);
    if (slot == draws.Shop) room.AddEvent(Run::ROOM_TYPE_EQUIP_SHOP, 0);
    if (slot == draws.Curse) room.AddEvent(Run::ROOM_TYPE_SPREAD_CURSE, 0);
}

// Whoever goes on and on meets bosses; in the karma dungeon every room is a fight.
void StoredCharaData::SetFarRoom(StoredRoomData &room, int place)
{
    const GameVariables &values = Masters::Values;
    // A room holds its kinds in two lists, and both must be emptied for the new event to be the
    // sole one.
    const auto only = [&room](const QString &event) {
        room.RoomTypes.clear();
        room.ClearEvents();
        room.AddEvent(event, 0);
    };
    SetprogressStep("EachRoom.ForceBoss");
    if (place > values.ForceToBossRoomNum) {
        if (N::Dice() < values.ForceToBossRoomFillBossRate) only(BossKind());
        if (N::Dice() < values.ForceToBossRoomFillDoorRate) room.RoomState = FillLaterRoomState();
    }
    SetprogressStep("EachRoom.Karma");
    // Comes after the forced boss, so in such a dungeon the fight replaces it.
    if (ThisDungeonValue("Karma") > 0) {
        only(Run::ROOM_TYPE_VERSUS_BATTLE);
        room.RoomState = RandomRoomState();
    }
}

void StoredCharaData::SetProgressRoomOption(const std::shared_ptr<StoredRoomData> &room, int slot)
{
    const ThemeKey theme = CurrentThemedFloorParam();
    // Copies the state of the current room. "Royalroad" and "NoRoom" come after it and win, as
    // they leave no state at all.
    if (CharaBattler->HasP("BlessOfThe4Gods")) {
        room->RemoveAllStates();
        room->RoomState = CurrentRoom->RoomState;
    }
    if (CharaBattler->HasP("Royalroad") || theme == "NoRoom") room->RemoveAllStates();
    if (room->NewRoomEvents.size() > 3) room->NewRoomEvents.resize(3);
    // The list shares the room with the caller, so the changes below still reach it.
    ProgressRooms.append(room);
    // A treasure room keeps nothing of what was drawn, just its own state and the conquest. It is
    // tested after the removals above, so a room stripped of its states doesn't become one.
    if (room->ContainRoomState("RoomTreasure")) {
        room->ClearEvents();
        room->RemoveAllStates();
        room->RoomState = 38;
        room->AddEvent(Run::ROOM_TYPE_CONQUEST, 0);
    }
    // Closes slot 0 of the next step and slots 0 and 2 of the one after, so the odd slots stay
    // open. Nothing is opened here; a room DrawStep has closed remains closed.
    if (slot % 2 == 0 && (CharaBattler->HasP("Squirrelly") || theme == "RightOnly")) room->Closed = true;
}

#include "StoredRoomData.h"

DESCRIBE(StoredRoomEventData, FIELDS(RoomType, RoomEventType, ByName, Image, Body, PickingItem, PickingJobID,
                                     PickingSkillID, PickingSkillModID, PickingLabID, PickingPos, CurrentRoamer))
DESCRIBE(StoredRoomData, FIELDS(RoomTypes, NewRoomEvents, RoomState, RoomStates, RoomColor, Closed))

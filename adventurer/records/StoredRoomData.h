#pragma once
#include "StoredBattlerData.h"
#include "UniqueNumberList.h"

// One event of a room's queue.
struct StoredRoomEventData : StoredData {
    QString RoomType = "";
    int RoomEventType = 0;
    QString ByName = "", Image = "";
    QString Body = "";                          // a text, a comment, or the ID of a row
    std::shared_ptr<StoredEquipData> PickingItem;
    QString PickingJobID = "", PickingSkillID = "", PickingSkillModID = "", PickingLabID = "";
    int PickingPos = -1;                        // slot the offer is for
    std::shared_ptr<StoredBattlerData> CurrentRoamer;
    RECORD
};

// A dungeon room: its queue of events (the first is the current one), its states and its colour.
struct StoredRoomData : StoredData {
    QList<QString> RoomTypes;                   // of older saves; nothing adds to it
    Records<StoredRoomEventData> NewRoomEvents;
    int RoomState = 0;                          // `Order` of a "roomstate" row
    UniqueNumberList RoomStates;                // further ones
    int RoomColor = 0;                          // 0..7
    bool Closed = false;
    RECORD
};

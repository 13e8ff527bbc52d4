#pragma once
#include "StoredBattlerData.h"
#include "UniqueNumberList.h"

// One event of a room's queue.
struct StoredRoomEventData : StoredData {
    QString RoomType = "";
    int RoomEventType = 0;
    QString ByName = "", Image = "";
    QString Body = "";  // a text, a comment, or the ID of a row
    std::shared_ptr<StoredEquipData> PickingItem;
    QString PickingJobID = "", PickingSkillID = "", PickingSkillModID = "", PickingLabID = "";
    int PickingPos = -1;      // slot the offer is for
    bool ChosePlace = false;  // the player did, not the game
    std::shared_ptr<StoredBattlerData> CurrentRoamer;
    RECORD

    static std::shared_ptr<StoredRoomEventData> CreateInstance(const QString &roomType, int eventNumber,
        const std::shared_ptr<StoredEquipData> &item = {}, const QString &skillID = "");
    ExMasterData *ThisMaster() const;  // the row whose ID is Body
    ExMasterData *ThisSkill() const;
    ExMasterData *ThisJob() const;
    ExMasterData *ThisLab() const;
    bool HasSkill() const { return ThisSkill(); }
    bool HasJob() const { return ThisJob(); }
    void SetItem(int pos, const std::shared_ptr<StoredEquipData> &item, const QString &jobID);
    void SetSkill(int pos, const ExMasterData *skill, const QString &jobID);
    void SetEvent(int number, const QString &body, const QString &image, const QString &name);
    void SetCorpse(const std::shared_ptr<StoredBattlerData> &fighter, const QString &comment);
};

// A dungeon room: its queue of events (the first is the current one), its states and its colour.
struct StoredRoomData : StoredData {
    QList<QString> RoomTypes;  // of older saves; nothing adds to it
    Records<StoredRoomEventData> NewRoomEvents;
    int RoomState = 0;            // `Order` of a "roomstate" row
    UniqueNumberList RoomStates;  // further ones
    int RoomColor = 0;            // 0..7
    bool Closed = false;
    RECORD

    using RoomEvent = std::shared_ptr<StoredRoomEventData>;

    ExMasterData *ThisRoomState() const;  // the main state's row; none for 0 or an unknown number
    QString RoomParam() const;
    MasterRows ThisRoomStateList() const;  // the main state first
    bool ContainRoomState(RoomKey key) const;
    bool ContainMultiRoomState() const { return ThisRoomStateList().size() > 1; }
    bool NoState() const { return RoomState == 0 && RoomStates.isEmpty(); }
    void SetRoomState(int number) { RoomState = number; }
    void AddRoomState(int number) { RoomStates.Gain(number); }
    void RemoveAllStates();

    RoomEvent Recent() const { return NewRoomEvents.value(0); }
    void AddEvent(const RoomEvent &event) { NewRoomEvents.append(event); }
    void AddEvent(const QString &roomType, int eventNumber);
    void InsertEvent(const RoomEvent &event) { NewRoomEvents.prepend(event); }
    void InsertEvent(const QString &roomType, int eventNumber);
    void DeleteRecentEvent();
    void ClearEvents() { NewRoomEvents.clear(); }
    void SetCurrentEventContentNo(int number);
    bool ContainAnyRomaer() const;
    bool ContainAnyKarmaBattle() const;
    bool ExistBattle() const;
    bool IsQuiet() const;  // nothing happens to who walks through
};

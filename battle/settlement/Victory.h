#pragma once
#include "BattleSettlement.h"
#include "StoredCharaData.h"

// A victory while it is settled: who won over whom, in which kind of room, and what came of it so far.
struct Victory {
    StoredCharaData &Chara;
    StoredBattlerData &Hero, &Foe;
    QString RoomType;             // of the event that led to the battle
    QString Phase = "";           // named when the settlement fails
    double Base = 0, Rate = 100;  // experience, and percent of it
    bool LeveledUp = false;
    bool SavesServer = false;
    float Wait = 1;  // seconds until the dungeon goes on

    bool InBossRoom() const { return StoredCharaData::IsBossRoom(RoomType); }
    bool FoeIsRoamer() const { return !Foe.ThisEnemy(); }  // another player's character

    // Phases run in the order of their rows.
    struct Step {
        const char *Phase;
        void (*Do)(Victory &);
    };
    template<size_t count> void Run(const Step (&steps)[count])
    {
        for (const Step &step : steps) {
            Phase = step.Phase;
            step.Do(*this);
        }
    }
};

// One .cpp each.
void SettleExperience(Victory &);  // worked out and gained
void SettleLevel(Victory &);       // levels, and the perks of every victory
void SettleDrops(Victory &);       // death fragments, soulstones
void SettleRoamer(Victory &);
void SettleCapture(Victory &);
void SettleLoot(Victory &);
void SettleKill(Victory &);  // logs
void SettleMissions(Victory &);
void SettleRoomRewards(Victory &);
void SettleFloor(Victory &);  // a floor boss, or a versus dungeon: the next floor
void SettleOpenings(Victory &);

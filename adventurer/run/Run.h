#pragma once
#include "BattleKeys.h"
#include "Event.h"
#include "RunConstants.h"
#include <QString>
#include <exception>
#include <memory>

class ExMasterData;
struct StoredBattlerData;
struct StoredCharaData;
struct StoredUsingSkillData;

// The run being played, as the rules of fight and dungeon share it: works without any screen. The dungeon's controller
// is built on it. Outside a run there is no current adventurer.
class Run : public RunConstants {
public:
    static inline std::shared_ptr<StoredCharaData> CurrentChara;  // the very record in the roster
    static inline bool InTown = false;  // there CurrentChara is who came back last, and changes nobody's figures
    static inline std::shared_ptr<StoredBattlerData> LastAttacker;          // whose skill ran last
    static inline std::shared_ptr<StoredUsingSkillData> TempSelectedSkill;  // tapped while it was not the player's turn
    static inline int ContinuousTurn = 0;      // the player's uses since it last got control
    static inline int GainAchiveCount = 1;     // what one occurrence adds to counters and missions
    static inline QString LastCause = "";      // of the latest damage; the battle log takes it
    static inline bool IsTestRunner = false;   // skills run without waits
    static inline bool WaitOperation = false;  // the fight waits for the player's pick

    // What rules ask of the current room, floor and dungeon; without a run the answer is no, 0 or the empty key.
    static bool InRoom(RoomKey state);
    static int RoomColor();  // the colour in effect, 0 to 7
    static ThemeKey Theme();
    static double DungeonValue(DungeonKey key);
    static void Count(const char *statistic);  // one occurrence more in the adventurer's statistics

    static ExMasterData *DungeonOfType(int type);  // a run keeps its `Order`
    static int CurrentDifficulty();                // 1 without a run
    static double CurrentMaxScore();
    static int GainFoDInThisFloor(const QString &roomtype);  // death fragments of a won battle
    static bool CanTeleport();                               // to any room in sight
    static QString CurrentRoomRecentEvent();

    static QString JobRankingKey(const QString &id);  // of the release's scores; "@" leads a key of its own
    static QString CurrentDungeonNameForShare();      // names end with a blank; "" without a dungeon
    static QString DungeonNameForShare(int type);
    static QString DungeonNameForShareWithColor(int type);
    static QString GetRandomDefaultName();  // in the player's language

    // A step of a fight failed. It is logged; whoever listens reports it and closes the game.
    static void GetErrorOnBattleFunc(const std::exception &failure, const QString &phase);
    static inline Event<QString> BattleFailed;
};

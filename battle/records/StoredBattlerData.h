#pragma once
#include "Event.h"
#include "MasterID.h"
#include "StoredEquipData.h"
#include "StoredUsingSkillData.h"
#include "StringSet.h"

// One fighter: the adventurer's own or the current enemy. Every battle rule is an operation of this record and works on
// it and on its opponent, with or without a battle screen. One .cpp for each topic.
struct StoredBattlerData : UniqueStoredData, std::enable_shared_from_this<StoredBattlerData> {
    QString ByName, DispImage;
    QString JobID;
    QString EnemyID;                            // "" for the adventurer's fighter
    QString KilledSound;
    QString ParentUnionID;
    std::shared_ptr<MasterID> EnemyMod;
    Records<StoredEquipData> Equips;            // the adventurer's fighter holds three
    bool IsEnemy = false;
    bool IsBoss = false;
    double DamageOverTime = 0;                  // held back, dealt over later turns
    double PetrifyOverTime = 0;
    QString LastMod = "";                       // mod key of the skill being used
    bool Initiated = false;                     // made its opening move in this battle
    int BattleCurrentTurn = 0;                  // automatic test runs
    int AutoTestEscape = 0;
    int SeedForNextAction = 0;                  // of the enemy's next move
    StringSet FreeKeys;
    Records<StoredStateData> CurrentParamList;  // effective states, rebuilt from the three lists below
    Records<StoredStateData> EquipParamList;
    Records<StoredStateData> FoodParamList;     // passive, for the whole run
    Records<StoredStateData> TempParamList;     // timed
    int ThisDungeonTypes = 0;
    int CanRun = 0;
    bool RunOK = false;
    std::shared_ptr<StoredUsingSkillData> LastUsedSkill;
    Records<StoredUsingSkillData> Skills;       // in display order
    QString SlayerName = "", SlayerCauseName = "";
    std::shared_ptr<MasterID> LastCapturedSkill;
    RECORD

    StringSet StackedAction;                    // reasons already applied in the current node step; not saved
    Event<> OnChangeBuff, OnChangeScout, OnChangeObs;

    double HP() const { return hp; }
    double MaxHP() const { return maxHP; }
    double Shield() const { return shield; }
    double Barrier() const { return barrier; }
    int ActOrder() const { return actOrder; }
    int Level() const { return level; }
    double Exp() const { return exp; }
    double PossScore() const { return possScore; }
    void SetLevel(int value) { level = value; }
    void SetExp(double value) { exp = value; }
    void SetPossScore(double value) { possScore = value; }
    int CanRunawayCount() const { return IsEnemy ? 0 : CanRun; }
    bool SuccessRunaway() const { return !IsEnemy && RunOK; }

private:
    double hp = 100, maxHP = 100, shield = 0, barrier = 0;
    int actOrder = 0, level = 1;
    double exp = 0, possScore = 0;
};

#pragma once
#include "BattlerSkillNodeLogicData.h"
#include "StoredStateData.h"

struct SkillFigures;
struct StoredBattlerData;

// A skill that a fighter holds, or the adventurer's camp item: the skill row, an optional mod, a level bonus, the
// cooldown left and the states that sit on the skill itself. One .cpp for each topic.
struct StoredUsingSkillData : StoredData {
    bool ParentIsEnemy = false;
    QString SkillID;
    QString SkillModID;
    Records<StoredStateData> States;
    bool Locked = false;     // kept from being replaced, by the player
    int LastCooldown = 0;    // 0 or less: ready
    int SkillLevelPlus = 0;  // of a once-only skill: the further uses left
    RECORD

    void Init(StoredBattlerData &battler, const QString &skillID, int cooldown = 0, const QString &modID = "",
        int level = 0, bool copy = false);
    StoredBattlerData *Parent() const;  // the owner; none outside a run
    void SetParent(const std::shared_ptr<StoredBattlerData> &owner)
    {
        directParent = owner;
    }  // one who isn't in the current run
    std::shared_ptr<StoredBattlerData> GetParent() const { return directParent.lock(); }
    ExMasterData *ThisSkill() const;
    ExMasterData *ThisSkillMod() const;
    SkillModKey ModKey() const;  // empty without a mod
    bool UseOnceOnly() const;
    bool CanUseInit() const;  // may open a battle
    int UseBarrierAmount() const;
    bool ForceSkillBoost() const;
    bool Initiating() const { return initiating; }  // used as the opening skill
    void SetInitiating(bool value) { initiating = value; }

    // ---- level (_Level)

    int CurrentSkillLevel() const;
    bool EnableLevel1() const;
    bool EnableLevel2() const;
    void LevelUp(int up);
    void LevelDown(int down);
    std::shared_ptr<StoredUsingSkillData> Mixed(
        const std::shared_ptr<StoredUsingSkillData> &material, const QString &modID) const;
    SkillNodes GetCurrentSkillEffects() const;  // fresh nodes at the current level
    static SkillNodes ApplyLevelPlusEffects(SkillNodes base, const SkillNodes &bonus);

    // ---- states on the skill (_States)

    void AddSkillState(ParamKey key, int value, int turns);
    int PVal(ParamKey key) const;
    mutable QHash<quint64, int> StockedPVals;  // what PVal found, by the key's hash, until the states change
    void ClearStockedPVal() { StockedPVals.clear(); }
    bool HasP(ParamKey key) const { return PVal(key) > 0; }
    bool HasGoodState() const;
    bool HasBadState() const;
    bool HasAnyState() const { return !States.isEmpty(); }
    void PastTurnStates(int turns);
    StoredUsingSkillData WhenUsed() const;  // to be shown: without the states that are over by then
    bool RemoveSpecificStates(ParamKey key);
    Records<StoredStateData> CureAllStates();  // the bad ones; returns them
    int PowerRateBySkillState() const;         // percent
    int PowerBySkillState(int base) const;
    void AfterUsingThis();
    void DoAffectWhenLosingState(ParamKey key, int value);
    bool IsInCondForSkill(const ExMasterData *row) const;  // its "StateCond" cell
    double CalcByActionTiming(CalcPlace type, double baseValue) const;

    // ---- cooldown (_Cooldown)

    int ThisSkillCooldownBase() const;
    bool ThisSkillAbsCooldown() const;
    bool ThisSkillUseTurn() const;
    int ThisCoolDown() const;  // before what the owner and the room do to it
    void SetCooldown();        // after a use
    void GainCooldown(int value);
    void ReduceCooldown(int value, int min);
    bool CanUse() const { return LastCooldown <= 0; }
    bool IsEndedCooldown() const { return LastCooldown <= 0; }
    bool IsUnderCooldown() const { return LastCooldown > 0; }

    // ---- what it does when used, in numbers: level, mod and states included (_Figures)

    SkillFigures Figures() const;
    bool StatesCount() const;  // none is over before it has changed anything, as some would be with "Short" or "Handy"
    static double PowerByMod(SkillModKey mod, double power, NodeBasis &basis);  // may change the basis as well
    static int TurnsByMod(SkillModKey mod, int turns);                          // of a state that the user gains

    // ---- texts (_Texts)

    QString DispName() const;  // raises for a missing skill row
    QString ObsName() const;   // the short name, else the name
    QString CauseName() const;
    QString SkillDetailText(bool withCooldown) const;
    static QString SkillLevelPlusDesc(const SkillNodes &nodes, bool takesTurn);

private:
    std::weak_ptr<StoredBattlerData> directParent;
    bool initiating = false;
};

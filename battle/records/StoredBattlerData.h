#pragma once
#include "BattleKeys.h"
#include "BattlerSkillNodeLogicData.h"
#include "Event.h"
#include "MasterID.h"
#include "StateIndex.h"
#include "StoredEquipData.h"
#include "StoredUsingSkillData.h"
#include "StringSet.h"
#include <functional>

class BattlerPanel;
struct EffectRow;
struct StoredCharaData;
struct m_union;

// One fighter: the adventurer's own or the current enemy. Every battle rule is an operation of this record and works on
// it and on its opponent; all of them run without a battle screen, and outside fights without an opponent. One .cpp for
// each topic.
//
// A fighter "has" a parameter while its value is above 0. Percent rates are rolled against a draw 0..99.
struct StoredBattlerData : UniqueStoredData, std::enable_shared_from_this<StoredBattlerData> {
    using Seconds = std::function<void(double)>;  // told how long to wait before the next step
    using Action = std::function<void()>;
    using HeldSkill = std::shared_ptr<StoredUsingSkillData>;

    QString ByName, DispImage;
    QString JobID;
    QString EnemyID;  // "" for the adventurer's fighter
    QString KilledSound;
    QString ParentUnionID;
    std::shared_ptr<MasterID> EnemyMod;
    Records<StoredEquipData> Equips;  // the adventurer's fighter holds three
    bool IsEnemy = false;
    bool IsBoss = false;
    double DamageOverTime = 0;  // gathered by the turn's tick, dealt after the action
    double PetrifyOverTime = 0;
    SkillModKey LastMod;        // of the skill being used; empty between actions
    bool Initiated = false;     // made its opening move in this battle
    int BattleCurrentTurn = 0;  // automatic test runs
    int AutoTestEscape = 0;
    int SeedForNextAction = 0;  // of the enemy's next move
    StringSet FreeKeys;
    Records<StoredStateData> CurrentParamList;  // effective states, rebuilt from the three lists below
    Records<StoredStateData> EquipParamList;
    Records<StoredStateData> FoodParamList;  // passive, for the whole run
    Records<StoredStateData> TempParamList;  // timed
    int ThisDungeonTypes = 0;
    int CanRun = 0;
    bool RunOK = false;
    HeldSkill LastUsedSkill;
    Records<StoredUsingSkillData> Skills;  // in display order
    QString SlayerName = "", SlayerCauseName = "";
    std::shared_ptr<MasterID> LastCapturedSkill;
    RECORD

    // Not saved.
    StringSet StackedAction;     // reasons already applied in the current node step
    int FirstRoundSteps = 0;     // of an enemy: how far the first round has come
    double DealtAsStranger = 0;  // in it
    Event<> OnChangeBuff, OnChangeScout, OnChangeObs;

    double HP() const { return hp; }
    double MaxHP() const { return maxHP; }
    double Shield() const { return shield; }
    double Barrier() const { return barrier; }
    int ActOrder() const { return actOrder; }
    int Level() const { return level; }
    double Exp() const { return exp; }
    double PossScore() const { return possScore; }
    void SetHP(double value) { hp = value; }
    void SetMaxHP(double value) { maxHP = std::max(value, 1.0); }
    void SetShield(double value) { shield = value; }
    void SetBarrier(double value) { barrier = value; }
    void SetActOrder(int value) { actOrder = value; }
    void SetLevel(int value) { level = value; }
    void SetExp(double value) { exp = value; }
    void SetPossScore(double value) { possScore = value; }
    int CanRunawayCount() const { return IsEnemy ? 0 : CanRun; }
    bool SuccessRunaway() const { return !IsEnemy && RunOK; }
    void SetCanRunawayCount(int value) { CanRun = value; }
    void SetSuccessRunaway(bool value) { RunOK = value; }
    bool IsDead() const { return hp <= 0; }

    // ---- who it is and what is seen of it (_Identity, _Visuals)

    void Init(const QString &name, const QString &image);
    ExMasterData *ThisJob() const;
    ExMasterData *ThisEnemy() const;  // none for the adventurer's fighter
    const m_union *ThisUnion() const;
    StoredBattlerData *Opponent() const;  // none outside a run, and for the adventurer outside battles
    bool HasOpponent() const { return Opponent() != nullptr; }
    bool OpponentHas(ParamKey key) const;  // false without an opponent

    bool CanSeeName() const;
    bool CanSeeImage() const { return CanSeeName(); }
    bool CanSeeHPLabel() const;
    QString NameForLog() const;
    QString VisualHP() const;
    QString VisualHPHidden() const;

    BattlerPanel *ThisVisual() const;  // none without a battle screen
    bool HasVisual() const { return ThisVisual() != nullptr; }
    BattlerPanel &Panel() const;  // the same, or one that shows nothing
    void SetVisualInstantly();
    void SetHPVisual();
    void AddBattleLog(const QString &body);
    void AddPopupVisual(const QString &body, const QString &img = "");
    // Texts that are only put together when there is a panel to show them.
    void PopWord(const char *textKey);                           // "WORD_BATTLE_POP_CRIT"
    void PopWord(const char *textKey, const QString &argument);  // with {0}
    void PopCooldown(const char *textKey);       // "WORD_BATTLE_POP_GAIN_BAD" with the word for cooldowns
    void PopGained(const ExMasterData *effect);  // "+Heal" in blue, "+Poison" in red, with its icon
    void PopLost(const ExMasterData *effect, bool withImage = false);  // the reverse
    void PopWon(const ExMasterData *effect);                           // "+Luck!" in gold
    void LogBecause(const char *textKey, const char *reasonKey);       // "Guaranteed hit (Sniper)"
    void LogBecause(const char *textKey, ParamKey reason);
    void AddExpectedDamageLog(double damage);  // what a hit would have dealt; nothing for 0

    QString BGM() const;
    void PlayBattleBGM() const;

    // ---- levels and experience (_Identity)

    static double NeedExpForLevel(int Lv);  // to finish that level, counted from the start
    double NeedExpNext() const { return NeedExpForLevel(level); }
    double NeedExpPrev() const { return NeedExpForLevel(level - 1); }
    double NeedExpDiff() const { return NeedExpNext() - NeedExpPrev(); }
    double NeedExpCurrentPos() const { return exp - NeedExpPrev(); }
    double NeedExpRate() const { return NeedExpCurrentPos() / NeedExpDiff(); }
    static double LevelRatedValue(double value, int current, int prev);  // grows with the square of level + 9
    static double LevelRatedValue(double value, int current);

    // ---- parameters: what every rule reads (_Params)

    double GetParamValue(ParamKey Key) const;
    double PVal(ParamKey Key) const { return GetParamValue(Key); }
    bool HasP(ParamKey Key) const { return GetParamValue(Key) > 0; }
    bool HasParam(ParamKey Key) const { return HasP(Key); }
    bool ReachesLevel1(ParamKey key) const;  // value at or above NeedLevel1 of its row; never without a row
    bool ReachesLevel2(ParamKey key) const;
    int Levels(ParamKey key) const;                  // 0 to 3: has it, reaches 1, reaches 2
    int PPowByLv(ParamKey key, int def) const;       // LevelPower by the level reached
    double GetSpreadCurseValue(CurseKey key) const;  // 0 for enemies and without an adventurer
    bool HasCurse(CurseKey key) const { return GetSpreadCurseValue(key) > 0; }

    void SetCurrentParamList();  // effective list, the player's MaxHP, deaths by petrification
    void SetEquipParamList();
    double GetBaseParamValue(ParamKey bkey) const;  // power of a stat before a skill's own factors
    double GetMaxBaseParamValue() const;
    bool IsInCondForState(const ExMasterData *row) const;  // its "StateCond" cell
    Records<StoredStateData> SortedFoodParamList() const;  // merged for display

    // ---- states for the whole run (_Params)

    ExMasterData *AddFoodParam(ParamKey Key, double value);
    void RemoveFoodParam(ParamKey Key);
    double FoodVal(ParamKey Key) const;
    void PayBloodContract();  // "EFJ00049": each kill brings its end nearer

    // ---- timed states (_States)

    // The effect row, also when the state was refused; none when nothing was attempted.
    ExMasterData *AddNewParam(
        ParamKey Key, double value, int turn, int floor = 0, bool visible = true, const QString &ReasonBy = "");
    ExMasterData *AddNewParamAbsolute(
        ParamKey Key, double value, int turn, int floor = 0, bool visible = true);  // no test, no change
    bool CanAttachTempParam(const ExMasterData *effect, double turn);
    bool CanAttachTempParamAbsolutely();  // lands whatever the roll says
    void AddRandomUniqueParamEternal(int turn);
    void RemoveTempParam(ParamKey Key);
    void CureRandomAilment();
    void CureAllAilment();
    void Cure1Ailment(StateRecord state);
    void AfterCureAilments(int cured);
    void StealAllStates(bool IsGood, bool IsBad);
    void AfterBeResisted(bool CanReflect);  // on the dealer
    void AfterDealDebuff(int value, bool success);
    void AfterTakeDebuff();
    int OppoDealingParamValue(double value) const;

    // ---- rates, all in percent (_Rates)

    int CalcedHitrate(const BattlerSkillNodeLogicData &node, StoredBattlerData &target);
    int CalcedAvoidrate(const BattlerSkillNodeLogicData *node, StoredBattlerData &target);
    int CalcedParryrate(const BattlerSkillNodeLogicData *node, StoredBattlerData &target);
    int CalcedCritrate(const BattlerSkillNodeLogicData *node);
    int CalcedAilmentHitrate(const BattlerSkillNodeLogicData *node, StoredBattlerData &target);
    int GetAvoidCriticalRate() const;  // of the one who is hit
    int AvoidVal() const;
    bool IsInCrisis(ParamKey key) const;  // has it, and few hit points: below 20, 25 or 40 percent by its level
    bool CanPenetrate() const;            // every question draws anew
    bool IsPenetrating() const;

    // ---- amounts (_Damage)

    // The amount of a node: damage, but also heals, shields and states. May rewrite the node's Relate.
    double CalcedDamage(BattlerSkillNodeLogicData &node, StoredBattlerData &target, bool Critical, bool ForDamage);
    double ValueLimit(double value, bool crit, const QString &reason = "");  // "", "Shield", "HP"
    bool IsDeadlyBlow(const BattlerSkillNodeLogicData &node, StoredBattlerData &target, bool crit);
    double GetPursuitDamage() const;
    double GetReflectDamage() const;
    double GetPoisonNeedleDamage() const;
    bool CanHiddenBlade() const;
    void GainFreeKeys(const QString &key);
    void LoseFreeKeys(const QString &key);

    // ---- losing and gaining hit points (_Wounds, _Death, _Healing)

    double TakeDamage(  // what reached the hit points
        double value, bool IgnoreArmor, const QString &Cause, const QString &ReasonBy = "", bool Penetrating = false);
    void TakeDamageBecause(const char *causeKey, double value, const QString &ReasonBy = "");  // named if it kills
    double HealHP(double value);                                                               // what the heal came to
    void DoAcidEffect(const QString &ReasonBy = "");
    bool IsInvincibleNow() const;
    bool ActivateJuggernaut() const;
    bool CanReviveNow() const;

    // ---- shield and barrier (_Guard)

    double MyShield();  // a full shield
    void GainShield(double val, bool recursive = true, const QString &ReasonBy = "");
    void GainBarrier(double val, bool recursive = true, const QString &ReasonBy = "");
    void UseBarrier(int cost);
    void UseSkillBarrierCost(const StoredUsingSkillData &skill);
    float BarrierActiveRate() const;
    bool BarrierActivate();  // spends charges when it does
    int MaxBarrier() const;
    void AdjustBarrierRange();

    // ---- after an attack (_Reactions)

    void AfterAttackHit(double damage, bool crit, bool direct);
    void AfterBeParried(bool direct, double damage);
    void AfterBeAvoided(double damage);
    void AfterMissed(double damage);

    // ---- a turn passes (_Turn)

    void PastBattlerTurn();
    int NeedTurnForRunaway(int BaseTurn) const;
    bool IsDuskActivated() const;
    bool IsOverAtNextAct(const StoredStateData &state) const;    // its last turn passes before the deed
    int TurnsUntilUse(const StoredUsingSkillData &skill) const;  // that pass for its states
    void SetStackedActionCleared();                              // of both fighters
    bool AppliesNow(const QString &reason);                      // once for each reason in a node step; "" always

    // ---- cooldowns (_Cooldowns)

    void AddCooldownToASkill(StoredUsingSkillData &skill, double value);
    void ReduceCooldownToASkill(StoredUsingSkillData &skill, double value, bool canZero, bool canRevert) const;
    void AddCooldownToAllSkill(double value, const QString &reason = "");
    void ReduceCooldownToAllSkill(double value, bool canZero, bool canRevert);
    void AddCooldownToRandomSkill(double value, const QString &reason = "");
    void ReduceCooldownToRandomSkill(double value, bool canZero);
    HeldSkill RandomCoolingSkill() const;  // none when all are ready
    int TotalCooldownSum() const;

    // ---- the list of skills and picks from it (_SkillList)

    void SortSKills();
    bool HasUsableSkill() const;
    bool CanUseSkill(const StoredUsingSkillData &skill) const;  // can pay its barrier cost
    void CantUseAnySkill() { LastUsedSkill = nullptr; }
    HeldSkill PickCompletelyRandomSkill() const;
    HeldSkill RandomConsumableSkill() const;
    HeldSkill SelectedAbsoluteSkill() const;
    HeldSkill SelectedConfusedSkill() const;
    bool IsInnerConfused() const;
    bool IsConfused() const;
    bool IsInsanity() const;
    bool IsRemovingSkill(const StoredUsingSkillData &skill) const;  // a use consumes it
    void ReduceSkillLevelByUsing(const HeldSkill &skill);
    bool RemoveSkill(const HeldSkill &skill);
    void RememberASkill();  // the job's first attack, for an adventurer who has none left and couldn't end any fight
    void LoseSkill(const HeldSkill &skill);  // and tells it
    void DealStateOnSkill(const HeldSkill &skill, const ExMasterData *effect, int value, int turns);
    void DealStateOnRandomSkill(const ExMasterData *effect, int value, int turns);
    void GainRandomSkillLevel(int up);
    void UpdateSkillList();  // on the battle screen

    // ---- who acts, the enemy's moves, escape (_Turn, _Enemy, _RandomCreate)

    HeldSkill InitiateSkill() const;
    HeldSkill NextUsingSkill() const;  // the enemy's planned move: the same for every question
    HeldSkill ForeseenSkill() const;   // what that comes to when its turn passes; chance may still change it
    void UseSkillForEnemy(const Seconds &OnEnd);
    void _UseSkillForEnemy_Using_Consume(const HeldSkill &skill);
    void _UseSkillForEnemy_Using_Do(const HeldSkill &skill, const Seconds &OnEnd);
    void SetSkillsForEnemy();
    void SetRandomCreate(StoredCharaData &run);
    void ConvertEnemyLevel(int level);
    void CheckRunaway();

    // ---- using a skill (_UseSkill, _SkillEffects)

    void UseSkill(const HeldSkill &skill, const Seconds &OnEnd);
    SkillNodes GetNewSkillEffects(const HeldSkill &skill);        // the nodes of one use
    static BattlerSkillNodeLogicData NodeOfMod(SkillModKey mod);  // that it adds to each use; most have none
    SkillNodes SetAdditionalSkillEffectsByParam(const HeldSkill &skill, SkillNodes SkillEffects);
    static int numSkillsEffectsHasSpecificType(const SkillNodes &SkillEffects, NodeType type);
    bool ActivateSkillBoost(const StoredUsingSkillData &skill);
    bool _ActivateSkillBoost_Absolute();
    bool SkillsCostNoTurn() const;
    bool TakesTurn(const StoredUsingSkillData *skill) const;
    bool UseTurnCurrent() const;  // whether the current action takes the turn
    void AfterUseSkill(const Action &OnEnd);

    // ---- what designer rows do at a moment, and to a value (_Triggers)

    void DoActionByActionTiming(ActionTiming type, const Action &OnEnd = {});  // answers on a later frame
    double CalcByActionTiming(CalcPlace type, double baseValue) const;

    // ---- running nodes, one a step (_Nodes)

    // The first step runs at once, the others after their waits; in test runs all run inside the call. The end is told
    // exactly once, with 0, also when a node fails.
    void DoSkillEffect(const SkillNodes &SkillEffects, bool StopFunc, const Seconds &OnEnd);

private:
    QString LastModText() const { return LastMod.Text(); }
    void SetLastModText(const QString &key) { LastMod = key; }
    HeldSkill SavedLastUsedSkill() const { return LastUsedSkill; }
    void LoadLastUsedSkill(const HeldSkill &skill) { LastUsedSkill = skill; }
    Records<StoredUsingSkillData> SavedSkills() const { return Skills; }
    void LoadSkills(const Records<StoredUsingSkillData> &skills);

    double hp = 100, maxHP = 100, shield = 0, barrier = 0;
    int actOrder = 0, level = 1;
    double exp = 0, possScore = 0;

    void AnnounceSkill(const HeldSkill &skill, const QString &name);
    void AddNodesOfParams(const HeldSkill &skill, SkillNodes &nodes);
    void AddNodeOfMod(SkillNodes &nodes);
    void WeighNodes(const HeldSkill &skill, const SkillNodes &nodes, bool charged);
    void __DoActionByActionTiming_DoActions(MasterRows rows, const Action &OnEnd);
    void _DoActionByActionTiming_SkillMod(const QString &timing, const Action &OnEnd);

    void AgeSkills();
    int HurriesOfSkills() const;
    void HurrySkill(StoredUsingSkillData &skill, int times) const;
    void HurrySkills();
    HeldSkill DrawnMove(const std::function<bool(const StoredUsingSkillData &)> &isReady) const;
    void RegrowShieldAndQueuePoison();
    void PassBattleTurn();
    void TurnIntoBeast();
    void AgeStates();
    int TurnsOfState(bool good) const;  // that one turn takes from it

    double ComingValue(double value, bool good) const;
    int ComingTurns(ParamKey key, int turn, bool good) const;
    void _AddNewTempParam(const ExMasterData *effect, double value, int turn, int floor, bool visible);
    void AppendTempState(const ExMasterData *effect, double value, int turn, int floor);
    void ReactToState(const ExMasterData *effect, double value, int turn, int floor);

    struct Wound;
    bool ThrowBack(double damage);
    void WeighWound(Wound &wound);
    void MeetBarrier(Wound &wound);
    void MeetShield(Wound &wound);
    StoredBattlerData *NewStranger() const;  // the opponent, if it is one
    void HoldBackStranger(Wound &wound);
    void LoseHP(Wound &wound);
    void HoldOn(double damage);
    void Die(bool byThisBlow);
    void ShowWound(const Wound &wound, const QString &cause);
    void ComeBack();
    void ChangeBody();
    void ReactToWound(const Wound &wound, bool canRestoreShield);

    // The effective list and where each key stands in it.
    struct Effective {
        StateIndex ByKey, ByEffect;
        std::vector<const EffectRow *> Rows;  // beside the list while it grows
        const void *List = nullptr;           // the list that the index was made for
        qsizetype Size = 0;
    };
    void AddEffective(const EffectRow &effect, double value);
    void AddEffective(ParamKey key, double value);
    void AddEffective(const Records<StoredStateData> &states);
    void AddDerivedParams();
    void IndexParams() const;
    void SetPlayerMaxHP();
    void DieOfPetrification();
    mutable Effective effective;
};
using Fighter = std::shared_ptr<StoredBattlerData>;

/*
 * Finds the designer rows that belong to a fighter's states or to a skill mod, and either runs
 * their skills at a moment of the fight or lets them adjust a number. DoActionByActionTiming runs
 * the rows of effects, then those of the last used skill's mod, then OnEnd, each step started by
 * the callback of the one before. TriggerTrail goes along through these callbacks and through
 * AsyncManager, so that depth and count of a chain survive the wait.
 */
#include "AsyncManager.h"
#include "BadContent.h"
#include "ExMasterData.h"
#include "MasterQuery.h"
#include "StoredBattlerData.h"
#include "TriggerTrail.h"

// Designer rows that act at a moment of the fight, and rows that adjust a value.

namespace {

// A row without a parent is reported and yields an empty key.
ParamKey ParentKey(const ExMasterData *row)
{
    const ExMasterData *parent = row->ThisParent();
    if (!parent) BadContent::Report("the row " + row->ID + " belongs to \"" + row->ParentID() + "\", which has no row");
    return parent ? ParamKey(parent->ParamKey()) : ParamKey();
}

double _GetRelatedValue_CalcByActionTiming(double, const ExMasterData *mCalcer) { return mCalcer->Power(); }

double __CalcByActionTiming_ApplyCalc(double baseValue, const ExMasterData *mCalcer)
{
    const double related = _GetRelatedValue_CalcByActionTiming(baseValue, mCalcer);
    // Add raises the value by the row's Power, while any other key replaces it: 10 with a Power of
    // 5 becomes 15 or 5.
    return mCalcer->ParamKey() == "Add" ? baseValue + related : related;
}

double Adjusted(double value, const MasterRows &rows)
{
    // The order of the rows matters: from 10, Add 5 and then a replacing 3 gives 3, the other way
    // round 8.
    for (const ExMasterData *row : rows) value = __CalcByActionTiming_ApplyCalc(value, row);
    return value;
}

// Reactions may set each other off. A few do so inside one call, further ones wait for the next frame. Where the first
// one brings about too many, designers made a circle: they are told, and it ends there.
constexpr int deepest = 4, endless = 100;

// OnEnd runs later through AsyncManager, with the trail put back around it, so what it sets off
// still counts toward the same chain.
void Answer(const StoredBattlerData::Action &OnEnd, const TriggerTrail &trail)
{
    if (!OnEnd) return;
    AsyncManager::AddAction([OnEnd, trail] {
        const TriggerTrail::Scope goesOn(trail);
        OnEnd();
    });
}

}

// ---- actions: the rows run one after another, those of effects first

void StoredBattlerData::DoActionByActionTiming(ActionTiming type, const Action &OnEnd)
{
    const QString timing = type.Text();
    MasterRows actions;
    for (ExMasterData *row : MasterQuery::GetEffectActionByActionTiming(timing))
        if (HasP(ParentKey(row)) && IsInCondForState(row)) actions.append(row);
    // Holds a shared pointer because the callback may run after this call has returned. The
    // fighter must therefore be owned by a shared_ptr.
    const Action ofMods = [self = shared_from_this(), timing, OnEnd] {
        self->_DoActionByActionTiming_SkillMod(timing, OnEnd);
    };
    if (actions.isEmpty()) ofMods();
    else __DoActionByActionTiming_DoActions(actions, ofMods);
}

void StoredBattlerData::_DoActionByActionTiming_SkillMod(const QString &timing, const Action &OnEnd)
{
    const ExMasterData *mod = LastUsedSkill ? LastUsedSkill->ThisSkillMod() : nullptr;
    MasterRows actions;
    if (mod)
        for (ExMasterData *row : MasterQuery::GetSkillModActionByActionTiming(timing))
            if (row->ParentID() == mod->ID && IsInCondForState(row)) actions.append(row);
    if (actions.isEmpty()) Answer(OnEnd, TriggerTrail::Current());
    else __DoActionByActionTiming_DoActions(actions, OnEnd);
}

// Rows must not be empty, as takeFirst needs one; both callers and the step to the next row check
// this.
void StoredBattlerData::__DoActionByActionTiming_DoActions(MasterRows rows, const Action &OnEnd)
{
    const TriggerTrail before = TriggerTrail::Current();
    // A chain without a counter gets one here, shared by all that this row brings about. The next
    // row starts from the trail as it was before, so rows in sequence do not add to the depth.
    const TriggerTrail trail{before.Depth + 1, before.Count ? before.Count : std::make_shared<int>(0)};
    const ExMasterData *row = rows.takeFirst();
    // The row after the hundredth is reported and the rest are dropped, yet OnEnd is still
    // answered, so whoever waits for it can go on.
    if (++*trail.Count > endless) {
        BadContent::Report("the row " + row->ID + " sets itself off again and again");
        return Answer(OnEnd, before);
    }
    static const MasterColumn skillID("SkillID");
    StoredUsingSkillData skill;
    skill.SkillID = row->GetString(skillID);
    skill.ParentIsEnemy = IsEnemy;
    if (!skill.ThisSkill())
        BadContent::Report("the row " + row->ID + " names the skill \"" + skill.SkillID + "\", which has no row");

    // Everything is captured by value, since run may be put off until this frame of the call is
    // gone.
    const auto run = [self = shared_from_this(), nodes = skill.GetCurrentSkillEffects(), rows, OnEnd, before, trail] {
        const TriggerTrail::Scope deeper(trail);
        self->DoSkillEffect(nodes, false, [self, rows, OnEnd, before](double) {
            const TriggerTrail::Scope asBefore(before);
            if (rows.isEmpty()) Answer(OnEnd, before);
            else self->__DoActionByActionTiming_DoActions(rows, OnEnd);
        });
    };
    // Depths 1 to 3 run at once and depth 4 waits, as does each further multiple of 4, which keeps
    // the call stack short.
    if (trail.Depth % deepest == 0) AsyncManager::AddAction(run);
    else run();
}

// ---- values

double StoredBattlerData::CalcByActionTiming(CalcPlace type, double baseValue) const
{
    MasterRows rows;
    for (ExMasterData *row : MasterQuery::GetEffectCalcerByCalcPlace(type.Text()))
        if (HasP(ParentKey(row)) && IsInCondForState(row)) rows.append(row);
    // All conditions were tested before the first row changes the value. Without rows the base
    // value comes back as it is.
    return Adjusted(baseValue, rows);
}

double StoredUsingSkillData::CalcByActionTiming(CalcPlace type, double baseValue) const
{
    const SkillModKey mod = ModKey();
    MasterRows rows;
    for (ExMasterData *row : MasterQuery::GetSkillModCalcerByCalcPlace(type.Text()))
        if (SkillModKey(ParentKey(row)) == mod && IsInCondForSkill(row)) rows.append(row);
    return Adjusted(baseValue, rows);
}

#include "AsyncManager.h"
#include "BadContent.h"
#include "ExMasterData.h"
#include "MasterQuery.h"
#include "StoredBattlerData.h"
#include "TriggerDepth.h"

// Designer rows that act at a moment of the fight, and rows that adjust a value.

namespace {

ParamKey ParentKey(const ExMasterData *row)
{
    const ExMasterData *parent = row->ThisParent();
    if (!parent) BadContent::Report("the row " + row->ID + " belongs to \"" + row->ParentID() + "\", which has no row");
    return parent ? ParamKey(parent->ParamKey()) : ParamKey();
}

double Adjusted(double value, const MasterRows &rows)
{
    for (const ExMasterData *row : rows) value = row->ParamKey() == "Add" ? value + row->Power() : row->Power();
    return value;
}

// Reactions may set each other off. A few do so inside one call, further ones wait for the next frame, and designers who
// made a circle are told.
constexpr int deepest = 4, endless = 100;

}

// ---- actions: the rows run one after another, those of effects first

void StoredBattlerData::DoActionByActionTiming(ActionTiming type, const Action &OnEnd)
{
    const QString timing = type.Text();
    MasterRows actions;
    for (ExMasterData *row : MasterQuery::GetEffectActionByActionTiming(timing))
        if (HasP(ParentKey(row)) && IsInCondForState(row)) actions.append(row);
    const Action ofMods = [self = shared_from_this(), timing, OnEnd] { self->DoActionsOfSkillMod(timing, OnEnd); };
    if (actions.isEmpty()) ofMods();
    else DoActions(actions, ofMods);
}

void StoredBattlerData::DoActionsOfSkillMod(const QString &timing, const Action &OnEnd)
{
    const ExMasterData *mod = LastUsedSkill ? LastUsedSkill->ThisSkillMod() : nullptr;
    MasterRows actions;
    if (mod)
        for (ExMasterData *row : MasterQuery::GetSkillModActionByActionTiming(timing))
            if (row->ParentID() == mod->ID && IsInCondForState(row)) actions.append(row);
    if (actions.isEmpty()) AsyncManager::AddAction(OnEnd);
    else DoActions(actions, OnEnd);
}

void StoredBattlerData::DoActions(MasterRows rows, const Action &OnEnd)
{
    const int depth = TriggerDepth::Current() + 1;
    if (depth > endless) {
        BadContent::Report("the row " + rows.first()->ID + " sets itself off again and again");
        return AsyncManager::AddAction(OnEnd);
    }
    const ExMasterData *row = rows.takeFirst();
    static const MasterColumn skillID("SkillID");
    StoredUsingSkillData skill;
    skill.SkillID = row->GetString(skillID);
    skill.ParentIsEnemy = IsEnemy;
    if (!skill.ThisSkill()) BadContent::Report("the row " + row->ID + " names the skill \"" + skill.SkillID + "\", which has no row");

    const auto run = [self = shared_from_this(), nodes = skill.GetCurrentSkillEffects(), rows, OnEnd, depth] {
        const TriggerDepth deeper(depth);
        self->DoSkillEffect(nodes, false, [self, rows, OnEnd, depth](double) {
            const TriggerDepth asBefore(depth - 1);
            if (rows.isEmpty()) AsyncManager::AddAction(OnEnd);
            else self->DoActions(rows, OnEnd);
        });
    };
    if (depth % deepest == 0) AsyncManager::AddAction(run);
    else run();
}

// ---- values

double StoredBattlerData::CalcByActionTiming(CalcPlace type, double baseValue) const
{
    MasterRows rows;
    for (ExMasterData *row : MasterQuery::GetEffectCalcerByCalcPlace(type.Text()))
        if (HasP(ParentKey(row)) && IsInCondForState(row)) rows.append(row);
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

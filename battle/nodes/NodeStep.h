#pragma once
#include "Cases.h"
#include "StoredBattlerData.h"

// One step of a skill: a node in the hands of its user. This is what the functions of the node types work with; each
// topic has its table of them.
struct NodeStep {
    StoredBattlerData &User;
    StoredBattlerData *Opponent;  // none outside fights, where camp items are used
    BattlerSkillNodeLogicData &Node;
    SkillNodes &Later;  // the nodes that are still to come; may be changed
    double Wait = 0.3;  // seconds until the next step

    double Amount(StoredBattlerData &target, bool crit = false, bool forDamage = false)
    {
        return User.CalcedDamage(Node, target, crit, forDamage);
    }
    double Limit(double value, bool crit = false) { return User.ValueLimit(value, crit); }
    void ShowStrike(const StoredBattlerData &target, double weight) const;  // of the skill in use
    const ExMasterData *EffectRow() const;  // of the state that the node deals with; a missing one is reported
};
using NodeCases = Cases<NodeType, void (*)(NodeStep &)>;

extern const NodeCases AttackNodes, StateNodes, SkillListNodes, RunNodes;

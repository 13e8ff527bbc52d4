#pragma once
#include "Cases.h"
#include "StoredBattlerData.h"

// One step of a skill: a node in the hands of its user. What the functions of the node types work with; each topic has
// its table of them.
struct NodeStep {
    StoredBattlerData &User;
    StoredBattlerData *Opponent;                            // none outside fights, when a camp item is used
    BattlerSkillNodeLogicData &Node;
    SkillNodes &Later;                                      // the nodes that come after this one; may be changed
    double Wait = 0.3;                                      // seconds until the next step

    double Amount(StoredBattlerData &target, bool crit = false, bool forDamage = false) { return User.CalcedDamage(Node, target, crit, forDamage); }
    double Limit(double value, bool crit = false) { return User.ValueLimit(value, crit); }
};
using NodeCases = Cases<NodeType, void (*)(NodeStep &)>;

extern const NodeCases AttackNodes, StateNodes, SkillListNodes, RunNodes;

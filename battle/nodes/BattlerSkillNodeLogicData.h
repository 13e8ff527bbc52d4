#pragma once
#include "BattleKeys.h"
#include <QList>
#include <memory>
#include <optional>

class ExMasterData;
using MasterRows = QList<ExMasterData *>;

// One node of a skill: an effect with the numbers it needs. Nodes are made anew for every use, so rules that adjust one
// change the copy in hand; a boosted list holds the same nodes several times, and a change shows at each of them.
struct BattlerSkillNodeLogicData {
    NodeType Type = {};
    NodeBasis Relate = {};
    ParamKey Effect = {};
    std::optional<double> Power = {}, Accuracy = {};  // percent
    std::optional<int> Turn = {}, Floor = {};
    QList<NodeOption> Options = {};

    int ThisPower() const;  // 0 for numbers that are absent
    int ThisAccu() const;
    int ThisTurn() const { return Turn.value_or(0); }
    int ThisFloor() const { return Floor.value_or(0); }
    BattlerSkillNodeLogicData &AddOption(NodeOption key);
    bool HasOption(NodeOption key) const { return Options.contains(key); }
};
using SkillNode = std::shared_ptr<BattlerSkillNodeLogicData>;
using SkillNodes = QList<SkillNode>;

// Fresh nodes out of rows of the table "sknode", in their order.
class BattlerSkillNodeLogicDataEx {
public:
    static SkillNodes Convert(const MasterRows &rows);
};

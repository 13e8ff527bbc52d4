#pragma once
#include "BattlerSkillNodeLogicData.h"

// What a skill does, in numbers: as its row has it, or as somebody holds it (StoredUsingSkillData::Figures).
struct SkillFigures {
    SkillFigures(const ExMasterData &row);
    const ExMasterData &Row;
    SkillNodes Nodes;
    int Cooldown, UseBarrier;
    bool UseTurn, OnceOnly, UseInit;
};

// And in words.
namespace SkillWords {

QString InBrief(const SkillFigures &skill);  // a line for each deed: "Damage, Power 100 by Strength, Hit 95"
QString Deeds(const SkillFigures &skill);    // the same with formulas: "Damage (Pow:100/Hit:95/Strength)"
QString InDetail(const SkillFigures &skill, bool withCooldown);
QString Basis(const QString &relate);  // "Strength", in its colour
int TurnsThatCount(const BattlerSkillNodeLogicData &node, bool takesTurn);

}

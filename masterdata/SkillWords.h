#pragma once
#include <QString>

class ExMasterData;

// A skill in plain words, where its formulas would be too much to read.
namespace SkillWords {

QString InBrief(const ExMasterData &skill);  // a line for each deed: "Damage, Power 100 by Strength, Hit 95"
QString Singulars(QString text);             // "1 turns" becomes "1 turn"

}

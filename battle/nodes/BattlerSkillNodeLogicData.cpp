#include "BattlerSkillNodeLogicData.h"
#include "ExMasterData.h"
#include "N.h"

int BattlerSkillNodeLogicData::ThisPower() const { return N::Int(Power.value_or(0)); }
int BattlerSkillNodeLogicData::ThisAccu() const { return N::Int(Accuracy.value_or(0)); }

BattlerSkillNodeLogicData &BattlerSkillNodeLogicData::AddOption(NodeOption key)
{
    Options.append(key);
    return *this;
}

static SkillNode FromRow(const ExMasterData &row)
{
    static const MasterColumn type("Type"), relate("Relate"), effect("Effect"), option("Option"), power("Power"),
        accuracy("Accuracy"), turn("Turn"), floor("Floor");
    auto node = std::make_shared<BattlerSkillNodeLogicData>();
    node->Type = row.GetString(type);
    node->Relate = row.GetString(relate);
    node->Effect = row.GetString(effect);
    node->Power = row.GetInt(power);
    node->Accuracy = row.GetNumber(accuracy);
    node->Turn = row.GetInt(turn);
    node->Floor = row.GetInt(floor);
    for (const QString &key : row.GetString(option).split(',')) node->AddOption(key);
    return node;
}

SkillNodes BattlerSkillNodeLogicDataEx::Convert(const MasterRows &rows)
{
    SkillNodes nodes;
    nodes.reserve(rows.size());
    for (const ExMasterData *row : rows) nodes.append(FromRow(*row));
    return nodes;
}

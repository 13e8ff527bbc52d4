#include "StoredStateData.h"
#include "ExMasterData.h"
#include "L.h"
#include "Masters.h"

DESCRIBE(StoredStateData, FIELDS(EffectID, ParamKey, value, LastTurn, MaxLastTurn, LastFloor))

ExMasterData *StoredStateData::ThisEffect() const { return Masters::GetByID(EffectID); }

std::shared_ptr<StoredStateData> StoredStateData::CopyThis() const
{
    auto copy = std::make_shared<StoredStateData>();
    copy->EffectID = EffectID;
    copy->ParamKey = ParamKey;
    copy->value = value;
    copy->LastTurn = LastTurn;
    copy->MaxLastTurn = MaxLastTurn;
    copy->LastFloor = LastFloor;
    return copy;
}

bool StoredStateData::CanMergeByOperation() const
{
    const ExMasterData *effect = ThisEffect();
    return effect && effect->Rarity() >= 1 && effect->Rarity() <= 3;
}

// ---- turns

int StoredStateData::CurrentLastTurn() const { return std::min(LastTurn, MaxLastTurn); }
bool StoredStateData::IsLimitedLastTurn() const { return LastTurn >= MaxLastTurn; }
bool StoredStateData::IsFinishingThisTurn() const { return LastTurn <= 0 || MaxLastTurn <= 0; }

bool StoredStateData::IsOverBeforeTheDeed(int turns) const
{
    const ExMasterData *effect = ThisEffect();
    const bool worksAsTheTurnPasses = effect && effect->HasTag("EachTurn");
    return !worksAsTheTurnPasses && CurrentLastTurn() <= turns;
}

void StoredStateData::PastTurn(int turns)
{
    LastTurn -= turns;
    MaxLastTurn -= turns;
}

void StoredStateData::ExpandLastTurnForGood(int turns)
{
    if (LastTurn >= 1 && IsGood()) LastTurn += turns;
}

// ---- texts; a state whose effect is gone has none

bool StoredStateData::IsGood() const
{
    const ExMasterData *effect = ThisEffect();
    return effect && effect->IsGood();
}

QString StoredStateData::strColorStateGoodBad(bool Invert) const { return IsGood() != Invert ? "0F0" : "F00"; }

QString StoredStateData::NoTagStateName() const
{
    const ExMasterData *effect = ThisEffect();
    if (!effect) return "";
    QString name = effect->DispName();
    if (effect->UseLevel() && value > 1) name += "+" + TextFormat::Number(value - 1);
    if (effect->UseValue()) name += L::F(effect->SuffixFormat(), value);
    return name;
}

QString StoredStateData::VisualStateName() const
{
    const ExMasterData *effect = ThisEffect();
    if (!effect) return "";
    if (!effect->EffectTextColor().isEmpty()) return L::CL(NoTagStateName(), effect->EffectTextColor());
    if (!effect->UseLevel()) return NoTagStateName();
    const char *level = value >= effect->NeedLevel2() ? "2" : value >= effect->NeedLevel1() ? "1" : "0";
    return L::CL(NoTagStateName(), L::S(QString("WORD_COLOR_FOR_PARAM_LEVEL") + level));
}

QString StoredStateData::NameOrWarning() const { return IsGood() ? VisualStateName() : L::CL(NoTagStateName(), "F00"); }

QString StoredStateData::VisualStateNameWithTurn() const
{
    const bool atItsEnd = IsGood() && IsLimitedLastTurn();
    return L::F("{0} ({1}Turn{2})", VisualStateName(), CurrentLastTurn(),
        atItsEnd ? " " + L::CLZ(L::S("WD-Unextensible"), "B00", 14) : QString(""));
}

QString StoredStateData::StateDetail(bool withHigherLevels) const
{
    const ExMasterData *effect = ThisEffect();
    if (!effect) return "";
    QStringList lines{effect->DispDesc()};
    for (const int level : {1, 2}) {
        const bool reached = value >= (level == 1 ? effect->NeedLevel1() : effect->NeedLevel2());
        if (effect->UseLevel() && (reached || withHigherLevels)) lines.append(effect->EffectDescLevel(level, reached));
    }
    return lines.join('\n');
}

/*
 * Builds the names and descriptions of a skill that players read. DispName joins mod, skill and
 * level mark, and ObsName and CauseName choose between that and a shorter name. SkillDetailText
 * starts from Figures and adds lines for the mod, the bonus levels and the states, with
 * SkillLevelPlusDesc wording what a level brings.
 */
#include "BrackwellCommonException.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "L.h"
#include "SkillWords.h"
#include "StoredBattlerData.h"

QString StoredUsingSkillData::DispName() const
{
    const ExMasterData *skill = ThisSkill();
    if (!skill) throw BrackwellCommonException("No Skill! SkillID=" + SkillID);
    QString mark;
    // A once-only skill shows its stored number plus one, so 0 reads as 1. Other skills show
    // nothing at level 0, then "+" with the level, and "*" as soon as level 2 is reached.
    if (const int level = CurrentSkillLevel(); skill->OnceOnly()) mark = L::CL(" " + QString::number(level + 1), "0F0");
    else if (level > 0) mark = EnableLevel2() ? L::CL("*", "Fb0") : L::CL("+" + QString::number(level), "0F0");
    const ExMasterData *mod = ThisSkillMod();
    // The mod's name is a pattern that takes the skill's name; the mark follows outside it.
    return (mod ? L::F(mod->DispName(), skill->DispName()) : skill->DispName()) + mark;
}

QString StoredUsingSkillData::ObsName() const
{
    const QString shortName = L::S("MasterShortName-" + SkillID);
    // A short name carries neither mod nor level mark. Without one, the full name serves.
    return shortName.isEmpty() ? DispName() : shortName;
}

QString StoredUsingSkillData::CauseName() const
{
    const StoredBattlerData *owner = Parent();
    return owner && owner->IsEnemy ? ObsName() : DispName();
}

// What a bonus level adds: "+3～: more power".
static QString LevelLine(int needed, const MasterRows &nodes, bool takesTurn, bool reached)
{
    // The row has no bonus at this level, so no line appears.
    if (needed <= 0) return "";
    const QString bonus =
        StoredUsingSkillData::SkillLevelPlusDesc(BattlerSkillNodeLogicDataEx::Convert(nodes), takesTurn);
    return "\n" + L::CL("+" + QString::number(needed) + "～: " + bonus, reached ? "FB0" : "999");
}

QString StoredUsingSkillData::SkillDetailText(bool withCooldown) const
{
    const ExMasterData *skill = ThisSkill();
    if (!skill) return "";
    // Figures dereferences the row, so it must stay below the null test.
    const SkillFigures figures = Figures();
    QString text = SkillWords::InDetail(figures, withCooldown);
    if (const ExMasterData *mod = ThisSkillMod())
        text += (text.endsWith('\n') ? "" : " ") + L::CL(mod->DispDesc(), "FF0");
    text += LevelLine(skill->NeedLevel1(), skill->SkillDetailLv1ByJson(), figures.UseTurn, EnableLevel1());
    text += LevelLine(skill->NeedLevel2(), skill->SkillDetailLv2ByJson(), figures.UseTurn, EnableLevel2());
    // States that run out before the next use are left out, in line with the figures above.
    const StoredUsingSkillData used = WhenUsed();
    for (const StateRecord &state : used.States) {
        const ExMasterData *effect = state->ThisEffect();
        text += "\n" + L::CL(state->VisualStateNameWithTurn(), state->strColorStateGoodBad())
              + L::Z(effect ? effect->DispDesc() : "", 14);
    }
    return text;
}

QString StoredUsingSkillData::SkillLevelPlusDesc(const SkillNodes &nodes, bool takesTurn)
{
    const auto phrase = [takesTurn](const BattlerSkillNodeLogicData &node) {
        if (node.Type == "AddOption") {
            QStringList options;
            for (const NodeOption option : node.Options) options.append(option.Text());
            // All options of a node make up one key, so each combination, in its order, needs its
            // own text.
            return L::S("WORD_SKILL_LEVEL_ADD_OPTION_" + options.join(","));
        }
        const QString textKey = "WORD_SKILL_LEVEL_ADD_ACTION_" + node.Type.Text();
        if (node.Type == "Gain" || node.Type == "Add")
            return L::S(textKey, EffectRows::Name(node.Effect), SkillWords::TurnsThatCount(node, takesTurn));
        if (node.Type == "GainSoulstone")
            return L::S(textKey, node.Power ? TextFormat::Number(*node.Power) : QString(""));
        return L::S(textKey);
    };
    QStringList phrases;
    // Nodes that come out with the same wording are named once, at the place of the first.
    for (const SkillNode &node : nodes)
        if (const QString text = phrase(*node); !phrases.contains(text)) phrases.append(text);
    return phrases.join(L::S("LB-Comma"));
}

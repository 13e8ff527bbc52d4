/*
 * Puts a skill's figures into words for display. SkillFigures gathers the nodes and costs, Lines
 * runs one of two tellers over the nodes, and both tellers start from NodeText, which chooses the
 * localized sentence and its arguments by the node's type. InFull adds the figures as a formula in
 * brackets, InShort as phrases after commas. A node whose sentence is empty gives no line.
 */
#include "SkillWords.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "L.h"
#include "TextFormat.h"

using Node = BattlerSkillNodeLogicData;

// Row is kept as a reference, so the master row must outlive the figures.
SkillFigures::SkillFigures(const ExMasterData &row)
    : Row(row), Nodes(BattlerSkillNodeLogicDataEx::Convert(row.SkillDetailByJson())), Cooldown(row.Cooldown()),
      UseBarrier(row.UseBarrier()), UseTurn(row.UseTurn()), OnceOnly(row.OnceOnly()), UseInit(row.UseInit())
{
}

// ---- how long a state counts

// A state ages when its holder takes a turn, before the deed. So what changes the holder's own deeds counts for a turn
// less than it stays. What works between the holder's turns, like a guard, counts for all of them, unless the holder's
// next turn comes first; and what comes with each turn comes with the last one too.
int SkillWords::TurnsThatCount(const Node &node, bool takesTurn)
{
    // A "Gain" state of 3 turns counts 2, or 3 if it is tagged BetweenTurns and the skill takes
    // the turn. A BetweenTurns state of another type is the reverse: 3 if the skill takes no turn,
    // else 2. An unknown effect loses a turn like an untagged one.
    const ExMasterData *effect = EffectRows::Row(node.Effect);
    if (effect && effect->HasTag("EachTurn")) return node.ThisTurn();
    const bool ownState = node.Type.Text().startsWith("Gain"), between = effect && effect->HasTag("BetweenTurns");
    return node.ThisTurn() - !(between && ownState == takesTurn);
}

// ---- what a node does, in a line

static bool NamesItsPower(const Node &node)
{
    // The sentences of these types take the power as their argument, so InShort doesn't tell it
    // again. A new type whose sentence names its power belongs here.
    static const QSet<QString> kinds{"AddSkillLvLast", "Barrier", "ExpandAil", "ExpandSelf", "GainSeason",
        "GainSkillLvLast", "GainSoulstone", "Merchant", "OppoBarrier", "RedCD1", "RedCDAll", "SelfSlow", "Slow"};
    return kinds.contains(node.Type.Text());
}

static QString NodeText(const Node &node, bool takesTurn)
{
    static const QSet<QString> withStateAndTurns{"Add", "AddStAllSkill", "AddStLastSkill", "AddStRndSkill", "Gain",
        "GainStAllSkill", "GainStLastSkill", "GainStRndSkill"};
    static const QSet<QString> withState{"LoseTemp", "RemoveStateAllSkill", "RemoveStateOAllSkill"};
    const QString kind = node.Type.Text(), key = "DC-Detail-" + kind;
    if (NamesItsPower(node)) return L::S(key, node.Power.value_or(0));
    if (withState.contains(kind)) return L::S(key, EffectRows::Name(node.Effect));
    const int turns = SkillWords::TurnsThatCount(node, takesTurn);
    if (kind == "ExtractParam") return L::S(key, turns);
    if (!withStateAndTurns.contains(kind)) return L::S(key);
    // This is asked before the turns are shown, since a state with 0 turns would otherwise read as
    // -1.
    const bool lastsTheRun = node.ThisTurn() <= 0 || node.HasOption("Passive");
    return lastsTheRun ? L::S(key + "Passive", EffectRows::Name(node.Effect))
                       : L::S(key, EffectRows::Name(node.Effect), turns);
}

QString SkillWords::Basis(const QString &relate)
{
    const QString word = L::S("WORD_SKILL_RELATE_" + relate);
    // An empty word goes back without colour markup, so that callers can still test for isEmpty.
    return word.isEmpty() ? word : L::CL(word, L::S("WORD_SKILL_RELATE_COLOR_" + relate));
}

static QString InFull(const Node &node, bool takesTurn)
{
    const QString text = NodeText(node, takesTurn);
    if (text.isEmpty()) return text;
    QStringList parts;
    // Power and accuracy are told only above 1; a missing value counts as 0 and is left out too.
    if (node.Power.value_or(0) > 1) parts.append("Pow:" + TextFormat::Number(node.Power.value_or(0)));
    if (node.Accuracy.value_or(0) > 1) parts.append(" Hit:" + TextFormat::Number(node.Accuracy.value_or(0)));
    if (const QString word = SkillWords::Basis(node.Relate.Text()); !word.isEmpty()) parts.append(word);
    return parts.isEmpty() ? text : text + L::F("({0})", parts.join('/'));
}

// A power that the words name already is left out; a share stands before its "%".
static QString InShort(const Node &node, bool takesTurn)
{
    const auto bright = [](double number) { return L::CL("<b>" + TextFormat::Number(number) + "</b>", "EDC"); };
    const QString text = NodeText(node, takesTurn).trimmed(), basis = SkillWords::Basis(node.Relate.Text());
    if (text.isEmpty()) return text;
    const bool tellsPower = node.Power.value_or(0) > 1 && !NamesItsPower(node);
    QStringList parts{text}, strength;
    if (tellsPower && basis.contains('%')) {
        // A basis like "% of HP" with power 30 becomes "30% of HP". If the power isn't told, such
        // a basis takes the other branch and keeps its bare "%".
        strength.append(QString(basis).replace('%', bright(node.Power.value_or(0)) + '%'));
    } else {
        if (tellsPower) strength.append(L::S("WORD_POWER") + QChar::Nbsp + bright(node.Power.value_or(0)));
        if (!basis.isEmpty()) strength.append(L::S("LB-Skill-By", basis));
    }
    if (!strength.isEmpty()) parts.append(strength.join(' '));
    if (node.Accuracy.value_or(0) > 1)
        parts.append(L::S("LB-Skill-Hit") + QChar::Nbsp + bright(node.Accuracy.value_or(0)));
    return parts.join(L::S("LB-Comma"));
}

static QStringList Lines(const SkillFigures &skill, QString (*tell)(const Node &, bool takesTurn))
{
    QStringList lines;
    for (const SkillNode &node : skill.Nodes)
        if (const QString line = tell(*node, skill.UseTurn); !line.isEmpty()) lines.append(line);
    return lines;
}

QString SkillWords::Deeds(const SkillFigures &skill) { return Lines(skill, InFull).join('\n'); }

// What happens several times stands once: "3× Damage, Power 70".
QString SkillWords::InBrief(const SkillFigures &skill)
{
    const QStringList all = Lines(skill, InShort);
    // Repeats are counted in the untouched list while the shortened one is changed: A, B, A
    // becomes "2× A" and B. Lines count as the same only when their whole text matches, figures
    // included. A skill without any lines shows its own description instead.
    QStringList lines = all;
    lines.removeDuplicates();
    for (QString &line : lines)
        if (const auto times = all.count(line); times > 1) line.prepend(QString("%1× ").arg(times));
    return lines.isEmpty() ? skill.Row.DispDesc() : lines.join('\n');
}

// ---- the whole skill

static QString Flags(const SkillFigures &skill)
{
    QString flags;
    if (!skill.UseTurn) flags += L::S("WORD_NO_USE_TURN");
    if (skill.OnceOnly) flags += ' ' + L::S("WORD_ONCEONLY");
    if (skill.UseBarrier > 0) flags += L::S("WORD_SKILL_USE_BARRIER", skill.UseBarrier);
    if (skill.UseInit) flags += L::S("WORD_SKILL_USE_INIT");
    return flags;
}

QString SkillWords::InDetail(const SkillFigures &skill, bool withCooldown)
{
    // The line break belongs to the cooldown, so leaving it out leaves no blank line. Camp items
    // count their cooldown in rooms, other skills in turns.
    QString cooldown;
    if (withCooldown)
        cooldown = L::Singulars(L::C(L::S("WORD_COOLDOWN"), " ", skill.Cooldown,
                       L::S(skill.Row.CampItem() ? "WORD_ROOMS" : "WORD_TURN")))
                 + '\n';
    return L::C(skill.Row.DispDesc(), "\n\n", Deeds(skill), "\n", cooldown, Flags(skill));
}

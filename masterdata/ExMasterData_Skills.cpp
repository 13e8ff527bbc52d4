#include "ExMasterData.h"
#include "ExMasterData_Parsed.h"
#include "L.h"
#include "MasterIndex.h"
#include "MasterQuery.h"
#include "SkillWords.h"
#include "TextFormat.h"
#include <QRegularExpression>

// ---- nodes

static const MasterColumn type("Type"), relate("Relate"), effect("Effect"), turn("Turn"), accuracy("Accuracy");

const MasterRows &ExMasterData::NodesOf(int program) const
{
    static const char *programs[] = {"Default", "Lv1", "Lv2"};
    auto &nodes = Cache().Nodes[program];
    if (!nodes) {
        static MasterIndex bySkill("sknode", "ParentID");
        nodes.emplace();
        for (ExMasterData *node : bySkill.Rows(ID))
            if (node->ParamKey() == programs[program]) nodes->append(node);
    }
    return *nodes;
}

const MasterRows &ExMasterData::SkillDetailByJson() const { return NodesOf(0); }
const MasterRows &ExMasterData::SkillDetailLv1ByJson() const { return NodesOf(1); }
const MasterRows &ExMasterData::SkillDetailLv2ByJson() const { return NodesOf(2); }

bool ExMasterData::ContainSkillActionType(const QString &wanted) const
{
    const MasterRows &nodes = SkillDetailByJson();
    return std::any_of(
        nodes.cbegin(), nodes.cend(), [&](const ExMasterData *node) { return node->GetString(type) == wanted; });
}

bool ExMasterData::ContainSkillRelate(const QString &wanted) const
{
    const MasterRows &nodes = SkillDetailByJson();
    return std::any_of(
        nodes.cbegin(), nodes.cend(), [&](const ExMasterData *node) { return node->GetString(relate) == wanted; });
}

QList<QHash<QString, QString>> ExMasterData::GetSkNodeList(const MasterRows &nodes)
{
    QList<QHash<QString, QString>> list;
    for (const ExMasterData *node : nodes) {
        QHash<QString, QString> cells;
        for (const char *column : {"Type", "Relate", "Option", "Effect", "Turn", "Accuracy", "Power"})
            cells[column] = node->GetString(column);
        list.append(cells);
    }
    return list;
}

// ---- what a node does, in a line

static bool NamesItsPower(const ExMasterData &node)
{
    static const QSet<QString> kinds{"AddSkillLvLast", "Barrier", "ExpandAil", "ExpandSelf", "GainSeason",
        "GainSkillLvLast", "GainSoulstone", "Merchant", "OppoBarrier", "RedCD1", "RedCDAll", "SelfSlow", "Slow"};
    return kinds.contains(node.GetString(type));
}

static QString NodeText(const ExMasterData &node)
{
    static const QSet<QString> withStateAndTurns{"Add", "AddStAllSkill", "AddStLastSkill", "AddStRndSkill", "Gain",
        "GainStAllSkill", "GainStLastSkill", "GainStRndSkill"};
    static const QSet<QString> withState{"LoseTemp", "RemoveStateAllSkill", "RemoveStateOAllSkill"};
    const QString &kind = node.GetString(type), key = "DC-Detail-" + kind;
    const auto state = [&] {
        const ExMasterData *row = MasterQuery::GetParamByKey(node.GetString(effect));
        return row ? row->DispName() : QString("");
    };
    if (NamesItsPower(node)) return L::S(key, node.Power());
    if (withState.contains(kind)) return L::S(key, state());
    if (kind == "ExtractParam") return L::S(key, node.GetInt(turn));
    if (!withStateAndTurns.contains(kind)) return L::S(key);
    const bool lastsTheRun = node.GetInt(turn) <= 0 || node.GetString("Option").split(',').contains("Passive");
    return lastsTheRun ? L::S(key + "Passive", state()) : L::S(key, state(), node.GetInt(turn));
}

static QString RelateWord(const ExMasterData &node)
{
    const QString &basis = node.GetString(relate), word = L::S("WORD_SKILL_RELATE_" + basis);
    return word.isEmpty() ? word : L::CL(word, L::S("WORD_SKILL_RELATE_COLOR_" + basis));
}

static QString NodeLine(const ExMasterData &node)
{
    const QString text = SkillWords::Singulars(NodeText(node));
    if (text.isEmpty()) return text;
    QStringList parts;
    if (node.Power() > 1) parts.append("Pow:" + TextFormat::Number(node.Power()));
    if (node.GetNumber(accuracy) > 1) parts.append(" Hit:" + TextFormat::Number(node.GetNumber(accuracy)));
    if (const QString word = RelateWord(node); !word.isEmpty()) parts.append(word);
    return parts.isEmpty() ? text : text + L::F("({0})", parts.join('/'));
}

QString ExMasterData::SkillNodeDetailBodys() const
{
    QStringList lines;
    for (const ExMasterData *node : SkillDetailByJson())
        if (const QString line = NodeLine(*node); !line.isEmpty()) lines.append(line);
    return lines.join('\n');
}

// A power that the words name already is left out; a share stands before its "%".
static QString NodeInBrief(const ExMasterData &node)
{
    const auto bright = [](const QString &number) { return L::CL("<b>" + number + "</b>", "EDC"); };
    const QString text = SkillWords::Singulars(NodeText(node)).trimmed(), basis = RelateWord(node);
    if (text.isEmpty()) return text;
    const QString power = TextFormat::Number(node.Power());
    const bool tellsPower = node.Power() > 1 && !NamesItsPower(node);
    QStringList parts{text}, strength;
    if (tellsPower && basis.contains('%')) {
        strength.append(QString(basis).replace('%', bright(power) + '%'));
    } else {
        if (tellsPower) strength.append(L::S("WORD_POWER") + QChar::Nbsp + bright(power));
        if (!basis.isEmpty()) strength.append(L::S("LB-Skill-By", basis));
    }
    if (!strength.isEmpty()) parts.append(strength.join(' '));
    if (const double hit = node.GetNumber(accuracy); hit > 1)
        parts.append(L::S("LB-Skill-Hit") + QChar::Nbsp + bright(TextFormat::Number(hit)));
    return parts.join(L::S("LB-Skill-Comma"));
}

QString SkillWords::InBrief(const ExMasterData &skill)
{
    QStringList lines;
    for (const ExMasterData *node : skill.SkillDetailByJson())
        if (const QString line = NodeInBrief(*node); !line.isEmpty()) lines.append(line);
    return lines.isEmpty() ? skill.DispDesc() : lines.join('\n');
}

QString SkillWords::Singulars(QString text)
{
    static const QRegularExpression one(R"(\b(1 (?:turn|room))s\b)");
    return text.replace(one, "\\1");
}

// ---- the whole skill

static QString SkillFlags(const ExMasterData &skill)
{
    QString flags;
    if (!skill.UseTurn()) flags += L::S("WORD_NO_USE_TURN");
    if (skill.OnceOnly()) flags += ' ' + L::S("WORD_ONCEONLY");
    if (skill.UseBarrier() > 0) flags += L::S("WORD_SKILL_USE_BARRIER", skill.UseBarrier());
    if (skill.UseInit()) flags += L::S("WORD_SKILL_USE_INIT");
    return flags;
}

QString ExMasterData::SkillDetailText() const
{
    return L::C(DispDesc(), "\n\n", SkillNodeDetailBodys(), "\n", SkillFlags(*this));
}

QString ExMasterData::SkillDetailTextWithCooldown() const
{
    const QString cooldown = SkillWords::Singulars(
        L::C(L::S("WORD_COOLDOWN"), " ", Cooldown(), L::S(CampItem() ? "WORD_ROOMS" : "WORD_TURN")));
    return L::C(DispDesc(), "\n\n", SkillNodeDetailBodys(), "\n", cooldown, "\n", SkillFlags(*this));
}

QString ExMasterData::SkillParamText() const
{
    QStringList powers, words, turns;
    for (const ExMasterData *node : SkillDetailByJson()) {
        if (node->Power() > 1) powers.append(QString::number(node->Power()));
        if (const QString word = RelateWord(*node); !word.isEmpty() && !words.contains(word)) words.append(word);
        turns.append(QString::number(node->GetInt(turn)));
    }
    QString text;
    if (!powers.isEmpty()) text += L::C(" ", L::S("WORD_POWER"), " ", powers.join(','));
    if (!words.isEmpty()) text += ' ' + words.join(',');
    if (!turns.isEmpty()) text += L::C(" ", turns.join(','), L::S("WORD_TURN"));
    return text;
}

QString ExMasterData::ColorForSkillCategoryInList() const { return Consumable() ? "0F0" : CampItem() ? "FF0" : "0FF"; }
QString ExMasterData::CategoryNameForSkillInList() const
{
    return L::S(Consumable() ? "WD-Consumable" : CampItem() ? "WD-CampItem" : "WORD_SKILL");
}

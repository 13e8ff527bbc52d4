#include "ExMasterData.h"
#include "ExMasterData_Parsed.h"
#include "L.h"
#include "MasterIndex.h"
#include "SkillWords.h"

// ---- nodes

static const MasterColumn type("Type"), relate("Relate"), turn("Turn");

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

// ---- what is said about a skill

QString ExMasterData::SkillNodeDetailBodys() const { return SkillWords::Deeds(*this); }
QString ExMasterData::SkillDetailText() const { return SkillWords::InDetail(*this, false); }
QString ExMasterData::SkillDetailTextWithCooldown() const { return SkillWords::InDetail(*this, true); }

QString ExMasterData::SkillParamText() const
{
    QStringList powers, words, turns;
    for (const ExMasterData *node : SkillDetailByJson()) {
        if (node->Power() > 1) powers.append(QString::number(node->Power()));
        if (const QString word = SkillWords::Basis(node->GetString(relate)); !word.isEmpty() && !words.contains(word))
            words.append(word);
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

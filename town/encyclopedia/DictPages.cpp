#include "DictPages.h"
#include "ExMasterData.h"
#include "L.h"
#include "StoredUsingSkillData.h"

// A document parts its rows by line breaks and their cells by ";": a text holds a sign that looks the same instead.
static QString Cell(QString text) { return text.replace('\n', "__").replace(';', QChar(0x37E)); }

static QString Text(const QString &text, int height) { return "X;" + Cell(text) + ";-1;" + QString::number(height); }

static QStringList Head(const ExMasterData &row, int pictureHeight = 368)
{
    return {"H;MasterName-" + row.ID, "R;" + row.DispImage() + ";;" + QString::number(pictureHeight)};
}

QStringList DictPages::Skills(const ExMasterData &holder)
{
    MasterRows skills = holder.PossSkillData();
    skills.removeAll(nullptr);
    if (skills.isEmpty()) return {};
    std::ranges::stable_sort(skills, {}, &ExMasterData::ID);
    QStringList buttons{Text(L::CL(L::S("WORD_SKILL_LIST"), "FB0"), 48)};
    for (const ExMasterData *skill : skills) {
        const QString shortName = "MasterShortName-" + skill->ID;
        const QString name = L::S(shortName).isEmpty() ? "MasterName-" + skill->ID : shortName;
        const QString text = holder.MasterType == "job" ? Skill(*skill) : skill->SkillNodeDetailBodys();
        buttons.append("B;" + name + ";Dialog;" + Cell(text) + ";0;48");
    }
    return buttons;
}

QString DictPages::Skill(const ExMasterData &skill)
{
    StoredUsingSkillData shown;
    shown.SkillID = skill.ID;  // as it is found
    return shown.SkillDetailText(true);
}

QString DictPages::Enemy(const ExMasterData &enemy)
{
    return (Head(enemy, enemy.HasTag("Large") ? 123 : 368)
            << Text("", 24) << Text(L::CL(enemy.DispDesc(), "999") + "\n\n", 120) << Skills(enemy))
        .join('\n');
}

QString DictPages::Job(const ExMasterData &job) { return (Head(job) << Text(job.DispDesc(), 192)).join('\n'); }

QString DictPages::Skin(const ExMasterData &skin)
{
    const ExMasterData *job = skin.ThisParent();
    return (Head(skin) << Text("For: " + (job ? job->DispName() : ""), 48)).join('\n');
}

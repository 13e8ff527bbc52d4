/*
 * Builds tab-separated lists from the master tables. The food list goes to the log as one text,
 * while both skill lists share SkillsMissingFrom() and overwrite OutputBody.
 */
#include "DataExporterService.h"
#include "ExMasterData.h"
#include "Masters.h"
#include "StoredStateData.h"

void DataExporterService::DoOutputFoodNameList() const
{
    MasterRows foods = Masters::GetAll("food");
    // Sorting by ID keeps the order of the lines independent of the order in the table.
    std::ranges::sort(foods, {}, [](const ExMasterData *food) { return food->ID; });
    QString text;
    for (const ExMasterData *food : foods) {
        QStringList names;
        for (const auto &state : food->FoodStateIn()) {
            names.append(state->NoTagStateName());
            // The effect's display name inside the state's name gives way to a reference by ID:
            // for an effect with the ID 7 it becomes <<MasterName-7>>.
            if (const ExMasterData *effect = state->ThisEffect())
                names.last().replace(effect->DispName(), "<<MasterName-" + effect->ID + ">>");
        }
        text += food->ID + '\t' + names.join(',') + '\n';
    }
    qInfo().noquote() << text;
}

static QString SkillsMissingFrom(const QString &table, const auto &skillsOf)
{
    const MasterRows providers = Masters::GetAll(table);
    QStringList lines;
    for (const ExMasterData *skill : Masters::GetAllWithTag("skill", "learn"))
        if (std::ranges::none_of(
                providers, [&](const ExMasterData *row) { return skillsOf(*row).contains(skill->ID); }))
            lines.append(skill->ID + '\t' + skill->DispName());
    return lines.join('\n');
}

void DataExporterService::DoOutputSkillListForJailUnset()
{
    OutputBody = SkillsMissingFrom("job", [](const ExMasterData &job) { return job.PossSkills(); });
}

void DataExporterService::DoOutputSkillListForSteelFromEnemy()
{
    OutputBody = SkillsMissingFrom("enemy", [](const ExMasterData &enemy) { return enemy.SteelSkillID(); });
}

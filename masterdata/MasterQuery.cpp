/*
 * Draws a row by the whole-number weights in a column.
 */
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"

ExMasterData *MasterQuery::DoGacha(const MasterRows &list, const MasterColumn &key)
{
    int sum = 0;
    for (const ExMasterData *row : list) sum += row->GetInt(key);
    int draw = N::Dice(0, sum);
    for (ExMasterData *row : list) {
        const int weight = row->GetInt(key);
        // With weights 2 and 3, draws 0 and 1 take the first row; 2 to 4 go on as 0 to 2 and take
        // the second.
        if (draw < weight) return row;
        draw -= weight;
    }
    return list.isEmpty() ? nullptr : list.last();
}

ExMasterData *MasterQuery::DoGachaMaster(const MasterRows &list, const MasterColumn &key)
{
    tsl::ordered_map<ExMasterData *, int> weights;
    // A row listed twice counts once here, unlike in DoGacha.
    for (ExMasterData *row : list) weights[row] = row->GetInt(key);
    return DoGacha(weights);
}

MasterRows MasterQuery::GetTags(const QString &table, const QString &tag) { return Masters::GetAllWithTag(table, tag); }

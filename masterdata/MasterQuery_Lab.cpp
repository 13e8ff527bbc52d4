#include "MasterIndex.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "ServerTimeManager.h"

using Row = ExMasterData;

static bool IsDrawn(const Row *row, int level) { return row->AllowPop() && row->Rarity() == level; }

static MasterRows LabsOfLevel(int level)
{
    return Masters::GetByCond("lab", [&](const Row *row) { return IsDrawn(row, level); });
}

ExMasterData *MasterQuery::GetLabPartsByKeyValue(const QString &key, double value)
{
    static MasterIndex parts("lab", "ParamKey");
    for (ExMasterData *row : parts.Rows(key))
        if (row->DefaultValue() == value) return row;
    return nullptr;
}

ExMasterData *MasterQuery::GetNewRandomLabByRank(int level)
{
    return Masters::GetOneByCond("lab", [&](const Row *row) { return IsDrawn(row, level); }, true);
}

QString MasterQuery::SeedKeyForRandomLab(int seed)
{
    return ServerTimeManager::CurrentSystemDay().ToText() + '-' + QString::number(int(quint32(seed) * 333u));
}

ExMasterData *MasterQuery::GetNewRandomLabByRank(int level, int seed)
{
    const MasterRows rows = LabsOfLevel(level);
    if (rows.isEmpty()) return nullptr;
    return rows[NumberHelper::SeedRand(NumberHelper::SeedByString(SeedKeyForRandomLab(seed)), 0, int(rows.size()))];
}

MasterRows MasterQuery::GetRandomLabsByRank(int level, int seed)
{
    const quint32 day = quint32(NumberHelper::SeedByString(SeedKeyForRandomLab(seed)));
    return Masters::SortedBy(LabsOfLevel(level), [&](const Row *row) {
        return NumberHelper::SeedRand(int(day + quint32(NumberHelper::RoundToInt(row->Order()))), 0, 10000);
    });
}

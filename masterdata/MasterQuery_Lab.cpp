/*
 * Picks lab parts and keeps the stock for developments. Seeded picks derive their numbers from the
 * game day and the seed, so they repeat within a day as long as the table stays the same; the
 * others draw anew at each call. Finds let the current adventurer's luck choose the level, and
 * developments take parts that RollPart made earlier.
 */
#include "MasterIndex.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "Run.h"
#include "ServerTimeManager.h"
#include "StoredUserData2.h"
#include "UserData.h"
#include "N.h"

using Row = ExMasterData;

static bool IsDrawn(const Row *row, int level) { return row->AllowPop() && row->Rarity() == level; }

static MasterRows LabsOfLevel(int level)
{
    return Masters::GetByCond("lab", [&](const Row *row) { return IsDrawn(row, level); });
}

ExMasterData *MasterQuery::GetLabPartsByKeyValue(const QString &key, double value)
{
    static MasterIndex parts("lab", "ParamKey");
    // The comparison is exact: a computed 0.1 + 0.2 doesn't find a cell of 0.3.
    for (ExMasterData *row : parts.Rows(key))
        if (row->DefaultValue() == value) return row;
    return nullptr;
}

ExMasterData *MasterQuery::GetNewRandomLabByRank(int level)
{
    return Masters::GetOneByCond(
        "lab", [&](const Row *row) { return IsDrawn(row, level); }, true);
}

QString MasterQuery::SeedKeyForRandomLab(int seed)
{
    // Seed 2 gives the day followed by "-666". The product is unsigned so that large seeds wrap.
    return ServerTimeManager::CurrentSystemDay().ToText() + '-' + QString::number(int(quint32(seed) * 333u));
}

ExMasterData *MasterQuery::GetNewRandomLabByRank(int level, int seed)
{
    const MasterRows rows = LabsOfLevel(level);
    if (rows.isEmpty()) return nullptr;
    return rows[N::SeedRand(N::SeedByString(SeedKeyForRandomLab(seed)), 0, int(rows.size()))];
}

MasterRows MasterQuery::GetRandomLabsByRank(int level, int seed)
{
    // One number for the day is shifted by each row's rounded Order, which gives every row its own
    // sort key. Rows whose Order rounds alike share a key.
    const quint32 day = quint32(N::SeedByString(SeedKeyForRandomLab(seed)));
    return Masters::SortedBy(LabsOfLevel(level),
        [&](const Row *row) { return N::SeedRand(int(day + quint32(N::RoundToInt(row->Order()))), 0, 10000); });
}

// ---- finds and developments

ExMasterData *MasterQuery::GetNewRandomLabByPick(int difficulty)
{
    return GetNewRandomLabByRank(Run::CurrentChara->LuckedRangingValue(1, 4, difficulty * 5 + 15));
}

ExMasterData *MasterQuery::GetNewRandomLabByPickRare(int difficulty)
{
    return GetNewRandomLabByRank(Run::CurrentChara->LuckedRangingValue(2, 5, difficulty * 5 + 15));
}

// Mostly of its own level, sometimes of one above or below. None when no such part can be drawn.
static std::shared_ptr<StoredLabPartsData> RollPart(int stockLevel)
{
    // Each further step has a chance of 10 in 100, so two steps up come about once in 100 rolls,
    // and steps up and down can cancel out. The clamp below turns 5 into 4 and 0 into 1.
    int level = stockLevel;
    while (N::Dice(0, 100) < 10) ++level;
    while (N::Dice(0, 100) < 10) --level;
    const Row *row = MasterQuery::GetNewRandomLabByRank(std::clamp(level, 1, 4));
    const Row *effect = row ? MasterQuery::GetParamByKey(row->ParamKey()) : nullptr;
    if (!effect) return nullptr;
    auto part = std::make_shared<StoredLabPartsData>();
    part->ParamKey = row->ParamKey();
    part->EffectID = effect->ID;
    part->value = row->DefaultValue();
    return part;
}

std::shared_ptr<StoredLabPartsData> MasterQuery::GetNewRandomLabByDev(int level)
{
    constexpr int stockOfLevel = 10;
    if (level < 1 || level > 4) return nullptr;
    auto stock = UserData::ThisData()->DevLabPartsStock;  // kept only when every level could be filled
    for (int each = 1; each <= 4; ++each) {
        // A level that the stock doesn't have yet starts here as an empty list.
        auto &parts = stock[QString::number(each)];
        while (parts.size() < stockOfLevel) {
            const auto part = RollPart(each);
            if (!part) return nullptr;
            parts.append(part);
        }
    }
    // Parts leave at the front and new ones join at the end, so the oldest goes first. The level
    // then holds 9 until the next call rolls one more.
    const auto next = stock[QString::number(level)].takeFirst();
    UserData::ThisData()->DevLabPartsStock = stock;
    return next;
}

/*
 * Answers questions about room states, enemies, scenes, floor themes, dungeons and room colours.
 * Lists under a parent come from a static index by ParentID and then pass through OpenAmong, while
 * scenes and dungeons are filtered out of the whole table. Time windows and conditions are tested
 * at each call, because an index is only rebuilt when the tables change state.
 */
#include "MasterIndex.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "N.h"

using Row = ExMasterData;

static bool Open(const Row *row)
{
    static const MasterColumn condition("CondBody");
    return row->IsActiveNow() && row->IsInCond(condition);
}

template<class Test> static MasterRows OpenAmong(const MasterRows &rows, const Test &isWanted)
{
    MasterRows open;
    open.reserve(rows.size());
    // The caller's test runs first, so windows and conditions are evaluated only for rows that
    // pass it. The order of the rows is kept.
    for (Row *row : rows)
        if (isWanted(row) && Open(row)) open.append(row);
    return open;
}

// ---- room states and enemies

MasterRows MasterQuery::GetRandomRoomState(int floor)
{
    return OpenAmong(
        Masters::GetAll("roomstate"), [&](const Row *row) { return row->DefaultRate() > 0 && row->Rank() <= floor; });
}

ExMasterData *MasterQuery::GetRoomStateByOrder(int number)
{
    static MasterIndex states("roomstate", "Order");
    // The index compares texts: the number 3 finds a cell "3" but not "3.0".
    return states.First(QString::number(number));
}

MasterRows MasterQuery::GetDRoomStateList(const QString &parentID)
{
    static MasterIndex states("droomstate", "ParentID");
    return OpenAmong(states.Rows(parentID), [](const Row *) { return true; });
}

MasterRows MasterQuery::GetDRoomStateSeededList(const QString &parentID, int count, int seed)
{
    const auto key = [&](const Row *row) {
        // The key depends only on the seed and the whole part of Order, so the same open rows come
        // out alike for the same seed. The unsigned sum wraps where a signed one could overflow.
        return N::SeedRand(int(quint32(seed) + quint32(int(row->Order()))), 0, 100);
    };
    // A negative count must become 0, since mid() takes -1 as "all the rest".
    return Masters::SortedBy(GetDRoomStateList(parentID), key).mid(0, std::max(0, count));
}

MasterRows MasterQuery::GetDEnemyList(const QString &parentID, int rank)
{
    static MasterIndex enemies("denemy", "ParentID");
    return OpenAmong(enemies.Rows(parentID), [&](const Row *row) { return row->Rank() == rank; });
}

// ---- scenes

MasterRows MasterQuery::GetRandomEventScene()
{
    return Masters::GetByCond("eventscene",
        [](const Row *row) { return row->IsInCond("CondBody") && row->IsActiveNow() && row->Rarity() > 0; });
}

MasterRows MasterQuery::GetRandomEventSceneByRarity()
{
    return Masters::GetByCond("eventscene", [](const Row *row) {
        // Each open row gets its own draw, so several rows or none may come back. A Rarity of 2500
        // passes about one time in four, 10000 always.
        return row->IsInCond("CondBody") && row->IsActiveNow() && N::Dice(0, 10000) < row->Rarity();
    });
}

// ---- dungeons and their floors

MasterRows MasterQuery::GetAllAvailableFloorThemes(const ExMasterData *dungeon, int floor)
{
    const MasterRows themes = dungeon->SeparatedMasterIDs("Fthemes");
    int level = 1;
    // At a rate of 20, level 2 is reached in 20 of 100 calls and level 3 in 4, if the maximum
    // allows it.
    while (N::Dice(0, 100) < Masters::Values.FloorThemeRankUpRate && level < Masters::Values.FloorThemeRank_Max)
        ++level;
    MasterRows open;
    // Floor 3 of a dungeon of Rank 2 admits themes up to Rank 6.
    for (ExMasterData *theme : themes)
        if (theme->Rarity() <= level && theme->Rank() <= floor * dungeon->Rank()) open.append(theme);
    return open;
}

MasterRows MasterQuery::GetAvailableDungeons()
{
    return Masters::GetByCond("dungeon",
        [](const Row *row) { return row->IsInCond("CondBody") && row->IsActiveNow() && row->ListVisible(); });
}

MasterRows MasterQuery::GetAllDungeons()
{
    return Masters::GetByCond("dungeon", [](const Row *row) { return row->ListVisible() && row->IsActiveNow(); });
}

// ---- colours of the rooms, by miasma 1 to 7

QColor MasterQuery::GetRoomBackColor(int color)
{
    static const QColor colors[] = {Qt::black, QColor::fromRgbF(.2, 0, 0), QColor::fromRgbF(0, .2, 0),
        QColor::fromRgbF(0, 0, .2), QColor::fromRgbF(.1, 0, .1), QColor::fromRgbF(.1, .1, 0),
        QColor::fromRgbF(0, .1, .1), QColor::fromRgbF(.3, .3, .3)};
    // Entry 0 serves every number outside 1 to 7.
    return colors[color >= 1 && color <= 7 ? color : 0];
}

QColor MasterQuery::GetRoomPointColor(int color)
{
    static const QColor colors[] = {QColor::fromRgbF(.3, .3, .3), QColor::fromRgbF(1, 0, 0), QColor::fromRgbF(0, .5, 0),
        QColor::fromRgbF(0, 0, 1), QColor::fromRgbF(1, 0, 1), QColor::fromRgbF(1, 1, 0), QColor::fromRgbF(0, 1, 1),
        QColor::fromRgbF(.6, .6, .6)};
    return colors[color >= 1 && color <= 7 ? color : 0];
}

QString MasterQuery::GetRoomPointStr(int) { return "●"; }

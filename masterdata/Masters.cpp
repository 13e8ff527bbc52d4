/*
 * Loads the designer tables, owns their rows and answers the queries on them. OnWake takes the
 * table names from the row counts, Init then loads each table and last the tuning record, and
 * AddTable files the rows by table and by ID. Queries read one store shared by the whole program
 * and hand out lists of plain pointers into it. Every change of the tables raises the loading
 * number, by which caches such as RowsByOrder notice that they must be rebuilt.
 */
#include "Masters.h"
#include "AsyncManager.h"
#include "ContentStore.h"
#include "MasterIsNullException.h"
#include "NeoMasterObject.h"
#include "N.h"
#include "OrderedMap.h"
#include <QDebug>
#include <algorithm>

GameVariables Masters::Values;

namespace {

struct Table {
    MasterRows Rows;       // as they were delivered
    MasterRows Sorted;     // by "Order"
    bool IsSorted = true;  // both are the same
};

// All owns the rows; ByID and Tables only point to them. A second table of the same name replaces
// the first in Tables, but the first one's rows stay alive and can still be found by an ID that
// wasn't loaded again.
struct Store {
    std::vector<std::unique_ptr<ExMasterData>> All;
    QHash<QString, ExMasterData *> ByID;
    QHash<QString, Table> Tables;
    OrderedMap<int> Counts;
};
Store store;

// The reference points into the store, so it holds only until tables are added or cleared. A
// condition given to GetByCond must do neither.
const Table &TableOf(const QString &name)
{
    const auto found = store.Tables.constFind(name);
    if (found == store.Tables.constEnd()) throw MasterIsNullException("The table " + name + " was never loaded");
    return *found;
}

}

// ---- loading

void Masters::OnWake()
{
    // Without the counts MasterNames stays empty, and Init then loads the tuning record alone.
    if (!ContentStore::Has("master-counts")) return;
    TxtChecker = ContentStore::Text("master-counts");
    const JsonDocument counts(TxtChecker.toUtf8());
    for (int i = 0; i < counts.Root().Size(); ++i) MasterNames.append(counts.Root().KeyAt(i));
}

// Whether the asset came and could be taken in.
static bool Load(const QString &key, const std::function<void(const QByteArray &)> &take)
{
    bool loaded = false;
    // The callback writes to locals of this function and the result is read right after the call,
    // so this relies on the asset being delivered before GetAsset returns. A runtime_error while
    // reading counts as a failed load.
    AssetBundleManager::GetAsset<QByteArray>("master", key, [&](bool found, const QByteArray &bytes) {
        try {
            if (found) take(bytes);
            loaded = found;
        } catch (const std::runtime_error &error) {
            AssetBundleManager::LastException = error.what();
        }
    });
    if (!loaded) qWarning().noquote() << "LoadMasterByAb failed! @" + key << AssetBundleManager::LastException;
    return loaded;
}

void Masters::Init(const std::function<void(bool)> &OnEnd)
{
    Clear();
    const auto takeTable = [](const QByteArray &bytes) {
        QString name;
        const MasterRows rows = NeoMasterObject::ReadMasterList(bytes, name);
        AddTable(name, rows);
    };
    const auto takeValues = [](const QByteArray &bytes) { Values = Json::Read<GameVariables>(bytes); };
    // all_of stops at the first table that fails, and the tuning record is read only after all of
    // them. Tables taken in before a failure stay in the store, so MasterPrepared has to be asked,
    // not whether a table is there.
    MasterPrepared = std::all_of(MasterNames.cbegin(), MasterNames.cend(), [&](const QString &key) {
        return Load(key, takeTable);
    }) && Load("NewestGameVariables", takeValues);
    if (MasterPrepared)
        for (const QString &list : Values.ShortLists())
            qWarning().noquote() << "The tuning record's list" << list << "is short; its last entry goes on";
    AsyncManager::RunBoolReturn(OnEnd, MasterPrepared);
}

void Masters::LoadPrefab(const QString &key, const AssetBundleManager::OnLoaded<QQmlComponent *> &OnEnd)
{
    AssetBundleManager::GetAsset<QQmlComponent *>("master", key, OnEnd);
}

void Masters::AddTable(const QString &name, const MasterRows &rows)
{
    Table made;
    made.Rows = rows;
    // With the room reserved first, emplace_back needn't reallocate, which could throw before the
    // row has an owner.
    store.All.reserve(store.All.size() + rows.size());
    store.ByID.reserve(store.ByID.size() + rows.size());
    for (ExMasterData *row : std::as_const(made.Rows)) {
        store.All.emplace_back(row);
        if (!row->ID.isEmpty()) store.ByID.insert(row->ID, row);
    }
    made.IsSorted = std::is_sorted(made.Rows.cbegin(), made.Rows.cend(),
        [](const ExMasterData *a, const ExMasterData *b) { return a->Order() < b->Order(); });
    made.Sorted = made.IsSorted ? made.Rows : SortedBy(made.Rows, &ExMasterData::Order);
    store.Counts[name] = int(made.Rows.size());
    store.Tables.insert(name, std::move(made));
    ++loading;
}

void Masters::Clear()
{
    // This deletes the rows, so no pointer or list from an earlier query may be used afterwards.
    store = {};
    ++loading;
}

std::unique_ptr<ExMasterData> Masters::NewMaster(const QString &key)
{
    auto row = std::make_unique<ExMasterData>();
    row->MasterType = key;
    return row;
}

bool Masters::CheckMasterNumByFile() const
{
    const auto expected = Json::Read<OrderedMap<int>>(TxtChecker.toUtf8());
    bool matches = true;
    for (const auto &[table, count] : expected) {
        DebugHelper::L("Check Master Num: " + table);
        // A table that is counted but was never loaded raises MasterIsNullException here instead
        // of making the result false.
        const int actual = int(GetAll(table).size());
        DebugHelper::A(actual == count,
            QString("Invalid number of master! @%1 needs to be %2 but now %3").arg(table).arg(count).arg(actual));
        matches &= actual == count;
    }
    return matches;
}

QString Masters::GetJsonLoadedMastersNum() { return QString::fromUtf8(Json::Write(store.Counts)); }

// ---- rows

ExMasterData *Masters::GetByID(const QString &ID) { return ID.isEmpty() ? nullptr : store.ByID.value(ID); }

MasterRows Masters::GetAll(const QString &table) { return TableOf(table).Sorted; }

ExMasterData *Masters::GetFirst(const QString &table, bool shuffle)
{
    const MasterRows rows = shuffle ? GetByCond(table, {}, true) : GetAll(table);
    return rows.isEmpty() ? nullptr : rows.first();
}

ExMasterData *Masters::GetOneByKey(const QString &table, const MasterColumn &key, const QString &cond)
{
    for (ExMasterData *row : GetAll(table))
        if (row->GetString(key) == cond) return row;
    return nullptr;
}

MasterRows Masters::GetByCond(
    const QString &table, const Condition &condition, bool shuffle, bool UseOrder, const OrderFunc &order)
{
    const Table &from = TableOf(table);
    MasterRows kept;
    for (ExMasterData *row : from.Rows)
        if (!condition || condition(row)) kept.append(row);
    // Equal draws keep the order of the table, as SortedBy is stable.
    if (shuffle) return SortedBy(kept, [](const ExMasterData *) { return N::Dice(0, 100); });
    if (UseOrder && order) return SortedBy(kept, order);
    // Filtering keeps the order, so rows of a table that came sorted need no second sort.
    return from.IsSorted ? kept : SortedBy(kept, &ExMasterData::Order);
}

ExMasterData *Masters::GetOneByCond(const QString &table, const Condition &condition, bool shuffle)
{
    // UseOrder without a function has no effect, so unshuffled this gives the lowest Order and, of
    // equal ones, the row delivered first. The condition still runs on every row, not just up to
    // the first hit.
    const MasterRows rows = GetByCond(table, condition, shuffle, true);
    return rows.isEmpty() ? nullptr : rows.first();
}

MasterRows Masters::GetAllWithTag(const QString &table, const QString &tag)
{
    return GetByCond(table, [&](const ExMasterData *row) { return row->HasTag(tag); });
}

ExMasterData *Masters::PickRand(const MasterRows &Targets)
{
    return Targets.isEmpty() ? nullptr : Targets[N::Dice(0, int(Targets.size()))];
}

MasterRows Masters::SortedBy(const MasterRows &rows, const std::function<double(const ExMasterData *)> &key)
{
    std::vector<std::pair<double, ExMasterData *>> keyed;
    keyed.reserve(rows.size());
    // Keys are taken once, before sorting. A shuffle draws its keys at random, and drawing anew at
    // each comparison would give the sort an inconsistent order.
    for (ExMasterData *row : rows) keyed.emplace_back(key(row), row);
    std::stable_sort(keyed.begin(), keyed.end(), [](const auto &a, const auto &b) { return a.first < b.first; });
    MasterRows sorted;
    sorted.reserve(rows.size());
    for (const auto &entry : keyed) sorted.append(entry.second);
    return sorted;
}

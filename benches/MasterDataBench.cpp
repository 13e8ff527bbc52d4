#include "Bench.h"
#include "MasterIndex.h"
#include "MasterQuery.h"
#include "Tables.h"
#include <rapidjson/document.h>

namespace {

double Loading(int times)
{
    const QByteArrayList tables = Tables(times);
    const auto parse = [&] {
        for (const QByteArray &table : tables) {
            rapidjson::Document tree;
            tree.Parse(table.constData());
        }
    };
    return Bench::Ratio([&] { Load(tables); }, parse, 101, Masters::Clear);
}

// A question asked once for every skill or state, against looking up as many texts in a plain hash.
template<class Ask> double Question(int times, const char *table, const MasterColumn &column, const Ask &ask)
{
    Masters::Clear();
    Load(Tables(times));
    QHash<QString, double> plain;
    QStringList keys;
    for (const ExMasterData *row : Masters::GetAll(table)) keys.append(row->GetString(column));
    for (const QString &key : keys) plain.insert(key, 1);
    for (const char *other : {"effect", "enemy", "sknode", "mission", "eventscene"})  // IDs share one index
        if (column.Name() == "ID")
            for (const ExMasterData *row : Masters::GetAll(other)) plain.insert(row->ID, 1);
    static volatile double sum;
    return Bench::Ratio(
        [&] {
            for (int round = 0; round < 20; ++round)
                for (const QString &key : keys) sum = sum + ask(key);
        },
        [&] {
            for (int round = 0; round < 20; ++round)
                for (const QString &key : keys) sum = sum + plain.value(key);
        },
        101);
}

double RowByID(const QString &id) { return Masters::GetByID(id) != nullptr; }
double StateByKey(const QString &key) { return MasterQuery::GetParamByKey(key) != nullptr; }
double NodesOfSkill(const QString &id) { return Masters::GetByID(id)->SkillDetailByJson().size(); }
double NumericCell(const QString &)
{
    static const ExMasterData *row = Masters::GetFirst("skill");
    return row->Rarity();
}

}

BENCH_ROW("tables: loading them all, to RapidJSON parsing their text", 2, [] { return Loading(1); })
BENCH_ROW("tables: loading ten times the rows, to RapidJSON parsing their text", 2, [] { return Loading(10); })
BENCH_ROW(
    "tables: a row by its ID, to a look-up in a plain hash", 2, [] { return Question(1, "skill", "ID", RowByID); })
BENCH_ROW("tables: a row by its ID among ten times the rows, to a plain hash", 2,
    [] { return Question(10, "skill", "ID", RowByID); })
BENCH_ROW("tables: a state by its key, to a look-up in a plain hash", 2,
    [] { return Question(1, "effect", "ParamKey", StateByKey); })
BENCH_ROW("tables: the nodes of a skill, to a look-up in a plain hash", 2,
    [] { return Question(1, "skill", "ID", NodesOfSkill); })
BENCH_ROW("tables: a number in a cell, to a look-up in a plain hash", 1,
    [] { return Question(1, "skill", "ID", NumericCell); })

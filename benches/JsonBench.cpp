#include "Bench.h"
#include "PossItems.h"
#include "SimpleNumberSet.h"
#include "StringSet.h"
#include <rapidjson/document.h>
#include <rapidjson/stringbuffer.h>
#include <rapidjson/writer.h>

namespace {

struct BenchState {
    QString Key, MID;
    double Value = 0;
    int Turn = 0;
    RECORD
};
DESCRIBE(BenchState, FIELDS(Key, MID, Value, Turn))

struct BenchFighter {
    QString Name, JobID, OpenKey;
    double HP = 0, MaxHP = 0, STR = 0, DEX = 0, Score = 0;
    int Level = 0;
    bool IsDead = false;
    QList<std::shared_ptr<BenchState>> States;
    SimpleNumberSet Values;
    StringSet Keys;
    RECORD
};
DESCRIBE(BenchFighter, FIELDS(Name, JobID, OpenKey, HP, MaxHP, STR, DEX, Score, Level, IsDead, States, Values, Keys))

struct BenchSave {
    PossItems Items;
    QList<std::shared_ptr<BenchFighter>> Fighters;
    RECORD
};
DESCRIBE(BenchSave, FIELDS(Items, Fighters))

// About a megabyte of what a save holds: names in both languages, whole and broken numbers, many small records.
const BenchSave &Save()
{
    static const BenchSave save = [] {
        BenchSave made;
        for (int i = 0; i < 800; ++i) made.Items.Gain("Item-" + QString::number(i), i * 3);
        for (int i = 0; i < 1300; ++i) {
            auto fighter = std::make_shared<BenchFighter>();
            fighter->Name = i % 2 ? "墓掘りのヨハン" : "Johann the Gravedigger";
            fighter->JobID = "JB0000" + QString::number(i % 40);
            fighter->OpenKey = "Xk3v9QwLr7TbN2mH" + QString::number(i);
            fighter->HP = fighter->MaxHP = 100 + i;
            fighter->STR = i * 1.15;
            fighter->DEX = i / 7.0;
            fighter->Score = i * 12345.0;
            for (int state = 0; state < 8; ++state) {
                auto made = std::make_shared<BenchState>();
                *made = {"EF0000" + QString::number(state), "SK000123", state * 2.5, state};
                fighter->States << made;
            }
            for (const char *key : {"Floor", "Boss", "Corpse", "Trap", "Gold"}) fighter->Values.Gain(key, i);
            for (const char *key : {"Food-FD000001", "Dict-EN000012", "Clear-DG000003"}) fighter->Keys.Gain(key);
            made.Fighters << fighter;
        }
        return made;
    }();
    return save;
}

double Writing()
{
    rapidjson::Document tree;
    tree.Parse(Json::Write(Save()).constData());
    return Bench::Ratio([] { Json::Write(Save()); },
        [&] {
            rapidjson::StringBuffer text;
            rapidjson::Writer<rapidjson::StringBuffer> writer(text);
            tree.Accept(writer);
        });
}

double Reading()
{
    const QByteArray text = Json::Write(Save());
    return Bench::Ratio([&] { Json::Read<BenchSave>(text); },
        [&] {
            rapidjson::Document tree;
            tree.Parse(text.constData());
        });
}

}  // namespace

BENCH_ROW("records: writing 1 MB of JSON, to RapidJSON writing its own tree of it", 2, Writing)
BENCH_ROW("records: reading 1 MB of JSON, to RapidJSON parsing it into its own tree", 2, Reading)

// Plays whole runs by itself and prints what a designer wants to know of them:
//
//   build/runs 1000                    a new player's first adventurer, played with some sense
//   build/runs 200 --all               every job, one line each
//   build/runs 1000 --job JB000006 --dungeon 1 --rooms 500 --careless --rich
#include "ContentStore.h"
#include "Machine.h"
#include "TermStore.h"
#include "adventurer/RandomRun.h"
#include "battle/GameContent.h"
#include <QCommandLineParser>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <QtQml/qqmlextensionplugin.h>

Q_IMPORT_QML_PLUGIN(GamePlugin)

namespace {

struct Sum {
    RandomRun::Diary Of;               // all counted together
    QMap<int, RandomRun::Floor> Left;  // sums over the runs that left the floor
    QMap<int, int> Leaving, Deaths;    // runs by floor
    QMap<QString, int> Killers;
    QList<int> Floors;
    int Moves = 0, Faults = 0;

    void Add(const RandomRun &run)
    {
        const auto add = [](QMap<QString, int> &sum, const QMap<QString, int> &counts) {
            for (auto count = counts.cbegin(); count != counts.cend(); ++count) sum[count.key()] += *count;
        };
        add(Of.Rooms, run.Seen.Rooms);
        add(Of.Enemies, run.Seen.Enemies);
        add(Of.Items, run.Seen.Items);
        add(Of.Stalemates, run.Seen.Stalemates);
        Of.Scenes += run.Seen.Scenes;
        const int last = RandomRun::Chara().CurrentFloor;
        for (auto floor = run.Seen.Floors.cbegin(); floor != run.Seen.Floors.cend(); ++floor) {
            RandomRun::Floor &left = Left[floor.key()];
            ++Leaving[floor.key()];
            left.Rooms += floor->Rooms;
            left.Level += floor->Level;
            left.Score += floor->Score;
            left.Soulstones += floor->Soulstones;
        }
        if (!run.Seen.Death.isEmpty()) {
            ++Deaths[last];
            ++Killers[run.Seen.Death];
        }
        Floors.append(last);
        Moves += run.Moves;
    }

    // The floor that so many percent of the runs didn't pass.
    int Reached(int percent)
    {
        std::sort(Floors.begin(), Floors.end());
        return Floors.value(int(Floors.size()) * percent / 100);
    }
};

void Print(const char *title, const QMap<QString, int> &counts, qsizetype most = 99)
{
    QList<std::pair<int, QString>> rows;
    int all = 0;
    for (auto count = counts.cbegin(); count != counts.cend(); ++count) {
        rows.append({*count, count.key()});
        all += *count;
    }
    std::sort(rows.rbegin(), rows.rend());
    std::printf("\n%s\n", title);
    for (const auto &[count, name] : rows.mid(0, most))
        std::printf("  %-44s %8d %5.1f %%\n", qPrintable(name), count, 100. * count / all);
}

void Print(const Sum &sum)
{
    std::printf("\nfloor   runs  died there  rooms  level       score  soulstones   (means of those who came there)\n");
    for (auto floor = sum.Left.cbegin(); floor != sum.Left.cend(); ++floor) {
        const double runs = sum.Leaving[floor.key()];
        std::printf("%5d %6.0f %9.0f %% %6.1f %6.1f %11.0f %11.1f\n", floor.key(), runs,
            100 * sum.Deaths[floor.key()] / runs, floor->Rooms / runs, floor->Level / runs, floor->Score / runs,
            floor->Soulstones / runs);
    }
    Print("rooms, by what they hold", sum.Of.Rooms);
    Print("enemies", sum.Of.Enemies);
    Print("finds", sum.Of.Items);
    Print("killed by", sum.Killers, 25);
    Print("fights that nobody won, against", sum.Of.Stalemates);
    std::printf("\nevent scenes: %d\n", sum.Of.Scenes);
}

}

int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    QGuiApplication application(argc, argv);
    QCommandLineParser options;
    options.addHelpOption();
    options.addPositionalArgument("count", "how many runs (1000)");
    options.addOptions({{"job", "whose; without it the first job", "ID", "JB000001"}, {"all", "every job"},
        {"dungeon", "its Order in the table", "number", "0"},
        {"rooms", "a run ends there at the latest", "number", "1000"}, {"seed", "of the first run", "number", "1"},
        {"careless", "played by chance alone"}, {"rich", "with what a player has after many runs"}});
    options.process(application);
    QTemporaryDir data;
    Machine::I().Data = data.path();
    GameContent::Load();
    for (const char *texts : {"import-prepared", "import-lang"}) TermStore::I().Import(ContentStore::Text(texts));
    TermStore::I().SetLanguage("English");

    QStringList jobs{options.value("job")};
    if (options.isSet("all")) {
        jobs.clear();
        for (const ExMasterData *job : Masters::GetAll("job")) jobs.append(job->ID);
    }
    const int count = options.positionalArguments().value(0, "1000").toInt(), first = options.value("seed").toInt();
    RunPlayer careless;
    SensiblePlayer sensible;
    RunPlayer &player = options.isSet("careless") ? careless : sensible;
    std::printf("%-24s %5s %9s %8s %9s %7s\n", "job", "runs", "10 % pass", "half", "90 % stay", "rooms");
    int faults = 0;
    for (const QString &job : std::as_const(jobs)) {
        Sum sum;
        for (int seed = first; seed < first + count; ++seed) {
            RandomRun run(seed, job, player, options.value("dungeon").toInt(),
                options.isSet("rich") ? RandomRun::Rich : RandomRun::New);
            run.Play(options.value("rooms").toInt());
            if (!run.Fault.isEmpty()) std::printf("seed %d: %s\n", seed, qPrintable(run.Fault)), ++faults;
            sum.Add(run);
        }
        std::printf("%-24s %5d %9d %8d %9d %7.1f\n", qPrintable(Masters::GetByID(job)->DispName()), count,
            sum.Reached(10), sum.Reached(50), sum.Reached(90), double(sum.Moves) / count);
        std::fflush(stdout);
        if (jobs.size() == 1) Print(sum);
    }
    return faults > 0;
}

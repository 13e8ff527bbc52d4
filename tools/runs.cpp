// Plays whole runs by itself and prints what a designer wants to know of them:
//
//   build/runs 1000                    a new player's first adventurer, played with some sense
//   build/runs 200 --all               every job, one line each
//   build/runs 1000 --job JB000006 --dungeon 1 --rooms 500 --careless --rich
//   build/runs 100 --job JB000016 --dungeon 1 --best --floors 25
//   build/runs 60 --jail 2             captives of each rarity, combined from so many corpses of the market
//   build/runs 60 --with LB00005       the first job with each lab part (FD: contract) of such an ID
//   build/runs 1000 --spread           every run with the next job, dungeon, profile and player: a search for faults
//   build/runs 100 --career 8          so many players' first eight runs: income, jobs bought and found
//   build/runs 60 --worth LB --floors 25   what rare lab parts (FD: contracts) are worth on that floor
#include "ContentStore.h"
#include "Machine.h"
#include "StoredJailData.h"
#include "TermStore.h"
#include "adventurer/RandomRun.h"
#include "battle/GameContent.h"
#include <QCommandLineParser>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <QtQml/qqmlextensionplugin.h>

// Plays seeded runs without a window and prints statistics about them. main loads the game's
// content, checks the options and then takes one of three ways: PrintCareers, PrintWorth, or the
// usual table, for which it forms Groups, plays the same range of seeds for each and collects the
// finished runs in a Sum. The character is reached through the static RandomRun::Chara(), so runs
// are played one after another and each is evaluated before the next begins.
Q_IMPORT_QML_PLUGIN(GamePlugin)

namespace {

struct Sum {
    RandomRun::Diary Of;               // all counted together
    QMap<int, RandomRun::Floor> Left;  // sums over the runs that left the floor
    QMap<int, int> Leaving, Deaths;    // runs by floor
    QMap<QString, int> Killers;
    QList<int> Floors;
    int Moves = 0, Scenes = 0, Repeats = 0, Stalled = 0;

    void Add(const RandomRun &run)
    {
        const auto add = [](QMap<QString, int> &sum, const QMap<QString, int> &counts) {
            for (auto count = counts.cbegin(); count != counts.cend(); ++count) sum[count.key()] += *count;
        };
        add(Of.Rooms, run.Seen.Rooms);
        add(Of.Enemies, run.Seen.Enemies);
        add(Of.Items, run.Seen.Items);
        add(Of.Stalemates, run.Seen.Stalemates);
        // Counts the run once, however many of its fights ended so; the fights themselves are
        // added up in Of.Stalemates.
        Stalled += !run.Seen.Stalemates.isEmpty();
        for (const int times : run.Seen.Scenes) {
            Scenes += times;
            // The first meeting is no repeat: a scene met three times adds 3 to Scenes and 2 to
            // Repeats.
            Repeats += times - 1;
        }
        // Read from the static character and not from run, so Add must be called while that
        // character is still the one of this run.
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
        // Sorting in place is why this method isn't const. Of 200 runs, 10 percent gives index 20,
        // the 21st lowest floor; an index past the end gives 0.
        std::sort(Floors.begin(), Floors.end());
        return Floors.value(int(Floors.size()) * percent / 100);
    }

    // A run that ended on the floor itself hasn't passed it. Needs at least one added run, as it
    // divides by their number.
    double PercentPast(int floor) const
    {
        const auto past = std::count_if(Floors.cbegin(), Floors.cend(), [floor](int last) { return last > floor; });
        return 100. * double(past) / double(Floors.size());
    }
};

void Print(const char *title, const QMap<QString, int> &counts, qsizetype most = 99)
{
    // The count stands first in the pair, so sorting the pairs backwards puts the largest count on
    // top; equal counts go by name, from Z to A.
    QList<std::pair<int, QString>> rows;
    int all = 0;
    for (auto count = counts.cbegin(); count != counts.cend(); ++count) {
        rows.append({*count, count.key()});
        all += *count;
    }
    std::sort(rows.rbegin(), rows.rend());
    std::printf("\n%s\n", title);
    // The share refers to all counts, including those of rows that the limit cuts off, so the
    // printed shares may add up to less than 100.
    for (const auto &[count, name] : rows.mid(0, most))
        std::printf("  %-44s %8d %5.1f %%\n", qPrintable(name), count, 100. * count / all);
}

void Print(const Sum &sum)
{
    std::printf("\nfloor   runs  died there  rooms  level       score  soulstones   (means of those who came there)\n");
    for (auto floor = sum.Left.cbegin(); floor != sum.Left.cend(); ++floor) {
        // Never 0, since Add raises Leaving for each floor that it enters in Left. Deaths may lack
        // the floor, and then the const map yields 0.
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
    std::printf(
        "  in all %d, in %d runs\n", std::reduce(sum.Of.Stalemates.cbegin(), sum.Of.Stalemates.cend()), sum.Stalled);
    std::printf("\nevent scenes: %d, met before in the same run: %.0f %%\n", sum.Scenes,
        100. * sum.Repeats / std::max(sum.Scenes, 1));
}

// A lab row is itself one state, while other rewards are turned into a contract first, which can
// bring several.
Records<StoredStateData> StatesOf(ExMasterData *reward)
{
    if (reward->MasterType == "lab") return {reward->StateFromThis()};
    return StoredContractData::MakeByFoodMaster(reward)->States;
}

// Runs that are counted together.
struct Group {
    QString Name;
    // Seeds take these in turn, so a group needs at least one job.
    MasterRows Jobs;
    Records<StoredStateData> States = {};  // that they set out with

    static QList<Group> ByRarity(const MasterRows &jobs)
    {
        // The map is ordered by its key, so the groups come out from the lowest rarity to the
        // highest.
        QMap<int, Group> groups;
        for (ExMasterData *job : jobs) groups[job->Rarity()].Jobs.append(job);
        for (auto group = groups.begin(); group != groups.end(); ++group)
            group->Name = QString("rarity %1").arg(group.key());
        return groups.values();
    }
};

// Who sets out where.
struct Start {
    QString Job;
    int Dungeon = 0;
    RandomRun::Profile Profile = RandomRun::New;
    bool Careless = false;

    // Seeds in a row go through every job in every dungeon.
    static Start Spread(int seed)
    {
        const MasterRows jobs = Masters::GetAll("job"), dungeons = Masters::GetAll("dungeon");
        const qsizetype round = seed / jobs.size();
        // With 10 jobs and 3 dungeons, seed 47 is in round 4: job 7, dungeon 1 and profile (47 +
        // 1) % 3 = 0, all counted from 0. The added term shifts the profile each time the dungeons
        // have been gone through. Every fourth seed plays carelessly; 47 doesn't.
        return {jobs[seed % jobs.size()]->ID, int(dungeons[round % dungeons.size()]->Order()),
            RandomRun::Profile((seed + round / dungeons.size()) % 3), seed % 4 == 0};
    }
};

// So many corpses in one. Who combines them chooses the least injured, so that more fit together.
std::shared_ptr<StoredCharaData> Captive(const QString &jobID, int corpses)
{
    // For 3 corpses the market holds 9, and after sorting the three least injured stand in front.
    Records<StoredJailData> market;
    while (market.size() < corpses * corpses) market.append(StoredJailData::CreateNew(Masters::GetByID(jobID), 0));
    std::ranges::sort(market, {}, &StoredJailData::Injury);
    // The first corpse takes in the next ones. One that would lift the injury above the limit is
    // left out, so the captive may consist of fewer corpses than asked for.
    for (const auto &material : market.mid(1, corpses - 1))
        if (market[0]->Injury + material->Injury <= Masters::Values.JailInjuryMax) market[0]->Combine(*material);
    return market[0]->MakeCharaData();
}

// ---- a player's first runs

MasterRows JobsOnSale()
{
    // Cheapest first: PrintCareers looks only at the head of this list when it buys.
    return Masters::SortedBy(Masters::GetByCond("job", [](const ExMasterData *job) { return job->Price() > 0; }),
        [](const ExMasterData *job) { return job->Price(); });
}

// After each run they empty the gift box and buy the cheapest job they lack. They play the job they got last.
void PrintCareers(int players, int length, int seed)
{
    // One entry for each place in the row of runs, filled by all players, so that the medians
    // compare the players at the same point of their careers.
    struct Nth {
        QList<double> Soulstones, Fragments, Kept, Bought;
        QMap<QString, int> Having;  // players
    };
    // Jobs that are neither there from the start nor for sale, so a player has to come by them in
    // some other way.
    const MasterRows rare = Masters::GetByCond(
        "job", [](const ExMasterData *job) { return !job->IsDefault() && !job->Price() && job->UseOther(); });
    QList<Nth> runs(length);
    SensiblePlayer player;
    for (int i = 0; i < players; ++i) {
        // One save for all runs of a player, which carries soulstones and jobs from one run to the
        // next; the next player starts with a fresh one.
        const auto save = std::make_shared<StoredUserData2>();
        MasterRows wanted = JobsOnSale(), unmet = rare;
        QString job = "JB000001";
        for (Nth &nth : runs) {
            // Noted before the run is played, so that the difference taken further down covers
            // this run and the gifts it brought.
            const double soulstones = save->Soulstone.gain;
            RandomRun run(seed++, job, player, 0, RandomRun::New, save);
            const double fragments = UserData::FoD().gain;
            UserData::AddMainMissions();
            while (!run.IsOver() && RandomRun::Chara().CurrentFloor <= 25) run.Play(1);
            // The exchange empties the box before its gifts are credited, so none is counted again
            // after the next run. Gifts of other categories are dropped.
            for (const auto &gift : std::exchange(save->GiftBox, {})) {
                if (gift->category == "Soulstone") UserData::GainSoulstone(gift->content.toDouble());
                if (gift->category == "FoD") UserData::GainFoD(gift->content.toDouble());
            }
            // At most one purchase after each run. If the cheapest job is too dear, so are the
            // others, and the player saves up.
            if (!wanted.isEmpty() && UserData::EnoughSoulstone(wanted.first()->Price())) {
                UserData::UseSoulstone(wanted.first()->Price(), "Job");
                // Taking the job off the list has to follow the payment, which still reads the
                // price from its head.
                job = wanted.takeFirst()->ID;
                UserData::AddNewJob(job);
            }
            for (const ExMasterData *met : std::as_const(rare)) {
                if (!UserData::HasJob(met->ID)) continue;
                ++nth.Having[met->DispName()];
                // removeIf returns 1 only when the job is noticed for the first time, so it is
                // taken up once and later purchases can replace it. Found jobs win over one bought
                // after the same run, and the last found in table order wins over the others.
                if (unmet.removeIf([&](const ExMasterData *row) { return row == met; })) job = met->ID;
            }
            // Adding false still creates the entry, so the line shows 0 instead of leaving the
            // column out.
            nth.Having["met a shop"] += run.Seen.Shops > 0;
            nth.Having["a new job"] += job != "JB000001";
            nth.Soulstones.append(save->Soulstone.gain - soulstones);
            nth.Fragments.append(UserData::FoD().gain - fragments);
            nth.Kept.append(UserData::CurrentSoulstone());
            // What is no longer wanted has been bought: with 12 jobs on sale and 9 still wanted,
            // 3.
            nth.Bought.append(double(JobsOnSale().size() - wanted.size()));
        }
    }
    // Sorts the list it is given, and of an even number takes the upper of the two middle values:
    // of 100 players, the 51st. There must be at least one player.
    const auto median = [](QList<double> &values) {
        std::sort(values.begin(), values.end());
        return values[values.size() / 2];
    };
    std::printf("medians: soulstones and fragments earned, soulstones kept, jobs bought; players in %%\n");
    for (int number = 0; Nth & nth : runs) {
        std::printf("%3d %6.0f %6.0f %6.0f %3.0f  ", ++number, median(nth.Soulstones), median(nth.Fragments),
            median(nth.Kept), median(nth.Bought));
        // Whole percent, rounded down: 3 of 8 players print as 37.
        for (auto having = nth.Having.cbegin(); having != nth.Having.cend(); ++having)
            std::printf("  %s %d", qPrintable(having.key()), 100 * *having / players);
        std::printf("\n");
    }
}

// ---- what lasting rewards are worth deep down

struct Reward {
    const ExMasterData *Row;
    Records<StoredStateData> States;
    double With = 0, Without = 0;  // harm done in the same fights

    static QList<Reward> Rare(const QRegularExpression &ids)
    {
        QList<Reward> rewards;
        // Lab parts must also be allowed to pop; for contracts the rarity alone decides.
        for (ExMasterData *row : Masters::GetAll("lab"))
            if (row->Rarity() >= 3 && row->AllowPop()) rewards.append({row, StatesOf(row)});
        for (ExMasterData *row : Masters::GetAll("food"))
            if (row->Rarity() >= 3) rewards.append({row, StatesOf(row)});
        // The pattern may match anywhere in the ID, so a mere prefix picks a whole family, and an
        // empty pattern keeps them all.
        rewards.removeIf([&](const Reward &reward) { return !reward.Row->ID.contains(ids); });
        return rewards;
    }

    bool Suits(const ExMasterData &job) const
    {
        // A contract suits everybody, and so does a lab part without a job category; other lab
        // parts need a job of their own category.
        return Row->MasterType != "lab" || !Row->JobCategory() || Row->JobCategory() == job.JobCategory();
    }
};

// Adventurers who came to the floor by themselves fight bosses just too strong for them, with and without each reward:
// a tenth more damage and a tenth more health then count alike.
void PrintWorth(const QString &ids, int adventurers, int floor, int seed)
{
    const MasterRows jobs = Masters::GetByCond("job", [](const ExMasterData *job) { return job->UseOther(); });
    QList<Reward> rewards = Reward::Rare(QRegularExpression(ids));
    SensiblePlayer player;
    for (int arrived = 0; arrived < adventurers; ++seed) {
        // The job follows the number of arrivals and not the seed. When a run ends too early, the
        // same job tries again with the next seed, so hard jobs are represented as often as easy
        // ones.
        const ExMasterData &job = *jobs[arrived % jobs.size()];
        RandomRun run(seed, job.ID, player);
        while (!run.IsOver() && RandomRun::Chara().CurrentFloor < floor) run.Play(1);
        if (run.IsOver()) continue;
        ++arrived;
        RandomRun::Chara().BattleLogList.clear();  // every fight begins with a copy of the run
        RandomRun::Chara().CharaLogs.clear();
        int level = RandomRun::Chara().CurrentEnemyLevelBoss();
        const auto harm = [&](const Records<StoredStateData> &states) {
            constexpr int fights = 25;
            double sum = 0;
            // Each adventurer has 25 fight seeds of their own, 75 to 99 for seed 3. They are the
            // same for every set of states, so a difference comes from the reward and not from
            // luck.
            for (int fight = 0; fight < fights; ++fight) sum += run.Spar(seed * fights + fight, level, states);
            return sum / fights;
        };
        double without = harm({});
        // Raises the boss until the adventurer without a reward does harm of 0.5 or less on
        // average, which leaves room for a reward to show. An eighth is added in whole levels: 80,
        // 90, 101.
        for (; without > 0.5; without = harm({})) level += level / 8;
        for (Reward &reward : rewards) {
            if (!reward.Suits(job)) continue;
            reward.With += harm(reward.States);
            // Each reward sums up its own baseline, because it skips the jobs it doesn't suit and
            // must be compared with the same adventurers only.
            reward.Without += without;
        }
    }
    std::printf("so much more harm done before falling\n");
    for (const Reward &reward : std::as_const(rewards)) {
        QStringList states;
        for (const StateRecord &state : reward.States) states << state->ParamKey + " " + QString::number(state->value);
        // Harm of 30 with the reward and 25 without it prints as 20.0 %.
        std::printf("  %s %-40s %6.1f %%\n", qPrintable(reward.Row->ID), qPrintable(states.join(", ")),
            100 * (reward.With / reward.Without - 1));
    }
}

// Names the first option that points to nothing, or returns an empty text when both exist. It asks
// the tables, so the content has to be loaded before.
QString Missing(const QCommandLineParser &options)
{
    const QString job = options.value("job"), dungeon = options.value("dungeon");
    bool isNumber = false;
    const int order = dungeon.toInt(&isNumber);
    if (!Masters::GetAll("job").contains(Masters::GetByID(job))) return "job " + job;
    // Without isNumber, a word would be read as 0 and pass for the dungeon of that number.
    return isNumber && Run::DungeonOfType(order) ? "" : "dungeon " + dungeon;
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
        {"rooms", "a run ends there at the latest", "number", "5000"}, {"seed", "of the first run", "number", "1"},
        {"careless", "played by chance alone"}, {"rich", "with what a player has after many runs"},
        {"best", "with the best that the town can make"},
        {"jail", "captives instead of jobs, each combined from so many corpses", "number", "0"},
        {"with", "a line for each lab part or contract with such an ID, added to the job", "pattern"},
        {"floors", "a run ends when it has passed this one", "number", "100"},
        {"spread", "over all jobs, dungeons, profiles and both players"},
        {"career", "so many runs in a row by each player", "number"},
        {"worth", "of the contracts and lab parts with such an ID, on the last floor", "pattern"}});
    options.process(application);
    // What is stored below Data during the runs goes into a folder that disappears when main
    // returns. The path is set before the content is loaded.
    QTemporaryDir data;
    Machine::I().Data = data.path();
    GameContent::Load();
    for (const char *texts : {"import-prepared", "import-lang"}) TermStore::I().Import(ContentStore::Text(texts));
    TermStore::I().SetLanguage("English");

    if (const QString missing = Missing(options); !missing.isEmpty())
        return std::fprintf(stderr, "There is no %s.\n", qPrintable(missing)), 2;

    const int count = options.positionalArguments().value(0, "1000").toInt(), first = options.value("seed").toInt();
    RunPlayer careless;
    SensiblePlayer sensible;
    const int rooms = options.value("rooms").toInt(), floors = options.value("floors").toInt();
    // Both special reports end the program here and ignore the options for groups. They read count
    // as the number of players or of adventurers who arrive.
    if (options.isSet("career")) return PrintCareers(count, options.value("career").toInt(), first), 0;
    if (options.isSet("worth")) return PrintWorth(options.value("worth"), count, floors, first), 0;
    const bool spread = options.isSet("spread");
    const auto profile = options.isSet("best") ? RandomRun::Best
                       : options.isSet("rich") ? RandomRun::Rich
                                               : RandomRun::New;
    const int corpses = options.value("jail").toInt();
    QList<Group> groups;
    // The first option that applies decides: spread, then jail, then with, then all or a single
    // job. With spread, the group's own jobs aren't used, as Start::Spread chooses them.
    if (spread) groups = {{"all", Masters::GetAll("job")}};
    else if (corpses)
        groups =
            Group::ByRarity(Masters::GetByCond("job", [](const ExMasterData *job) { return job->HasTag("jail"); }));
    else if (options.isSet("with")) {
        for (ExMasterData *reward : Masters::GetAll("lab") + Masters::GetAll("food"))
            if (reward->ID.contains(QRegularExpression(options.value("with"))))
                groups.append({reward->ID, {Masters::GetByID(options.value("job"))}, StatesOf(reward)});
    } else
        for (ExMasterData *job : Masters::GetAll("job"))
            if (options.isSet("all") || job->ID == options.value("job")) groups.append({job->DispName(), {job}});
    std::printf("%-24s %5s %9s %8s %9s %7s %8s %9s\n", "job", "runs", "10 % pass", "half", "90 % stay", "rooms",
        "past 25", "past 100");
    int faults = 0;
    for (const Group &group : std::as_const(groups)) {
        Sum sum;
        for (int seed = first; seed < first + count; ++seed) {
            // Job and settings depend only on the seed and the options, so a single run can be set
            // up again by giving its seed and a count of 1.
            const Start start = spread ? Start::Spread(seed)
                                       : Start{group.Jobs[seed % group.Jobs.size()]->ID,
                                           options.value("dungeon").toInt(), profile, options.isSet("careless")};
            RandomRun run(seed, start.Job, start.Careless ? careless : sensible, start.Dungeon, start.Profile);
            if (corpses) run.SetOutAs(Captive(start.Job, corpses), start.Dungeon);
            run.SetOutWith(group.States);
            while (!run.IsOver() && run.Moves < rooms && RandomRun::Chara().CurrentFloor <= floors) run.Play(1);
            // A fault doesn't stop the series: the run still enters the sums, and the seed is
            // printed so that the run can be repeated.
            if (!run.Fault.isEmpty()) std::printf("seed %d: %s\n", seed, qPrintable(run.Fault)), ++faults;
            sum.Add(run);
        }
        std::printf("%-24s %5d %9d %8d %9d %7.1f %6.1f %% %7.1f %%\n", qPrintable(group.Name), count, sum.Reached(10),
            sum.Reached(50), sum.Reached(90), double(sum.Moves) / count, sum.PercentPast(25), sum.PercentPast(100));
        // Shows each line as soon as its group is done, even when the output goes into a pipe or a
        // file.
        std::fflush(stdout);
        // The detailed tables follow only when there is a single group.
        if (groups.size() == 1) Print(sum);
    }
    // Status 1 tells a calling script that at least one run had a fault; 2 is kept for an unknown
    // job or dungeon.
    return faults > 0;
}

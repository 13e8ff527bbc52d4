/*
 * Starts the built game as a separate process and compares it with a minimal window program. One
 * row takes the whole time to the first picture, the other the processor time to the town. Both
 * programs must lie in the folder of this one, and a failed start or exit throws, so a broken run
 * can't pass as a fast one.
 */
#include "Bench.h"
#include <QCoreApplication>
#include <QProcess>
#include <QTemporaryDir>
#include <algorithm>
#include <stdexcept>
#include <sys/resource.h>
#include <vector>

static void Run(const QString &program, const QStringList &arguments = {})
{
    // Blocks until the program has ended. Failing to start or crashing gives a negative code,
    // which counts as failure too.
    if (QProcess::execute(QCoreApplication::applicationDirPath() + '/' + program, arguments) != 0)
        throw std::runtime_error(program.toStdString() + " did not get where it should");
}

static void Play(const QTemporaryDir &data, const QString &until, const QStringList &more = {})
{
    Run("cindervaults", QStringList{"--headless", "--data", data.path(), "--until", until} + more);
}

// Seconds that the processor worked for programs started here, however long they waited.
static double Worked(const Bench::Work &run)
{
    const auto seconds = [] {
        rusage used{};
        // The system adds a child here once it has ended and been waited for, which execute does.
        // The sum covers all children so far, hence the difference of two readings below.
        getrusage(RUSAGE_CHILDREN, &used);
        return double(used.ru_utime.tv_sec + used.ru_stime.tv_sec)
             + double(used.ru_utime.tv_usec + used.ru_stime.tv_usec) / 1e6;
    };
    const double before = seconds();
    run();
    return seconds() - before;
}

static double ToTheTown()
{
    const QTemporaryDir data;
    const auto arrive = [&] { Play(data, "town", {"--auto-test"}); };
    arrive();  // leaves a profile
    std::vector<double> ours, theirs;
    for (int i = 0; i < 7; ++i) {
        ours.push_back(Worked(arrive));
        theirs.push_back(Worked([] { Run("bare_window"); }));
    }
    // Sorts in place and takes the middle: of seven rounds the fourth, so single slow starts don't
    // matter.
    const auto median = [](std::vector<double> &times) {
        std::sort(times.begin(), times.end());
        return times[times.size() / 2];
    };
    return median(ours) / median(theirs);
}

BENCH_ROW("start to first picture, to a Qt Quick window with one line of text", 2, [] {
    const QTemporaryDir data;
    return Bench::Ratio([&] { Play(data, "picture"); }, [] { Run("bare_window"); }, 11);
});
BENCH_ROW("start to the town with a profile, processor time, to the same window", 7.5, ToTheTown);

#include "Bench.h"
#include <QElapsedTimer>
#include <algorithm>
#include <ctime>
#include <sys/resource.h>
#include <vector>

namespace {

double Worked()
{
    timespec own{};
    clock_gettime(CLOCK_PROCESS_CPUTIME_ID, &own);
    rusage started{};
    getrusage(RUSAGE_CHILDREN, &started);
    const auto seconds = [](timeval time) { return double(time.tv_sec) + double(time.tv_usec) / 1e6; };
    return double(own.tv_sec) + double(own.tv_nsec) / 1e9 + seconds(started.ru_utime) + seconds(started.ru_stime);
}

// The times of both, shortest first. A turn before them has warmed the caches.
struct Turns {
    Turns(double (*time)(const Bench::Work &), const Bench::Work &work, const Bench::Work &yardstick, int rounds,
        const Bench::Work &clearUp)
    {
        work();
        yardstick();
        for (int i = 0; i < rounds; ++i) {
            clearUp();
            ours.push_back(time(work));
            theirs.push_back(time(yardstick));
        }
        std::ranges::sort(ours);
        std::ranges::sort(theirs);
    }
    double RatioAt(int place) const { return ours[place] / theirs[place]; }
    std::vector<double> ours, theirs;
};

}  // namespace

double Bench::ProcessorTime(const Work &work)
{
    const double before = Worked();
    work();
    return Worked() - before;
}

double Bench::WallTime(const Work &work)
{
    QElapsedTimer timer;
    timer.start();
    work();
    return double(timer.nsecsElapsed()) / 1e9;
}

double Bench::Ratio(const Work &work, const Work &yardstick, int rounds, const Work &clearUp)
{
    return Turns(ProcessorTime, work, yardstick, rounds, clearUp).RatioAt(rounds / 2);
}

double Bench::RatioWithWaits(const Work &work, const Work &yardstick, int rounds)
{
    return Turns(WallTime, work, yardstick, rounds, [] {}).RatioAt(0);
}

#include "Bench.h"
#include "Machine.h"
#include <QElapsedTimer>
#include <QGuiApplication>
#include <QTemporaryDir>
#include <QtQml/qqmlextensionplugin.h>
#include <algorithm>
#include <cstring>
#include <vector>

Q_IMPORT_QML_PLUGIN(GamePlugin)

namespace {

struct Measured {
    const char *What;
    double Goal;
    std::function<double()> Measure;
};

std::vector<Measured> &Rows()
{
    static std::vector<Measured> rows;
    return rows;
}

double Median(std::vector<qint64> times)
{
    std::nth_element(times.begin(), times.begin() + times.size() / 2, times.end());
    return double(times[times.size() / 2]);
}

}  // namespace

bool Bench::Row(const char *what, double goal, std::function<double()> measure)
{
    Rows().push_back({what, goal, std::move(measure)});
    return true;
}

double Bench::Ratio(const Work &work, const Work &yardstick, int rounds, const Work &clearUp)
{
    std::vector<qint64> ours, theirs;
    const auto time = [](const Work &run) {
        QElapsedTimer timer;
        timer.start();
        run();
        return timer.nsecsElapsed();
    };
    work();
    yardstick();
    for (int i = 0; i < rounds; ++i) {
        clearUp();
        ours.push_back(time(work));
        theirs.push_back(time(yardstick));
    }
    return Median(ours) / Median(theirs);
}

// Words on the command line choose the rows that hold one of them.
int main(int argc, char **argv)
{
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    QGuiApplication application(argc, argv);
    QTemporaryDir data;
    Machine::I().Data = data.path();

    std::sort(Rows().begin(), Rows().end(),
        [](const Measured &a, const Measured &b) { return std::strcmp(a.What, b.What) < 0; });
    std::printf("%-84s %7s %7s\n", "what, to what", "ratio", "goal");
    for (const auto &[what, goal, measure] : Rows()) {
        const auto isNamed = [&](const char *word) { return std::strstr(what, word); };
        if (argc > 1 && std::none_of(argv + 1, argv + argc, isNamed)) continue;
        const double ratio = measure();
        if (goal == Bench::NoGoal) std::printf("%-84s %7.2f %7s\n", what, ratio, "-");
        else std::printf("%-84s %7.2f %7.2f%s\n", what, ratio, goal, ratio > goal ? "  missed" : "");
        std::fflush(stdout);
    }
}

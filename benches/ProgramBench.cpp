#include "Bench.h"
#include <QCoreApplication>
#include <QFile>
#include <QProcess>
#include <QRegularExpression>
#include <QTemporaryDir>

namespace {

// Runs a program that lies beside this one to its end, and shows it to the watcher now and then.
void Run(const QString &name, const QStringList &arguments = {}, const std::function<void(qint64 id)> &watcher = {})
{
    QProcess program;
    program.setProcessChannelMode(QProcess::ForwardedErrorChannel);
    program.start(QCoreApplication::applicationDirPath() + '/' + name, arguments);
    if (!program.waitForStarted(-1)) qFatal("%s did not start.", qPrintable(name));
    while (!program.waitForFinished(watcher ? 10 : -1)) watcher(program.processId());
    if (program.exitStatus() != QProcess::NormalExit || program.exitCode() != 0)
        qFatal("%s did not get where it should.", qPrintable(name));
}

QStringList Until(const QString &goal, const QTemporaryDir &data)
{
    return {"--headless", "--data", data.path(), "--until", goal};
}

void OpenBareWindow() { Run("bare_window"); }

double ToFirstPicture()
{
    const QTemporaryDir data;
    return Bench::RatioWithWaits([&] { Run("cindervaults", Until("picture", data)); }, OpenBareWindow, 11);
}

// The turn that isn't measured leaves a profile.
double ToTheTown()
{
    const QTemporaryDir data;
    return Bench::Ratio([&] { Run("cindervaults", Until("town", data) << "--auto-test"); }, OpenBareWindow, 7);
}

// The most kilobytes that the game holds while a new profile plays so many runs.
double MemoryOf(int runs)
{
    const QTemporaryDir data;
    double most = 0;
    const auto read = [&](qint64 id) {
        static const QRegularExpression peak(R"(VmHWM:\s*(\d+))");
        QFile status(QString("/proc/%1/status").arg(id));
        if (status.open(QFile::ReadOnly)) most = std::max(most, peak.match(status.readAll()).captured(1).toDouble());
    };
    Run("cindervaults",
        Until(QString("town:%1").arg(runs + 1), data) << "--auto-test"
                                                      << "--seed"
                                                      << "1",
        read);
    return most;
}

double LongEvening() { return MemoryOf(50) / MemoryOf(5); }

}  // namespace

BENCH_ROW("start to first picture, to a Qt Quick window with one line of text", 1.6, ToFirstPicture)
BENCH_ROW("start to the town with a profile, processor time, to the same window", 7.5, ToTheTown)
BENCH_ROW("memory: the most in fifty automatic runs, to the most in five", 1.2, LongEvening, Bench::Long)

#include "Bench.h"
#include "Machine.h"
#include <QGuiApplication>
#include <QProcess>
#include <QTemporaryDir>
#include <QtQml/qqmlextensionplugin.h>
#include <algorithm>
#include <map>
#include <optional>

Q_IMPORT_QML_PLUGIN(GamePlugin)

namespace {

constexpr int Tries = 4;
constexpr auto OneTry = "--try";  // with the whole name of a row: measures it in this process, as a profiler needs it

struct Measured {
    double Goal;
    std::function<double()> Measure;
    Bench::Length Length;

    bool IsMissedBy(double ratio) const { return Goal != Bench::NoGoal && ratio > Goal; }
};

std::map<QString, Measured> &Rows()
{
    static std::map<QString, Measured> rows;
    return rows;
}

int MeasureHere(int argc, char **argv)
{
    const auto row = Rows().find(argv[2]);
    if (row == Rows().end()) qFatal("There is no row \"%s\".", argv[2]);
    const QTemporaryDir data, sockets;
    qputenv("QT_QPA_PLATFORM", "offscreen");
    qputenv("QT_QUICK_BACKEND", "software");
    qputenv("XDG_RUNTIME_DIR", sockets.path().toLocal8Bit());  // Qt wants one, and only a desktop brings it along
    const QGuiApplication application(argc, argv);
    Machine::I().Data = data.path();
    std::printf("%f\n", row->second.Measure());
    return 0;
}

// None when a try fails.
std::optional<double> BestTry(const QString &what, const Measured &row)
{
    double best = qInf();
    for (int left = row.Length == Bench::Long ? 1 : Tries; left > 0; --left) {
        QProcess attempt;
        attempt.setProcessChannelMode(QProcess::ForwardedErrorChannel);
        attempt.start(QCoreApplication::applicationFilePath(), {OneTry, what});
        attempt.waitForFinished(-1);
        bool isNumber = false;
        best = std::min(best, attempt.readAll().trimmed().toDouble(&isNumber));
        if (!isNumber || attempt.exitStatus() != QProcess::NormalExit) return std::nullopt;
        if (!row.IsMissedBy(best)) break;
    }
    return best;
}

void Print(const QString &what, const QString &ratio, const QString &goal, const char *remark = "")
{
    std::printf("%-88s %7s %7s%s\n", qPrintable(what), qPrintable(ratio), qPrintable(goal), remark);
    std::fflush(stdout);
}

}  // namespace

bool Bench::Row(const char *what, double goal, std::function<double()> measure, Length length)
{
    return Rows().try_emplace(what, Measured{goal, std::move(measure), length}).second;
}

// Words on the command line choose the rows that hold one of them.
int main(int argc, char **argv)
{
    if (argc == 3 && qstrcmp(argv[1], OneTry) == 0) return MeasureHere(argc, argv);
    const QCoreApplication application(argc, argv);
    const QStringList words = QCoreApplication::arguments().mid(1);
    const auto figure = [](double number) { return QString::number(number, 'f', 2); };

    int status = 0;
    Print("what, to what", "ratio", "goal");
    for (const auto &entry : Rows()) {
        const QString &what = entry.first;
        const Measured &row = entry.second;
        const bool isChosen = std::ranges::any_of(words, [&](const QString &word) { return what.contains(word); });
        if (!isChosen && !words.isEmpty()) continue;
        const QString goal = row.Goal == Bench::NoGoal ? QString("-") : figure(row.Goal);
        if (!isChosen && row.Length == Bench::Long) {
            Print(what, "-", goal, "  takes long: only when a word chooses it");
        } else if (const auto ratio = BestTry(what, row)) {
            Print(what, figure(*ratio), goal, row.IsMissedBy(*ratio) ? "  missed" : "");
        } else {
            Print(what, "-", goal, "  failed");
            status = 1;
        }
    }
    return status;
}

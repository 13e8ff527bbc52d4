#include "Bench.h"
#include <QCoreApplication>
#include <QProcess>
#include <QTemporaryDir>
#include <stdexcept>

static void Run(const QString &program, const QStringList &arguments = {})
{
    if (QProcess::execute(QCoreApplication::applicationDirPath() + '/' + program, arguments) != 0)
        throw std::runtime_error(program.toStdString() + " did not come to its first picture");
}

BENCH_ROW("start to first picture, to a Qt Quick window with one line of text", 2, [] {
    QTemporaryDir data;
    return Bench::Ratio([&] { Run("mournwell", {"--headless", "--data", data.path(), "--until", "picture"}); },
                        [] { Run("bare_window"); }, 11);
});

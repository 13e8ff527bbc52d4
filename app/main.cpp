#include "Machine.h"
#include "OperatorTools.h"
#include "Program.h"
#include "ServiceThread.h"
#include "Stage.h"
#include <QGuiApplication>
#include <QtQml/qqmlextensionplugin.h>
#include <cstdio>
#include <unistd.h>

Q_IMPORT_QML_PLUGIN(GamePlugin)

static QByteArray Usage() { return ProgramOptions::Usage + OperatorTools::Usage().toUtf8(); }

// Where no window can be opened Qt says why, then advises to reinstall the program and crashes.
static void ReplaceThatAdvice()
{
    static QtMessageHandler usual;
    usual = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &where, const QString &line) {
        if (type != QtFatalMsg || !line.contains("platform plugin")) return usual(type, where, line);
        std::fputs("No window can be opened here. Start the game on a desktop, without sudo.\n", stderr);
        _exit(1);
    });
}

int main(int argc, char **argv)
{
    Machine::KeepFilesPrivate();  // saves hold passwords
    try {
        QStringList arguments;
        for (int i = 1; i < argc; ++i) arguments << QString::fromLocal8Bit(argv[i]);
        const ProgramOptions options = ProgramOptions::Parse(arguments);
        if (options.Help) {
            std::fputs(Usage().constData(), stdout);
            return 0;
        }
        if (options.Headless || !options.Tool.isEmpty()) {
            qputenv("QT_QPA_PLATFORM", "offscreen");
            qputenv("QT_QUICK_BACKEND", "software");
        } else if (qEnvironmentVariableIsEmpty("QT_QPA_PLATFORM")) {  // else Qt's list of them is what helps
            ReplaceThatAdvice();
        }
        QGuiApplication application(argc, argv);
        qInstallMessageHandler(nullptr);
        QGuiApplication::setApplicationName("cindervaults");
        const int status = options.Tool.isEmpty() ? Program::Run(options) : OperatorTools::Run(options);
        if (!ServiceThread::EndAll(1000)) {  // all is saved by now, and no destructor may run beside what hangs
            std::fflush(nullptr);
            _exit(status);
        }
        return status;
    } catch (const Stage::NoGraphics &) {
        qputenv("QT_QUICK_BACKEND", "software");  // slower, and asks nothing of the machine
        return Machine::StartAgain(argv);
    } catch (const std::invalid_argument &problem) {
        std::fprintf(stderr, "%s\n%s", problem.what(), Usage().constData());
        return 2;
    }
}

#include "EndWatch.h"
#include "Behaviour.h"
#include "Machine.h"
#include "Preferences.h"
#include <QCoreApplication>
#include <QThread>
#include <csignal>
#include <fcntl.h>
#include <mutex>
#include <unistd.h>

static int pipeEnds[2] = {-1, -1};

// A signal may strike anywhere; only writing a byte is safe there. One is enough, a full pipe refuses the others.
static void Pass(int)
{
    const int before = errno;
    [[maybe_unused]] const ssize_t written = write(pipeEnds[1], "", 1);
    errno = before;
}

static int OpenPipe()
{
    if (pipeEnds[0] < 0 && pipe2(pipeEnds, O_CLOEXEC | O_NONBLOCK) != 0) qWarning("Signals will end the game at once.");
    return pipeEnds[0];
}

[[noreturn]] static void SaveAndEnd()
{
    static std::mutex first;
    first.lock();  // for good: a second thread waits here for the end
    Behaviour::TellQuit();
    Preferences::Flush();
    _exit(1);
}

// Qt ends the program on the spot when the display is gone. It only says so before, on the thread that noticed.
static void SaveWithoutDisplay()
{
    if (QThread::currentThread() != qApp->thread()) {
        QMetaObject::invokeMethod(qApp, SaveAndEnd, Qt::QueuedConnection);
        QThread::sleep(3);  // beyond it the main thread is waiting for this one, which draws
    }
    SaveAndEnd();
}

static void WatchDisplay()
{
    static QtMessageHandler usual;
    usual = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &where, const QString &message) {
        usual(type, where, message);
        if (message.startsWith("The X11 connection broke") || message.startsWith("The Wayland connection"))
            SaveWithoutDisplay();
    });
}

EndWatch::EndWatch() : signalled(OpenPipe(), QSocketNotifier::Read)
{
    QObject::connect(&signalled, &QSocketNotifier::activated, &signalled, [this] {
        signalled.setEnabled(false);
        Machine::I().Quit(0);
    });
    for (const int signal : {SIGTERM, SIGINT, SIGHUP}) {
        struct sigaction before {
        }, pass{};
        pass.sa_handler = Pass;
        pass.sa_flags = SA_RESTART;
        sigaction(signal, nullptr, &before);
        if (before.sa_handler == SIG_IGN || pipeEnds[1] < 0) continue;  // as nohup wants it
        sigaction(signal, &pass, nullptr);
        taken << signal;
    }
    static std::once_flag once;
    std::call_once(once, WatchDisplay);
}

EndWatch::~EndWatch()
{
    for (const int signal : taken) std::signal(signal, SIG_DFL);
    char rest[8];
    while (read(pipeEnds[0], rest, sizeof rest) > 0) {}
}

#include "Machine.h"
#include <QClipboard>
#include <QCoreApplication>
#include <QDateTime>
#include <QDesktopServices>
#include <QGuiApplication>
#include <QLocale>
#include <QNetworkInterface>
#include <QStandardPaths>
#include <QUrl>
#include <ctime>
#include <sys/stat.h>
#include <unistd.h>
#ifdef __GLIBC__
#include <malloc.h>
#endif

static bool AnyNetwork()
{
    for (const QNetworkInterface &network : QNetworkInterface::allInterfaces())
        if (network.flags().testFlag(QNetworkInterface::IsUp)) return true;
    return false;
}

static mode_t usualMask = 022;  // of the player's other programs

void Machine::KeepFilesPrivate() { usualMask = umask(077); }

int Machine::StartAgain(char **arguments)
{
    umask(usualMask);
    execv("/proc/self/exe", arguments);
    std::perror("The game can't start again");
    return 1;
}

static constexpr std::pair<const char *, const char *> advice[] = {
    // Qt's script compiler leaves garbage where the collector looks, and the game crashes. Without it, it is as fast.
    {"QV4_FORCE_INTERPRETER", "1"},
    // Lists slow down as after a flick. Qt 6.8 stops them ten times as fast after the wheel: quick turns didn't add up.
    {"QT_QUICK_FLICKABLE_WHEEL_DECELERATION", "1500"},
};

void Machine::AdviseQt()
{
    for (const auto &[name, value] : advice)
        if (qEnvironmentVariableIsEmpty(name)) qputenv(name, value);
}

static void WithdrawAdvice()
{
    for (const auto &[name, value] : advice)
        if (qgetenv(name) == value) qunsetenv(name);
}

static bool OpenAddress(const QString &address)
{
    Machine &machine = Machine::I();
    const QUrl url(address, QUrl::StrictMode);
    if (!url.isValid() || (url.scheme() != "http" && url.scheme() != "https")) {
        qWarning("A link that is no web address was not opened.");
        return false;
    }
    machine.OpenedLinks.append(address);
    if (machine.Headless) return true;
    // A browser that starts now goes on with what it finds here.
    const mode_t own = umask(usualMask);
    WithdrawAdvice();
    const bool opened = QDesktopServices::openUrl(url);
    Machine::AdviseQt();
    umask(own);
    return opened;
}

static double SecondsSinceBoot()
{
    timespec now;
#ifdef CLOCK_BOOTTIME
    clock_gettime(CLOCK_BOOTTIME, &now);  // on Linux the usual one stands still during a sleep
#else
    clock_gettime(CLOCK_MONOTONIC, &now);
#endif
    return double(now.tv_sec) + double(now.tv_nsec) / 1e9;
}

static Machine RealMachine()
{
    Machine machine;
    machine.UtcNow = [] { return QDateTime::currentMSecsSinceEpoch() / 1000.0; };
    machine.Uptime = SecondsSinceBoot;
    machine.UtcOffset = [] { return QDateTime::currentDateTime().offsetFromUtc(); };
    machine.Language = [] { return QLocale::languageToString(QLocale::system().language()); };
    machine.Reachable = AnyNetwork;
    machine.Battery = [] { return 1.0; };
    machine.SetClipboard = [](const QString &text) { QGuiApplication::clipboard()->setText(text); };
    machine.Clipboard = [] { return QGuiApplication::clipboard()->text(); };
    machine.OpenLink = OpenAddress;
    machine.Quit = [](int status) { QCoreApplication::exit(status); };
    machine.Data = QStandardPaths::writableLocation(QStandardPaths::AppDataLocation);
    machine.Content = QCoreApplication::applicationDirPath() + "/content";
    return machine;
}

// Memory that was used once stays with the program: fetching it anew for every save costs more than the save.
static void KeepMemory()
{
#ifdef __GLIBC__
    mallopt(M_MMAP_THRESHOLD, 32 << 20);
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    mallopt(M_ARENA_MAX, 1);  // or every thread that has ever read a picture would keep room for the largest ones
#endif
}

static Machine *machine = nullptr;

Machine &Machine::I()
{
    if (!machine) {
        KeepMemory();
        machine = new Machine(RealMachine());
    }
    return *machine;
}

void Machine::Reset() { I() = RealMachine(); }

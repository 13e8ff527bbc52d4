#include "SingleSessionService.h"
#include "Machine.h"
#include "Preferences.h"
#include "S.h"
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

void SingleSessionService::SetProcess()
{
    CurrentProcess = S::GenerateKey();
    Preferences::Set(PPKey, CurrentProcess);
}

static bool IsAt(const QByteArray &path, int folder)
{
    struct stat locked {
    }, found{};
    return folder >= 0 && fstat(folder, &locked) == 0 && stat(path.constData(), &found) == 0
        && locked.st_ino == found.st_ino && locked.st_dev == found.st_dev;
}

// The folder itself is locked, which needs neither a file nor the right to write. Where the system can't lock,
// everybody may play.
bool SingleSessionService::IsDuplicated()
{
    const QByteArray path = QFile::encodeName(Machine::I().Data.absolutePath());
    if (IsAt(path, folder)) return false;
    Leave();
    folder = open(path.constData(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const bool isTaken = folder >= 0 && flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    if (isTaken) Leave();
    return isTaken;
}

void SingleSessionService::Leave()
{
    if (folder >= 0) close(folder);
    folder = -1;
}

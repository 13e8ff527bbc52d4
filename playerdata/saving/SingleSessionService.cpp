#include "SingleSessionService.h"
#include "AsyncManager.h"
#include "DeployManager.h"
#include "L.h"
#include "Machine.h"
#include "Preferences.h"
#include "S.h"
#include "SaveFiles.h"
#include "UDL.h"
#include "UserData.h"
#include <fcntl.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

void SingleSessionService::SetProcess()
{
    previousProcess = Preferences::Text(PPKey);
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

static QByteArray DataPath() { return QFile::encodeName(Machine::I().Data.absolutePath()); }

// What this copy has written bears its name, also on a drive that was away for a while; before its first save, the name
// that it has found there. One pulled out soon after a save may hold only the older preferences.
bool SingleSessionService::IsCovered() const
{
    if (!hasBegun || IsAt(DataPath(), folder)) return false;
    try {
        for (const char *names : {"preferences", "preferences.last"}) {
            if (!SaveFiles::Exists(names)) continue;
            const QString name = QString::fromUtf8(SaveFiles::Read(names, PPKey));
            return name != CurrentProcess && (name.isEmpty() || name != previousProcess);
        }
    } catch (const StoreError &) {
        return true;
    }
    return SaveFiles::Exists(UserData::SAVE_FILE);
}

// Neither save may replace the other: this one becomes a backup of what is there now, goes on where it began, and ends.
void SingleSessionService::StayBeneath()
{
    const QString place = Machine::I().Data.absolutePath();
    SingleSessionService there;
    if (auto *loader = UDL::Instance(); loader && UserData::ThisData() && !UDL::IsChoosing() && !there.IsDuplicated())
        loader->DoLocalBackupRotation(SaveCopy(UserData::ThisData()));
    Machine::I().Data = QDir("/proc/self/fd/" + QString::number(folder));
    AsyncManager::AddAction([place] { DeployManager::CloseForNotPlayable(L::S("DC-Err-DriveMounted", place)); });
}

// The folder itself is locked, which needs neither a file nor the right to write. Where the system can't lock,
// everybody may play. One that was deleted is made again, or what is written there next would seem another game's.
bool SingleSessionService::IsDuplicated()
{
    if (IsCovered()) StayBeneath();
    const QByteArray path = DataPath();
    if (IsAt(path, folder)) return false;
    Leave();
    Machine::I().Data.mkpath(".");
    folder = open(path.constData(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const bool isTaken = folder >= 0 && flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    if (isTaken) Leave();
    else hasBegun = true;
    return isTaken;
}

void SingleSessionService::Leave()
{
    if (folder >= 0) close(folder);
    folder = -1;
}

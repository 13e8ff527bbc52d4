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

static constexpr auto Newest = "preferences", Older = "preferences.last";

void SingleSessionService::SetProcess()
{
    previousProcess = Preferences::Text(PPKey);
    CurrentProcess = S::GenerateKey();
    Preferences::Set(PPKey, CurrentProcess);
}

bool SingleSessionService::MayWrite()
{
    if (MeetsAnother()) return false;
    Preferences::Set(PPKey, CurrentProcess);  // it may have been deleted with all others
    return true;
}

static QByteArray DataPath() { return QFile::encodeName(Machine::I().Data.absolutePath()); }

bool SingleSessionService::IsInPlace() const
{
    struct stat locked {
    }, found{};
    return folder >= 0 && fstat(folder, &locked) == 0 && stat(DataPath().constData(), &found) == 0
        && locked.st_ino == found.st_ino && locked.st_dev == found.st_dev;
}

QString SingleSessionService::NameIn(const char *file) const
{
    return QString::fromUtf8(StoreFile::Glance(Machine::I().Data.filePath(file), PPKey));
}

// What this copy has written bears its name; before that, the name that it has found there. A file that is missing has
// met a full disk. A disk that fails for a moment proves nothing, but what only others may read is theirs.
bool SingleSessionService::IsReplaced()
{
    if (!SaveFiles::Exists(Newest)) return false;
    try {
        const QString name = NameIn(Newest);
        hasWritten |= name == CurrentProcess;
        return name != (hasWritten ? CurrentProcess : previousProcess);
    } catch (const StoreError &) {
        return !QFileInfo(Machine::I().Data.filePath(Newest)).isReadable();
    }
}

// The same for a drive that was away for a while. One pulled out soon after a save may hold only the older preferences.
bool SingleSessionService::IsCovered() const
{
    try {
        for (const char *file : {Newest, Older}) {
            if (!SaveFiles::Exists(file)) continue;
            const QString name = NameIn(file);
            return name != CurrentProcess && (name.isEmpty() || name != previousProcess);
        }
    } catch (const StoreError &) {
        return true;
    }
    return SaveFiles::Exists(UserData::SAVE_FILE);
}

// Neither save may replace the other: this one becomes a backup of what is there now, and ends. Until then it goes on
// beneath the drive that covers it; where it was replaced, nothing is written any more.
void SingleSessionService::GiveWay()
{
    const QString place = Machine::I().Data.absolutePath();
    const bool isCovered = !IsInPlace();
    SingleSessionService there;
    if (auto *loader = UDL::Instance();
        loader && UserData::ThisData() && !UDL::IsChoosing() && !(isCovered && there.IsDuplicated()))
        loader->DoLocalBackupRotation(SaveCopy(UserData::ThisData()));
    if (isCovered) Machine::I().Data = QDir("/proc/self/fd/" + QString::number(folder));
    const char *what = isCovered ? "DC-Err-DriveMounted" : "DC-Err-SaveReplaced";
    AsyncManager::AddAction([=] { DeployManager::CloseForNotPlayable(L::S(what, place)); });
}

// The folder itself is locked, which needs neither a file nor the right to write. Where the system can't lock,
// everybody may play. One that was deleted is made again, or what is written there next would seem another game's.
bool SingleSessionService::IsDuplicated()
{
    if (MeetsAnother()) {
        if (!std::exchange(hasGivenWay, true)) GiveWay();
        if (MeetsAnother()) return true;  // nothing lies beneath
    }
    if (IsInPlace()) return false;
    Leave();
    Machine::I().Data.mkpath(".");
    folder = open(DataPath().constData(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    const bool isTaken = folder >= 0 && flock(folder, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
    if (isTaken) Leave();
    else hasBegun = true;
    return isTaken;
}

void SingleSessionService::Leave()
{
    if (folder >= 0) close(folder);
    folder = -1;
    hasWritten = false;
}

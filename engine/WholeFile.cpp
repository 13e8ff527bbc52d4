#include "WholeFile.h"
#include <QSaveFile>
#include <algorithm>
#include <unistd.h>

// A full disk beneath the folder's own may refuse only now what it has taken. Some folders offer no sync.
static bool IsKept(int file) { return fdatasync(file) == 0 || errno == EINVAL || errno == ENOTSUP; }

QString WholeFile::Write(const QString &path, const QByteArrayList &parts, QFileDevice::Permissions permissions)
{
    QSaveFile file(path);
    if (!file.open(QSaveFile::WriteOnly)) return path + ": " + file.errorString();
    if (permissions) file.setPermissions(permissions);  // foreign disks have none
    const auto write = [&](const QByteArray &part) { return file.write(part) == part.size(); };
    const bool isWhole = std::all_of(parts.begin(), parts.end(), write) && file.flush() && IsKept(file.handle());
    if (!isWhole) return path + ": " + qt_error_string();  // commit hears of none of these, nor the file of a cut one
    return file.commit() ? "" : path + ": " + file.errorString();
}

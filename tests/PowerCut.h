#pragma once
#include <QDir>
#include <QFile>
#include <QHash>
#include <QMutex>
#include <sys/syscall.h>
#include <unistd.h>

// What the files of a folder hold after a power cut: their contents when the disk was last waited for. Include it in
// one file of a program, for it stands in for the system's own calls.
class PowerCut {
public:
    static void Note(int file)
    {
        const QString path = QFile::symLinkTarget("/proc/self/fd/" + QString::number(file));
        QFile now(path);
        const QMutexLocker locked(&mutex);
        if (now.open(QFile::ReadOnly)) kept[path] = now.readAll();
    }

    explicit PowerCut(const QDir &folder) : folder(folder)  // now
    {
        const QMutexLocker locked(&mutex);
        left = kept;
    }
    void Leave(const QString &file) const  // when the program has gone
    {
        const QString path = folder.filePath(file);
        QFile::remove(path);
        QFile remains(path);
        if (left.contains(path) && remains.open(QFile::WriteOnly)) remains.write(left[path]);
    }

private:
    static inline QMutex mutex;
    static inline QHash<QString, QByteArray> kept;
    QDir folder;
    QHash<QString, QByteArray> left;
};

extern "C" int fsync(int file)
{
    PowerCut::Note(file);
    return int(syscall(SYS_fsync, file));
}

extern "C" int fdatasync(int file)
{
    PowerCut::Note(file);
    return int(syscall(SYS_fdatasync, file));
}

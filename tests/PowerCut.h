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
    explicit PowerCut(const QDir &folder) : folder(folder) { Watch(this); }
    ~PowerCut() { Watch(nullptr); }
    PowerCut(const PowerCut &) = delete;

    void Happen() { Watch(nullptr); }
    void Leave(const QString &file) const  // as the cut did, once the program has gone
    {
        const QString path = folder.filePath(file);
        QFile::remove(path);
        QFile remains(path);
        if (kept.contains(path) && remains.open(QFile::WriteOnly)) remains.write(kept[path]);
    }

    static void Note(int file)
    {
        const QMutexLocker locked(&mutex);
        QFile synced(QFile::symLinkTarget("/proc/self/fd/" + QString::number(file)));
        if (watching && synced.open(QFile::ReadOnly)) watching->kept[synced.fileName()] = synced.readAll();
    }

private:
    static void Watch(PowerCut *cut)
    {
        const QMutexLocker locked(&mutex);
        watching = cut;
    }
    static inline QMutex mutex;
    static inline PowerCut *watching = nullptr;
    QDir folder;
    QHash<QString, QByteArray> kept;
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

#include "Workshop.h"
#include "PackError.h"
#include <QCoreApplication>
#include <QCryptographicHash>
#include <QDirIterator>
#include <QFile>
#include <QHash>
#include <atomic>
#include <mutex>
#include <thread>

static QHash<QString, QByteArray> ReadMade(const QString &madeFile)
{
    QHash<QString, QByteArray> made;
    QFile file(madeFile);
    if (!file.open(QIODevice::ReadOnly)) return made;
    for (const QByteArray &line : file.readAll().split('\n'))
        if (const int space = line.indexOf(' '); space > 0) made[QString::fromUtf8(line.mid(space + 1))] = line.left(space);
    return made;
}

// What this program itself looks like: a change of style makes everything anew.
static QByteArray OwnFingerprint()
{
    QFile program(QCoreApplication::applicationFilePath());
    if (!program.open(QIODevice::ReadOnly)) return {};
    return QCryptographicHash::hash(program.readAll(), QCryptographicHash::Sha1);
}

void Deliver(const std::vector<Order> &orders, const QString &folder, const QString &madeFile)
{
    const QHash<QString, QByteArray> before = ReadMade(madeFile);
    const QByteArray own = OwnFingerprint();
    QHash<QString, QByteArray> made;
    std::vector<const Order *> open;
    for (const Order &order : orders) {
        if (made.contains(order.File)) throw PackError("Two sources deliver " + order.File);
        made[order.File] = QCryptographicHash::hash(own + order.Recipe, QCryptographicHash::Sha1).toHex();
        if (before.value(order.File) != made[order.File] || !QFile::exists(folder + '/' + order.File)) open.push_back(&order);
    }
    for (QDirIterator files(folder, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        const QString file = files.next();
        if (!made.contains(file.mid(folder.size() + 1))) QFile::remove(file);
    }

    std::atomic<size_t> next = 0;
    std::mutex lock;
    QString fault;
    const auto work = [&] {
        for (size_t i; (i = next++) < open.size();) {
            const QString path = folder + '/' + open[i]->File;
            QDir().mkpath(QFileInfo(path).path());
            try {
                open[i]->Make(path);
            } catch (const std::exception &error) {
                const std::lock_guard guard(lock);
                fault = error.what();
            }
        }
    };
    std::vector<std::thread> hands;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) hands.emplace_back(work);
    for (std::thread &hand : hands) hand.join();
    if (!fault.isEmpty()) throw PackError(fault);

    QFile file(madeFile);
    if (!file.open(QIODevice::WriteOnly)) throw PackError(madeFile + ": " + file.errorString());
    for (auto entry = made.constBegin(); entry != made.constEnd(); ++entry)
        file.write(entry.value() + ' ' + entry.key().toUtf8() + '\n');
}

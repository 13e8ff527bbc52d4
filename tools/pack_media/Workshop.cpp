/*
 * Brings a folder in line with a list of orders while making as little as possible. Deliver hashes
 * each order and compares the sums with those that ReadMade finds from the last run. What differs
 * or is absent goes to a pool of threads, which call Fetch to copy it from the store or make it.
 * The list of sums is emptied before this work and written again only when all threads have
 * succeeded; DropUnused then clears old copies from the store.
 */
#include "Workshop.h"
#include "PackError.h"
#include "WholeFile.h"
#include <QCryptographicHash>
#include <QDateTime>
#include <QDir>
#include <QDirIterator>
#include <QFile>
#include <QHash>
#include <atomic>
#include <mutex>
#include <thread>

// Each line is a sum, a space and a file name. Cutting at the first space keeps names with spaces
// whole, and a list that can't be opened counts as empty, so everything ordered is fetched again.
static QHash<QString, QByteArray> ReadMade(const QString &madeFile)
{
    QHash<QString, QByteArray> made;
    QFile file(madeFile);
    if (!file.open(QIODevice::ReadOnly)) return made;
    for (const QByteArray &line : file.readAll().split('\n'))
        if (const int space = line.indexOf(' '); space > 0)
            made[QString::fromUtf8(line.mid(space + 1))] = line.left(space);
    return made;
}

// Takes finished work out of the store, or makes it and leaves a copy there if it can.
static void Fetch(const Order &order, const QString &path, const QString &stored)
{
    QFile finished(stored);
    QByteArray work;
    if (finished.open(QIODevice::ReadOnly)) work = finished.readAll();
    if (work.isEmpty() || finished.error() != QFile::NoError) {
        work = order.Make();
        if (work.isEmpty()) throw PackError(path + ": can't be made");
        WholeFile::Write(stored, {work});
    } else finished.setFileTime(QDateTime::currentDateTime(), QFile::FileModificationTime);
    QDir().mkpath(QFileInfo(path).path());
    QFile::remove(path);  // one that "sudo ./play" has made can't be written
    const QString fault = WholeFile::Write(path, {work});
    if (!fault.isEmpty()) throw PackError(fault);
}

static void DropUnused(const QString &store)
{
    const QDateTime limit = QDateTime::currentDateTime().addDays(-30);
    for (const QFileInfo &file : QDir(store).entryInfoList(QDir::Files))
        if (file.lastModified() < limit) QFile::remove(file.filePath());
}

void Workshop::Deliver(const std::vector<Order> &orders) const
{
    const QHash<QString, QByteArray> before = ReadMade(MadeFile);
    QDir().mkpath(Store);
    QHash<QString, QByteArray> made;
    std::vector<const Order *> open;
    for (const Order &order : orders) {
        if (made.contains(order.File)) throw PackError("Two sources deliver " + order.File);
        // The sum also names the copy in the store, so two files with the same recipe share one
        // copy.
        made[order.File] = QCryptographicHash::hash(Style + order.Recipe, QCryptographicHash::Sha1).toHex();
        if (before.value(order.File) != made[order.File] || !QFile::exists(Folder + '/' + order.File))
            open.push_back(&order);
    }
    for (QDirIterator files(Folder, QDir::Files, QDirIterator::Subdirectories); files.hasNext();) {
        const QString file = files.next();
        // With the folder /out, /out/a/b.png is looked up as a/b.png; this holds only while Folder
        // has no slash at its end.
        if (!made.contains(file.mid(Folder.size() + 1))) QFile::remove(file);
    }

    // Empty until all is made: a build that ends on its way leaves other files than the list told. It keeps its owner.
    QFile list(MadeFile);
    if (list.exists() && !list.resize(0)) throw PackError(MadeFile + ": " + list.errorString());
    std::atomic<size_t> next = 0;
    std::mutex lock;
    QString fault;
    const auto work = [&] {
        for (size_t i; (i = next++) < open.size();) {
            const QString file = open[i]->File;
            try {
                Fetch(*open[i], Folder + '/' + file, Store + '/' + QString::fromLatin1(made.value(file)));
            } catch (const std::exception &error) {
                const std::lock_guard guard(lock);
                fault = error.what();
                // The other threads finish the order in hand and then find none left.
                next = open.size();
            }
        }
    };
    std::vector<std::thread> hands;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); ++i) hands.emplace_back(work);
    for (std::thread &hand : hands) hand.join();
    if (!fault.isEmpty()) throw PackError(fault);

    DropUnused(Store);
    if (!list.open(QIODevice::WriteOnly)) throw PackError(MadeFile + ": " + list.errorString());
    for (auto entry = made.constBegin(); entry != made.constEnd(); ++entry)
        list.write(entry.value() + ' ' + entry.key().toUtf8() + '\n');
}

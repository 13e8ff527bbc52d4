#include "ServiceThread.h"
#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QTimer>
#include <algorithm>

static QList<ServiceThread *> &Living()
{
    static QList<ServiceThread *> living;
    return living;
}

ServiceThread::ServiceThread(const Work &atStart, const Work &atEnd)
{
    Living().append(this);
    if (atStart) QObject::connect(&thread, &QThread::started, atStart);
    if (atEnd) QObject::connect(&thread, &QThread::finished, atEnd);
}

ServiceThread::~ServiceThread()
{
    if (QCoreApplication::instance()) AskToEnd();
    else thread.quit();  // without the application Qt delivers no request any more
    thread.wait();
    Living().removeOne(this);
}

void ServiceThread::Do(Work work)
{
    if (!thread.isRunning()) {
        worker = new QObject;
        worker->moveToThread(&thread);
        QObject::connect(&thread, &QThread::finished, worker, &QObject::deleteLater);
        thread.start();
    }
    QMetaObject::invokeMethod(worker, std::move(work), Qt::QueuedConnection);
}

void ServiceThread::Repeat(int milliseconds, Work work)
{
    Do([this, milliseconds, work = std::move(work)] {
        auto *timer = new QTimer(worker);
        QObject::connect(timer, &QTimer::timeout, work);
        timer->start(milliseconds);
    });
}

void ServiceThread::AskToEnd()
{
    if (thread.isRunning()) Do([this] { thread.quit(); });
}

bool ServiceThread::EndAll(int milliseconds)
{
    const QDeadlineTimer end(milliseconds);
    for (ServiceThread *service : Living()) service->AskToEnd();
    return std::ranges::all_of(Living(), [&](ServiceThread *service) { return service->thread.wait(end); });
}

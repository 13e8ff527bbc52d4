/*
 * Runs work in order on a thread of its own by posting it to an object that lives there. Do starts
 * the thread when it isn't running. The request to end is queued like other work, so what was
 * posted earlier still gets done.
 */
#include "ServiceThread.h"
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
    worker.moveToThread(&thread);
    // Without a context object both functions run on the thread that emits, which is the new one.
    if (atStart) QObject::connect(&thread, &QThread::started, atStart);
    if (atEnd) QObject::connect(&thread, &QThread::finished, atEnd);
}

// When the application is gone, no thread is given work any more: not even that of ending.
ServiceThread::~ServiceThread()
{
    thread.quit();
    thread.wait();
    Living().removeOne(this);
}

void ServiceThread::Do(Work work)
{
    if (!thread.isRunning()) {
        isEnding = false;
        thread.start();
    }
    QMetaObject::invokeMethod(&worker, std::move(work), Qt::QueuedConnection);
}

void ServiceThread::Repeat(int milliseconds, Work work)
{
    Do([this, milliseconds, work = std::move(work)] {
        // Made inside the work, so the timer belongs to the service's thread and ticks there.
        auto *timer = new QTimer;
        QObject::connect(timer, &QTimer::timeout, work);
        QObject::connect(&thread, &QThread::finished, timer, &QObject::deleteLater);
        timer->start(milliseconds);
    });
}

void ServiceThread::AskToEnd()
{
    if (thread.isRunning() && !std::exchange(isEnding, true)) Do([this] { thread.quit(); });
}

bool ServiceThread::EndAll(int milliseconds)
{
    const QDeadlineTimer end(milliseconds);
    for (ServiceThread *service : Living()) service->AskToEnd();
    // One deadline for all: of 500 ms, a service that takes 300 leaves 200 to the rest.
    return std::ranges::all_of(Living(), [&](ServiceThread *service) { return service->thread.wait(end); });
}

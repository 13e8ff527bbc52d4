#pragma once
#include <QThread>
#include <functional>

// Talks to one of the desktop's services, beside the frames and in the order asked. Such a service may hang: nobody
// waits for it, and the end of the program only for a moment.
class ServiceThread {
public:
    using Work = std::function<void()>;

    explicit ServiceThread(const Work &atStart = {}, const Work &atEnd = {});
    ~ServiceThread();
    Q_DISABLE_COPY_MOVE(ServiceThread)

    void Do(Work work);  // the first starts the thread
    void Repeat(int milliseconds, Work work);

    // All of them end with what they were asked so far. When it says no, one hangs: the program must do without its
    // destructors then.
    static bool EndAll(int milliseconds);

private:
    void AskToEnd();
    QThread thread;
    QObject worker;  // lives on the thread
    bool isEnding = false;
};

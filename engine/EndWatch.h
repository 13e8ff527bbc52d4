#pragma once
#include <QSocketNotifier>

// The ends that nobody chooses in the game. While it lives, a signal to end (Ctrl+C, a closed terminal, a logout) quits
// as closing the window does. When the display goes away nothing can go on, but what was won is saved first.
class EndWatch {
public:
    EndWatch();
    ~EndWatch();
    EndWatch(const EndWatch &) = delete;

private:
    QSocketNotifier signalled;
    QList<int> taken;
};

#pragma once
#include <QString>

// A case fails when the game logs a critical message, an error in QML or bad content. One that provokes it says so:
//
//   const ExpectedFailure failure("no panel 7");  // while it lives, messages with these words pass; one must come
class ExpectedFailure {
public:
    explicit ExpectedFailure(const QString &words);
    ~ExpectedFailure();
    Q_DISABLE_COPY_MOVE(ExpectedFailure)

    static void WatchTheLog();

private:
    static bool Excuses(const QString &message);
    QString words;
    bool came = false;
};

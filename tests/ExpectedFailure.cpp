#include "ExpectedFailure.h"
#include <gtest/gtest.h>
#include <mutex>

static std::mutex guard;  // the service and the save writer log from their own threads
static QList<ExpectedFailure *> expected;

ExpectedFailure::ExpectedFailure(const QString &words) : words(words)
{
    const std::lock_guard lock(guard);
    expected.append(this);
}

ExpectedFailure::~ExpectedFailure()
{
    const std::lock_guard lock(guard);
    expected.removeOne(this);
    EXPECT_TRUE(came) << "The game didn't log: " << words.toStdString();
}

bool ExpectedFailure::Excuses(const QString &message)
{
    const std::lock_guard lock(guard);
    bool excused = false;
    for (ExpectedFailure *failure : expected)
        if (message.contains(failure->words)) excused = failure->came = true;
    return excused;
}

// Qt tells of errors in QML by warnings that name their place, the rules so of words in tables that they don't know.
static bool IsFailure(QtMsgType type, const QString &message)
{
    return type == QtCriticalMsg
        || (type == QtWarningMsg && (message.contains(".qml:") || message.startsWith("Bad content:")));
}

void ExpectedFailure::WatchTheLog()
{
    static QtMessageHandler usual;
    usual = qInstallMessageHandler([](QtMsgType type, const QMessageLogContext &where, const QString &message) {
        if (!IsFailure(type, message)) return usual(type, where, message);
        if (!Excuses(message)) ADD_FAILURE() << "The game logged a failure: " << message.toStdString();
    });
}

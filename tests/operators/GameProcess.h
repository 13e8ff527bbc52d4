#pragma once
#include <QCoreApplication>
#include <QDeadlineTimer>
#include <QDir>
#include <QProcess>
#include <functional>

// A process of the built game, or of another program, that ends with the case at the latest.
class GameProcess : public QProcess {
public:
    static constexpr int Patience = 300'000;  // milliseconds; only a failing case waits so long
    static QString Game() { return QDir(QCoreApplication::applicationDirPath()).filePath("cindervaults"); }

    GameProcess(const QStringList &arguments, const QMap<QString, QString> &settings, const QString &program = Game())
    {
        QProcessEnvironment environment = QProcessEnvironment::systemEnvironment();
        for (const auto &[name, value] : settings.asKeyValueRange()) environment.insert(name, value);
        setProcessEnvironment(environment);
        start(program, arguments);
    }
    ~GameProcess() override
    {
        kill();
        waitForFinished();
    }

    bool RunsUntil(const std::function<bool()> &done)  // false when it ended before, or never came so far
    {
        const QDeadlineTimer patience(Patience);
        while (!done())
            if (waitForFinished(50) || patience.hasExpired()) return false;
        return true;
    }
    int Status()  // once it has ended; -1 for a crash, or when it didn't end
    {
        closeWriteChannel();
        waitForFinished(Patience);
        Said += readAllStandardOutput().toStdString();
        return state() == NotRunning && exitStatus() == NormalExit && error() != FailedToStart ? exitCode() : -1;
    }
    std::string Said;

    // With this among its settings, Failures are the lines of its log that would fail a case.
    static inline const QMap<QString, QString> TypedLog{{"QT_MESSAGE_PATTERN", "%{type}: %{message}"}};
    std::string Failures()
    {
        static const QRegularExpression failure("^critical: |\\.qml:");
        return QString(readAllStandardError()).split('\n').filter(failure).join('\n').toStdString();
    }
};

// A display of its own for windows, without a desktop.
class GameDisplay : public GameProcess {
public:
    GameDisplay() : GameProcess({"-displayfd", "1", "-screen", "0", "450x800x24"}, {}, "Xvfb")
    {
        while (!canReadLine() && waitForReadyRead(Patience)) {}
        Name = ':' + readLine().trimmed();
    }
    QString Name;
};

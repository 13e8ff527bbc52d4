#pragma once
#include <QCoreApplication>
#include <QDir>
#include <QProcess>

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

    int Status()  // once it has ended; -1 for a crash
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

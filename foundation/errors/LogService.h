#pragma once
#include "TextFormat.h"

// A second log, silent in every build until a developer switches it on. Values are numbers or texts; with further
// texts the value is a format.
class LogService {
public:
    static void SetUseLog(bool value) { useLog = value; }
    template<class T> static void ToLog(const T &value, const QStringList &prms = {})
    {
        Write(QtInfoMsg, TextFormat::Texts(value).first(), prms);
    }
    template<class T> static void ToWarn(const T &value, const QStringList &prms = {})
    {
        Write(QtWarningMsg, TextFormat::Texts(value).first(), prms);
    }
    template<class T> static void ToError(const T &value, const QStringList &prms = {})
    {
        Write(QtCriticalMsg, TextFormat::Texts(value).first(), prms);
    }

private:
    static void Write(QtMsgType level, const QString &value, const QStringList &prms);
    static bool useLog;
};

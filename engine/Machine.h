#pragma once
#include <QDir>
#include <QString>
#include <QStringList>
#include <functional>

// Everything the program asks of the machine that runs it, in one place: tests and headless runs replace what they
// need, the rest answers for the real machine.
struct Machine {
    static Machine &I();
    static void Reset();                      // back to the real machine
    static void KeepFilesPrivate();           // what the program writes from now on is its user's alone
    static int StartAgain(char **arguments);  // the program, in its own place; returns only when that failed

    static void AdviseQt();  // by variables that it reads from now on, in this program alone

    std::function<double()> UtcNow;     // device clock, seconds since 1970
    std::function<double()> Uptime;     // seconds that nobody sets, and that also pass while the device sleeps
    std::function<int()> UtcOffset;     // device time zone, seconds east of UTC, now
    std::function<QString()> Language;  // "English", "Japanese", ... as the device is set
    std::function<bool()> Reachable;    // any network
    std::function<double()> Battery;    // 0..1; 1 when unknown
    std::function<void(const QString &)> SetClipboard;
    std::function<QString()> Clipboard;
    std::function<bool(const QString &)> OpenLink;  // web addresses only; false for others
    std::function<void()> Vibrate;
    std::function<void(int status)> Quit;  // ends the frame loop, also without a display

    QDir Data;                // every saved file lies below it
    QDir Content;             // the packed bundles
    QStringList OpenedLinks;  // what OpenLink was given, newest last
    bool Headless = false;    // no display: links are only recorded
};

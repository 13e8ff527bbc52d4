#pragma once
#include <QString>
#include <QStringList>
#include <optional>

// What the command line asks of the program.
struct ProgramOptions {
    bool Headless = false;  // no display, the same scenes and widgets
    bool AutoTest = false;  // the game plays by itself
    bool Help = false;
    std::optional<quint32> Seed;  // makes every draw repeatable
    QString Data;                 // folder of all saved files
    QString Scene;                // first scene
    QString Until;                // end when this scene or state is reached
    QString Screenshot;           // picture written at the end
    QString Tool;                 // runs in place of the game
    QStringList ToolArguments;
    bool Yes = false;  // the tool asks nothing

    static const char *const Usage;
    // Raises std::invalid_argument with the reason.
    static ProgramOptions Parse(const QStringList &arguments);
};

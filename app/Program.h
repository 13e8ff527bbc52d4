#pragma once
#include "ProgramOptions.h"

// One run of the game, from the command line to the exit status.
class Program {
public:
    static int Run(const ProgramOptions &options);

    // Something that a player would see as an error was shown; ends a run that waits for a scene or state.
    static void TellError(const QString &text);
    static bool IsAutoTest();
};

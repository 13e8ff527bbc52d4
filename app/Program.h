#pragma once
#include "ProgramOptions.h"

// One run of the game, from the command line to the exit status.
class Program {
public:
    static int Run(const ProgramOptions &options);

    // Something that a player would see as an error was shown; ends a run that waits for a scene or state.
    static void TellError(const QString &text);
    // The start can't go on. Nobody answers its dialog in a run without a display or one that plays by itself: it ends.
    static void EndUnwatched(const QString &reason);
    static bool IsAtGoal();  // what --until names was reached; the program is about to end
};

#pragma once
#include "Score.h"
#include "Wave.h"

// Plays scores on the instruments of a sound font.
class Orchestra {
public:
    explicit Orchestra(const QString &soundFont) : soundFont(soundFont) {}

    // One round of the piece, as it sounds after the round before it: played in a circle it has no seam.
    Wave PlayRound(const Score &score) const;
    // One note with its echo.
    Wave PlayNote(int program, int key, double force, double seconds) const;

private:
    QString soundFont;
};

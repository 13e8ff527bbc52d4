#pragma once
#include "BrackwellCommonException.h"

class ExMasterData;

// Draws and look-ups give none when no row fits. Who can't go on without one fails here, in a way that is reported.
inline const ExMasterData *RequiredRow(const ExMasterData *row, const QString &what)
{
    if (!row) throw BrackwellCommonException("There is no " + what);
    return row;
}

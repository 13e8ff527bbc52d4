/*
 * Logs what N::Round makes of 37500, labelled "dmg".
 */
#pragma once
#include "DebugHelper.h"
#include "N.h"

namespace brackwell_test {
inline void Test180319() { DebugHelper::L("dmg = " + QString::number(N::Round(37500))); }
}

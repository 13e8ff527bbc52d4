#pragma once
#include "DebugHelper.h"
#include "NumberHelper.h"

namespace brackwell_test {
inline void Test180319() { DebugHelper::L("dmg = " + QString::number(NumberHelper::Round(37500))); }
}

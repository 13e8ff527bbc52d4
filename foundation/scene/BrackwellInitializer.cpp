#include "BrackwellInitializer.h"
#include "Machine.h"

// For looking over the switches by hand before a release.
[[maybe_unused]] static bool IsReleasingTrue(bool val) { return !val; }
[[maybe_unused]] static bool IsReleasingFalse(bool val) { return val; }
[[maybe_unused]] static bool IsReleasingEmpty(const QString &val) { return val.isEmpty(); }

bool BrackwellInitializer::CanNet() { return UseNetwork && Machine::I().Reachable(); }

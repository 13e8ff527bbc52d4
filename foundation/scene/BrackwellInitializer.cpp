#include "BrackwellInitializer.h"
#include "Machine.h"

bool BrackwellInitializer::CanNet() { return UseNetwork && Machine::I().Reachable(); }

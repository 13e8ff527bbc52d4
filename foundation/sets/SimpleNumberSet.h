#pragma once
#include "KeyedAmounts.h"

extern template class KeyedAmounts<double>;

// Plain amounts by key.
class SimpleNumberSet : public KeyedAmounts<double> {};

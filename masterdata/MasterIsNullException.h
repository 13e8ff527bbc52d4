#pragma once
#include "BrackwellCommonException.h"

// A row or table that the game can't do without isn't there.
class MasterIsNullException : public BrackwellCommonExceptionFatal {
    using BrackwellCommonExceptionFatal::BrackwellCommonExceptionFatal;
};

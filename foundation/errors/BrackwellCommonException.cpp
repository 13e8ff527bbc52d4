#include "BrackwellCommonException.h"
#include "L.h"

QString BrackwellCommonException::HelpMessage() const { return L::S("Err-" + ErrorCode()); }

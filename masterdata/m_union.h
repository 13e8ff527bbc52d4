#pragma once
#include "SmallMaster.h"

// A faction; Order 0 is the one of those who chose none.
struct m_union : SmallMaster {
    QString Image;
    QString ParamKey;
    RECORD
};

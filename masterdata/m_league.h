#pragma once
#include "SmallMaster.h"

// A timed competition with a ranking of its own.
struct m_league : SmallMaster {
    QString Image;
    QString ParamKey;   // the running league's ranking is "league." and this
    QString ParamKey2;  // a closed one's entry is "@" and this
    QString Visible;    // span in which a closed league stays listed
    RECORD
};

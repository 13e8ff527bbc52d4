/*
 * Sets free values in chainable calls and carries them across a reset.
 */
#include "RowDataExDD2.h"

RowDataExDD2 &RowDataExDD2::SetFreeVal(const QString &key, const QString &val)
{
    FreeVal.Set(key, val);
    return *this;
}

void RowDataExDD2::Init()
{
    PossStrSet kept = std::move(FreeVal);
    *this = {};
    FreeVal = std::move(kept);
}

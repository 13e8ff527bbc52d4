#pragma once
#include "RowDataBase.h"

// A row that is nothing but a text.
struct StringRowData : RowDataBase {
    QString Key;
};

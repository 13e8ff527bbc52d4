/*
 * A row for plain RowDataBase records that adds no drawing.
 */
#pragma once
#include "GridRowBase.h"

class GridSimpleRow : public GRID_ROW(RowDataBase) {
    Q_OBJECT
    QML_ELEMENT
public:
    using GridRowBase<RowDataBase>::GridRowBase;
};

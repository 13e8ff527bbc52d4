#pragma once
#include "GridRowBase.h"

class GridSimpleRow : public GridRowBase<RowDataBase> {
    Q_OBJECT
    QML_ELEMENT
public:
    using GridRowBase<RowDataBase>::GridRowBase;
};

#pragma once
#include "Event.h"
#include "GridRow.h"

// A row object that draws records of one type:
//
//   class GridMissionRow : public GridRowBase<MissionRow> { Q_OBJECT QML_ELEMENT ... void SetVisual() override; };
template<class T> class GridRowBase : public GridRow {
public:
    using GridRow::GridRow;
    std::shared_ptr<T> ThisData;  // none when the list gave a record of another type

    std::shared_ptr<RowDataBase> Data() const override { return ThisData; }
    void SetData(const std::shared_ptr<RowDataBase> &Row) override
    {
        ThisData = std::dynamic_pointer_cast<T>(Row);
        SetVisual();
    }
};

template<class T> using GridRowEvent = Event<GridRowBase<T> *, std::shared_ptr<T>>;

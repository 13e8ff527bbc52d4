#pragma once
#include "Event.h"
#include "GridRow.h"

// A row object that draws records of one type:
//
//   class GridMissionRow : public GRID_ROW(MissionRow) { Q_OBJECT QML_ELEMENT ... void SetVisual() override; };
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

// moc and qmllint know no templates: to them such a row derives from GridRow.
#ifdef Q_MOC_RUN
#define GRID_ROW(T) GridRow
#else
#define GRID_ROW(T) GridRowBase<T>
#endif

template<class T> using GridRowEvent = Event<GridRowBase<T> *, std::shared_ptr<T>>;

#pragma once
#include "GridRowBase.h"
#include "MasterRowData.h"
#include "Widgets.h"

// A job in the grid of the creation screen; one that has to be bought first shows its price.
class GridSelectJobRow : public GRID_ROW(MasterRowData) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase<MasterRowData>::GridRowBase;
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblSelect, LblSelect);
    WIRED(Picture, imgJob, ImgJob);

    void SetVisual() override;
    Q_INVOKABLE void OnClickHelp();
};

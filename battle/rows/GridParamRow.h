#pragma once
#include "GridRowBase.h"
#include "Widgets.h"

// One effect of an item, a corpse or a burden; a tap explains it.
struct RowParamData : RowDataBase {
    QString Body;        // the row's text, with colours
    QString Name, Desc;  // of the explanation; without both there is none
};

class GridParamRow : public GRID_ROW(RowParamData) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase<RowParamData>::GridRowBase;
    WIRED(Label, lblBody, LblBody);

    void SetVisual() override;
    void OnClickEvent() override;
};

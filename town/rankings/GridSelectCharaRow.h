#pragma once
#include "GridRowBase.h"
#include "Label.h"
#include "Picture.h"
#include "SelectCharaRowData.h"

// One entry of a ranking; the player's own has a green frame.
class GridSelectCharaRow : public GRID_ROW(SelectCharaRowData) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase::GridRowBase;
    WIRED(Picture, imgChara, ImgChara);
    WIRED(Picture, imgFrame, ImgFrame);
    WIRED(Picture, imgIcon, ImgIcon);  // the union's
    WIRED(Label, lblName, LblName);
    WIRED(Label, lblNew, LblNew);  // in place of a record
    WIRED(Label, lblRank, LblRank);

    void SetVisual() override;

private:
    QString Text() const;
};

#pragma once
#include "GridRowBase.h"
#include "Label.h"
#include "Picture.h"

struct RowWhisperData : RowDataBase {
    QString nm, img, body;  // img is a job's ID
    QString ByName() const { return nm.isEmpty() ? "No Name" : nm; }
};

// Draws a post of the older form.
class GridWhisperRow : public GRID_ROW(RowWhisperData) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase::GridRowBase;
    WIRED_OPTIONAL(Picture, imgJob, ImgJob);
    WIRED_OPTIONAL(Label, lblName, LblName);
    WIRED_OPTIONAL(Label, lblBody, LblBody);

    void SetVisual() override;
};

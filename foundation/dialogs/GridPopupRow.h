#pragma once
#include "GridPopupTextRow.h"
#include "Label.h"
#include "Picture.h"

// A popup with a text, an icon or both.
class GridPopupRow : public GridPopupTextRow {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridPopupTextRow::GridPopupTextRow;
    WIRED(Label, lblBody, LblBody);
    WIRED(Picture, imgIcon, ImgIcon);

    void SetData(const QString &body, const QString &icon = "");  // an empty one hides its part
};

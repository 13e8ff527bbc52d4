#pragma once
#include "GridPopupTextRow.h"
#include "Label.h"
#include "Picture.h"

// A popup with a text, an icon or both.
class GridPopupRow : public GridPopupTextRow {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(Label *lblBody MEMBER LblBody)
    Q_PROPERTY(Picture *imgIcon MEMBER ImgIcon)

public:
    using GridPopupTextRow::GridPopupTextRow;
    QPointer<Label> LblBody;
    QPointer<Picture> ImgIcon;

    void SetData(const QString &body, const QString &icon = "");  // an empty one hides its part
};

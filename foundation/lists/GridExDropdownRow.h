#pragma once
#include "AttachVisualImage.h"
#include "AttachVisualRawImage.h"
#include "AttachVisualText.h"
#include "Button.h"
#include "GridRowBase.h"
#include "QuickFilterTarget.h"
#include "RowDataExDropdown.h"

class GridExDropdownRow : public GRID_ROW(RowDataExDropdown) {
    Q_OBJECT
    QML_ELEMENT

public:
    using GridRowBase<RowDataExDropdown>::GridRowBase;
    WIRED(PointerArea, btnBase, BtnBase);
    WIRED(Button, btnButton, BtnButton);
    WIRED(QQuickItem, gmoIconSlot, GMOIconSlot);
    WIRED(QQuickItem, gmoImageSlot, GMOImageSlot);
    WIRED(QQuickItem, gmoLblSlot, GMOLblSlot);
    WIRED(QQuickItem, gmoBtnSlot, GMOBtnSlot);
    WIRED(QQuickItem, btnHelp, BtnHelp);
    WIRED(AttachVisualImage, imgIcon, ImgIcon);
    WIRED(AttachVisualRawImage, imgBase, ImgBase);
    WIRED(AttachVisualText, lblBody, LblBody);
    WIRED(AttachVisualText, lblBtnBody, LblBtnBody);
    WIRED(QuickFilterTarget, filter, Filter);

    void SetVisual() override;
    void OnLongClickEvent() override;
    Q_INVOKABLE void OnClickHelp();
};

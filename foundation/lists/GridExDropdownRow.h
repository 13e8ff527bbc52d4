#pragma once
#include "AttachVisualImage.h"
#include "AttachVisualRawImage.h"
#include "AttachVisualText.h"
#include "Button.h"
#include "GridRowBase.h"
#include "QuickFilterTarget.h"
#include "RowDataExDropdown.h"

class GridExDropdownRow : public GridRowBase<RowDataExDropdown> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(PointerArea *btnBase MEMBER BtnBase)
    Q_PROPERTY(Button *btnButton MEMBER BtnButton)
    Q_PROPERTY(QQuickItem *gmoIconSlot MEMBER GMOIconSlot)
    Q_PROPERTY(QQuickItem *gmoImageSlot MEMBER GMOImageSlot)
    Q_PROPERTY(QQuickItem *gmoLblSlot MEMBER GMOLblSlot)
    Q_PROPERTY(QQuickItem *gmoBtnSlot MEMBER GMOBtnSlot)
    Q_PROPERTY(AttachVisualImage *imgIcon MEMBER ImgIcon)
    Q_PROPERTY(AttachVisualRawImage *imgBase MEMBER ImgBase)
    Q_PROPERTY(AttachVisualText *lblBody MEMBER LblBody)
    Q_PROPERTY(AttachVisualText *lblBtnBody MEMBER LblBtnBody)
    Q_PROPERTY(QQuickItem *btnHelp MEMBER BtnHelp)
    Q_PROPERTY(QuickFilterTarget *filter MEMBER Filter)

public:
    using GridRowBase<RowDataExDropdown>::GridRowBase;
    QPointer<PointerArea> BtnBase;
    QPointer<Button> BtnButton;
    QPointer<QQuickItem> GMOIconSlot, GMOImageSlot, GMOLblSlot, GMOBtnSlot, BtnHelp;
    QPointer<AttachVisualImage> ImgIcon;
    QPointer<AttachVisualRawImage> ImgBase;
    QPointer<AttachVisualText> LblBody, LblBtnBody;
    QPointer<QuickFilterTarget> Filter;

    void SetVisual() override;
    void OnLongClickEvent() override;
    Q_INVOKABLE void OnClickHelp();
};

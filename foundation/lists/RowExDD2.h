#pragma once
#include "AttachVisualImage.h"
#include "AttachVisualRawImage.h"
#include "AttachVisualText.h"
#include "AttachVisualToggle.h"

class ExDD2;
struct RowDataExDD2;

// A row of the list dialog. Its content shows once its pictures have come.
class RowExDD2 : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *gmoPanel MEMBER GMOPanel)
    Q_PROPERTY(QQuickItem *gmoLoading MEMBER GMOLoading)
    Q_PROPERTY(QQuickItem *gmoStar MEMBER GMOStar)
    Q_PROPERTY(QQuickItem *gmoIcon1 MEMBER GMOIcon1)
    Q_PROPERTY(QQuickItem *gmoImg MEMBER GMOImg)
    Q_PROPERTY(QQuickItem *gmoBody MEMBER GMOBody)
    Q_PROPERTY(QQuickItem *gmoSubBody MEMBER GMOSubBody)
    Q_PROPERTY(QQuickItem *gmoCheck MEMBER GMOCheck)
    Q_PROPERTY(QQuickItem *gmoBtnDo MEMBER GMOBtnDo)
    Q_PROPERTY(QQuickItem *gmoBtnDoQuestion MEMBER GMOBtnDoQuestion)
    Q_PROPERTY(QQuickItem *gmoBtnDoSelect MEMBER GMOBtnDoSelect)
    Q_PROPERTY(AttachVisualImage *rowBG MEMBER RowBG)
    Q_PROPERTY(AttachVisualImage *imgIcon1 MEMBER ImgIcon1)
    Q_PROPERTY(AttachVisualRawImage *imgStand MEMBER ImgStand)
    Q_PROPERTY(AttachVisualText *lblBody MEMBER LblBody)
    Q_PROPERTY(AttachVisualText *lblSubBody MEMBER LblSubBody)
    Q_PROPERTY(AttachVisualToggle *tglStar MEMBER TglStar)
    Q_PROPERTY(AttachVisualToggle *tglCheck MEMBER TglCheck)

public:
    using Behaviour::Behaviour;

    QPointer<ExDD2> Parent;
    std::shared_ptr<RowDataExDD2> ThisData;
    QPointer<QQuickItem> GMOPanel, GMOLoading, GMOStar, GMOIcon1, GMOImg, GMOBody, GMOSubBody, GMOCheck;
    QPointer<QQuickItem> GMOBtnDo, GMOBtnDoQuestion, GMOBtnDoSelect;
    QPointer<AttachVisualImage> RowBG, ImgIcon1;
    QPointer<AttachVisualRawImage> ImgStand;
    QPointer<AttachVisualText> LblBody, LblSubBody;
    QPointer<AttachVisualToggle> TglStar, TglCheck;
    int LoadTargets = 0;    // pictures still to come
    int LastLoadImage = 0;  // the newest drawing: pictures for an earlier one are dropped

    void SetData(const std::shared_ptr<RowDataExDD2> &row);
    void SetVisual();

    Q_INVOKABLE void OnClickRecord();
    Q_INVOKABLE void OnClickBtnDo();
    Q_INVOKABLE void OnTglCheck();
    Q_INVOKABLE void OnTglStar();

private:
    void SetText(const QPointer<QQuickItem> &slot, AttachVisualText *label, const QString &text);
    void LoadIcon(const QString &key);
    void LoadPicture(const QString &key);
    void OnLoadImages();
};

/*
 * Declares the row of the list dialog: the record it draws, the parts it switches on and off, and
 * the handlers for its clicks. Drawing starts in SetData and ends in OnLoadImages, which may come
 * later.
 */
#pragma once
#include "AttachVisualImage.h"
#include "AttachVisualRawImage.h"
#include "AttachVisualText.h"
#include "AttachVisualToggle.h"
#include "Button.h"
#include "Label.h"

class ExDD2;
struct RowDataExDD2;

// A row of the list dialog. Its content shows once its pictures have come.
class RowExDD2 : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    // Without it the tick box, star and button stay hidden, and clicks reach nobody.
    QPointer<ExDD2> Parent;
    // Shared with whoever gave it: the toggles write Selected and Fav straight into it.
    std::shared_ptr<RowDataExDD2> ThisData;
    WIRED(QQuickItem, gmoPanel, GMOPanel);
    WIRED(QQuickItem, gmoLoading, GMOLoading);
    WIRED(QQuickItem, gmoStar, GMOStar);
    WIRED(QQuickItem, gmoIcon1, GMOIcon1);
    WIRED(QQuickItem, gmoImg, GMOImg);
    WIRED(QQuickItem, gmoBody, GMOBody);
    WIRED(QQuickItem, gmoSubBody, GMOSubBody);
    WIRED(QQuickItem, gmoCheck, GMOCheck);
    WIRED(QQuickItem, gmoBtnDo, GMOBtnDo);
    // At most one of this and GMOBtnDoSelect shows, by the dialog's UseQuestion.
    WIRED(QQuickItem, gmoBtnDoQuestion, GMOBtnDoQuestion);
    WIRED(Button, gmoBtnDoSelect, GMOBtnDoSelect);
    WIRED(AttachVisualImage, rowBG, RowBG);
    WIRED(AttachVisualImage, imgIcon1, ImgIcon1);
    WIRED(AttachVisualRawImage, imgStand, ImgStand);
    WIRED(AttachVisualText, lblBody, LblBody);
    WIRED(AttachVisualText, lblSubBody, LblSubBody);
    // Takes DispBody in place of LblSubBody when the record has BodyBeside.
    WIRED(Label, lblMarks, LblMarks);
    WIRED(AttachVisualToggle, tglStar, TglStar);
    WIRED(AttachVisualToggle, tglCheck, TglCheck);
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
    // Called once for each counted picture, or once when there are none.
    void OnLoadImages();
};

#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "Picture.h"

// A row view of a document, whatever its template has of these parts.
class VCCommonPrefab : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    WIRED_OPTIONAL(Picture, imgIcon, ImgIcon);
    WIRED_OPTIONAL(Picture, imgStand, ImgStand);
    WIRED_OPTIONAL(Label, lblBody, LblBody);
    Action OnClickBtn;

    void SetHeader(const QString &body);
    void SetIconHeader(const QString &icon, const QString &body, const QColor &color);
    void SetText(const QString &body, int align);  // -1 left, 0 middle, 1 right; others leave it as it is
    void SetText(const QString &body, const Action &Action);
    void SetImage(const QString &img, const QColor &color, int height);  // shows once the picture has come
    Q_INVOKABLE void OnClickButton();

protected:
    void OnWake() override;

private:
    Qt::Alignment ownAlign;
    int newestImage = 0;
};

#pragma once
#include "AttachVisualBase.h"
#include <QColor>

class Picture;

// Shows an icon.
class AttachVisualImage : public AttachVisualBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString body MEMBER Body)
    Q_PROPERTY(QColor imgColor MEMBER ImgColor)

public:
    using AttachVisualBase::AttachVisualBase;
    QString File, Body;  // the atlas, the icon's key; without one it stays blank
    QColor ImgColor = Qt::white;

    void SetBody(const QString &f, const QString &n, const QColor &color = Qt::white);
    void SetBody(const QString &n) { SetBody("", n); }
    void SetColor(const QColor &color);
    void SetBlank();  // at once, also on an object that is switched off
    Picture *UI() const;
    bool HasUI() const override { return UI(); }
    void SetVisual() override;
};

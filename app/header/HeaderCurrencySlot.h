#pragma once
#include "AttachVisualImage.h"
#include "AttachVisualText.h"

// One free currency: icon, amount, and what it is for when it is tapped.
class HeaderCurrencySlot : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString helpBody MEMBER HelpBody NOTIFY shown)

public:
    using Behaviour::Behaviour;
    WIRED(AttachVisualImage, imgIcon, ImgIcon);
    WIRED(AttachVisualText, lblBody, LblBody);
    QString HelpBody;  // the name, then what it is for; empty: a tap does nothing

    void SetVisual(const QString &img, const QString &body, const QString &help);
    void SetBlank();
    Q_INVOKABLE void OnClickOpenHelp();

signals:
    void shown();
};

#pragma once
#include "AttachVisualRawImage.h"
#include "AttachVisualText.h"

// Shows the current choice of a setting beside the dialog that changes it.
class ExDropdownTarget : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(AttachVisualText, lblBody, LblBody);
    WIRED(AttachVisualRawImage, imgBody, ImgBody);

    void SetVisual(const QString &body, const QString &img);
};

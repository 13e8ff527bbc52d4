#pragma once
#include "AttachVisualRawImage.h"
#include "AttachVisualText.h"

// Shows the current choice of a setting beside the dialog that changes it.
class ExDropdownTarget : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(AttachVisualText *lblBody MEMBER LblBody)
    Q_PROPERTY(AttachVisualRawImage *imgBody MEMBER ImgBody)

public:
    using Behaviour::Behaviour;
    QPointer<AttachVisualText> LblBody;
    QPointer<AttachVisualRawImage> ImgBody;

    void SetVisual(const QString &body, const QString &img);
};

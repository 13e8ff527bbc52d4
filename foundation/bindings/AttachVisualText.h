#pragma once
#include "AttachVisualBase.h"

// Shows a text by its key, or as it is.
class AttachVisualText : public AttachVisualBase {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool useLang MEMBER UseLang)
    Q_PROPERTY(QString body MEMBER Body)

public:
    using AttachVisualBase::AttachVisualBase;
    bool UseLang = true;
    QString Body;

    void SetBody(const QString &n);
    void SetBlank() { SetBody(""); }
    bool HasUI() const override;
    void SetVisual() override;
};

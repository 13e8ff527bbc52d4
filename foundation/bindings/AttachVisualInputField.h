#pragma once
#include "AttachVisualBase.h"
#include "StringSet.h"

// Drawing it never calls the listener, only the player does.
class AttachVisualInputField : public AttachVisualBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using AttachVisualBase::AttachVisualBase;
    QString val;
    StringEvent OnChanged;

    void SetBody(const QString &v, const StringEvent::Listener &OnVal = {});
    QString GetValue() const;  // "" without a field
    bool HasUI() const override;
    void SetVisual() override;

private:
    QMetaObject::Connection edits;
};

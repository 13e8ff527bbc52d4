#pragma once
#include "AttachVisualBase.h"
#include "Event.h"
#include <QStringList>

using IntEvent = Event<int>;

// Drawing it never calls the listener, only the player does.
class AttachVisualDropdown : public AttachVisualBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using AttachVisualBase::AttachVisualBase;
    QStringList Body;  // the options
    IntEvent OnChanged;
    int val = -1;  // chosen before there were options; -1: nothing to be chosen

    void SetBody(const QStringList &data, const IntEvent::Listener &OnVal = {});
    void SetValue(int idx);
    int GetValue() const;  // 0 without a dropdown
    bool HasUI() const override;
    void SetVisual() override;

private:
    QMetaObject::Connection edits;
};

#pragma once
#include "AttachVisualBase.h"
#include "Event.h"

using BoolEvent = Event<bool>;

// Drawing it never calls the listener, only the player does.
class AttachVisualToggle : public AttachVisualBase {
    Q_OBJECT
    QML_ELEMENT

public:
    using AttachVisualBase::AttachVisualBase;
    BoolEvent OnChanged;

    void SetBody(bool v, const BoolEvent::Listener &OnVal = {});  // the toggle turns at once, also a hidden one
    bool val() const { return GetValue(); }
    void SetVal(bool v);
    bool GetValue() const;  // false without a toggle
    bool HasUI() const override;
    void SetVisual() override;

private:
    QMetaObject::Connection edits;
};

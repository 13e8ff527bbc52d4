#pragma once
#include "Behaviour.h"

class PointerArea;

// The game's touches on an object: first and second click, long click, drag onto it, hovering. Rows and other touchable
// widgets override the hooks they need. On a plain item it takes the touches of the item's whole area, behind the
// buttons inside.
//
// A second click is the next click on the object that had the last first click, without time limit.
// Whoever overrides OnWake or OnUpdate calls them here too.
class TouchableBehavior : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    bool MouseDown = false;                                   // pressed here, and no long click yet
    float DownTime = 0;                                       // game time since then
    static inline QPointer<TouchableBehavior> RecentTouched;  // had the last first click
    static inline bool TouchDevice = true;

    void EndMouseDown();  // this press becomes no long click

    virtual void OnPointerClick();
    virtual void OnPointerDown();
    virtual void OnPointerEnter();
    virtual void OnPointerExit();
    virtual void OnPointerUp();

    virtual void OnClickEvent() {}
    virtual void OnClick2ndEvent() { OnClickEvent(); }
    virtual void OnLongClickEvent() {}
    virtual void OnDragInEvent() {}
    virtual void OnDragIn2ndEvent() { OnDragInEvent(); }
    virtual void OnMouseOnEvent() {}
    virtual void OnMouseOutEvent() {}
    virtual void OnMouseDownEvent() {}
    virtual void OnMouseUpEvent() {}
    virtual void OnSelectedEvent(bool IsSelected) {}

protected:
    void OnWake() override;
    void OnUpdate() override;
    virtual double LongClickTime() const { return 0.3; }  // seconds
};

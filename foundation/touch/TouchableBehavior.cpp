/*
 * Turns the signals of an object's PointerArea into the game's touch hooks. OnWake makes the
 * connections, a press starts the timer that OnUpdate advances, and release, leaving or a long
 * click ends it. RecentTouched is shared by all objects and separates first from second clicks.
 */
#include "TouchableBehavior.h"
#include "Frame.h"
#include "PointerArea.h"
#include "PointerInput.h"

void TouchableBehavior::OnWake()
{
    const PointerArea *area = PointerArea::Of(Object());
    const auto bind = [&](void (PointerArea::*told)(), void (TouchableBehavior::*hook)()) {
        connect(area, told, this, [=, this] {
            if (IsActiveAndEnabled()) (this->*hook)();
        });
    };
    bind(&PointerArea::clicked, &TouchableBehavior::OnPointerClick);
    bind(&PointerArea::down, &TouchableBehavior::OnPointerDown);
    bind(&PointerArea::entered, &TouchableBehavior::OnPointerEnter);
    connect(area, &PointerArea::exited, this, &TouchableBehavior::OnPointerExit);  // also when switched off meanwhile
    connect(area, &PointerArea::up, this, &TouchableBehavior::OnPointerUp);
}

void TouchableBehavior::OnUpdate()
{
    if (!MouseDown) return;
    DownTime += float(Frame::I().GameStep());
    // DownTime is game time, so the limit is scaled too: at TimeScale 2 it is 0.6, still 0.3 real
    // seconds.
    if (DownTime <= LongClickTime() * Frame::I().TimeScale) return;
    // Ending the press first lets a long click come only once for each press.
    EndMouseDown();
    OnLongClickEvent();
}

void TouchableBehavior::EndMouseDown()
{
    MouseDown = false;
    DownTime = 0;
}

void TouchableBehavior::OnPointerDown()
{
    MouseDown = true;
    OnMouseDownEvent();
}

void TouchableBehavior::OnPointerUp()
{
    EndMouseDown();
    OnMouseUpEvent();
}

void TouchableBehavior::OnPointerExit()
{
    EndMouseDown();
    OnMouseOutEvent();
}

void TouchableBehavior::OnPointerClick()
{
    // RecentTouched stays set, so a third click in a row counts as a second click again.
    if (RecentTouched == this) return OnClick2ndEvent();
    RecentTouched = this;
    OnClickEvent();
}

void TouchableBehavior::OnPointerEnter()
{
    if (!PointerInput::IsHeld()) return OnMouseOnEvent();
    if (RecentTouched == this) return OnDragIn2ndEvent();
    if (!TouchDevice) OnDragInEvent();
}

/*
 * Passes a button's click on as clickEvent unless it comes within DelaySec of the last one that
 * passed.
 */
#include "ButtonEventSafeHandler.h"
#include "Frame.h"

void ButtonEventSafeHandler::OnEnable()
{
    openAt = 0;
    if (btnTarget) disp = connect(btnTarget, &Button::clicked, this, &ButtonEventSafeHandler::Click);
}

void ButtonEventSafeHandler::Click()
{
    const double now = Frame::I().RealTime();
    if (now < openAt) return;
    // Dropped clicks don't prolong the wait: after one at 10.0 s, 10.9 is dropped and 11.0 passes.
    openAt = now + DelaySec;
    emit clickEvent();
}

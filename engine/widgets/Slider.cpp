/*
 * Turns a pointer position on the track into a value; Hold rounds and clamps it and tells whether
 * it is new. A press remembers the old value and follows the pointer at once, and a move beyond
 * the drag distance claims the mouse grab. If the grab is lost before that, the old value returns.
 */
#include "Slider.h"
#include "Frame.h"
#include <QGuiApplication>
#include <QMouseEvent>
#include <QStyleHints>
#include <algorithm>
#include <cmath>

Slider::Slider(QQuickItem *parent) : PointerArea(parent) {}

bool Slider::Hold(double wanted)
{
    const float now = float(WholeNumbers ? std::nearbyint(wanted) : wanted);
    // Not a number becomes the lower limit. The upper bound is never below the lower one, so the
    // limits can be set one after the other: with min 5 and max still 1, the value is 5.
    const float held = std::clamp(std::isnan(now) ? min : now, min, std::max(min, max));
    if (held == value) return false;
    value = held;
    emit valueChanged();
    return true;
}

void Slider::SetValue(double wanted)
{
    if (Hold(wanted)) emit changed(value);
}

void Slider::SetValueSilently(double wanted) { Hold(wanted); }

void Slider::SetMin(double limit)
{
    min = float(limit);
    // Hold has emitted already if the value moved; otherwise the new limit still has to be
    // announced, as it changes Part.
    if (!Hold(value)) emit valueChanged();
}

void Slider::SetMax(double limit)
{
    max = float(limit);
    if (!Hold(value)) emit valueChanged();
}

double Slider::Part() const { return max > min ? double(value - min) / double(max - min) : 0; }

void Slider::Follow(double x)
{
    const double length = width() - 2 * Inset;
    if (!IsInteractable() || length <= 0) return;
    // With width 220 and inset 10 the track is 200 long, so x 60 is a quarter of it, or 25 between
    // 0 and 100.
    const double wanted = min + (double(max) - min) * std::clamp((x - Inset) / length, 0.0, 1.0);
    Frame::Guard("slider", [=, this] { SetValue(wanted); });
}

void Slider::mousePressEvent(QMouseEvent *event)
{
    PointerArea::mousePressEvent(event);
    if (!IsPressed()) return;
    before = value;
    start = event->position().x();
    Follow(start);
}

void Slider::mouseMoveEvent(QMouseEvent *event)
{
    PointerArea::mouseMoveEvent(event);
    if (!IsPressed()) return;
    const double x = event->position().x();
    if (std::abs(x - start) > QGuiApplication::styleHints()->startDragDistance())
        setKeepMouseGrab(true);  // no list takes it now
    Follow(x);
}

void Slider::mouseReleaseEvent(QMouseEvent *event)
{
    PointerArea::mouseReleaseEvent(event);
    setKeepMouseGrab(false);
}

void Slider::mouseUngrabEvent()
{
    if (IsPressed() && !keepMouseGrab()) Frame::Guard("slider", [this] { SetValue(before); });
    setKeepMouseGrab(false);
    PointerArea::mouseUngrabEvent();
}

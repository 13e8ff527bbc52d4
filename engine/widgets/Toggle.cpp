/*
 * A click flips the state first, so whatever Button::Click sets off finds the new one.
 */
#include "Toggle.h"

void Toggle::SetOn(bool value)
{
    if (value == on) return;
    SetOnSilently(value);
    emit changed(on);
}

void Toggle::SetOnSilently(bool value)
{
    if (value == on) return;
    on = value;
    emit isOnChanged();
}

void Toggle::Click()
{
    SetOn(!on);
    Button::Click();
}

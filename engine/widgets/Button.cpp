#include "Button.h"
#include "PointerInput.h"

void Button::SetText(const QString &value)
{
    if (value == text) return;
    text = value;
    emit textChanged();
}

void Button::SetIcon(const QString &value)
{
    if (value == icon) return;
    icon = value;
    emit iconChanged();
}

void Button::Press()
{
    if (IsInteractable() && isVisible() && !PointerInput::IsPaused()) Click();
}

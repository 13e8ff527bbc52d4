#include "TextField.h"
#include "Frame.h"

TextField::TextField(QQuickItem *parent) : QQuickTextInput(parent)
{
    setSelectByMouse(true);
    connect(this, &QQuickTextInput::textChanged, this, [this] {
        if (!silent) Frame::Guard("text field", [this] { emit changed(text()); });
    });
}

void TextField::SetTextSilently(const QString &value)
{
    silent = true;
    setText(value);
    silent = false;
}

void TextField::SetPlaceholder(const QString &value)
{
    if (value == placeholder) return;
    placeholder = value;
    emit placeholderChanged();
}

void TextField::SetInteractable(bool value)
{
    if (value == IsInteractable()) return;
    setReadOnly(!value);
    emit interactableChanged();
}

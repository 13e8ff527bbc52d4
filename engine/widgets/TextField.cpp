/*
 * Reports edits through changed and offers a cleaned copy of the text through Text.
 */
#include "TextField.h"
#include "Frame.h"
#include <QRegularExpression>

TextField::TextField(QQuickItem *parent) : QQuickTextInput(parent)
{
    setSelectByMouse(true);
    connect(this, &QQuickTextInput::textChanged, this, [this] {
        // An emoji that has room for its first half only stays out.
        const int end = cursorPosition();
        // With a limit of 5, "abcd" and an emoji of two units would keep half of it. The removal
        // is itself a change of text, so this handler runs again and reports the result.
        if (text().size() == maxLength() && end > 0 && text()[end - 1].isHighSurrogate()) return remove(end - 1, end);
        if (!silent) Frame::Guard("text field", [this] { emit changed(text()); });
    });
}

QString TextField::Text() const
{
    static const QRegularExpression lineBreaks("[\\r\\n\\x{2028}\\x{2029}]+");
    // A whole run of breaks becomes one blank: "A\r\n\nB" reads as "A B".
    return text().replace(lineBreaks, " ").trimmed();
}

void TextField::SetTextSilently(const QString &value)
{
    // textChanged is handled within setText, so the flag is needed only around that call.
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

/*
 * Puts val into the text field silently and carries later changes back into val and on to the
 * listener.
 */
#include "AttachVisualInputField.h"
#include "TextField.h"

void AttachVisualInputField::SetBody(const QString &v, const StringEvent::Listener &OnVal)
{
    val = v;
    OnChanged.RemoveAllListeners();
    if (OnVal) OnChanged.AddListener(OnVal);
    AfterSetBody();
}

QString AttachVisualInputField::GetValue() const { return HasUI() ? Widget<TextField>()->Text() : ""; }
bool AttachVisualInputField::HasUI() const { return Widget<TextField>(); }

void AttachVisualInputField::SetVisual()
{
    auto *field = Widget<TextField>();
    if (!field) return;
    field->SetTextSilently(val);
    // A redraw replaces the connection; a second one would report each change twice.
    disconnect(edits);
    edits = connect(field, &TextField::changed, this, [this](const QString &text) {
        // Stored first, so a listener that reads val finds the new text.
        val = text;
        OnChanged.Invoke(text);
    });
}

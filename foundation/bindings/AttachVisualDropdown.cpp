/*
 * Keeps the options until the dropdown can be drawn, then forwards its changes to the listener.
 */
#include "AttachVisualDropdown.h"
#include "Dropdown.h"

void AttachVisualDropdown::SetBody(const QStringList &data, const IntEvent::Listener &OnVal)
{
    Body = data;
    OnChanged.RemoveAllListeners();
    if (OnVal) OnChanged.AddListener(OnVal);
    AfterSetBody();
}

void AttachVisualDropdown::SetValue(int idx)
{
    auto *dropdown = Widget<Dropdown>();
    if (!dropdown) return;
    dropdown->SetIndexSilently(idx);
    val = idx;
}

int AttachVisualDropdown::GetValue() const { return HasUI() ? Widget<Dropdown>()->Index() : 0; }
bool AttachVisualDropdown::HasUI() const { return Widget<Dropdown>(); }

void AttachVisualDropdown::SetVisual()
{
    auto *dropdown = Widget<Dropdown>();
    if (!dropdown) return;
    dropdown->SetOptions(Body);
    // Without this, each redraw would add a connection and the listener would be called several
    // times for one change.
    disconnect(edits);
    edits = connect(dropdown, &Dropdown::changed, this, [this](int index) { OnChanged.Invoke(index); });
    // The stored choice is used up here: after SetValue(2) this drawing selects 2, and the next
    // one does not force it again.
    if (val >= 0) dropdown->SetIndexSilently(std::exchange(val, -1));
}

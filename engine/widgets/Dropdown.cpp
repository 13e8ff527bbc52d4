#include "Dropdown.h"
#include "Frame.h"
#include "Stage.h"

void Dropdown::SetOptions(const QStringList &value)
{
    if (value == options) return;
    options = value;
    emit optionsChanged();
    if (!Hold(index)) emit indexChanged();  // the text at its place may be another one
}

bool Dropdown::Hold(int value)
{
    const int held = std::clamp(value, 0, std::max(0, int(options.size()) - 1));
    if (held == index) return false;
    index = held;
    emit indexChanged();
    return true;
}

void Dropdown::SetIndex(int value)
{
    if (Hold(value)) emit changed(index);
}

void Dropdown::SetIndexSilently(int value) { Hold(value); }

void Dropdown::SetOpen(bool value)
{
    if (value == open) return;
    open = value;
    emit isOpenChanged();
}

QQuickItem *Dropdown::Overlay() const { return Stage::I().Canvas(); }

void Dropdown::Choose(int value)
{
    SetOpen(false);
    Frame::Guard("dropdown", [=, this] { SetIndex(value); });
}

void Dropdown::Click()
{
    SetOpen(!open);
    Button::Click();
}

void Dropdown::itemChange(ItemChange change, const ItemChangeData &data)
{
    if (change == ItemVisibleHasChanged && !data.boolValue) SetOpen(false);
    Button::itemChange(change, data);
}

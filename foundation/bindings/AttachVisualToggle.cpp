#include "AttachVisualToggle.h"
#include "Toggle.h"

void AttachVisualToggle::SetBody(bool v, const BoolEvent::Listener &OnVal)
{
    SetVal(v);
    OnChanged.RemoveAllListeners();
    if (OnVal) OnChanged.AddListener(OnVal);
    AfterSetBody();
}

void AttachVisualToggle::SetVal(bool v)
{
    if (auto *toggle = Widget<Toggle>()) toggle->SetOnSilently(v);
}

bool AttachVisualToggle::GetValue() const { return HasUI() && Widget<Toggle>()->IsOn(); }
bool AttachVisualToggle::HasUI() const { return Widget<Toggle>(); }

void AttachVisualToggle::SetVisual()
{
    auto *toggle = Widget<Toggle>();
    if (!toggle) return;
    disconnect(edits);
    edits = connect(toggle, &Toggle::changed, this, [this](bool on) { OnChanged.Invoke(on); });
}

#include "AttachVisualText.h"
#include "L.h"
#include "Label.h"

void AttachVisualText::SetBody(const QString &n)
{
    Body = n;
    AfterSetBody();
}

bool AttachVisualText::HasUI() const { return Widget<Label>(); }

void AttachVisualText::SetVisual()
{
    if (auto *label = Widget<Label>()) label->SetText(UseLang ? L::S(Body) : Body);
}

#include "GMOQuickFilter.h"
#include "QuickFilterTarget.h"
#include "SceneObject.h"
#include <algorithm>

void GMOQuickFilter::UpdateFilter()
{
    if (!IPFFilter || !ParentGMO) return;
    const QStringList words = IPFFilter->Text().split(' ');
    const auto passes = [&](const QQuickItem *child) {
        const auto *target = SceneObject::Get<QuickFilterTarget>(child);
        return !target
            || std::ranges::all_of(words, [&](const QString &word) { return target->FilterText.contains(word); });
    };
    for (QQuickItem *child : SceneObject::Children(ParentGMO)) SceneObject::SetActive(child, passes(child));
    if (ScrollForInit && !IPFFilter->Text().isEmpty()) ScrollForInit->SetVertical(1);
}

void GMOQuickFilter::OnEnable()
{
    if (IPFFilter) IPFFilter->SetText("");
}

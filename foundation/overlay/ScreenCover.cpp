#include "ScreenCover.h"
#include "DrawOrder.h"
#include <QQuickWindow>

static QList<const ScreenCover *> &Covers()
{
    static QList<const ScreenCover *> covers;  // visible ones
    return covers;
}

// Whether a is drawn over b.
static bool IsAbove(const QQuickItem *a, const QQuickItem *b)
{
    QList<const QQuickItem *> pathA, pathB;  // from the root
    for (; a; a = a->parentItem()) pathA.prepend(a);
    for (; b; b = b->parentItem()) pathB.prepend(b);
    int i = 0;
    while (i < pathA.size() && i < pathB.size() && pathA[i] == pathB[i]) ++i;
    if (i == 0 || i == pathA.size() || i == pathB.size()) return false;
    const QList<QQuickItem *> order = DrawnChildren(pathA[i - 1]);
    const auto place = [&](const QQuickItem *item) { return order.indexOf(const_cast<QQuickItem *>(item)); };
    return place(pathA[i]) > place(pathB[i]);
}

ScreenCover::ScreenCover(QQuickItem *parent) : PointerArea(parent) { Cover = true; }

ScreenCover::~ScreenCover() { Covers().removeAll(this); }

bool ScreenCover::IsOver(const QQuickItem *object)
{
    return std::any_of(
        Covers().begin(), Covers().end(), [=](const ScreenCover *cover) { return IsAbove(cover, object); });
}

void ScreenCover::itemChange(ItemChange change, const ItemChangeData &data)
{
    PointerArea::itemChange(change, data);
    if (change != ItemVisibleHasChanged) return;
    Covers().removeAll(this);
    if (!data.boolValue) return;
    Covers().append(this);
    // A field beneath stops taking keys.
    if (QQuickItem *typing = window() ? window()->activeFocusItem() : nullptr; typing && IsAbove(this, typing))
        typing->setFocus(false);
}

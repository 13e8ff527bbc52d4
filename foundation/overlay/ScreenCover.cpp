/*
 * Keeps a list of the visible covers, from which IsOver answers without a search through the
 * scene. Showing a cover adds it and notes the time; hiding or destroying it takes it out.
 */
#include "ScreenCover.h"
#include "DrawOrder.h"
#include "Frame.h"
#include <QQuickWindow>

static QList<const ScreenCover *> &Covers()
{
    static QList<const ScreenCover *> covers;  // visible ones
    return covers;
}

ScreenCover::ScreenCover(QQuickItem *parent) : PointerArea(parent) { Cover = true; }

// A cover destroyed while visible would otherwise leave a dangling pointer for IsOver.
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
    // Removed in both cases, so that a cover stands in the list at most once.
    Covers().removeAll(this);
    if (!data.boolValue) return LetReadBeneath(since);
    Covers().append(this);
    since = Frame::I().RealTime();
    // A field beneath stops taking keys.
    if (QQuickItem *typing = window() ? window()->activeFocusItem() : nullptr; typing && IsAbove(this, typing))
        typing->setFocus(false);
}

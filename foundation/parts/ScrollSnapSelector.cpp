/*
 * Makes a scroll view settle on pages. Positions run from 0 to 1 on each axis, so an index times
 * hPerPage or vPerPage is the place of a page. The end of a drag takes the nearest page as the
 * index, while SetX and SetY set it directly and raise forcePositionUpdate; both ways lead to a
 * new targetPosition, towards which Follow eases frame by frame. An axis that doesn't snap keeps
 * its current position.
 */
#include "ScrollSnapSelector.h"
#include "Frame.h"
#include "SceneObject.h"
#include <algorithm>
#include <cmath>

namespace {
// Lends the view a call in each frame. The cast below is unchecked, so it may be added only to a
// ScrollSnapSelector.
class Follower : public Behaviour {
public:
    using Behaviour::Behaviour;

protected:
    void OnUpdate() override { static_cast<ScrollSnapSelector *>(Object())->Follow(); }
};
}

// Three pages lie at 0, 0.5 and 1, a step of 0.5. A single page would divide by zero and gets 0.
static double PerPage(int pages) { return pages == 1 ? 0 : 1.0 / (pages - 1); }

void ScrollSnapSelector::componentComplete()
{
    ScrollView::componentComplete();
    hPerPage = PerPage(horizontalPages);
    vPerPage = PerPage(verticalPages);
    targetPosition = GetSnapPosition();
    connect(this, &QQuickFlickable::draggingChanged, this, &ScrollSnapSelector::Drag);
    SceneObject::Add<Follower>(this);
}

bool ScrollSnapSelector::childMouseEventFilter(QQuickItem *item, QEvent *event)
{
    constexpr double leastSwipe = 24;
    if (!isDragging() && (event->type() == QEvent::MouseMove || event->type() == QEvent::TouchUpdate)) {
        const QEventPoint &finger = static_cast<QPointerEvent *>(event)->point(0);
        const QPointF way = mapFromScene(finger.scenePosition()) - mapFromScene(finger.scenePressPosition());
        // Until the finger is 24 units from where it pressed, the move goes on to the item
        // beneath, so a slight slip still counts as a click: 15 by 15 is about 21 and is held
        // back, 20 by 15 is 25 and may start a drag.
        if (std::hypot(way.x(), way.y()) < leastSwipe) return false;
    }
    return ScrollView::childMouseEventFilter(item, event);
}

void ScrollSnapSelector::SetX(int val)
{
    hIndex = val;
    forcePositionUpdate = true;
}

void ScrollSnapSelector::SetY(int val)
{
    vIndex = val;
    forcePositionUpdate = true;
}

// The inner max keeps the upper bound from falling below the lower one when there are no pages.
// SetX itself doesn't clamp.
void ScrollSnapSelector::AddX(int val) { SetX(std::clamp(hIndex + val, 0, std::max(0, horizontalPages - 1))); }
void ScrollSnapSelector::AddY(int val) { SetY(std::clamp(vIndex + val, 0, std::max(0, verticalPages - 1))); }

QPointF ScrollSnapSelector::GetSnapPosition() const
{
    return {Snaps(HorizontalFlick, horizontalPages) ? hPerPage * hIndex : Horizontal(),
        Snaps(VerticalFlick, verticalPages) ? vPerPage * vIndex : Vertical()};
}

static int Nearest(double position, double perPage, int pages)
{
    // With three pages 0.6 / 0.5 is 1.2, so page 1. A position dragged past an edge is clamped to
    // the first or last page.
    return perPage > 0 ? std::clamp(int(std::nearbyint(position / perPage)), 0, pages - 1) : 0;
}

void ScrollSnapSelector::UpdateIndex()
{
    if (Snaps(HorizontalFlick, horizontalPages)) hIndex = Nearest(Horizontal(), hPerPage, horizontalPages);
    if (Snaps(VerticalFlick, verticalPages)) vIndex = Nearest(Vertical(), vPerPage, verticalPages);
}

void ScrollSnapSelector::Drag()
{
    dragging = isDragging();
    if (dragging) return;
    // The index must be brought up to date first, because GetSnapPosition computes from it.
    UpdateIndex();
    targetPosition = GetSnapPosition();
}

void ScrollSnapSelector::Follow()
{
    const QPointF now(Horizontal(), Vertical()), way = targetPosition - now;
    // Compares the squared distance, so the view rests once it is within about 0.00001 of the
    // target.
    if (!dragging && QPointF::dotProduct(way, way) >= 9.9999994e-11) {
        // With smooth at 10 and a step of 0.02 s it goes a fifth of the way. The clamp keeps a
        // long frame from shooting past the target.
        QPointF next = now + way * std::clamp(smooth * Frame::I().GameStep(), 0.0, 1.0);
        const QPointF left = targetPosition - next;
        // Easing alone would only creep closer, so the last bit is a jump.
        if (std::hypot(left.x(), left.y()) < 0.009) next = targetPosition;
        if (next.x() != now.x()) SetHorizontal(next.x());
        if (next.y() != now.y()) SetVertical(next.y());
    }
    // Read after the move, so a page set by SetX or SetY begins to scroll in the next frame.
    if (!std::exchange(forcePositionUpdate, false)) return;
    targetPosition = GetSnapPosition();
}

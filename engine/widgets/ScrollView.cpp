#include "ScrollView.h"
#include <algorithm>

ScrollView::ScrollView(QQuickItem *parent) : QQuickFlickable(parent)
{
    setClip(true);
    setFlickableDirection(VerticalFlick);
}

void ScrollView::componentComplete()
{
    QQuickFlickable::componentComplete();
    connect(contentItem(), &QQuickItem::childrenRectChanged, this, &ScrollView::FitContent);
    FitContent();
}

void ScrollView::FitContent()
{
    const QRectF inside = contentItem()->childrenRect();
    if (flickableDirection() & VerticalFlick) setContentHeight(inside.bottom());
    if (flickableDirection() & HorizontalFlick) setContentWidth(inside.right());
}

static double Way(double content, double window) { return std::max(0.0, content - window); }

double ScrollView::Vertical() const
{
    const double way = Way(contentHeight() + topMargin() + bottomMargin(), height());
    return way > 0 ? std::clamp(1 - (contentY() + topMargin()) / way, 0.0, 1.0) : 1;
}

double ScrollView::Horizontal() const
{
    const double way = Way(contentWidth() + leftMargin() + rightMargin(), width());
    return way > 0 ? std::clamp((contentX() + leftMargin()) / way, 0.0, 1.0) : 0;
}

void ScrollView::SetVertical(double position)
{
    cancelFlick();
    setContentY((1 - position) * Way(contentHeight() + topMargin() + bottomMargin(), height()) - topMargin());
}

void ScrollView::SetHorizontal(double position)
{
    cancelFlick();
    setContentX(position * Way(contentWidth() + leftMargin() + rightMargin(), width()) - leftMargin());
}

void ScrollView::Show(const QQuickItem *item)
{
    if (!item || !contentItem()->isAncestorOf(item)) return;
    const QRectF place = item->mapRectToItem(contentItem(), QRectF(QPointF(), item->size()));
    cancelFlick();
    const auto follow = [](double now, double start, double end, double window) {
        return std::clamp(now, std::min(start, end - window), start);
    };
    setContentY(follow(contentY(), place.top(), place.bottom(), height()));
    setContentX(follow(contentX(), place.left(), place.right(), width()));
}

void ScrollView::viewportMoved(Qt::Orientations where)
{
    QQuickFlickable::viewportMoved(where);
    emit moved();
}

void ScrollView::geometryChange(const QRectF &now, const QRectF &before)
{
    QQuickFlickable::geometryChange(now, before);
    emit moved();
}

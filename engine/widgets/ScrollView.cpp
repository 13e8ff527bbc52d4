/*
 * Translates between the pixel offsets of a flickable and normalised positions, where the whole
 * way is the content with its margins less the window. Vertical and Horizontal read the position
 * and ContentAt is their inverse, shared by the setters and the press filter. Movement and changes
 * of geometry both emit moved; with the software renderer, movement also marks a transparent sheet
 * over the list as changed.
 */
#include "ScrollView.h"
#include <QQuickWindow>
#include <QSGRectangleNode>
#include <QSGRendererInterface>
#include <algorithm>

// Lies over the list, clear as glass, and counts as changed whenever the list moves. Without a graphics card Qt draws
// through the region of all that has changed: one rectangle costs far less than the outlines of a hundred moved rows.
class Sheet : public QQuickItem {
public:
    // A child of the list itself, not of its content item, so it stays over the window while the
    // rows move beneath it.
    explicit Sheet(ScrollView *list) : QQuickItem(list)
    {
        // Without this flag Qt would not call updatePaintNode.
        setFlag(ItemHasContents);
        setZ(1);
    }

protected:
    QSGNode *updatePaintNode(QSGNode *old, UpdatePaintNodeData *) override
    {
        auto *node = static_cast<QSGRectangleNode *>(old);
        if (!node) node = window()->createRectangleNode();
        node->setRect(boundingRect());
        node->setColor(Qt::transparent);
        // Rectangle and colour are often the same as before, so the node has to be marked as
        // changed by hand.
        node->markDirty(QSGNode::DirtyMaterial);
        return node;
    }
};

ScrollView::ScrollView(QQuickItem *parent) : QQuickFlickable(parent)
{
    setClip(true);
    setFlickableDirection(VerticalFlick);
}

void ScrollView::componentComplete()
{
    QQuickFlickable::componentComplete();
    // The call is virtual: RecycledList overrides FitContent with nothing, so the height it
    // measured is not replaced by the extent of the few rows it holds.
    connect(contentItem(), &QQuickItem::childrenRectChanged, this, &ScrollView::FitContent);
    FitContent();
}

void ScrollView::FitContent()
{
    const QRectF inside = contentItem()->childrenRect();
    if (flickableDirection() & VerticalFlick) setContentHeight(inside.bottom());
    if (flickableDirection() & HorizontalFlick) setContentWidth(inside.right());
}

// How far the content can travel; 0 when it fits, which the callers check before they divide.
static double Way(double content, double window) { return std::max(0.0, content - window); }

double ScrollView::Vertical() const
{
    // Content 1000 high in a window of 400 has a way of 600, so without margins a contentY of 150
    // reads as 0.75.
    const double way = Way(contentHeight() + topMargin() + bottomMargin(), height());
    return way > 0 ? std::clamp(1 - (contentY() + topMargin()) / way, 0.0, 1.0) : 1;
}

double ScrollView::Horizontal() const
{
    const double way = Way(contentWidth() + leftMargin() + rightMargin(), width());
    return way > 0 ? std::clamp((contentX() + leftMargin()) / way, 0.0, 1.0) : 0;
}

QPointF ScrollView::ContentAt(double horizontal, double vertical) const
{
    // The beginning lies at minus the leading margin, hence the subtraction. For the vertical 0.75
    // with a way of 600 and no margins, this gives 150 again.
    return {horizontal * Way(contentWidth() + leftMargin() + rightMargin(), width()) - leftMargin(),
        (1 - vertical) * Way(contentHeight() + topMargin() + bottomMargin(), height()) - topMargin()};
}

void ScrollView::SetVertical(double position)
{
    cancelFlick();
    setContentY(ContentAt(0, position).y());
}

void ScrollView::SetHorizontal(double position)
{
    cancelFlick();
    setContentX(ContentAt(position, 0).x());
}

void ScrollView::Show(const QQuickItem *item)
{
    if (!item || !contentItem()->isAncestorOf(item)) return;
    const QRectF place = item->mapRectToItem(contentItem(), QRectF(QPointF(), item->size()));
    cancelFlick();
    // Clamps the offset to the range in which the whole item is visible. In a window of 400 at
    // offset 0, an item from 500 to 560 allows 160 to 500, so the offset becomes 160. For an item
    // larger than the window both bounds become its start.
    const auto follow = [](double now, double start, double end, double window) {
        return std::clamp(now, std::min(start, end - window), start);
    };
    setContentY(follow(contentY(), place.top(), place.bottom(), height()));
    setContentX(follow(contentX(), place.left(), place.right(), width()));
}

bool ScrollView::IsGliding() const
{
    return (isFlickingVertically() && !isAtYBeginning() && !isAtYEnd())
        || (isFlickingHorizontally() && !isAtXBeginning() && !isAtXEnd());
}

// Qt 6.8 keeps each press from the rows while the list moves at all, and a press begins its return anew. So it ends
// where nobody sees any more that it moves.
bool ScrollView::childMouseEventFilter(QQuickItem *item, QEvent *event)
{
    const bool isPress = event->type() == QEvent::MouseButtonPress || event->type() == QEvent::TouchBegin;
    // Reading a position clamps it, so this is the nearest place within the bounds: for a list
    // pulled past its end, the end itself.
    const QPointF end = ContentAt(Horizontal(), Vertical());
    if (isPress && isMoving() && !IsGliding() && (end - QPointF(contentX(), contentY())).manhattanLength() < 2) {
        cancelFlick();
        setContentX(end.x());
        setContentY(end.y());
    }
    return QQuickFlickable::childMouseEventFilter(item, event);
}

void ScrollView::viewportMoved(Qt::Orientations where)
{
    QQuickFlickable::viewportMoved(where);
    // Made at a movement and not in the constructor, because the renderer is known only once there
    // is a window.
    if (!sheet && window() && window()->rendererInterface()->graphicsApi() == QSGRendererInterface::Software)
        sheet = new Sheet(this);
    if (sheet) {
        sheet->setSize(size());
        sheet->update();
    }
    emit moved();
}

void ScrollView::geometryChange(const QRectF &now, const QRectF &before)
{
    QQuickFlickable::geometryChange(now, before);
    // A new size changes the way to travel, and with it the normalised position, even if the
    // content stays where it is.
    emit moved();
}

/*
 * Turns Qt's mouse events into pressed states and clicks, and holds back presses on what has only
 * just appeared. PointerInput sets the hovered state and names the foremost area, which decides
 * whether a release counts as a click. One list, shared by all areas, holds the waits: LetRead
 * starts them, NotePress lengthens them, and mousePressEvent asks IsUnread before it takes a
 * press.
 */
#include "PointerArea.h"
#include "DrawOrder.h"
#include "Frame.h"
#include "PointerInput.h"
#include <QMouseEvent>

PointerArea::PointerArea(QQuickItem *parent) : QQuickItem(parent) { setAcceptedMouseButtons(Qt::LeftButton); }

PointerArea *PointerArea::Of(QQuickItem *object)
{
    if (!object) return nullptr;
    if (auto *area = qobject_cast<PointerArea *>(object)) return area;
    const QList<QQuickItem *> children = object->childItems();
    if (!children.isEmpty())
        if (auto *area = qobject_cast<PointerArea *>(children.first()); area && area->ground) return area;

    auto *area = new PointerArea(object);
    area->ground = true;
    // It has to be the first child: the search above and PointerInput look for it only there.
    if (!children.isEmpty()) area->stackBefore(children.first());
    const auto fill = [=] { area->setSize(object->size()); };
    connect(object, &QQuickItem::widthChanged, area, fill);
    connect(object, &QQuickItem::heightChanged, area, fill);
    fill();
    return area;
}

void PointerArea::SetInteractable(bool value)
{
    if (value == interactable) return;
    interactable = value;
    emit interactableChanged();
}

void PointerArea::SetPressed(bool value)
{
    if (value == pressed) return;
    pressed = value;
    emit pressedChanged();
    Frame::Guard("press", [this] { pressed ? emit down() : emit up(); });
}

void PointerArea::SetHovered(bool value)
{
    if (value == hovered) return;
    hovered = value;
    emit hoveredChanged();
    Frame::Guard("pointer", [this] { hovered ? emit entered() : emit exited(); });
}

void PointerArea::Click() { emit clicked(); }

namespace {
struct Unread {
    explicit Unread(QQuickItem *shown) : Shown(shown) {}
    QPointer<QQuickItem> Shown;
    double Since = Frame::I().RealTime(), Until = Since + 0.5;
    bool Lasts() const { return Shown && Until > Frame::I().RealTime(); }
    // Shown at 10.0, a thing waits until 10.5; a press at 10.2 makes that 10.7, and one at 10.6
    // makes it 10.9, the latest possible.
    void BeginAnew() { Until = std::min(Frame::I().RealTime() + 0.5, Since + 0.9); }
};
}
static QList<Unread> unread;

void PointerArea::LetRead(QQuickItem *shown)
{
    // Waits that are over stay listed while their item lives, since LetReadBeneath may renew them.
    unread.removeIf([=](const Unread &thing) { return !thing.Shown || thing.Shown == shown; });
    unread.append(Unread(shown));
}

void PointerArea::LetReadBeneath(double since)
{
    // Covered since 10.2, a thing whose wait ran until 10.5 begins anew now; one whose wait had
    // ended by 10.2 counts as read.
    for (Unread &thing : unread)
        if (thing.Shown && thing.Until > since && IsAbove(this, thing.Shown)) thing = Unread(thing.Shown);
}

bool PointerArea::IsUnread(const QQuickItem *item)
{
    return std::ranges::any_of(unread,
        [=](const Unread &thing) { return thing.Lasts() && (thing.Shown == item || thing.Shown->isAncestorOf(item)); });
}

void PointerArea::NotePress(QPointF scene)
{
    for (Unread &thing : unread)
        if (thing.Lasts() && thing.Shown->contains(thing.Shown->mapFromScene(scene))) thing.BeginAnew();
}

void PointerArea::mousePressEvent(QMouseEvent *event)
{
    event->accept();
    // A press that doesn't count is still accepted, so nothing behind gets it, and its release
    // finds `pressed` false and gives no click.
    if (!PointerInput::IsPaused() && !IsUnread(this) && !PointerInput::IsOnGlidingList()) SetPressed(true);
}

void PointerArea::mouseMoveEvent(QMouseEvent *event) { event->accept(); }

void PointerArea::mouseReleaseEvent(QMouseEvent *event)
{
    event->accept();
    if (!pressed) return;
    // `up` comes before `clicked`, and the checks follow it, so a pause that a handler of `up`
    // begins stops the click.
    SetPressed(false);
    if (interactable && !PointerInput::IsPaused() && PointerInput::Area() == this)
        Frame::Guard("click", [this] { Click(); });
}

void PointerArea::mouseDoubleClickEvent(QMouseEvent *event) { event->accept(); }  // its press came before

void PointerArea::mouseUngrabEvent() { SetPressed(false); }

void PointerArea::wheelEvent(QWheelEvent *event) { event->setAccepted(Cover); }

void PointerArea::itemChange(ItemChange change, const ItemChangeData &data)
{
    // PointerInput notices leaving only when input arrives, so a hidden area ends its hover
    // itself.
    if (change == ItemVisibleHasChanged && !data.boolValue) SetHovered(false);
    QQuickItem::itemChange(change, data);
}

/*
 * Keeps track of pointer, fingers and keys for the window, and tells each PointerArea when it is
 * entered or left. Watch installs an event filter that notes the state in its fields; the static
 * functions read them through Now. Most events then go on to the widgets, but touches are held
 * back and sent again as those of a single finger, and key presses are dropped during a pause.
 * Presses carry the number of the coming frame, so code that runs in that frame can ask whether
 * something went down.
 */
#include "PointerInput.h"
#include "Frame.h"
#include "PointerArea.h"
#include "DrawOrder.h"
#include "ScrollView.h"
#include "Stage.h"
#include "TextField.h"
#include <QKeyEvent>
#include <QMouseEvent>
#include <QQuickWindow>
#include <QScopedValueRollback>

// Sees all input of the window before the widgets do.
class PointerInput::Watcher : public QObject {
public:
    using QObject::QObject;
    bool eventFilter(QObject *target, QEvent *event) override;

    QPointF Position;  // in the window
    int Touches = 0;
    qint64 DownFrame = -1;  // the frame that sees it go down
    QSet<int> Keys;         // held
    qint64 KeyFrame = -1;
    QSet<int> KeysDown;                    // went down for that frame, maybe up again
    QList<QPointer<PointerArea>> Entered;  // the foremost one first
    bool OnGlidingList = false;

private:
    QQuickWindow *Window() const { return static_cast<QQuickWindow *>(parent()); }
    void Move(QPointF position);
    void Count(int touches);
    void Enter(QQuickItem *top);
    void FollowNewestFinger(const QTouchEvent &touch);
    void PassOn(QEvent::Type type, const QTouchEvent &touch, const QList<QEventPoint> &points);
    int leader = -1;  // the finger that is the pointer, by its id
    bool passesOn = false;
};

// Input arrives between frames: the next one sees it.
static qint64 NextFrameNumber() { return Frame::I().Count() + 1; }

// Goes through the children from last drawn to first, and asks them before their parent, so the
// foremost item that takes the left button is found. A hidden or disabled item rules out all it
// contains.
static QQuickItem *TopAt(QQuickItem *item, QPointF scene)
{
    if (!item->isVisible() || !item->isEnabled()) return nullptr;
    const bool inside = item->contains(item->mapFromScene(scene));
    // Children may reach beyond their parent's bounds, so a miss ends the search only where the
    // parent clips.
    if (item->clip() && !inside) return nullptr;
    const QList<QQuickItem *> children = DrawnChildren(item);
    for (auto child = children.rbegin(); child != children.rend(); ++child)
        if (QQuickItem *found = TopAt(*child, scene)) return found;
    return inside && item->acceptedMouseButtons().testFlag(Qt::LeftButton) ? item : nullptr;
}

bool PointerInput::Watcher::eventFilter(QObject *, QEvent *event)
{
    switch (event->type()) {
    case QEvent::MouseMove:
    case QEvent::MouseButtonPress:
    case QEvent::MouseButtonRelease: {
        const auto *mouse = static_cast<QMouseEvent *>(event);
        // Before Count, which hands Position on to NotePress.
        Move(mouse->scenePosition());
        Count(mouse->buttons().testFlag(Qt::LeftButton));
        break;
    }
    case QEvent::TouchBegin:
    case QEvent::TouchUpdate:
    case QEvent::TouchEnd:
    case QEvent::TouchCancel: {
        // Set while PassOn sends its own event through this same filter; without this check it
        // would be caught and sent again without end.
        if (passesOn) break;
        FollowNewestFinger(*static_cast<QTouchEvent *>(event));
        event->accept();
        return true;
    }
    case QEvent::Leave: Enter(nullptr); break;
    case QEvent::KeyPress: {
        if (IsPaused()) return true;
        const auto *key = static_cast<QKeyEvent *>(event);
        if (key->isAutoRepeat()) break;
        // Of two keys pressed before frame 7, the first finds an older number and clears the set,
        // the second finds 7 and joins it.
        if (std::exchange(KeyFrame, NextFrameNumber()) != NextFrameNumber()) KeysDown.clear();
        KeysDown.insert(key->key());
        Keys.insert(key->key());
        break;
    }
    case QEvent::KeyRelease:
        if (!static_cast<QKeyEvent *>(event)->isAutoRepeat()) Keys.remove(static_cast<QKeyEvent *>(event)->key());
        break;
    case QEvent::FocusOut:
        Keys.clear();  // their release goes elsewhere
        break;
    default: break;
    }
    return false;
}

// Qt makes a mouse of the first finger alone. So the newest one passes for the only one; the others just count.
void PointerInput::Watcher::FollowNewestFinger(const QTouchEvent &touch)
{
    const QList<QEventPoint> &points = touch.points();
    const bool ends = touch.type() == QEvent::TouchCancel;
    const auto released = std::ranges::count(points, QEventPoint::Released, &QEventPoint::state);
    const auto pressed = std::ranges::find(points, QEventPoint::Pressed, &QEventPoint::state);
    // A new finger takes over: the touch of the old one is cancelled first, so that what it
    // pressed is let go without a click.
    if (leader >= 0 && (ends || pressed != points.end())) PassOn(QEvent::TouchCancel, touch, {});
    if (pressed != points.end()) leader = pressed->id();
    const auto led = std::ranges::find(points, leader, &QEventPoint::id);
    if (led != points.end()) Move(led->position());
    // Released fingers are still among the points: three points with one released count as 2.
    // Position and count are brought up to date before the event goes on, as widgets may ask for
    // them while they handle it.
    Count(ends ? 0 : int(points.size() - released));
    // Only another finger has changed, or none leads. When the leader is lifted, the remaining
    // ones don't take its place; that needs a new press.
    if (ends || led == points.end() || led->state() == QEventPoint::Stationary) return;
    PassOn(led->state() == QEventPoint::Pressed    ? QEvent::TouchBegin
           : led->state() == QEventPoint::Released ? QEvent::TouchEnd
                                                   : QEvent::TouchUpdate,
        touch, {*led});
}

void PointerInput::Watcher::PassOn(QEvent::Type type, const QTouchEvent &touch, const QList<QEventPoint> &points)
{
    // Forgotten before sending, so that the next finger finds nothing left to cancel.
    if (type == QEvent::TouchCancel || type == QEvent::TouchEnd) leader = -1;
    QTouchEvent event(type, touch.pointingDevice(), touch.modifiers(), points);
    event.setTimestamp(touch.timestamp());
    const QScopedValueRollback passing(passesOn, true);
    QCoreApplication::sendEvent(Window(), &event);
}

// Areas are entered before the press reaches them.
void PointerInput::Watcher::Move(QPointF position)
{
    Position = position;
    // Releases come through here too, so Area is up to date when a PointerArea decides about its
    // click.
    Enter(TopAt(Window()->contentItem(), position));
}

void PointerInput::Watcher::Count(int touches)
{
    // More fingers than before means a press. Compared before Touches is overwritten; a second
    // finger counts here, but leaves DownFrame alone.
    if (touches > Touches) PointerArea::NotePress(Position);
    if (touches > 0 && Touches == 0) {
        DownFrame = NextFrameNumber();
        QQuickItem *writing = Window()->activeFocusItem();  // a touch elsewhere ends it
        if (qobject_cast<TextField *>(writing) && TopAt(Window()->contentItem(), Position) != writing)
            writing->setFocus(false);
    }
    Touches = touches;
}

void PointerInput::Watcher::Enter(QQuickItem *top)
{
    QList<QPointer<PointerArea>> now;
    OnGlidingList = false;
    for (QQuickItem *item = top; item; item = item->parentItem()) {
        if (const auto *list = qobject_cast<ScrollView *>(item)) OnGlidingList |= list->IsGliding();
        if (auto *area = qobject_cast<PointerArea *>(item)) now.append(area);
        const QList<QQuickItem *> children = item->childItems();
        auto *ground = children.isEmpty() ? nullptr : qobject_cast<PointerArea *>(children.first());
        // An area made by PointerArea::Of is a child beside the others, not an ancestor of what
        // was hit, so the walk upwards would miss it. If it was hit itself, the line above has
        // added it already.
        if (ground && ground->ground && ground != top) now.append(ground);
    }
    // Replaced before any signal goes out, so handlers that ask for Area get the new one. Areas in
    // both lists keep their hover and hear nothing; the weak pointers allow for handlers that
    // delete areas.
    const auto before = std::exchange(Entered, now);
    for (const auto &area : before)
        if (area && !now.contains(area)) area->SetHovered(false);
    for (const auto &area : now)
        if (area) area->SetHovered(true);
}

static QPointer<QObject> watching;

void PointerInput::Watch(QQuickWindow *window)
{
    watching = new Watcher(window);
    window->installEventFilter(watching);
}

const PointerInput::Watcher &PointerInput::Now()
{
    // Answers before Watch and once the window has taken its watcher along: nothing entered,
    // nothing held.
    static const Watcher nobody;
    return watching ? static_cast<const Watcher &>(*watching) : nobody;
}

static int pauses = 0;

// A key that went down before it in the same frame would be seen by the next.
PointerInput::Pause::Pause()
{
    // Counted, so pauses may overlap; input is taken again when the last one ends.
    ++pauses;
    if (watching) static_cast<Watcher *>(watching.data())->KeysDown.clear();
}
PointerInput::Pause::~Pause() { --pauses; }
bool PointerInput::IsPaused() { return pauses > 0; }

QPointF PointerInput::Position() { return watching ? Stage::I().Canvas()->mapFromScene(Now().Position) : QPointF(); }
PointerArea *PointerInput::Area() { return Now().Entered.value(0); }
bool PointerInput::IsOnGlidingList() { return Now().OnGlidingList; }
bool PointerInput::IsHeld() { return Now().Touches > 0; }
int PointerInput::TouchCount() { return Now().Touches; }
// Input after frame 41 is stamped 42, so this holds all through frame 42 and no longer.
bool PointerInput::WentDown() { return Now().DownFrame == Frame::I().Count(); }
qint64 PointerInput::NewestPress() { return Now().DownFrame; }
bool PointerInput::IsKeyHeld(int key) { return Now().Keys.contains(key); }
// KeysDown is kept until another key goes down, so the frame must match as well.
bool PointerInput::KeyWentDown(int key) { return Now().KeyFrame == Frame::I().Count() && Now().KeysDown.contains(key); }

QQuickItem *PointerInput::ItemAt(QPointF position)
{
    return TopAt(Stage::I().Window()->contentItem(), Stage::I().Canvas()->mapToScene(position));
}

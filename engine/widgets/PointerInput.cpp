#include "PointerInput.h"
#include "Frame.h"
#include "PointerArea.h"
#include "DrawOrder.h"
#include "Stage.h"
#include "TextField.h"
#include <QHash>
#include <QKeyEvent>
#include <QMouseEvent>
#include <QQuickWindow>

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

private:
    QQuickWindow *Window() const { return static_cast<QQuickWindow *>(parent()); }
    void Move(QPointF position);
    void Count(int touches);
    void Enter(QQuickItem *top);
};

// Input arrives between frames: the next one sees it.
static qint64 NextFrameNumber() { return Frame::I().Count() + 1; }

static QQuickItem *TopAt(QQuickItem *item, QPointF scene)
{
    if (!item->isVisible() || !item->isEnabled()) return nullptr;
    const bool inside = item->contains(item->mapFromScene(scene));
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
        Move(mouse->scenePosition());
        Count(mouse->buttons().testFlag(Qt::LeftButton));
        break;
    }
    case QEvent::TouchBegin:
    case QEvent::TouchUpdate:
    case QEvent::TouchEnd:
    case QEvent::TouchCancel: {
        const auto *touch = static_cast<QTouchEvent *>(event);
        const auto &points = touch->points();
        const auto held = std::count_if(
            points.begin(), points.end(), [](const auto &point) { return point.state() != QEventPoint::Released; });
        if (!points.isEmpty()) Move(points.first().scenePosition());
        Count(event->type() == QEvent::TouchCancel ? 0 : int(held));
        break;
    }
    case QEvent::Leave: Enter(nullptr); break;
    case QEvent::KeyPress: {
        if (IsPaused()) return true;
        const auto *key = static_cast<QKeyEvent *>(event);
        if (key->isAutoRepeat()) break;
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

// Areas are entered before the press reaches them.
void PointerInput::Watcher::Move(QPointF position)
{
    Position = position;
    Enter(TopAt(Window()->contentItem(), position));
}

void PointerInput::Watcher::Count(int touches)
{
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
    for (QQuickItem *item = top; item; item = item->parentItem()) {
        if (auto *area = qobject_cast<PointerArea *>(item)) now.append(area);
        const QList<QQuickItem *> children = item->childItems();
        auto *ground = children.isEmpty() ? nullptr : qobject_cast<PointerArea *>(children.first());
        if (ground && ground->ground && ground != top) now.append(ground);
    }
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
    static const Watcher nobody;
    return watching ? static_cast<const Watcher &>(*watching) : nobody;
}

static int pauses = 0;

// A key that went down before it in the same frame would be seen by the next.
PointerInput::Pause::Pause()
{
    ++pauses;
    if (watching) static_cast<Watcher *>(watching.data())->KeysDown.clear();
}
PointerInput::Pause::~Pause() { --pauses; }
bool PointerInput::IsPaused() { return pauses > 0; }

QPointF PointerInput::Position() { return watching ? Stage::I().Canvas()->mapFromScene(Now().Position) : QPointF(); }
PointerArea *PointerInput::Area() { return Now().Entered.value(0); }
bool PointerInput::IsHeld() { return Now().Touches > 0; }
int PointerInput::TouchCount() { return Now().Touches; }
bool PointerInput::WentDown() { return Now().DownFrame == Frame::I().Count(); }
bool PointerInput::IsKeyHeld(int key) { return Now().Keys.contains(key); }
bool PointerInput::KeyWentDown(int key) { return Now().KeyFrame == Frame::I().Count() && Now().KeysDown.contains(key); }

QQuickItem *PointerInput::ItemAt(QPointF position)
{
    return TopAt(Stage::I().Window()->contentItem(), Stage::I().Canvas()->mapToScene(position));
}

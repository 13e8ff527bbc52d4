#pragma once
#include <QPointF>
#include <QtGlobal>

class PointerArea;
class QQuickItem;
class QQuickWindow;

// The pointer and the keys as polled from update hooks, whatever widget has the press. "Went down" reads true for
// exactly one frame.
class PointerInput {
public:
    static QPointF Position();  // on the canvas
    static bool IsHeld();       // mouse button or a finger
    static bool WentDown();
    static int TouchCount();      // fingers; the held mouse button counts as one
    static qint64 NewestPress();  // the frame that sees it go down, maybe the next one

    static bool IsKeyHeld(int key);  // Qt::Key_Escape, Qt::Key_Space, …
    static bool KeyWentDown(int key);

    static QQuickItem *ItemAt(QPointF position);  // what would take a touch there; none when nothing

    static PointerArea *Area();     // the foremost one under the pointer
    static bool IsOnGlidingList();  // whose rows rush past: a press stops it and means none of them

    // While one lives, the player's hand reaches nothing: no press, no click, no key.
    class Pause {
    public:
        Pause();
        ~Pause();
        Q_DISABLE_COPY_MOVE(Pause)
    };
    static bool IsPaused();

    static void Watch(QQuickWindow *window);  // by the stage

private:
    class Watcher;
    static const Watcher &Now();
};

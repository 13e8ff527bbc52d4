#pragma once
#include <QQuickItem>

// Takes the touches inside its bounds: rows, cards, dialog grounds; the base of all widgets that are pressed.
//
// A click is a release on the area that was pressed, when nothing has come to lie over it; a drag that scrolls the list
// around it gives `up` and no click.
// Entering and leaving are noticed with the finger up and down, an area counts as entered while the pointer is on it or
// on anything inside it. What is hidden, clipped away or covered by another area gets nothing; a disabled item
// (`enabled: false`) lets touches through to what lies behind.
class PointerArea : public QQuickItem {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool interactable READ IsInteractable WRITE SetInteractable NOTIFY interactableChanged)
    Q_PROPERTY(bool pressed READ IsPressed NOTIFY pressedChanged)
    Q_PROPERTY(bool hovered READ IsHovered NOTIFY hoveredChanged)
    Q_PROPERTY(bool cover MEMBER Cover)

public:
    explicit PointerArea(QQuickItem *parent = nullptr);

    bool IsInteractable() const { return interactable; }
    void SetInteractable(bool value);  // off: still in the way of touches, but gives no clicks
    bool IsPressed() const { return pressed; }
    bool IsHovered() const { return hovered; }

    bool Cover = false;  // also keeps the wheel from what lies behind

    // The area of an object: the object itself, or one made inside it, behind all it shows.
    static PointerArea *Of(QQuickItem *object);

    // For what has just appeared and wants an answer. Nobody has read it yet: for half a second nothing inside it takes
    // a press, and each press at its place, also one on what still covers it, begins the wait anew, but never beyond
    // 0.9 seconds in all, so that no hand waits longer than 1.4. Behind a ScreenCover both begin when that has gone.
    static void LetRead(QQuickItem *shown);
    static bool IsUnread(const QQuickItem *item);  // it, or what it stands in
    static void NotePress(QPointF scene);          // each one tells, also where nothing takes it

signals:
    void down();
    void up();
    void entered();
    void exited();
    void clicked();
    void interactableChanged();
    void pressedChanged();
    void hoveredChanged();

protected:
    virtual void Click();               // what a click does: here it only tells
    void LetReadBeneath(double since);  // what this has covered since then, before anybody had read it
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseDoubleClickEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override;
    void wheelEvent(QWheelEvent *event) override;
    void itemChange(ItemChange change, const ItemChangeData &data) override;

private:
    friend class PointerInput;
    void SetPressed(bool value);
    void SetHovered(bool value);
    bool interactable = true;
    bool pressed = false;
    bool hovered = false;
    bool ground = false;  // made by Of: stands for its parent
};

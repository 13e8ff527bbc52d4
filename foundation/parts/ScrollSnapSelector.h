#pragma once
#include "ScrollView.h"
#include <QPointF>

// A scroll view that comes to rest on whole pages. Positions are normalised as the scroll view's: vertical page 0 is
// the bottom. It takes a swipe to move it: what stands on the pages keeps taps that roll a little.
class ScrollSnapSelector : public ScrollView {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(int horizontalPages MEMBER horizontalPages)
    Q_PROPERTY(int verticalPages MEMBER verticalPages)
    Q_PROPERTY(double smooth MEMBER smooth)

public:
    explicit ScrollSnapSelector(QQuickItem *parent = nullptr) : ScrollView(parent) {}

    int hIndex = 0, vIndex = 0;                  // the pages it rests on
    int horizontalPages = 4, verticalPages = 0;  // 0: no pages that way
    double smooth = 10;                          // how fast it gets there, per second
    QPointF targetPosition;
    double hPerPage = 0, vPerPage = 0;
    bool dragging = false;
    bool forcePositionUpdate = false;  // the target is found anew on the next frame

    Q_INVOKABLE void SetX(int val);
    Q_INVOKABLE void SetY(int val);
    Q_INVOKABLE void AddX(int val);
    Q_INVOKABLE void AddY(int val);
    void UpdateIndex();  // the pages nearest to where it stands
    QPointF GetSnapPosition() const;

    void Follow();  // each frame

protected:
    void componentComplete() override;
    bool childMouseEventFilter(QQuickItem *item, QEvent *event) override;

private:
    bool Snaps(QQuickFlickable::FlickableDirection way, int pages) const
    {
        return flickableDirection() & way && pages > 0;
    }
    void Drag();
};

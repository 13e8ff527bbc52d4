#pragma once
#include <private/qquickflickable_p.h>

// A window on content that is larger: dragged, flicked, turned by the wheel or moved from code. Positions are
// normalised: 1 is the top (or the right end), 0 the bottom (or the left end); content that fits reads as 1 and 0.
//
//   GameList { Column { … } }          the content's size is followed
class ScrollView : public QQuickFlickable {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double vertical READ Vertical WRITE SetVertical NOTIFY moved)
    Q_PROPERTY(double horizontal READ Horizontal WRITE SetHorizontal NOTIFY moved)

public:
    explicit ScrollView(QQuickItem *parent = nullptr);

    double Vertical() const;
    double Horizontal() const;
    void SetVertical(double position);  // at once; stops a movement
    void SetHorizontal(double position);
    void Show(const QQuickItem *item);  // moves as little as needed to bring it into view
    bool IsGliding() const;             // flicked; not where it only returns to its end

signals:
    void moved();

protected:
    void componentComplete() override;
    bool childMouseEventFilter(QQuickItem *item, QEvent *event) override;
    void viewportMoved(Qt::Orientations where) override;
    void geometryChange(const QRectF &now, const QRectF &before) override;
    virtual void FitContent();  // follows the size of what stands in it

private:
    QPointF ContentAt(double horizontal, double vertical) const;
    QQuickItem *sheet = nullptr;
};

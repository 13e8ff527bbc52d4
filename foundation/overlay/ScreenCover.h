#pragma once
#include "PointerArea.h"

// Lies over the whole screen and takes what a player does from everything beneath it: touches, the wheel, keys and the
// back key. What stands above it stays usable.
class ScreenCover : public PointerArea {
    Q_OBJECT
    QML_ELEMENT

public:
    explicit ScreenCover(QQuickItem *parent = nullptr);
    ~ScreenCover() override;
    static bool IsOver(const QQuickItem *object);  // a visible cover hides it from the player's hand

protected:
    void itemChange(ItemChange change, const ItemChangeData &data) override;

private:
    double since = 0;  // real time
};

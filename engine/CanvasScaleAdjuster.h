#pragma once
#include <QQuickItem>

// Fits the canvas, 450 x 800 units, into a window: narrower ones match its width and show more height, all others match
// its height and show more width.
class CanvasScaleAdjuster {
public:
    static void Adjust(QQuickItem *canvas, QSizeF window)
    {
        const bool isNarrow = window.width() / window.height() < 0.5625;
        const double scale = isNarrow ? window.width() / 450 : window.height() / 800;
        canvas->setScale(scale);
        canvas->setSize(window / scale);
    }
};

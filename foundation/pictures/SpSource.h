#pragma once
#include <QMarginsF>
#include <QPointF>
#include <QString>

enum class SpFlag { None = 0, JustCreated = 1, MarkedForDestruction = 2 };
enum class SpPadStyle { Transparent = 0, Clamp = 1, Repeat = 2 };

// How one source picture is packed into a sheet of sprites.
struct SpSource {
    SpFlag Flag = SpFlag::JustCreated;
    QString Identifier;
    bool Dirty = true;
    bool Trim = false;
    int PadSize = 0;
    SpPadStyle PadStyle = SpPadStyle::Transparent;
    bool UseCustomPivot = false;
    QPointF CustomPivot{0.5, 0.5};
    bool UseCustomBorder = false;
    QMarginsF CustomBorder;
};

struct SpHelper {
    static float Divide(float a, float b) { return b == 0 ? 0 : a / b; }
};

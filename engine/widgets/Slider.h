#pragma once
#include "PointerArea.h"

// A value between two limits, set by dragging or by a tap on the track. A finger that moves on to scroll the list
// around it leaves the value as it was. Held in single precision.
class Slider : public PointerArea {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(double value READ Value WRITE SetValue NOTIFY valueChanged)
    Q_PROPERTY(double from READ Min WRITE SetMin NOTIFY valueChanged)
    Q_PROPERTY(double to READ Max WRITE SetMax NOTIFY valueChanged)
    Q_PROPERTY(double part READ Part NOTIFY valueChanged)
    Q_PROPERTY(bool wholeNumbers MEMBER WholeNumbers)
    Q_PROPERTY(double inset MEMBER Inset)

public:
    explicit Slider(QQuickItem *parent = nullptr);

    double Value() const { return value; }
    void SetValue(double value);  // kept within the limits
    void SetValueSilently(double value);
    double Min() const { return min; }
    double Max() const { return max; }
    void SetMin(double value);
    void SetMax(double value);
    double Part() const;  // 0..1

    bool WholeNumbers = false;
    double Inset = 0;  // of the track's ends: half the handle

signals:
    void changed(double value);
    void valueChanged();  // for the look, also when set silently

protected:
    void mousePressEvent(QMouseEvent *event) override;
    void mouseMoveEvent(QMouseEvent *event) override;
    void mouseReleaseEvent(QMouseEvent *event) override;
    void mouseUngrabEvent() override;

private:
    bool Hold(double wanted);  // whether the value is another one
    void Follow(double x);
    float value = 0, min = 0, max = 1;
    float before = 0;  // the press
    double start = 0;
};

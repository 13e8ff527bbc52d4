#pragma once
#include <QColor>
#include <QPointF>
#include <functional>

class QQuickItem;
class QObject;

// Animated values, in game time. On-complete always fires, at an update, also for a duration of 0; not for a killed
// tween. A tween whose target is destroyed ends silently.
class Tween {
public:
    enum class Ease { Linear, OutQuad, InQuad, InOutQuad, InOutElastic, OutBack };
    struct With {
        double Duration = 0.3;
        double Delay = 0;
        Ease Curve = Ease::OutQuad;
        int Loops = 1;      // -1: endless
        bool YoYo = false;  // loops run back and forth instead of starting again
        std::function<void()> OnComplete = {};
    };
    using Handle = quint64;

    static Handle Value(QObject *target, double from, double to, With with, std::function<void(double)> set);
    static Handle Color(QObject *target, const char *property, QColor to, With with);
    static Handle Move(QQuickItem *target, QPointF to, With with);
    static Handle MoveX(QQuickItem *target, double to, With with);
    static Handle MoveY(QQuickItem *target, double to, With with);
    static Handle Rotate(QQuickItem *target, double to, With with);
    static Handle ShakePosition(
        QQuickItem *target, double strength, int vibrato, double randomness, bool fading, With with);
    static Handle ShakeScale(
        QQuickItem *target, double strength, int vibrato, double randomness, bool fading, With with);
    // Types the text out, a character per step, rich tags kept whole.
    static Handle Type(QObject *target, const QString &text, double secondsPerCharacter,
        std::function<void(const QString &)> set, std::function<void()> onComplete = {});

    static void Kill(Handle tween);  // harmless when already over
    static void Kill(const QObject *target);

private:
    friend class Frame;
    static void RunAll(double gameStep);
    static void Forget();
};

#pragma once
#include "Behaviour.h"
#include "Singleton.h"
#include <QColor>

// Covers the screen with a colour and uncovers it. The cover takes all touches and keys from the first frame of a fade
// until it is hidden; after OpenFade it stays, also over a change of scenes, until CloseFade.
class FadeManager : public Behaviour, public Singleton<FadeManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;

    WIRED(QQuickItem, imgFade, ImgFade);  // anything with a colour, over the whole screen
    QColor TargetColor = Qt::black;       // of the last CloseFade

    // The callbacks come a frame after the end. Times are game time.
    static void OpenFade(double time, const QColor &clrfade = Qt::black, const Action &OnEnd = {});
    // While a scene is being replaced it waits, opaque, for the new one.
    static void CloseFade(double time, const QColor &clrfade = Qt::black, const Action &OnEnd = {});
    // 0.3 s to black, OnBlacked behind it, 0.1 s of real time, 0.3 s back.
    static void BlackFadeInOut(const Action &OnBlacked = {}, const Action &OnEnd = {});
    void SetAlpha(double a);

protected:
    void OnUpdate() override;

private:
    void Cover(double time, const QColor &color, const Action &onCovered);
    void Uncover(int fade, double time, const QColor &color, const Action &OnEnd);
    void Paint(const QColor &color);
    int newest = 0;         // a fade that was overtaken no longer paints
    QList<Action> waiting;  // for the new scene
};

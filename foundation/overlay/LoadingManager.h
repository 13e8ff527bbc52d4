#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "Singleton.h"
#include "Slider.h"

// The overlay of loads, downloads and requests, with a bar. It takes all touches and keys while it shows, and is gone
// when a new scene has replaced the old one.
class LoadingManager : public Behaviour, public Singleton<LoadingManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;
    using Progress = std::function<void(double)>;

    WIRED(QQuickItem, goPanel, GOPanel);
    WIRED(Slider, sliderPercent, SliderPercent);
    WIRED(Label, lblPercent, LblPercent);
    WIRED(Label, lblDesc, LblDesc);
    bool UseCurve = false;  // the bar advances by itself and never arrives
    double Curving = 0;     // game time since it began to

    static void OpenLoading(const QString &desc, bool Curve = false);
    static void SetPercent(double value);  // 0..1
    // Shows 100 % and hides 0.1 s of real time later, also when it was opened again meanwhile.
    static void CloseLoading(const Action &OnEnd = {});
    static const Progress &ProgressNotifier();  // what loads and downloads report to moves the bar

protected:
    void OnWake() override;
    void OnUpdate() override;

private:
    int scene = 0;  // counts the scenes that replaced another
};

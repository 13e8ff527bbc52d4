#pragma once
#include "Behaviour.h"
#include "Slider.h"

// The menu's two sliders follow the volumes, which the options above them can change too. What they set is stored when
// the menu closes.
class MenuVolumes : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(Slider, bgmSlider, BGMSlider);
    WIRED(Slider, seSlider, SESlider);

protected:
    void OnWake() override;
    void OnEnable() override { OnUpdate(); }
    void OnUpdate() override;
    void OnDisable() override { Store(); }
    void OnQuit() override { Store(); }

private:
    void Store();
    bool moved = false;
};

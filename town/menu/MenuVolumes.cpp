#include "MenuVolumes.h"
#include "AudioManager.h"

void MenuVolumes::OnWake()
{
    for (const auto &slider : {BGMSlider, SESlider}) connect(slider, &Slider::changed, this, [this] { moved = true; });
}

void MenuVolumes::OnUpdate()
{
    BGMSlider->SetValueSilently(AudioManager::BGMVolume());
    SESlider->SetValueSilently(AudioManager::SEVolume());
}

void MenuVolumes::Store()
{
    if (std::exchange(moved, false)) AudioManager::Save();
}

/*
 * Puts the stored brightness on the veil at the start and after each switch of scenes, which also
 * ends a preview that wasn't stored.
 */
#include "VCBrightness.h"
#include "Preferences.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "UserData.h"

void VCBrightness::OnStart()
{
    ApplyStored();
    connect(&Scenes::I(), &Scenes::Switched, this, [this] { ApplyStored(); });
}

void VCBrightness::ApplyStored() { SetBrightness(float(Preferences::Number(UserData::KEY_PP_BRIGHTNESS))); }

void VCBrightness::SetBrightness(float val)
{
    // Half the value becomes the opacity: -0.6 gives black at 0.3, and 1 gives white at 0.5. NaN
    // fails both comparisons and gives none.
    const float tone = val > 0 ? 1 : 0, opacity = val > 0 || val < 0 ? std::min(std::abs(val) * 0.5f, 1.f) : 0;
    ThisColor = QColor::fromRgbF(tone, tone, tone, opacity);
    SceneObject::SetActive(Target, opacity > 0);
    emit colorChanged();
}

/*
 * Fills in the credits and scrolls them at a steady pace, from 1 at the top to 0 at the bottom,
 * whenever they are enabled.
 */
#include "SpecialThanksController.h"
#include "ContentStore.h"
#include "L.h"

void SpecialThanksController::OnEnable()
{
    LblBody->SetBody("Special Thanks!\n\n\n" + L::CLZ(ContentStore::Text(TxtThanks), "EDC", 18) + "\n\n\n...and more!");
    Scroll->SetVertical(1);
    Tween::Kill(tween);
    tween = Tween::Value(Scroll, 1, 0, {.Duration = 60, .Delay = 0.5, .Curve = Tween::Ease::Linear},
        [this](double place) { Scroll->SetVertical(place); });
}

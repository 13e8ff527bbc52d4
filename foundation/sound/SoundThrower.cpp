#include "SoundThrower.h"
#include "AudioManager.h"
#include "DateHelper.h"
#include "PointerArea.h"

void SoundThrower::OnWake()
{
    TouchableBehavior::OnWake();
    // A button that closes its own panel is hidden by now, and clicks all the same.
    connect(PointerArea::Of(Object()), &PointerArea::clicked, this, [this] {
        if (!SceneObject::IsActive(Object())) OnClickEvent();
    });
}

void SoundThrower::OnEnable()
{
    if (AutoCast) CastSound();
}

void SoundThrower::OnClickEvent()
{
    TouchableBehavior::OnClickEvent();
    if (CastWhenClick) CastSound();
}

// On the audio manager's object, so that it still sounds when this one is gone.
static Routine PlayLater(QPointer<SoundThrower> thrower, float wait, QString key)
{
    if (wait > 0) co_await DateHelper::GetWaitForSec(wait);
    if (thrower) thrower->DoAction();
    else AudioManager::PlaySE(key);
}

void SoundThrower::CastSound()
{
    AudioManager *manager = AudioManager::Instance();
    if (manager) manager->StartRoutine(PlayLater(this, CastTime, ThisSound == OK ? "cursor" : key));
}

void SoundThrower::DoAction()
{
    if (ThisSound == OK) key = "cursor";
    AudioManager::PlaySE(key);
}

/*
 * Drives the cover's colour by tweens whose part runs from 0 to 1. Cover and Uncover each work
 * under a number taken from newest; a fade with an older number stops painting but still runs its
 * callbacks. CloseFade makes the cover opaque and queues the uncovering in waiting, which OnUpdate
 * empties once no scene is loading.
 */
#include "FadeManager.h"
#include "AsyncManager.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "Tween.h"

static QColor WithAlpha(QColor color, double alpha)
{
    color.setAlphaF(float(alpha));
    return color;
}

void FadeManager::Paint(const QColor &color)
{
    if (ImgFade) ImgFade->setProperty("color", color);
}

void FadeManager::SetAlpha(double a)
{
    TargetColor = WithAlpha(TargetColor, a);
    Paint(TargetColor);
}

void FadeManager::Cover(double time, const QColor &color, const Action &onCovered)
{
    const int fade = ++newest;
    // Painted before the cover is activated, so that the colour of the last fade doesn't flash up.
    Paint(Qt::transparent);
    SceneObject::SetActive(ImgFade, true);
    const auto paint = [=, this](double part) {
        if (fade == newest) Paint(WithAlpha(color, color.alphaF() * part));
    };
    Tween::Value(this, 0, 1,
        {.Duration = time,
            .Curve = Tween::Ease::Linear,
            .OnComplete =
                [=, this] {
                    if (fade == newest) SetAlpha(1);
                    onCovered();
                }},
        paint);
}

void FadeManager::Uncover(int fade, double time, const QColor &color, const Action &OnEnd)
{
    const auto paint = [=, this](double part) {
        if (fade == newest) Paint(WithAlpha(color, 1 - part));
    };
    Tween::Value(this, 0, 1,
        {.Duration = time,
            .Curve = Tween::Ease::Linear,
            .OnComplete =
                [=, this] {
                    // An overtaken fade must not hide the cover, which the newer one is using.
                    if (fade == newest) {
                        SetAlpha(0);
                        SceneObject::SetActive(ImgFade, false);
                    }
                    AsyncManager::RunReturn(OnEnd);
                }},
        paint);
}

void FadeManager::OpenFade(double time, const QColor &clrfade, const Action &OnEnd)
{
    if (FadeManager *fader = Instance()) fader->Cover(time, clrfade, [=] { AsyncManager::RunReturn(OnEnd); });
}

void FadeManager::CloseFade(double time, const QColor &clrfade, const Action &OnEnd)
{
    FadeManager *fader = Instance();
    if (!fader) return;
    // The number is taken here and not in Uncover, so that a covering that still runs stops
    // painting at once, and a fade begun during the wait overtakes this one.
    const int fade = ++fader->newest;
    fader->TargetColor = clrfade;
    fader->SetAlpha(1);
    SceneObject::SetActive(fader->ImgFade, true);
    fader->waiting.append([=] { fader->Uncover(fade, time, clrfade, OnEnd); });
    // Without a scene on its way the uncovering starts now, not at the next update.
    fader->OnUpdate();
}

void FadeManager::OnUpdate()
{
    if (waiting.isEmpty() || Scenes::I().IsLoading()) return;
    // The list is emptied before the walk, so each entry runs once and one added meanwhile can't
    // disturb the loop.
    for (const Action &uncover : std::exchange(waiting, {})) uncover();
}

void FadeManager::BlackFadeInOut(const Action &OnBlacked, const Action &OnEnd)
{
    FadeManager *fader = Instance();
    if (!fader) return;
    fader->Cover(0.3, Qt::black, [=] {
        AsyncManager::RunReturn(OnBlacked);
        // If a scene is loading by then, CloseFade holds the black until it has come.
        AsyncManager::AddDelayedAction(0.1, [=] { CloseFade(0.3, Qt::black, OnEnd); });
    });
}

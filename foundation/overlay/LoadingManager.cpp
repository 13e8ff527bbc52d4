/*
 * Shows, fills and hides the overlay through static calls, which do nothing without an instance.
 * With UseCurve set, OnUpdate moves the bar by itself; otherwise it moves when a caller reports
 * through SetPercent or ProgressNotifier. The counter scene links the handler in OnWake with
 * CloseLoading, whose delayed part must not touch the overlay of a later scene.
 */
#include "LoadingManager.h"
#include "AsyncManager.h"
#include "Frame.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "TextFormat.h"

void LoadingManager::OnWake()
{
    connect(&Scenes::I(), &Scenes::Switched, this, [this](const QString &name) {
        if (name != Scenes::I().Current()) return;  // loaded on top
        ++scene;
        SceneObject::SetActive(GOPanel, false);
    });
}

void LoadingManager::OpenLoading(const QString &desc, bool Curve)
{
    LoadingManager *overlay = Instance();
    if (!overlay) return;
    SetPercent(0);
    SceneObject::SetActive(overlay->GOPanel, true);
    if (overlay->LblDesc) overlay->LblDesc->SetText(desc);
    overlay->Curving = 0;
    overlay->UseCurve = Curve;
}

void LoadingManager::SetPercent(double value)
{
    LoadingManager *overlay = Instance();
    if (!overlay) return;
    if (overlay->SliderPercent) overlay->SliderPercent->SetValue(value);
    if (overlay->LblPercent) overlay->LblPercent->SetText(TextFormat::Number(value, "0.00%"));
}

void LoadingManager::CloseLoading(const Action &OnEnd)
{
    LoadingManager *overlay = Instance();
    if (!overlay) return;
    SetPercent(1);
    overlay->UseCurve = false;
    // A scene that came meanwhile has already hidden the overlay and may have opened it anew, so a
    // changed counter cancels the hiding. OnEnd runs in either case.
    AsyncManager::AddDelayedAction(0.1, [=, scene = overlay->scene, overlay = QPointer(overlay)] {
        AsyncManager::RunReturn(OnEnd);
        if (overlay && overlay->scene == scene) SceneObject::SetActive(overlay->GOPanel, false);
    });
}

void LoadingManager::OnUpdate()
{
    if (!UseCurve) return;
    Curving += Frame::I().GameStep();
    // Gives 0.5 after 1 s of game time and 0.75 after 3 s, ever slower towards 1.
    SetPercent(Curving / (Curving + 1));
}

const LoadingManager::Progress &LoadingManager::ProgressNotifier()
{
    static const Progress notifier = SetPercent;
    return notifier;
}

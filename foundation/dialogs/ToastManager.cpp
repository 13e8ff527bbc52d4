#include "ToastManager.h"
#include "Frame.h"
#include "PointerInput.h"
#include "SceneObject.h"
#include <QScopeGuard>

void ToastManager::OnWake()
{
    BodyStock.clear();
    AutoClose = -1;
}

void ToastManager::AddBody(const QString &body)
{
    BodyStock.append(body);
    if (AutoClose <= 0) OpenDialog();
}

void ToastManager::KeepFree(double seconds)
{
    if (const ToastManager *toasts = Instance(); toasts && !SceneObject::IsActiveSelf(toasts->GOPanel))
        AutoClose = float(seconds);
}

void ToastManager::TakeBack()
{
    const ToastManager *toasts = Instance();
    if (!toasts || !SceneObject::IsActiveSelf(toasts->GOPanel)) return;
    BodyStock.insert(0, toasts->LblBody->Text());
    SceneObject::SetActive(toasts->GOPanel, false);
}

Routine ToastManager::SetAsideWhile(std::function<bool()> isReading)
{
    TakeBack();
    const auto goOn = qScopeGuard([told = std::exchange(BodyStock, {})]() mutable {  // also when the scene ends
        for (const QString &body : BodyStock) told.append(body);
        BodyStock = told;
        if (!told.isEmpty()) KeepFree(0.3);
    });
    OpenDialog();
    co_await Until([isReading] { return !isReading(); });
}

void ToastManager::OpenDialog()
{
    ToastManager *toasts = Instance();
    if (!toasts) return;
    const bool waiting = !BodyStock.isEmpty();
    AutoClose = waiting ? 3.5f : -1;
    if (waiting && toasts->LblBody) toasts->LblBody->SetText(BodyStock.takeFirst());
    SceneObject::SetActive(toasts->GOPanel, waiting);
    toasts->openedAt = PointerInput::NewestPress();
}

void ToastManager::OnUpdate()
{
    const bool touched = PointerInput::WentDown() && PointerInput::NewestPress() != openedAt;
    if (touched && SceneObject::IsActiveSelf(GOPanel)) OpenDialog();
    if (AutoClose <= 0) return;
    const Frame &frame = Frame::I();
    AutoClose -= float(SceneObject::IsActiveSelf(GOPanel) ? frame.GameStep() : frame.RealStep());
    if (AutoClose <= 0) OpenDialog();
}

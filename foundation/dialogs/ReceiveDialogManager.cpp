#include "ReceiveDialogManager.h"
#include "AsyncManager.h"
#include "SceneObject.h"
#include "Tween.h"

void ReceiveDialogManager::OnWake()
{
    OnEnd = {};
    if (ImgChest) chestPlace = ImgChest->position();
}

void ReceiveDialogManager::OnDisable() { Tween::Kill(ImgChest); }

void ReceiveDialogManager::SetVisual(
    const QString &body, const QString &img, bool UseAnimation, const Action &OnEndAction)
{
    OnEnd = OnEndAction;
    SceneObject::SetActive(GOAnime, UseAnimation);
    if (UseAnimation) ShakeChest();
    if (LblBody) LblBody->SetText(body);
    if (ImgIcon) ImgIcon->SetIcon(img);
}

void ReceiveDialogManager::ShakeChest()
{
    if (!ImgChest) return;
    const Tween::With endless{.Duration = 1, .Loops = -1};
    Tween::Kill(ImgChest);
    ImgChest->setPosition(chestPlace);
    ImgChest->setScale(1);
    Tween::ShakePosition(ImgChest, 3, 10, 90, true, endless);
    ImgChest->setRotation(-5);
    Tween::Rotate(ImgChest, 5, {.Duration = 0.5, .Loops = -1, .YoYo = true});
    Tween::ShakeScale(ImgChest, 0.25, 10, 90, false, endless);
}

void ReceiveDialogManager::OnClose() { AsyncManager::RunAnswer(OnEnd); }

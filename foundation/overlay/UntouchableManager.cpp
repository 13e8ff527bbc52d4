/*
 * Switches the blocker GOTarget on and off, and lifts it when a new scene becomes the current one;
 * a scene loaded on top leaves it alone.
 */
#include "UntouchableManager.h"
#include "SceneObject.h"
#include "Scenes.h"

void UntouchableManager::OnWake()
{
    connect(&Scenes::I(), &Scenes::Switched, this, [](const QString &name) {
        if (name == Scenes::I().Current()) EnableTouch();
    });
}

// Blocks aren't counted: one EnableTouch ends several DisableTouch calls.
static void Block(bool block)
{
    if (const UntouchableManager *blocker = UntouchableManager::Instance())
        SceneObject::SetActive(blocker->GOTarget, block);
}

void UntouchableManager::DisableTouch() { Block(true); }
void UntouchableManager::EnableTouch() { Block(false); }

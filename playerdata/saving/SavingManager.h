/*
 * Shows and hides the saving mark through static calls that do nothing while there is no instance.
 * Calls aren't counted: one CloseLoading ends several OpenLoading.
 */
#pragma once
#include "Behaviour.h"
#include "SceneObject.h"
#include "Singleton.h"

// The small mark that shows while the game saves.
class SavingManager : public Behaviour, public Singleton<SavingManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, goPanel, GOPanel);

    static void OpenLoading() { Show(true); }
    static void CloseLoading() { Show(false); }

private:
    static void Show(bool value)
    {
        if (const SavingManager *mark = Instance()) SceneObject::SetActive(mark->GOPanel, value);
    }
};

#pragma once
#include "Behaviour.h"
#include "SceneObject.h"
#include "Singleton.h"

// Shows and hides the options, in the scenes that have them.
class OptionDialogManager : public Behaviour, public Singleton<OptionDialogManager> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, goDialog, GODialog);

    static void OpenDialog()
    {
        if (const OptionDialogManager *options = Instance()) SceneObject::SetActive(options->GODialog, true);
    }
    Q_INVOKABLE void CloseDialog() { SceneObject::SetActive(GODialog, false); }
};

#pragma once
#include "Behaviour.h"
#include "SceneObject.h"
#include "Singleton.h"

// Shows and hides the options, in the scenes that have them.
class OptionDialogManager : public Behaviour, public Singleton<OptionDialogManager> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QQuickItem *goDialog MEMBER GODialog)

public:
    using Behaviour::Behaviour;
    QPointer<QQuickItem> GODialog;

    static void OpenDialog()
    {
        if (const OptionDialogManager *options = Instance()) SceneObject::SetActive(options->GODialog, true);
    }
    Q_INVOKABLE void CloseDialog() { SceneObject::SetActive(GODialog, false); }
};

#pragma once
#include "ControllerTown.h"
#include "PrefabDialogManager.h"

// On a button that a piece of news brings to the menu: its page can be read again.
class BtnOpenDocument : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    Q_INVOKABLE void OnClickBtn(const QString &document)
    {
        ControllerTown::Visit(&ControllerTown::CloseGrandMenu);
        PrefabDialogManager::OpenCommonPrefabs(document);
    }
};

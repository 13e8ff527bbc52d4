#pragma once
#include "DialogManager.h"
#include "L.h"
#include "LoadingManager.h"
#include "PSaveDataMgr.h"

// The panel that stands where the web version was: it says so, and the save can still be taken along.
class PWebEnd : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;

    Q_INVOKABLE void SetVisual()
    {
        LoadingManager::CloseLoading();
        DialogManager::OpenDialog(L::S("DC-Alt-WebVersionClosed"), L::S("WORD_OK"));
    }
    Q_INVOKABLE void OnClickData()
    {
        if (PSaveDataMgr *screen = PSaveDataMgr::Instance()) screen->SetVisual();
    }
};

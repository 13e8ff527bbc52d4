#pragma once
#include "Behaviour.h"
#include "L.h"
#include "Label.h"

// Tells about one copy of the save.
class PSaveDataMgrInfoWindow : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(WINDOW_TYPE thisType MEMBER ThisType)

public:
    using Behaviour::Behaviour;
    enum WINDOW_TYPE { LOCAL = 0, PLATFORM = 1, GAME_SERVER = 2 };
    Q_ENUM(WINDOW_TYPE)
    WINDOW_TYPE ThisType = LOCAL;
    WIRED(Label, lblBody, LblBody);

    void SetBlank() { SetVisual(L::CL("Now Loading...", "099")); }
    void SetVisual(const QString &body)
    {
        if (LblBody) LblBody->SetText(body);
    }
    Q_INVOKABLE void OnClick() {}
};

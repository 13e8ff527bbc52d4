#pragma once
#include "AdvPrepareService.h"
#include "Behaviour.h"
#include "Widgets.h"

// The button that uses a brass key, and the marks of one in use.
class PAdvPrepareBrassKey : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED(QQuickItem, gmoBtnUseBrassKey, GMOBtnUseBrassKey);
    WIRED_LIST(QQuickItem, gmosEnabledBrassKey, GMOsEnabledBrassKey);
    AdvPrepareViewData Data;

    void SetData(const AdvPrepareViewData &data);
    void SetVisual();
};

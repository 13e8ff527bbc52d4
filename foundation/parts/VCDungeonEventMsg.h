#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "ScrollView.h"

// A message that types itself out.
class VCDungeonEventMsg : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    WIRED_OPTIONAL(ScrollView, scroll, Scroll);
    WIRED_OPTIONAL(Label, lblBody, LblBody);
    QString Body;  // the whole text

    Q_INVOKABLE void SetData(const QString &msg);
    Q_INVOKABLE void OnClickWindow() {}
};

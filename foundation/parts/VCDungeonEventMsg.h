#pragma once
#include "Behaviour.h"
#include "Label.h"
#include "ScrollView.h"

// A message that types itself out.
class VCDungeonEventMsg : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(ScrollView *scroll MEMBER Scroll)
    Q_PROPERTY(Label *lblBody MEMBER LblBody)

public:
    using Behaviour::Behaviour;
    QPointer<ScrollView> Scroll;
    QPointer<Label> LblBody;
    QString Body;  // the whole text

    void SetData(const QString &msg);
    Q_INVOKABLE void OnClickWindow() {}
};

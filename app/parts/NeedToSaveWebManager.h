#pragma once
#include "Behaviour.h"
#include <QQuickItem>

// Buttons that save at once. They can be shown and hidden all together.
class NeedToSaveWebManager : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static inline QList<NeedToSaveWebManager *> GOList;  // the enabled ones
    WIRED_OPTIONAL(QQuickItem, goButton, GOButton);      // below its object: who hides that one leaves the list

    Q_INVOKABLE void OnClickSave();
    static void SetState(bool val);

protected:
    void OnEnable() override { GOList.append(this); }
    void OnDisable() override { GOList.removeAll(this); }
};

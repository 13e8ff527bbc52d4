#pragma once
#include "Behaviour.h"

// Reads the copies of the save, in a run that begins with the save-data screen.
class SaveDataScene : public Behaviour {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    static inline bool OnlyReads = false;  // another scene follows: the screen stays closed

signals:
    void started();

protected:
    void OnStart() override;
};

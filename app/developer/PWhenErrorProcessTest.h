#pragma once
#include "Behaviour.h"

// Puts five sessions off to the next frame, of which the third fails: the others run either way.
class PWhenErrorProcessTest : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(bool isErrorOnCatch MEMBER IsErrorOnCatch)

public:
    using Behaviour::Behaviour;
    bool IsErrorOnCatch = false;  // the failure goes on to whoever runs the frame

protected:
    void OnStart() override;
};

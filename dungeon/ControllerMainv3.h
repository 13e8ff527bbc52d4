#pragma once
#include "Singleton.h"
#include "StateMachine.h"

// The steps of a run. The graph "main" calls the step of each state that it enters; steps, screens and handlers answer
// with events.
class ControllerMainv3 : public Behaviour, public Singleton<ControllerMainv3> {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(StateMachine *thisFSM MEMBER ThisFSM)

public:
    using Behaviour::Behaviour;

    QPointer<StateMachine> ThisFSM;

    virtual void DoDONE() { DoEvent("DONE"); }
    virtual void DoYES() { DoEvent("RESULT_YES"); }
    virtual void DoNO() { DoEvent("RESULT_NO"); }
    virtual void DoEvent(const QString &name);             // nothing happens in a scene without a machine

    Q_INVOKABLE void OnDoneSelectPAct();                   // the player has chosen; counts only while it is asked to
    Q_INVOKABLE void OnSelectEscape();

private:
    bool IsIn(const QString &state) const;
};

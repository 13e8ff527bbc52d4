#pragma once
#include "Singleton.h"
#include "StateMachine.h"

class ControllerMain;
Q_MOC_INCLUDE("ControllerMain.h")

// The steps of a run. The graph "main" calls the step of each state that it enters; steps, screens and handlers answer
// with events. Also doubles the speed of fights while the player holds the screen.
class ControllerMainv3 : public Behaviour, public Singleton<ControllerMainv3> {
    Q_OBJECT
    QML_ELEMENT

public:
    using Behaviour::Behaviour;
    using Action = std::function<void()>;

    WIRED(ControllerMain, main, Main);
    WIRED(StateMachine, thisFSM, ThisFSM);
    bool Acceralator = false;        // double speed was wanted last
    bool AlwaysAcceralator = false;  // the player's setting: double speed unless held
    bool HoldDoubles() const;        // with the settings as they are

    virtual void DoDONE() { DoEvent("DONE"); }
    virtual void DoYES() { DoEvent("RESULT_YES"); }
    virtual void DoNO() { DoEvent("RESULT_NO"); }
    virtual void DoEvent(const QString &name);  // nothing happens in a scene without a machine

    bool IsIn(const QString &state) const;

    // What a visit of a state has begun and what comes after its end counts for nothing.
    Action WhileHere(const Action &action) const;
    Action Later(const QString &event) const
    {
        return WhileHere([this, event] { ThisFSM->Send(event); });
    }
    void BehindFade(const Action &OnBlacked) const;  // black and back
    void LetRead() const;                            // the panel that has opened, before it is answered

    // ---- the run

    Q_INVOKABLE void DoStepPreparingScreen();
    Q_INVOKABLE void DoStepCheckBattle();
    Q_INVOKABLE void DoStepCheckEvent();
    Q_INVOKABLE void DoStepSelectRoom();
    Q_INVOKABLE void DoStepRoomEvent();
    Q_INVOKABLE void DoStepGameOver();

    // ---- the fight (_Battle)

    Q_INVOKABLE void DoStepBattleOpening();
    Q_INVOKABLE void DoStepInitiate();
    Q_INVOKABLE void DoStepStartTurn();
    Q_INVOKABLE void DoStepSelectPAct();
    Q_INVOKABLE void DoStepSelectEAct();
    Q_INVOKABLE void DoStepDoPAct();
    Q_INVOKABLE void DoStepDoEAct();
    Q_INVOKABLE void DoStepTurnEnd();
    Q_INVOKABLE void DoStepBattleEnd();

    // ---- what the player and the screens answer

    void OnDoneSelectRoom() { DoDONE(); }  // the chosen room is entered
    void OnDoneRoomEvent() { DoNO(); }     // the room's newest event is finished
    void OnDoneSelectPAct();               // a skill is chosen; counts only while the player is asked
    Q_INVOKABLE void OnSelectEscape();
    Q_INVOKABLE void OnClickInfoRoomState();
    void OnDoneRevive() { DoEvent("DO_REVIVE"); }
    void OnDoneAbandon() { DoEvent("GAMEOVER"); }

protected:
    void OnEnable() override;
    void OnUpdate() override;
    void OnDisable() override;

private:
    void AnswerEventByItself();  // in automatic tests
    void AnswerSkillByItself(bool yes);
    void PickRandomSkill();
    void BeginEscape();
    void EndBattleAfter(double seconds);
};

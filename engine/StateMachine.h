#pragma once
#include "Behaviour.h"
#include <QHash>
#include <QStringList>
#include <functional>

// Runs a state graph (an SCXML file of the content) for the behaviour that owns the steps. Entering a state calls the
// step method named by the state; steps and handlers answer with named events.
//
//   <state id="CheckEvent"><onentry><call method="DoStepCheckEvent"/></onentry> <transition event="DONE"
//   target="…"/></state>
//
// Events are queued by the sender and taken after the running call has returned. An event counts only while the entry
// it belongs to is active; one without an edge there is ignored, never kept. Of several events sent in one entry the
// first that has an edge wins. Edges of an enclosing state hold in all its inner states.
class StateMachine : public Behaviour {
    Q_OBJECT
    QML_ELEMENT
    Q_PROPERTY(QString graph MEMBER Graph)

public:
    using Behaviour::Behaviour;
    using Entry = quint64;  // number of one visit of a state

    QString Graph;  // asset key of the graph
    // Whose methods are called; default: the object's other behaviours
    WIRED(QObject, steps, Steps);

    QString Current() const { return current; }
    Entry CurrentEntry() const { return entry; }
    void Send(const QString &event);                  // belongs to the entry active now
    void SendFor(Entry visit, const QString &event);  // a completion that was started during that visit

    // For answers that a step waits for: the same call, dropped once this visit of the state is over.
    template<class F> auto WhileHere(F call) const
    {
        return [machine = QPointer(this), visit = entry, call = std::move(call)](auto &&...answer) {
            if (machine && machine->entry == visit) call(std::forward<decltype(answer)>(answer)...);
        };
    }

    static std::function<void(const QString &state)> OnEntered;  // told of every entry of every graph

protected:
    void OnStart() override;
    void OnUpdate() override;

private:
    struct State {
        QString Method;
        QHash<QString, QString> Edges;
    };
    struct Event {
        Entry Visit;
        QString Name;
    };
    void LoadGraph();
    static Entry NextEntry();  // never repeated, so that late events of an older machine count for nothing
    void Enter(const QString &state);
    QHash<QString, State> states;
    QString initial, current;
    QList<Event> events;
    Entry entry = 0;
};

/*
 * Turns a nested XML state graph into a flat table of states and walks through it, calling the
 * method that an entered state names. OnStart loads the table, finds the object that has the
 * methods and enters the initial state; from then on OnUpdate drains the event queue and follows
 * the edges. Each entry takes a fresh number and each event carries one, so an event whose visit
 * has ended is dropped.
 */
#include "StateMachine.h"
#include "ContentStore.h"
#include "Frame.h"
#include "SceneObject.h"
#include <QXmlStreamReader>

std::function<void(const QString &)> StateMachine::OnEntered;

StateMachine::Entry StateMachine::NextEntry()
{
    // One counter serves all machines. The first number given is 1, so the 0 of a machine that has
    // entered nothing yet matches no visit.
    static Entry last = 0;
    return ++last;
}

void StateMachine::OnStart()
{
    LoadGraph();
    if (!Steps)
        for (Behaviour *behaviour : SceneObject::Behaviours(Object()))
            if (behaviour != this) {
                Steps = behaviour;
                break;
            }
    Enter(initial);
}

void StateMachine::OnUpdate()
{
    // Steps that answer at once go through many states in one frame; a circle of them goes on in the next.
    for (int taken = 0; taken < 100 && !events.isEmpty(); ++taken) {
        // Taken off before Enter, whose step may append further events to the same list.
        const Event event = events.takeFirst();
        if (event.Visit != entry) continue;
        const QString target = states.value(current).Edges.value(event.Name);
        if (!target.isEmpty()) Enter(target);
    }
}

void StateMachine::Send(const QString &event) { SendFor(entry, event); }
void StateMachine::SendFor(Entry visit, const QString &event) { events.append({visit, event}); }

void StateMachine::Enter(const QString &state)
{
    current = state;
    // Set before the step runs: what it sends belongs to the new visit, and whatever was queued
    // earlier turns stale, even when a state is entered again from itself.
    entry = NextEntry();
    if (OnEntered) OnEntered(state);
    const QByteArray method = states.value(state).Method.toLatin1();
    if (method.isEmpty()) return;
    Frame::Guard(method, [&] {
        if (!Steps || !QMetaObject::invokeMethod(Steps, method, Qt::DirectConnection))
            qCritical("State %s: no step %s", qPrintable(state), method.constData());
    });
}

void StateMachine::LoadGraph()
{
    QXmlStreamReader xml(ContentStore::Bytes(Graph));
    QList<QPair<QString, State>> open;        // the states around the current place, outermost first
    QList<QPair<QString, QString>> children;  // (outer, inner), outer pairs first
    while (!xml.atEnd()) {
        xml.readNext();
        const auto attribute = [&](const char *name) { return xml.attributes().value(QLatin1String(name)).toString(); };
        if (xml.isStartElement()) {
            if (xml.name() == u"scxml") {
                initial = attribute("initial");
            } else if (xml.name() == u"state" || xml.name() == u"final") {
                const QString id = attribute("id");
                // A start tag comes before those inside it, so for A around B around C the pairs
                // are (A, B), (B, C), and C also gets what B took from A.
                if (!open.isEmpty()) children.append({open.last().first, id});
                open.append({id, {}});
            } else if (xml.name() == u"call" && !open.isEmpty()) {
                open.last().second.Method = attribute("method");
            } else if (xml.name() == u"transition" && !open.isEmpty()) {
                open.last().second.Edges.insert(attribute("event"), attribute("target"));
            }
        } else if (xml.isEndElement() && (xml.name() == u"state" || xml.name() == u"final")) {
            const auto [id, state] = open.takeLast();
            states.insert(id, state);
        }
    }
    // atEnd is also true after an error, so the loop ends there too, and only this tells a broken
    // graph from a whole one.
    if (xml.hasError())
        throw ContentError(
            QString("%1: line %2: %3").arg(Graph).arg(xml.lineNumber()).arg(xml.errorString()).toStdString());
    // Inner states take over the edges of the state around them.
    for (const auto &[parent, child] : children)
        for (const auto &[event, target] : states.value(parent).Edges.asKeyValueRange())
            if (!states[child].Edges.contains(event)) states[child].Edges.insert(event, target);
}

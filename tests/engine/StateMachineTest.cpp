/*
 * Runs a small state graph from a content file and checks which events move it. The fixture writes
 * the graph, then puts the recorded steps and the machine on one scene object. Entering a state
 * calls the step named in the graph, which may answer with Send. Events are taken during a later
 * stage step and not inside Send, so the cases step before they look.
 */
#include "StateMachine.h"
#include "ContentStore.h"
#include "Machine.h"
#include "SceneObject.h"
#include "TestMain.h"
#include <QFile>
#include <QTemporaryDir>

// Two rounds of a fight: the step of each state is written down; answers are sent by the cases.
class GraphSteps : public Behaviour {
    Q_OBJECT
public:
    using Behaviour::Behaviour;
    QStringList Calls;
    // Set before the first stage step, because entering Choose calls DoChoose at once.
    StateMachine *Machine = nullptr;
    Q_INVOKABLE void DoChoose() { Calls << "choose:" + Machine->Current(); }
    Q_INVOKABLE void DoStrike()
    {
        Calls << "strike";
        // Has no edge in the graph, so it is passed over and does not use up the visit.
        Machine->Send("NOWHERE");
        Machine->Send("DONE");
        Machine->Send("AGAIN");  // the first event with an edge has won
    }
    Q_INVOKABLE void DoFail()
    {
        Calls << "fail";
        throw std::runtime_error("a step failed");
    }
};

class StateMachineTest : public StageTest {
protected:
    void SetUp() override
    {
        StageTest::SetUp();
        QFile graph(content.filePath("fight.scxml"));
        ASSERT_TRUE(graph.open(QFile::WriteOnly));
        graph.write(R"(<scxml initial="Choose"><state id="Run"><transition event="GAMEOVER" target="Over"/>
            <state id="Choose"><onentry><call method="DoChoose"/></onentry><transition event="GO" target="Strike"/></state>
            <state id="Strike"><onentry><call method="DoStrike"/></onentry>
                <transition event="DONE" target="Choose"/><transition event="AGAIN" target="Strike"/></state></state>
            <state id="Over"><onentry><call method="DoFail"/></onentry><transition event="GO" target="Choose"/></state></scxml>)");
        // Closing writes the text out before the store is pointed at the folder and reloaded.
        graph.close();
        Machine::I().Content = content.path();
        ContentStore::Reload();
        QQuickItem *scene = Make("Item {}");
        steps = SceneObject::Add<GraphSteps>(scene);
        machine = SceneObject::Add<StateMachine>(scene);
        machine->Graph = "graphs.fight";
        steps->Machine = machine;
        Stage::I().Step();
    }
    QTemporaryDir content;
    GraphSteps *steps = nullptr;
    StateMachine *machine = nullptr;
};

TEST_F(StateMachineTest, OnlyTheFirstEventWithAnEdgeCounts)
{
    EXPECT_EQ(machine->Current(), "Choose");
    machine->Send("GO");
    EXPECT_EQ(machine->Current(), "Choose");  // taken after the sender has returned
    Stage::I().Step();
    // One stage step carries the machine from Choose through Strike and back, as DONE was sent
    // while Strike was being entered.
    EXPECT_EQ(steps->Calls, QStringList({"choose:Choose", "strike", "choose:Choose"}));
    Stage::I().Step(3);
    EXPECT_EQ(steps->Calls.size(), 3);
}

TEST_F(StateMachineTest, LateCompletionsOfAnEarlierVisitAreIgnored)
{
    // An entry stands for one visit and not for the state. The machine is in Choose again, and a
    // plain GO would strike a second time and make five calls.
    const StateMachine::Entry firstVisit = machine->CurrentEntry();
    machine->Send("GO");
    Stage::I().Step();
    ASSERT_EQ(machine->Current(), "Choose");
    machine->SendFor(firstVisit, "GO");
    Stage::I().Step();
    EXPECT_EQ(steps->Calls.size(), 3);
}

TEST_F(StateMachineTest, EdgesAroundHoldInsideAndAFailingStepKeepsItsState)
{
    const ExpectedFailure failure("DoFail failed");
    // The edge belongs to Run, which surrounds Choose, and so it holds for the inner state too.
    machine->Send("GAMEOVER");
    Stage::I().Step();
    // DoFail threw while Over was being entered, yet the machine stays there and can still leave
    // by GO.
    EXPECT_EQ(machine->Current(), "Over");
    machine->Send("GAMEOVER");  // not around this state
    machine->Send("GO");
    Stage::I().Step();
    EXPECT_EQ(machine->Current(), "Choose");
}

#include "StateMachineTest.moc"

#include "AsyncManager.h"
#include "BadContent.h"
#include "BattlerPanel.h"
#include "DebugHelper.h"
#include "EffectRows.h"
#include "ExMasterData.h"
#include "NodeStep.h"
#include "Run.h"
#include "TriggerTrail.h"

const ExMasterData *NodeStep::EffectRow() const
{
    const ExMasterData *row = EffectRows::Row(Node.Effect);
    if (!row)
        BadContent::Report(
            "a node \"" + Node.Type.Text() + "\" names the effect \"" + Node.Effect.Text() + "\", which has no row");
    return row;
}

void NodeStep::ShowStrike(const StoredBattlerData &target, double weight) const
{
    const ExMasterData *skill = User.LastUsedSkill ? User.LastUsedSkill->ThisSkill() : nullptr;
    const bool isState = weight <= 0;  // an attack's may land though the attack itself has missed
    if (skill && !(isState && skill->HasTag("foratk"))) target.Panel().Strike(skill->DispImage(), weight);
}

namespace {

// A skill's nodes under way. Several can be in flight at once: an effect may start another.
struct Chain : std::enable_shared_from_this<Chain> {
    Fighter User;
    SkillNodes Nodes;
    StoredBattlerData::Seconds OnEnd;
    TriggerTrail Trail = TriggerTrail::Current();

    void Run()
    {
        const TriggerTrail::Scope goesOn(Trail);
        for (;;) {
            User->SetStackedActionCleared();
            if (DebugHelper::CanUse) DebugHelper::L("Attacking...");
            if (Nodes.isEmpty()) {
                if (OnEnd) OnEnd(0);
                return;
            }
            const double wait = Step(*Nodes.takeFirst());
            if (::Run::IsTestRunner) continue;
            AsyncManager::AddScaledAction(wait, [self = shared_from_this()] { self->Run(); });
            return;
        }
    }

    // A node that fails ends its skill, never the fight.
    double Step(BattlerSkillNodeLogicData &node)
    {
        NodeStep step{*User, User->Opponent(), node, Nodes};
        try {
            Do(step);
            User->SetCurrentParamList();
            if (StoredBattlerData *opponent = User->Opponent()) opponent->SetCurrentParamList();
        } catch (const std::exception &failure) {
            Nodes.clear();
            ::Run::GetErrorOnBattleFunc(failure, "Node-" + node.Type.Text());
        }
        return step.Wait;
    }

    static void Do(NodeStep &step)
    {
        for (const NodeCases *topic : {&AttackNodes, &StateNodes, &SkillListNodes, &RunNodes})
            if (const auto act = topic->Find(step.Node.Type)) return act(step);
        BadContent::Report("no node type \"" + step.Node.Type.Text() + "\"");
    }
};

}

void StoredBattlerData::DoSkillEffect(const SkillNodes &SkillEffects, bool StopFunc, const Seconds &OnEnd)
{
    auto chain = std::make_shared<Chain>();
    chain->User = shared_from_this();
    chain->Nodes = SkillEffects;
    chain->OnEnd = OnEnd;
    chain->Run();
}

// ---- once for each reason in a step

void StoredBattlerData::SetStackedActionCleared()
{
    StackedAction.clear();
    if (StoredBattlerData *opponent = Opponent()) opponent->StackedAction.clear();
}

bool StoredBattlerData::AppliesNow(const QString &reason)
{
    if (!reason.isEmpty() && StackedAction.Has(reason)) return false;
    StackedAction.Gain(reason);
    return true;
}

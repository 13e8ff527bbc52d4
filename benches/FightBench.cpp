#include "battle/RandomFight.h"
#include "battle/GameContent.h"
#include "AsyncManager.h"
#include "Bench.h"

namespace {

int PlayFights()
{
    int frames = 0;
    for (int seed = 1; seed <= 20; ++seed) {
        RandomFight fight(seed, true);
        fight.Play(40);
        frames += fight.Frames;
    }
    return frames;
}

double FightsToEmptyFrames()
{
    GameContent::Load();
    const int frames = PlayFights();
    return Bench::Ratio([] { PlayFights(); },
        [frames] {
            for (int i = 0; i < frames; ++i) {
                AsyncManager::AddDelayedAction(0.3, [] {});
                Frame::I().Run(0.3);
            }
        });
}

// A fighter with so many timed states uses a skill of one node.
Bench::Work OneNode(int states)
{
    auto fighter = std::make_shared<StoredBattlerData>();
    const MasterRows effects = Masters::GetAll("effect");
    for (int i = 0; i < states; ++i) fighter->AddNewParamAbsolute(effects[i % 40]->ParamKey(), 1, 5);
    const auto node = std::make_shared<BattlerSkillNodeLogicData>();
    node->Type = "Barrier0";  // does nothing itself without an opponent
    return [fighter, node] {
        for (int i = 0; i < 20; ++i) fighter->DoSkillEffect({node}, false, {});
    };
}

double NodeByStates(int many, int few)
{
    GameContent::Load();
    Run::CurrentChara.reset();
    Run::IsTestRunner = true;
    const double ratio = Bench::Ratio(OneNode(many), OneNode(few)) * few / many;
    Run::IsTestRunner = false;
    return ratio;
}

}

BENCH_ROW("a fight with its waits, to as many empty frames", 200, FightsToEmptyFrames)
BENCH_ROW("a node with 100 states, to ten with 10", 1, [] { return NodeByStates(100, 10); })
BENCH_ROW("a node with 1,000 states, to ten with 100", 1.1, [] { return NodeByStates(1000, 100); })

#include "../tests/battle/GameContent.h"
#include "../tests/battle/RandomFight.h"
#include "BattleManager.h"
#include "Bench.h"
#include "LongestFrame.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "Stage.h"
#include "Template.h"

namespace {

// With its share of the first picture. For the gallery that is nearly all: at rest it draws nothing.
double SecondsAFrame()
{
    constexpr int frames = 300;
    return Bench::ProcessorTime([] { DrawFrames(frames); }) / frames;
}

// Both strike without a pause.
void Fight()
{
    StoredBattlerData &hero = *Run::CurrentChara->CharaBattler, &foe = *Run::CurrentChara->CurrentEnemyBattler;
    for (StoredBattlerData *fighter : {&hero, &foe}) {
        fighter->SetMaxHP(1e6);
        fighter->SetHP(1e6);
    }
    hero.LastUsedSkill = hero.Skills.first();
    BattleSteps::PickForEnemy();
    BattleSteps::ActAsPlayer([] { BattleSteps::ActAsEnemy(Fight); });
}

struct FrameTimes {
    double Resting, Fighting;
};

FrameTimes GalleryThenFight()
{
    Stage::I().Open({.Headless = true});
    Scenes::I().Load("gallery");
    Stage::I().Step(120);
    const double resting = SecondsAFrame();

    GameContent::Load();
    SceneObject::SetActive(Scenes::I().Scene("gallery"), false);
    RandomFight fight(3, true);
    Template::Create(Template::ByName("BattleView"), Stage::I().Canvas());
    BattleManager::Instance()->SetDataInit();
    Stage::I().Step(30);
    Fight();
    const double fighting = SecondsAFrame();
    Stage::I().Close();
    return {resting, fighting};
}

// The first time also reads fonts, code and pictures.
FrameTimes Measured()
{
    GalleryThenFight();
    return GalleryThenFight();
}

}

BENCH_ROW("screens: a frame of a fight, to one of the resting gallery", 40, [] {
    const FrameTimes times = Measured();
    return times.Fighting / times.Resting;
})
BENCH_ROW("screens: a frame of a fight, to a frame at 60 a second", Bench::NoGoal,
    [] { return Measured().Fighting / Stage::FrameLength; })

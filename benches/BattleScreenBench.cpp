#include "../tests/battle/GameContent.h"
#include "../tests/battle/RandomFight.h"
#include "BattleManager.h"
#include "Bench.h"
#include "SceneObject.h"
#include "Scenes.h"
#include "Stage.h"
#include "Template.h"
#include <QElapsedTimer>

namespace {

constexpr int frames = 300;

double MillisecondsAFrame()
{
    QElapsedTimer timer;
    timer.start();
    for (int i = 0; i < frames; ++i) {
        Stage::I().Step();
        Stage::I().Draw();
    }
    return timer.nsecsElapsed() / 1e6 / frames;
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

double BattleToGallery()
{
    Stage::I().Open({.Headless = true});
    Scenes::I().Load("gallery");
    Stage::I().Step(120);
    const double resting = MillisecondsAFrame();

    GameContent::Load();
    SceneObject::SetActive(Scenes::I().Scene("gallery"), false);
    RandomFight fight(3, true);
    Template::Create(Template::ByName("BattleView"), Stage::I().Canvas());
    BattleManager::Instance()->SetDataInit();
    Stage::I().Step(30);
    Fight();
    const double fighting = MillisecondsAFrame();
    Stage::I().Close();
    return fighting / resting;
}

}

BENCH_ROW("screens: a frame of a fight, to one of the resting gallery", 40, BattleToGallery)

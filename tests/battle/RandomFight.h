#pragma once
#include "BattleSteps.h"
#include "Frame.h"
#include "Masters.h"
#include "MasterQuery.h"
#include "N.h"
#include "Random.h"
#include "Run.h"
#include "StoredCharaData.h"
#include <cmath>

// A whole fight out of a seed, on the real content and without a screen: adventurer, equipment, skills with their mods,
// passive states, burdens, room states and the enemy are drawn; then both sides act until one falls, escapes, or the
// turns run out. The same seed gives the same fight.
class RandomFight {
public:
    // With waits its skills take their time, node by node.
    explicit RandomFight(quint32 seed, bool waits = false)
    {
        Random::Seed(seed);
        Frame::I().Reset();
        Run::IsTestRunner = !waits;
        Run::LastAttacker.reset();
        Run::TempSelectedSkill.reset();
        Run::LastCause = "";
        Run::BattleFailed.AddListener([this](const QString &failure) { Fault = failure; });
        MakeRun();
        MakeAdventurer();
        MakeEnemy();
        if (BattleSteps::Initiate()) ActAsPlayer();
    }
    ~RandomFight()
    {
        Frame::I().Reset();
        Run::BattleFailed.RemoveAllListeners();
        Run::CurrentChara.reset();
        Run::LastAttacker.reset();
        Run::IsTestRunner = false;
    }

    int Turns = 0, Frames = 0;
    QString Fault;                                          // what went wrong; empty while all is well

    bool IsOver() const { return BattleSteps::IsOver() || !Fault.isEmpty(); }

    void PlayTurn()
    {
        ++Turns;
        if (BattleSteps::IsPlayersTurn()) {
            if (!BattleSteps::PickByItself()) Pick();
            BattleSteps::ConfirmPick();
            ActAsPlayer();
        } else {
            BattleSteps::PickForEnemy();
            Act(&BattleSteps::ActAsEnemy);
        }
        BattleSteps::EndTurn();
        CheckLimits();
    }

    void Play(int turns)
    {
        for (int i = 0; i < turns && !IsOver(); ++i) PlayTurn();
    }

    // As the save holds it.
    static QByteArray Record() { return Json::Write(*Run::CurrentChara); }
    void SaveAndLoad()
    {
        const QByteArray saved = Record();
        const bool foeStruck = Run::LastAttacker == Run::CurrentChara->CurrentEnemyBattler;
        const bool anyStruck = Run::LastAttacker != nullptr;
        Run::CurrentChara = Json::Read<std::shared_ptr<StoredCharaData>>(saved);
        if (anyStruck) Run::LastAttacker = foeStruck ? Run::CurrentChara->CurrentEnemyBattler : Run::CurrentChara->CharaBattler;
        if (Record() != saved) Fault = "another record after loading";
    }

private:
    static StoredBattlerData &Hero() { return *Run::CurrentChara->CharaBattler; }
    static StoredBattlerData &Foe() { return *Run::CurrentChara->CurrentEnemyBattler; }
    static ExMasterData *Draw(const char *table) { return Masters::PickRand(Masters::GetAll(table)); }

    static void MakeRun()
    {
        auto run = Run::CurrentChara = std::make_shared<StoredCharaData>();
        run->OpenKey = "rig";
        run->JobID = Draw("job")->ID;
        run->CurrentFloor = N::Dice(1, 60);
        run->ProgressSum = run->CurrentFloor * N::Dice(10, 20);
        run->ThisDungeonTypes = int(Draw("dungeon")->Order());
        run->CurrentRoom = std::make_shared<StoredRoomData>();
        run->CurrentRoom->RoomColor = N::Dice(0, 8);
        for (int count = N::Dice(0, 3); count > 0; --count) run->CurrentRoom->AddRoomState(int(Draw("roomstate")->Order()));
        for (int count = N::Dice(0, 4); count > 0; --count) run->SpreadCurses.Gain(Draw("spreadcurse")->ParamKey(), N::Dice(1, 4));
        if (N::Dice() < 30) run->CurrentFloorTheme = std::make_shared<MasterID>(Draw("theme")->ID);
    }

    static void MakeAdventurer()
    {
        auto hero = std::make_shared<StoredBattlerData>();
        hero->Init("Hero", "");
        hero->OpenKey = "hero";
        hero->JobID = Run::CurrentChara->JobID;
        hero->SetLevel(std::max(1, Run::CurrentChara->CurrentFloor * 3 + N::Dice(-5, 6)));
        Run::CurrentChara->CharaBattler = hero;
        for (int slot = 0; slot < 3; ++slot) hero->Equips.append(Run::CurrentChara->CreateRandomNewEquip(slot, 3, 1));
        for (int count = N::Dice(0, 8); count > 0; --count) AddPassive(*hero);
        for (int count = N::Dice(1, 6); count > 0; --count) AddSkill(*hero);
        hero->SetEquipParamList();
        hero->SetCurrentParamList();
        hero->SetHP(hero->MaxHP());
    }

    static void AddPassive(StoredBattlerData &fighter)
    {
        const ExMasterData *effect = Draw("effect");
        if (!effect->HasTag("ForSkill")) fighter.AddFoodParam(effect->ParamKey(), effect->UseValue() ? N::Dice(1, 60) : N::Dice(1, 4));
    }

    static void AddSkill(StoredBattlerData &fighter)
    {
        const ExMasterData *row = Draw("skill");
        while (row->CampItem()) row = Draw("skill");
        auto skill = std::make_shared<StoredUsingSkillData>();
        const QString mod = N::Dice() < 40 ? Draw("skillmod")->ID : "";
        skill->Init(fighter, row->ID, N::Dice(0, 4), mod, N::Dice(0, 4));
        fighter.Skills.append(skill);
    }

    static void MakeEnemy()
    {
        const ExMasterData *enemy = Draw("enemy");
        Run::CurrentChara->SetCurrentEnemyBattlerCommon(enemy, Run::CurrentChara->CurrentEnemyLevelNormal(), 100, enemy->BossFlg() > 0);
        Foe().OpenKey = "foe";
        for (int count = N::Dice(0, 5); count > 0; --count) AddPassive(Foe());
        Foe().SetCurrentParamList();
        Run::CurrentChara->AfterSetEnemyBattleInit();
    }

    static void Pick()
    {
        Records<StoredUsingSkillData> ready = Hero().Skills;
        ready.removeIf([](const auto &skill) { return !skill->CanUse(); });
        Hero().LastUsedSkill = ready[N::Dice(0, int(ready.size()))];
    }

    void ActAsPlayer() { Act(&BattleSteps::ActAsPlayer); }

    void Act(void (*act)(const BattleSteps::Action &))
    {
        int ended = 0;
        act([&ended] { ++ended; });
        for (int frame = 0; !ended && frame < 5000; ++frame, ++Frames) Frame::I().Run(Run::IsTestRunner ? 0 : 0.3);
        if (ended != 1) Fault = QString("an action ended %1 times").arg(ended);
    }

    void CheckLimits()
    {
        for (const StoredBattlerData *fighter : {&Hero(), &Foe()}) {
            const auto expect = [&](const char *what, double value, double least, double most) {
                if (!(value >= least && value <= most)) Fault = QString("the %1's %2 is %3").arg(fighter->IsEnemy ? "foe" : "hero", what).arg(value);
            };
            expect("MaxHP", fighter->MaxHP(), 1, 1e9);
            const bool mayExceed = fighter->IsEnemy || fighter->HasP("Overheal");   // an enemy keeps its HP when its maximum falls
            expect("HP", fighter->HP(), 0, mayExceed ? 1e9 : fighter->MaxHP());
            expect("shield", fighter->Shield(), 0, 9'999'999);
            expect("barrier", fighter->Barrier(), 0, fighter->MaxBarrier());
            for (const auto &skill : fighter->Skills) {
                expect("cooldown", skill->LastCooldown, 0, 99);
                expect("skill level", skill->SkillLevelPlus, 0, 99);
            }
            for (const auto *list : {&fighter->TempParamList, &fighter->CurrentParamList, &fighter->FoodParamList})
                for (const StateRecord &state : *list) expect("state", state->value, 0, 1e12);
            for (const StateRecord &state : fighter->TempParamList) expect("turns", state->LastTurn, 0, 10'000);
        }
    }
};

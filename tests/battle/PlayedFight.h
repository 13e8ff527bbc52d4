#pragma once
#include "BattleSteps.h"
#include "Frame.h"
#include "N.h"
#include "Run.h"
#include "StoredCharaData.h"

// The current adventurer's battle, played turn by turn without a screen until one falls, escapes, or the turns run out.
// Every turn looks at every number. Who plays is up to Pick: somebody who takes what comes.
class PlayedFight {
public:
    virtual ~PlayedFight() = default;

    int Turns = 0, Frames = 0;
    QString Fault;  // what went wrong; empty while all is well

    bool IsOver() const { return BattleSteps::IsOver() || !Fault.isEmpty(); }

    void Open()
    {
        if (BattleSteps::Initiate()) ActAsPlayer();
    }

    void PlayTurn()
    {
        ++Turns;
        if (BattleSteps::IsPlayersTurn()) {
            if (!BattleSteps::PickByItself()) Hero().LastUsedSkill = Pick(Ready());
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
        const auto striker = Run::LastAttacker;
        const bool foeStruck = striker && striker == Run::CurrentChara->CurrentEnemyBattler,
                   heroStruck = striker == Run::CurrentChara->CharaBattler;
        Run::CurrentChara = Json::Read<std::shared_ptr<StoredCharaData>>(saved);
        Run::LastAttacker = foeStruck  ? Run::CurrentChara->CurrentEnemyBattler
                          : heroStruck ? Run::CurrentChara->CharaBattler
                                       : nullptr;
        if (Record() != saved) Fault = "another record after loading";
    }

protected:
    static StoredBattlerData &Hero() { return *Run::CurrentChara->CharaBattler; }
    static StoredBattlerData &Foe() { return *Run::CurrentChara->CurrentEnemyBattler; }

    virtual StoredBattlerData::HeldSkill Pick(const Records<StoredUsingSkillData> &ready)
    {
        return ready[N::Dice(0, int(ready.size()))];
    }

private:
    static Records<StoredUsingSkillData> Ready()
    {
        Records<StoredUsingSkillData> ready = Hero().Skills;
        ready.removeIf([](const auto &skill) { return !skill->CanUse(); });
        return ready;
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
                if (!(value >= least && value <= most))
                    Fault = QString("the %1's %2 is %3").arg(fighter->IsEnemy ? "foe" : "hero", what).arg(value);
            };
            expect("MaxHP", fighter->MaxHP(), 1, 1e9);
            const bool mayExceed =
                fighter->IsEnemy || fighter->HasP("Overheal");  // an enemy keeps its HP when its maximum falls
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

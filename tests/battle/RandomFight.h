/*
 * Builds a random but repeatable fight in the shared Run state and leaves it opened for play. The
 * constructor seeds the draws and clears what an earlier fight left behind, then makes the run,
 * the adventurer and the enemy in that order, since the later steps build on the floor and job
 * that the run holds. The destructor gives the shared state back. Because that state is global,
 * two of these objects must not live at the same time.
 */
#pragma once
#include "Masters.h"
#include "PlayedFight.h"
#include "Random.h"

// A whole fight out of a seed, on the real content and without a screen: adventurer, equipment, skills with their mods,
// passive states, burdens, room states and the enemy are drawn; then both sides act until one falls, escapes, or the
// turns run out. The same seed gives the same fight.
class RandomFight : public PlayedFight {
public:
    // With waits its skills take their time, node by node.
    explicit RandomFight(quint32 seed, bool waits = false)
    {
        // Must come before the first draw. Adding, dropping or moving a draw further down changes
        // the fight that a given seed stands for.
        Random::Seed(seed);
        Frame::I().Reset();
        Run::IsTestRunner = !waits;
        Run::LastAttacker.reset();
        Run::TempSelectedSkill.reset();
        Run::LastCause = "";
        // The listener holds this object's address, so the destructor has to remove it before the
        // object goes.
        Run::BattleFailed.AddListener([this](const QString &failure) { Fault = failure; });
        MakeRun();
        MakeAdventurer();
        MakeEnemy();
        Open();
    }
    ~RandomFight()
    {
        Frame::I().Reset();
        Run::BattleFailed.RemoveAllListeners();
        Run::CurrentChara.reset();
        Run::LastAttacker.reset();
        Run::IsTestRunner = false;
    }

private:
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
        for (int count = N::Dice(0, 3); count > 0; --count)
            run->CurrentRoom->AddRoomState(int(Draw("roomstate")->Order()));
        for (int count = N::Dice(0, 4); count > 0; --count)
            run->SpreadCurses.Gain(Draw("spreadcurse")->ParamKey(), N::Dice(1, 4));
        if (N::Dice() < 30) run->CurrentFloorTheme = std::make_shared<MasterID>(Draw("theme")->ID);
    }

    static void MakeAdventurer()
    {
        auto hero = std::make_shared<StoredBattlerData>();
        hero->Init("Hero", "");
        hero->OpenKey = "hero";
        hero->JobID = Run::CurrentChara->JobID;
        // Three levels to a floor, give or take a few: floor 20 with a draw of 6 gives 66, while
        // floor 1 with -5 gives -2 and is raised to 1.
        hero->SetLevel(std::max(1, Run::CurrentChara->CurrentFloor * 3 + N::Dice(-5, 6)));
        Run::CurrentChara->CharaBattler = hero;
        for (int slot = 0; slot < 3; ++slot) hero->Equips.append(Run::CurrentChara->CreateRandomNewEquip(slot, 3, 1));
        for (int count = N::Dice(0, 8); count > 0; --count) AddPassive(*hero);
        for (int count = N::Dice(1, 6); count > 0; --count) AddSkill(*hero);
        // Worked out when equipment, passives and skills are all in place; HP comes last, filled
        // to the MaxHP of that moment.
        hero->SetEquipParamList();
        hero->SetCurrentParamList();
        hero->SetHP(hero->MaxHP());
    }

    static void AddPassive(StoredBattlerData &fighter)
    {
        const ExMasterData *effect = Draw("effect");
        // A row tagged ForSkill is dropped without another draw, so a fighter may get fewer
        // passives than the count says.
        if (!effect->HasTag("ForSkill"))
            fighter.AddFoodParam(effect->ParamKey(), effect->UseValue() ? N::Dice(1, 60) : N::Dice(1, 4));
    }

    static void AddSkill(StoredBattlerData &fighter)
    {
        // Unlike with the passives, an unsuitable row is drawn again until one fits, so the number
        // of skills holds.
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
        Run::CurrentChara->SetCurrentEnemyBattlerCommon(
            enemy, Run::CurrentChara->CurrentEnemyLevelNormal(), 100, enemy->BossFlg() > 0);
        Foe().OpenKey = "foe";
        for (int count = N::Dice(0, 5); count > 0; --count) AddPassive(Foe());
        Foe().SetCurrentParamList();
        Run::CurrentChara->AfterSetEnemyBattleInit();
    }
};

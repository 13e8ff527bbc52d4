#pragma once
#include "EffectRows.h"
#include "Random.h"
#include "GameContent.h"
#include "Run.h"
#include "StoredCharaData.h"
#include "StoredUserData2.h"
#include "TextFormat.h"
#include "UserData.h"
#include <gmock/gmock.h>

// A situation and what it gives, as a row of Check.
#define WHEN(...) [](const Fighter &hero, const Fighter &foe) -> double { __VA_ARGS__; }
#define AFTER(...) [](const Fighter &hero, const Fighter &foe) { __VA_ARGS__; }

// An adventurer and an enemy of level 1 in an empty room, on the real content, without a screen. Skills run inside
// their calls. Both read 10 for every stat and hold no state; the hero has 50 HP, the foe 100.
//
//   Give(foe, "Poison", 5);
//   Random::Script({0, 99});   // the next draws; every one must be made
class FightTest : public testing::Test {
protected:
    Fighter hero, foe;
    UserData owner;  // with a fresh profile

    virtual void LoadTables() { GameContent::Load(); }

    void SetUp() override
    {
        LoadTables();
        UserData::SetInstance(&owner);
        owner.Data2 = std::make_shared<StoredUserData2>();
        Run::IsTestRunner = true;
        Run::CurrentChara = std::make_shared<StoredCharaData>();
        Run::CurrentChara->CurrentRoom = std::make_shared<StoredRoomData>();
        hero = Run::CurrentChara->CharaBattler = NewFighter("Hero", false);
        foe = Run::CurrentChara->CurrentEnemyBattler = NewFighter("Foe", true);
        hero->SetCurrentParamList();
        hero->SetHP(hero->MaxHP());
    }

    void TearDown() override
    {
        EXPECT_EQ(Random::ScriptedLeft(), 0) << "draws that nobody made";
        Frame::I().Reset();
        UserData::SetInstance(nullptr);
    }

    // A state for the whole run, in effect at once.
    static void Give(const Fighter &fighter, ParamKey key, double value = 1)
    {
        fighter->AddFoodParam(key, value);
        fighter->SetCurrentParamList();
    }

    // What a rule answers in one situation. Every row starts afresh.
    struct Answer {
        const char *When;
        double (*Of)(const Fighter &hero, const Fighter &foe);
        double Is;
    };
    template<size_t count> void Check(const Answer (&answers)[count])
    {
        for (const Answer &answer : answers) {
            SetUp();
            EXPECT_EQ(answer.Of(hero, foe), answer.Is) << answer.When;
            EXPECT_EQ(Random::ScriptedLeft(), 0) << answer.When;
            Random::Script({});
        }
    }

    // One for some turns.
    static void GiveFor(const Fighter &fighter, ParamKey key, double value, int turns)
    {
        fighter->AddNewParamAbsolute(key, value, turns);
        fighter->SetCurrentParamList();
    }

    static StoredBattlerData::HeldSkill Hold(
        const Fighter &fighter, const QString &skillID, int cooldown = 0, const QString &mod = "")
    {
        auto skill = std::make_shared<StoredUsingSkillData>();
        skill->Init(
            *fighter, skillID, cooldown, mod.isEmpty() ? "" : Masters::GetOneByKey("skillmod", "ParamKey", mod)->ID);
        fighter->Skills.append(skill);
        return skill;
    }

    static void SetRoom(RoomKey state)
    {
        for (const ExMasterData *row : Masters::GetAll("roomstate"))
            if (state == RoomKey(row->ParamKey()))
                return Run::CurrentChara->CurrentRoom->SetRoomState(int(row->Order()));
        FAIL() << "no room state " << state.Text().toStdString();
    }

    static void Curse(const QString &key, double amount = 1) { Run::CurrentChara->SpreadCurses.Gain(key, amount); }

    // What one deed changes, told by the facts that differ.
    struct Change {
        const char *When;
        void (*Before)(const Fighter &hero, const Fighter &foe);
        std::string Is;
        std::deque<double> Draws = {};
    };
    template<size_t count>
    void CheckChanges(const Change (&changes)[count], void (*deed)(const Fighter &hero, const Fighter &foe))
    {
        for (const Change &change : changes) {
            SetUp();
            change.Before(hero, foe);
            const Facts before = Now();
            Random::Script(change.Draws);
            deed(hero, foe);
            EXPECT_EQ(Difference(before, Now()), change.Is) << change.When;
            EXPECT_EQ(Random::ScriptedLeft(), 0) << change.When;
            Random::Script({});
        }
    }

    // "hero shield=12", "foe Poison=5x3" (for three turns), "foe Poison*=5" (for the run), "hero -SK000001" (gone).
    using Facts = QMap<QString, QString>;

    static Facts FactsOf(const QString &name, const StoredBattlerData &fighter)
    {
        const auto number = [](double value) { return TextFormat::Number(value); };
        Facts facts{{name + " HP", number(fighter.HP())}, {name + " MaxHP", number(fighter.MaxHP())},
            {name + " shield", number(fighter.Shield())}, {name + " barrier", number(fighter.Barrier())},
            {name + " image", fighter.DispImage}};
        for (const StateRecord &state : fighter.TempParamList) {
            QString &fact = facts[name + " " + state->ParamKey];
            fact += (fact.isEmpty() ? "" : "+") + number(state->value) + "x" + number(state->LastTurn);
        }
        for (const StateRecord &state : fighter.FoodParamList)
            facts[name + " " + state->ParamKey + "*"] = number(state->value);
        for (const StateRecord &state : fighter.EquipParamList)
            facts[name + " worn " + state->ParamKey] = number(state->value);
        for (const auto &skill : fighter.Skills) {
            QString &fact = facts[name + " " + skill->SkillID];
            fact = QString("cd%1 lv%2").arg(skill->LastCooldown).arg(skill->SkillLevelPlus);
            for (const StateRecord &state : skill->States)
                fact += " " + state->ParamKey + number(state->value) + "x" + number(state->LastTurn);
        }
        return facts;
    }

    Facts Now() const
    {
        Facts facts = FactsOf("hero", *hero);
        facts.insert(FactsOf("foe", *foe));
        return facts;
    }

    static std::string Difference(const Facts &before, const Facts &after)
    {
        QStringList told;
        for (auto fact = after.cbegin(); fact != after.cend(); ++fact)
            if (before.value(fact.key()) != *fact) told.append(fact.key() + "=" + *fact);
        for (auto fact = before.cbegin(); fact != before.cend(); ++fact)
            if (!after.contains(fact.key())) told.append(QString(fact.key()).replace(' ', " -"));
        return told.join(", ").toStdString();
    }

private:
    static Fighter NewFighter(const QString &name, bool isEnemy)
    {
        auto fighter = std::make_shared<StoredBattlerData>();
        fighter->Init(name, "");
        fighter->IsEnemy = isEnemy;
        return fighter;
    }
};

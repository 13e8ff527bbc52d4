#include "FightTest.h"

class SkillsTest : public FightTest {
protected:
    // What a skill gets to wait after a use by the hero.
    static double Cooldown(const Fighter &hero, const StoredBattlerData::HeldSkill &skill)
    {
        hero->LastUsedSkill = skill;
        skill->SetCooldown();
        return skill->LastCooldown;
    }

    // What some uses bring the hero in all; a shorter wait is a gain, too.
    QMap<QString, double> GainsOf(const QString &skillID, int level)
    {
        QMap<QString, double> gains;
        for (int seed = 0; seed < 20; ++seed) {
            SetUp();
            for (const char *key : {"STR", "DEX", "INT", "PIE"}) Give(hero, QString(key), 1000);
            Give(hero, "MaxHP", 1e4);
            hero->SetHP(1), foe->SetMaxHP(1e5), foe->SetHP(1e5);
            const auto skill = Hold(hero, skillID), others = Hold(foe, "SK000002", 2);
            skill->SkillLevelPlus = level;
            Random::Seed(quint32(seed));
            hero->UseSkill(skill, {});
            gains["harm"] += 1e5 - foe->HP();
            gains["HP"] += hero->HP();
            gains["shield"] += hero->Shield();
            gains["barrier"] += hero->Barrier();
            gains["wait"] += others->LastCooldown - skill->LastCooldown;
            for (const auto &states : {hero->TempParamList, foe->TempParamList, skill->States})
                for (const StateRecord &state : states) gains[state->ParamKey] += state->value * state->LastTurn;
        }
        return gains;
    }
};

// Guard waits 3 turns, War Cry 6 and takes no turn.
TEST_F(SkillsTest, CooldownAfterAUse)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return Cooldown(hero, Hold(hero, "SK000002"))), 3},
        {"tripled", WHEN(return Cooldown(hero, Hold(hero, "SK000002", 0, "Triple"))), 28},
        {"compact", WHEN(return Cooldown(hero, Hold(hero, "SK000002", 0, "Compact"))), 0},
        {"compact without taking the turn", WHEN(return Cooldown(hero, Hold(hero, "SK000114", 0, "Compact"))), 1},
        {"slow", WHEN(Give(hero, "Slow", 2); return Cooldown(hero, Hold(hero, "SK000002"))), 5},
        {"speedy", WHEN(Give(hero, "Speedup", 2); return Cooldown(hero, Hold(hero, "SK000002"))), 1},
        {"in a swamp", WHEN(SetRoom("RoomSwamp"); return Cooldown(hero, Hold(hero, "SK000002"))), 4},
        {"in the chill", WHEN(SetRoom("RoomChill"); Random::Script({24}); return Cooldown(hero, Hold(hero, "SK000002"))), 8},
        {"in a quake", WHEN(SetRoom("RoomQuake"); return Cooldown(hero, Hold(hero, "SK000002"))), 6},
        {"in the mud", WHEN(SetRoom("RoomMuddy"); return Cooldown(hero, Hold(hero, "SK000002", 0, "Triple"))), 4},
        {"with the wind", WHEN(SetRoom("RoomTailwind"); return Cooldown(hero, Hold(hero, "SK000002"))), 0},
        {"bragging too early", WHEN(Give(hero, "Bragging"); return Cooldown(hero, Hold(hero, "SK000002"))), 3},
        {"doubled", WHEN(Give(hero, "EFJ00050"); return Cooldown(hero, Hold(hero, "SK000002"))), 6},
        {"as a beast", WHEN(Give(hero, "Animalization"); return Cooldown(hero, Hold(hero, "SK000002"))), 1},
        {"in a tempest", WHEN(Give(foe, "Tempest"); return Cooldown(hero, Hold(hero, "SK000002"))), 1},
        {"a long one by a jackpot", WHEN(Give(hero, "Jackpot"); return Cooldown(hero, Hold(hero, "SK000003"))), 4},
        {"as the opening move", WHEN(SetRoom("RoomTailwind"); const auto skill = Hold(hero, "SK000002"); skill->SetInitiating(true); return Cooldown(hero, skill)), 1},
        {"a ninja is not done", WHEN(Give(hero, "Ninjutsu"); SetRoom("RoomTailwind"); return Cooldown(hero, Hold(hero, "SK000002"))), 1},
    };
    // clang-format on
    Check(answers);
}

TEST_F(SkillsTest, OneRopeTurnsTimeAround)
{
    const auto skill = Hold(hero, "SK000002", 3);
    Give(hero, "OneRope");
    hero->AddCooldownToASkill(*skill, 2);
    EXPECT_EQ(skill->LastCooldown, 1);
    hero->ReduceCooldownToASkill(*skill, 2, true, true);
    EXPECT_EQ(skill->LastCooldown, 3);
    Give(hero, "Idaten");
    hero->ReduceCooldownToASkill(*skill, 2, true, true);
    EXPECT_EQ(skill->LastCooldown, 3);
}

TEST_F(SkillsTest, Levels)
{
    const auto skill = Hold(hero, "SK000002");
    skill->LevelUp(120);
    EXPECT_EQ(skill->SkillLevelPlus, 99);
    skill->LevelDown(500);
    EXPECT_EQ(skill->SkillLevelPlus, 0);
    Give(hero, "Successor");
    EXPECT_EQ(skill->CurrentSkillLevel(), 1);
    StoredUsingSkillData copy;
    copy.Init(*hero, "SK000002", 0, "", 4, true);
    EXPECT_EQ(copy.SkillLevelPlus, 3);
}

// Stair Shove: stronger at its first level, another time at its third.
TEST_F(SkillsTest, BothLevelsBringTheirBonus)
{
    const auto skill = Hold(hero, "SK000011");
    for (const double power : {145, 170, 170, 210}) {
        EXPECT_EQ(skill->GetCurrentSkillEffects().first()->ThisPower(), power) << skill->SkillLevelPlus;
        skill->LevelUp(1);
    }
}

TEST_F(SkillsTest, BonusNodesChangeWhatIsThere)
{
    const auto node = [](BattlerSkillNodeLogicData data) {
        return std::make_shared<BattlerSkillNodeLogicData>(std::move(data));
    };
    const SkillNodes nodes =
        StoredUsingSkillData::ApplyLevelPlusEffects({node({.Type = "Attack", .Power = 100}), node({.Type = "Cure1"})},
            {node({.Type = "IncPower", .Power = 10}), node({.Type = "Shield", .Power = 5}),
                node({.Type = "IncTurn", .Power = 2}), node({.Type = "AddOption", .Options = {"AbsHit"}})});
    ASSERT_EQ(nodes.size(), 3);
    EXPECT_EQ(nodes[0]->Power, 110);
    EXPECT_EQ(nodes[1]->Power, std::nullopt);
    EXPECT_EQ(nodes[2]->Power, 5);
    for (const SkillNode &changed : nodes) {
        EXPECT_EQ(changed->Turn, 2);
        EXPECT_TRUE(changed->HasOption("AbsHit"));
    }
}

TEST_F(SkillsTest, StatesOnASkill)
{
    const auto skill = Hold(hero, "SK000002");
    skill->AddSkillState("SkillPow+", 20, 3);
    EXPECT_EQ(skill->PVal("SkillPow+"), 20);
    skill->AddSkillState("SkillPow+", 20, 3);
    EXPECT_EQ(skill->States.size(), 1);
    EXPECT_EQ(skill->PowerBySkillState(50), 70);
    skill->AddSkillState("SkillDelayDmg", 15, 1);
    skill->AfterUsingThis();  // used in time
    skill->PastTurnStates(1);
    EXPECT_EQ(hero->HP(), 50);
    skill->AddSkillState("SkillDelayDmg", 15, 1);
    Random::Script({99});
    skill->PastTurnStates(1);
    EXPECT_EQ(hero->HP(), 35);
    EXPECT_THROW(skill->AddSkillState("Poison", 5, 3), std::runtime_error);
}

TEST_F(SkillsTest, OrderOfTheList)
{
    Hold(hero, "SK000003");
    Hold(hero, "SK000002", 0, "Enhanced")->SkillLevelPlus = 9;
    Hold(hero, "SK000002")->SkillLevelPlus = 2;
    Hold(hero, "SK000002")->SkillLevelPlus = 5;
    hero->SortSKills();
    QStringList order;
    for (const auto &skill : hero->Skills)
        order.append(skill->SkillID.right(1) + "+" + QString::number(skill->SkillLevelPlus));
    EXPECT_EQ(order.join(' ').toStdString(), "2+5 2+2 2+9 3+0");
}

TEST_F(SkillsTest, WhatAUseUsesUp)
{
    const auto flask = Hold(hero, "SK000041"), strike = Hold(hero, "SK000001");
    EXPECT_TRUE(hero->IsRemovingSkill(*flask));
    EXPECT_FALSE(hero->IsRemovingSkill(*strike));
    for (int use = 0; use < 3; ++use) hero->ReduceSkillLevelByUsing(flask);
    EXPECT_EQ(hero->Skills.size(), 1);
    Give(hero, "Reusing");
    EXPECT_FALSE(hero->IsRemovingSkill(*flask));
    Give(hero, "Runaway");
    EXPECT_FALSE(hero->HasUsableSkill());
}

TEST_F(SkillsTest, EveryStepOfAJobsSkillBringsMoreAndTakesNothingAway)
{
    QSet<const ExMasterData *> skills;
    for (const ExMasterData *job : Masters::GetAll("job"))
        for (const ExMasterData *skill : job->PossSkillData()) skills.insert(skill);
    EXPECT_GE(skills.size(), 36);
    for (const ExMasterData *skill : std::as_const(skills)) {
        auto before = GainsOf(skill->ID, 0);
        for (const int level : {skill->NeedLevel1(), skill->NeedLevel2()}) {
            const auto gains = GainsOf(skill->ID, level);
            bool isMore = false;
            for (auto gain = gains.cbegin(); gain != gains.cend(); ++gain) {
                EXPECT_GE(*gain, before[gain.key()]) << skill->DispName().toStdString() << gain.key().toStdString();
                isMore |= *gain > before[gain.key()];
            }
            EXPECT_TRUE(isMore) << skill->ID.toStdString() << " at " << level;
            before = gains;
        }
    }
}

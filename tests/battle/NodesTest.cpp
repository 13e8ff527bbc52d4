#include "BattlerSkillNodeLogicData.h"
#include "ExpectedFailure.h"
#include "FightTest.h"

// One node of every type, and what it changes. The hero holds Strike (the skill in use) and Bandage with four turns to
// wait; the foe holds Guard with two turns to wait, its last skill.
class NodesTest : public FightTest {
protected:
    void SetUp() override
    {
        FightTest::SetUp();
        hero->LastUsedSkill = Hold(hero, "SK000001");
        Hold(hero, "SK000003", 4);
        foe->LastUsedSkill = Hold(foe, "SK000002", 2);
    }

    static void Use(const Fighter &user, const BattlerSkillNodeLogicData &node)
    {
        user->DoSkillEffect({std::make_shared<BattlerSkillNodeLogicData>(node)}, false, {});
    }
};

TEST_F(NodesTest, WhatEveryTypeChanges)
{
    using Node = BattlerSkillNodeLogicData;
    using Prepare = void (*)(const Fighter &hero, const Fighter &foe);
    struct Case {
        Node Skill;
        std::string Changes;
        std::deque<double> Draws = {};
        Prepare Before = {};
        bool ByFoe = false;
    };
    const Prepare bothBuffed = [](const Fighter &hero, const Fighter &foe) {
        for (const Fighter &fighter : {hero, foe}) {
            GiveFor(fighter, "Enpowered", 5, 3);
            GiveFor(fighter, "Bleed", 5, 3);
        }
    };
    const Prepare bothGuarded = [](const Fighter &hero, const Fighter &foe) {
        for (const Fighter &fighter : {hero, foe}) {
            fighter->SetShield(7);
            fighter->SetBarrier(2);
        }
    };
    const Prepare skillsSpoilt = [](const Fighter &hero, const Fighter &foe) {
        hero->Skills[0]->AddSkillState("SkillPoison", 5, 3);
        foe->Skills[0]->AddSkillState("SkillPoison", 5, 3);
    };
    const Prepare bothWithFlask = [](const Fighter &hero, const Fighter &foe) {
        Hold(hero, "SK000041");
        Hold(foe, "SK000041");
    };

    // clang-format off
    const Case cases[] = {
        // hit, avoided, parried, critical, its avoidance, a deadly blow's avoidance, penetration, the foe's barrier
        {{.Type = "Attack", .Relate = "Const", .Power = 20, .Accuracy = 95}, "foe HP=80", {0, 99, 99, 99, 99, 99, 99, 99}},
        {{.Type = "Attack", .Relate = "Const", .Power = 20, .Accuracy = 95, .Options = {"Drain"}}, "foe HP=80, hero HP=30", {0, 99, 99, 99, 99, 99, 99, 99},
            [](const Fighter &hero, const Fighter &) { hero->SetHP(10); }},
        {{.Type = "SelfDmg", .Relate = "Const", .Power = 20}, "hero HP=30", {99}},
        {{.Type = "RedMaxHP", .Relate = "Const", .Power = 30}, "foe MaxHP=70"},
        {{.Type = "Heal", .Relate = "Const", .Power = 20}, "hero HP=30", {}, [](const Fighter &hero, const Fighter &) { hero->SetHP(10); }},
        {{.Type = "Shield", .Relate = "Const", .Power = 12}, "hero shield=12"},
        {{.Type = "Barrier", .Relate = "Const", .Power = 3}, "hero barrier=3"},
        {{.Type = "OppoBarrier", .Relate = "Const", .Power = 3}, "foe barrier=3"},
        {{.Type = "Shield0"}, "foe shield=0", {}, bothGuarded},
        {{.Type = "Barrier0"}, "foe barrier=0", {}, bothGuarded},
        {{.Type = "SelfShield0"}, "hero shield=0", {}, bothGuarded},
        {{.Type = "SelfBarrier0"}, "hero barrier=0", {}, bothGuarded},

        // one draw for every state that is tested; the roll of an ailment before it, the barrier's after it
        {{.Type = "Gain", .Relate = "Const", .Effect = "Enpowered", .Power = 10, .Turn = 3}, "hero Enpowered=10x3", {99}},
        {{.Type = "Gain", .Relate = "Const", .Effect = "Enpowered", .Power = 10}, "hero Enpowered*=10"},
        {{.Type = "Add", .Relate = "Const", .Effect = "Bleed", .Power = 10, .Accuracy = 50, .Turn = 3}, "foe Bleed=10x3", {49, 99, 99}},
        {{.Type = "Add", .Relate = "Const", .Effect = "Bleed", .Power = 10, .Accuracy = 50, .Turn = 3}, "", {50}},
        {{.Type = "Acid"}, "hero worn STR=4", {0, 99, 0, 0}, [](const Fighter &hero, const Fighter &) {
            auto item = std::make_shared<StoredEquipData>();
            auto state = std::make_shared<StoredStateData>();
            state->EffectID = "EF000001";
            state->ParamKey = "STR";
            state->value = 8;
            item->States.append(state);
            hero->Equips.append(item);
            hero->SetEquipParamList();
        }, true},
        {{.Type = "Refresh"}, "foe -Bleed, foe -Enpowered, hero -Bleed, hero -Enpowered", {}, bothBuffed},
        {{.Type = "Dispell"}, "foe -Bleed, foe -Enpowered", {}, bothBuffed},
        {{.Type = "StealBuffs"}, "foe barrier=0, foe shield=0, hero Vampire=5x3, hero barrier=4, hero shield=14, foe -Vampire", {}, [](const Fighter &hero, const Fighter &foe) {
            GiveFor(foe, "Vampire", 5, 3);
            GiveFor(foe, "Bleed", 5, 3);
            for (const Fighter &fighter : {hero, foe}) {
                fighter->SetShield(7);
                fighter->SetBarrier(2);
            }
        }},
        {{.Type = "StealPassive"}, "hero Vampire*=5, foe -Vampire*", {0}, [](const Fighter &, const Fighter &foe) { Give(foe, "Vampire", 5); }},
        {{.Type = "RemovePassive"}, "hero -Bleed*", {}, [](const Fighter &hero, const Fighter &) { Give(hero, "Vampire", 5); Give(hero, "Bleed", 5); }},
        {{.Type = "LoseTemp", .Effect = "Enpowered"}, "hero -Enpowered", {}, bothBuffed},
        {{.Type = "ExtractParam", .Power = 3, .Turn = 5}, "hero Vampire=15x5, hero -Vampire*", {0, 99}, [](const Fighter &hero, const Fighter &) { Give(hero, "Vampire", 5); }},
        {{.Type = "Cure1"}, "hero -Bleed", {}, bothBuffed},
        {{.Type = "CureAll"}, "hero -Bleed", {}, bothBuffed},
        {{.Type = "DoubleBuffs"}, "hero Enpowered=10x3", {}, bothBuffed},
        {{.Type = "DoubleSDebuffs"}, "hero Bleed=10x3", {}, bothBuffed},
        {{.Type = "DoubleAils"}, "hero Bleed=10x3, hero Enpowered=10x3", {}, bothBuffed},
        {{.Type = "DoubleOBuffs"}, "foe Enpowered=10x3", {}, bothBuffed},
        {{.Type = "DoubleDebuffs"}, "foe Bleed=10x3", {}, bothBuffed},
        {{.Type = "DoubleOAils"}, "foe Bleed=10x3, foe Enpowered=10x3", {}, bothBuffed},
        {{.Type = "ExpandSelf", .Relate = "Const", .Power = 2}, "hero Enpowered=5x5", {}, bothBuffed},
        {{.Type = "ExpandAil", .Relate = "Const", .Power = 2}, "foe Enpowered=5x5", {}, bothBuffed},
        {{.Type = "GainRndParam"}, "hero PowerRate*=10", {0}},
        {{.Type = "AddRndParam", .Turn = 3}, "foe PowerRate=10x3", {0, 99}},
        {{.Type = "Runaway", .Turn = 3}, "hero Runaway=1x3"},

        {{.Type = "RedCD1", .Relate = "Const", .Power = 2}, "hero SK000003=cd2 lv0", {0}},
        {{.Type = "RedCDAll", .Relate = "Const", .Power = 2}, "hero SK000003=cd2 lv0"},
        {{.Type = "Slow", .Relate = "Const", .Power = 2}, "foe SK000002=cd4 lv0", {0, 99, 0}},
        {{.Type = "SelfSlow", .Relate = "Const", .Power = 2}, "hero SK000001=cd2 lv0, hero SK000003=cd6 lv0"},
        {{.Type = "ForgetRand"}, "hero -SK000003", {1}},
        {{.Type = "OForgetRand"}, "foe -SK000002", {0}},
        {{.Type = "GainSkillLv", .Relate = "Const", .Power = 2}, "hero SK000003=cd4 lv2", {1}},
        {{.Type = "GainSkillLvAll", .Relate = "Const", .Power = 2}, "hero SK000001=cd0 lv2, hero SK000003=cd4 lv2"},
        {{.Type = "GainSkillLvLast", .Relate = "Const", .Power = 2}, "hero SK000001=cd0 lv2"},
        {{.Type = "OGainSkillLv", .Relate = "Const", .Power = 2}, "foe SK000002=cd2 lv2", {0}},
        {{.Type = "OGainSkillLvAll", .Relate = "Const", .Power = 2}, "foe SK000002=cd2 lv2"},
        {{.Type = "OGainSkillLvLast", .Relate = "Const", .Power = 2}, "foe SK000002=cd2 lv2"},
        {{.Type = "AddConsumeNum", .Relate = "Const", .Power = 2}, "hero SK000041=cd0 lv4", {0}, bothWithFlask},
        {{.Type = "OAddConsumeNum", .Relate = "Const", .Power = 2}, "foe SK000041=cd0 lv4", {0}, bothWithFlask},
        {{.Type = "GainStRndSkill", .Relate = "Const", .Effect = "SkillPow+", .Power = 9, .Accuracy = 50, .Turn = 3}, "hero SK000003=cd4 lv0 SkillPow+9x3", {1, 0, 49}},
        {{.Type = "GainStAllSkill", .Relate = "Const", .Effect = "SkillPow+", .Power = 9, .Accuracy = 50, .Turn = 3}, "hero SK000003=cd4 lv0 SkillPow+9x3", {50, 49}},
        {{.Type = "GainStLastSkill", .Relate = "Const", .Effect = "SkillPow+", .Power = 9, .Accuracy = 50, .Turn = 3}, "hero SK000001=cd0 lv0 SkillPow+9x3", {49}},
        {{.Type = "AddStRndSkill", .Relate = "Const", .Effect = "SkillPow-", .Power = 9, .Accuracy = 50, .Turn = 3}, "foe SK000002=cd2 lv0 SkillPow-9x3", {0, 49}},
        {{.Type = "AddStAllSkill", .Relate = "Const", .Effect = "SkillPow-", .Power = 9, .Accuracy = 50, .Turn = 3}, "foe SK000002=cd2 lv0 SkillPow-9x3", {49}},
        {{.Type = "AddStLastSkill", .Relate = "Const", .Effect = "SkillPow-", .Power = 9, .Accuracy = 50, .Turn = 3}, "foe SK000002=cd2 lv0 SkillPow-9x3", {49}},
        {{.Type = "CureAllSkill"}, "hero SK000001=cd0 lv0", {}, skillsSpoilt},
        {{.Type = "CureOAllSkill"}, "foe SK000002=cd2 lv0", {}, skillsSpoilt},
        {{.Type = "RemoveStateAllSkill", .Effect = "SkillPoison"}, "hero SK000001=cd0 lv0", {}, skillsSpoilt},
        {{.Type = "RemoveStateOAllSkill", .Effect = "SkillPoison"}, "foe SK000002=cd2 lv0", {}, skillsSpoilt},
        {{.Type = "LostLastSkill", .Accuracy = 50}, "hero -SK000001", {49}},
        {{.Type = "LostRndSkill", .Accuracy = 50}, "hero -SK000003", {1, 0, 49}},
        {{.Type = "LostAllSkill", .Accuracy = 50}, "hero -SK000001, hero -SK000003", {49}},
        {{.Type = "LostAllSkill", .Accuracy = 50}, "", {50}},
        {{.Type = "LostLastSkillO", .Accuracy = 50}, "foe -SK000002", {49}},
        {{.Type = "LostRndSkillO", .Accuracy = 50}, "foe -SK000002", {0, 49}},
        {{.Type = "LostAllSkillO", .Accuracy = 50}, "foe -SK000002", {49}},
        {{.Type = "UseLastCaptured"}, "hero shield=12", {}, [](const Fighter &hero, const Fighter &) { hero->LastCapturedSkill = std::make_shared<MasterID>("SK000002"); }},
        {{.Type = "MorphOppo"}, "hero image=wolf", {}, [](const Fighter &, const Fighter &foe) { foe->DispImage = "wolf"; }},
        {{.Type = "NoSuchType"}, ""},
    };
    // clang-format on
    const ExpectedFailure unknown("NoSuchType");
    for (const Case &test : cases) {
        SetUp();
        if (test.Before) test.Before(hero, foe);
        const Facts before = Now();
        Random::Script(test.Draws);
        Use(test.ByFoe ? foe : hero, test.Skill);
        EXPECT_EQ(Difference(before, Now()), test.Changes) << test.Skill.Type.Text().toStdString();
        EXPECT_EQ(Random::ScriptedLeft(), 0) << test.Skill.Type.Text().toStdString();
        Random::Script({});
    }
}

#include "FightTest.h"
#include "PlayedFight.h"
#include "masterdata/SmallTables.h"

// Mistakes in the designers' tables: the log names them, and the fight goes on, with and without waits between nodes.
class BadContentTest : public FightTest {
protected:
    struct Tables : SmallTables {
        using SmallTables::Add;
    };

    // Both sides hold nothing but Strike, whose nodes are these.
    void PlayWith(const QStringList &nodes)
    {
        QStringList rows{"ID;ParentID;ParamKey;Order;Type;Relate;Power;Effect;Option;Accuracy;Turn"};
        for (const QString &node : nodes) rows.append(QString("N%1;SK000001;Default;%1;").arg(rows.size()) + node);
        Tables::Add("sknode", rows);
        for (const Fighter &fighter : {hero, foe}) {
            Hold(fighter, "SK000001");
            fighter->SetHP(40);
        }
        PlayedFight fight;
        Run::BattleFailed.AddListener([&](const QString &failure) { fight.Fault = failure; });
        fight.Open();
        fight.Play(4);
        Run::BattleFailed.RemoveAllListeners();
        EXPECT_EQ(fight.Fault.toStdString(), "");
        EXPECT_TRUE(fight.IsOver() || fight.Turns == 4);
        Frame::I().Reset();
    }
};

TEST_F(BadContentTest, IsNamedAndTheFightGoesOn)
{
    const char *reactions = "ID;Order;Type;ParentID;SkillID";
    // clang-format off
    const struct { const char *When; QStringList Nodes, Reactions; } cases[] = {
        {"a skill without nodes", {}, {}},
        {"an unknown node type", {"Sneeze;Const;5"}, {}},
        {"a state without a row", {"Gain;Const;5;Nonsense;;;3", "Add;Const;5;Nonsense;AbsHit;100;3"}, {}},
        {"a run-long state without a row", {"Gain;Const;5;Gibberish", "Add;Const;5;Gibberish;AbsHit;100"}, {}},
        {"a skill's state without a row", {"AddStAllSkill;Const;5;Drivel;;100;3", "RemoveStateAllSkill;;;Drivel"}, {}},
        {"a fighter's state on skills", {"GainStAllSkill;Const;5;Poison;;100;3"}, {}},
        {"a reaction without a skill", {"SelfDmg;Const;1"}, {"A;1;TakeDamage;EF000031;SKNONE"}},
        {"a reaction of no state", {"SelfDmg;Const;1"}, {"B;1;TakeDamage;EFNONE;SK000001"}},
        {"a level that raises itself", {"GainSkillLvAll;Const;1"}, {"C;1;SkillLevelUp;EF000031;SK000001"}},
        {"reactions that set each other off", {"SelfDmg;Const;1", "SelfDmg;Const;1"}, {"D;1;TakeDamage;EF000031;SK000001", "E;2;TakeDamage;EF000031;SK000001"}},
    };
    // clang-format on
    for (const auto &test : cases) {
        SCOPED_TRACE(test.When);
        const Warnings warnings;
        for (const bool waits : {false, true}) {
            SetUp();
            Run::IsTestRunner = !waits;
            Give(hero, "Vampire");
            Give(foe, "Vampire");
            if (!test.Reactions.isEmpty()) Tables::Add("efact", QStringList{reactions} + test.Reactions);
            PlayWith(test.Nodes);
        }
        EXPECT_GE(warnings.Count(), 1);
    }
}

TEST_F(BadContentTest, WoundsAndStatesThatBringEachOtherAboutEnd)
{
    for (const Fighter &fighter : {hero, foe}) {
        Give(fighter, "Peaceful");
        Give(fighter, "BloodArmor");
        Give(fighter, "MaxHP", 100);  // the wound is a hundredth
    }
    const Warnings warnings;
    hero->TakeDamageBecause("WORD_OK", 1);
    EXPECT_EQ(warnings.Count(), 1);
}

TEST_F(BadContentTest, ACapturedSkillDoesNotUseItself)
{
    Masters::Clear();  // rows remember their nodes
    SetUp();
    hero->LastCapturedSkill = std::make_shared<MasterID>("SK000001");
    const Warnings warnings;
    PlayWith({"UseLastCaptured;Const;1;;;100;1"});
    EXPECT_EQ(warnings.Count(), 1);
}

TEST_F(BadContentTest, WithoutAFittingSkillAChangingOneStays)
{
    Tables::Add("skill", {"ID;Order;Rarity", "SK000001;1;1"});
    hero->LastUsedSkill = Hold(hero, "SK000001");
    hero->LastMod = "Changing";
    QString failure;
    Run::BattleFailed.AddListener([&](const QString &told) { failure = told; });
    hero->AfterUseSkill({});
    Run::BattleFailed.RemoveAllListeners();
    EXPECT_EQ(failure.toStdString(), "");
    EXPECT_EQ(hero->LastUsedSkill->SkillID, "SK000001");
}

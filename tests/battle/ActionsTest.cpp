#include "BattleSteps.h"
#include "FightTest.h"
#include "masterdata/SmallTables.h"

// Using skills: the waits between nodes, what is added to a use, who acts next.
class ActionsTest : public FightTest {
protected:
    using Node = BattlerSkillNodeLogicData;
    static SkillNodes Nodes(std::initializer_list<Node> list)
    {
        SkillNodes nodes;
        for (const Node &node : list) nodes.append(std::make_shared<Node>(node));
        return nodes;
    }
    static void Pass(double seconds) { Frame::I().Run(seconds); }

    // The nodes of one use: "Attack100 Heal15".
    static std::string Told(const SkillNodes &nodes)
    {
        QStringList told;
        for (const SkillNode &node : nodes)
            told.append(node->Type.Text() + TextFormat::Number(node->Power.value_or(-1)));
        return told.join(' ').toStdString();
    }
    std::string Use(SkillModKey mod = {}) const
    {
        hero->LastMod = mod;
        return Told(hero->GetNewSkillEffects(hero->Skills.first()));
    }
};

TEST_F(ActionsTest, NodesWaitForEachOther)
{
    Run::IsTestRunner = false;
    int ended = 0;
    const auto end = [&](double seconds) { ended += seconds == 0; };
    hero->DoSkillEffect({}, false, end);
    EXPECT_EQ(ended, 1);

    ended = 0;
    hero->DoSkillEffect(
        Nodes({{.Type = "Shield", .Relate = "Const", .Power = 5}, {.Type = "Barrier", .Relate = "Const", .Power = 1}}),
        false, end);
    EXPECT_EQ(hero->Shield(), 5);
    EXPECT_EQ(hero->Barrier(), 0);
    Pass(0.31);
    EXPECT_EQ(hero->Barrier(), 1);
    EXPECT_EQ(ended, 0);
    Pass(0.31);
    EXPECT_EQ(ended, 1);

    Give(hero, "Charged");  // a critical hit is shown for longer
    hero->DoSkillEffect(
        Nodes({{.Type = "Attack", .Relate = "Const", .Power = 5, .Options = {"AbsHit"}}, {.Type = "Shield0"}}), false,
        {});
    foe->SetShield(9);
    Pass(0.5);
    EXPECT_EQ(foe->Shield(), 9);
    Pass(0.11);
    EXPECT_EQ(foe->Shield(), 0);
}

TEST_F(ActionsTest, AFailingNodeEndsItsSkillNotTheFight)
{
    int ended = 0, failures = 0;
    Run::BattleFailed.AddListener([&](const QString &) { ++failures; });
    hero->LastUsedSkill = std::make_shared<StoredUsingSkillData>();  // of no row: the blow can't be named
    hero->DoSkillEffect(Nodes({{.Type = "Attack", .Relate = "Const", .Power = 5, .Options = {"AbsHit"}},
                            {.Type = "Shield", .Relate = "Const", .Power = 5}}),
        false, [&](double) { ++ended; });
    Run::BattleFailed.RemoveAllListeners();
    EXPECT_EQ(failures, 1);
    EXPECT_EQ(hero->Shield(), 0);
    EXPECT_EQ(ended, 1);
}

TEST_F(ActionsTest, WhatAUseConsistsOf)
{
    Hold(hero, "SK000001");  // one attack with 100 % of STR
    EXPECT_EQ(Use(), "Attack100");
    EXPECT_EQ(Use("Double"), "Attack100 Attack100");
    EXPECT_EQ(Use("Triple"), "Attack100 Attack100 Attack100");
    EXPECT_EQ(Use("Healing"), "Attack100 Heal15");
    EXPECT_EQ(Use("Laboring"), "Attack100 GainSoulstone1 Gain1");

    // clang-format off
    const struct { const char *When; void (*Before)(const Fighter &hero, const Fighter &foe); const char *Is; } cases[] = {
        {"pursuing", AFTER(Give(hero, "Pursuit", 7)), "Attack100 Attack7"},
        {"pursuing in vain", AFTER(Give(hero, "Pursuit", 7); Give(foe, "Adaptability")), "Attack100"},
        {"with dragon fire", AFTER(Give(hero, "DragonFire")), "Attack100 Attack100"},
        {"with two weapons, each weighed twice", AFTER(Give(hero, "Dualwield"); hero->Skills.first()->AddSkillState("SkillPow+", 100, 3)), "Attack200 Attack200"},
        {"boosted", AFTER(GiveFor(hero, "SkillBoost", 1, 3)), "Attack100 Attack100"},
        {"as a beast", AFTER(Give(hero, "Animalization")), "Attack100 Attack100"},
        {"twice over", AFTER(Give(hero, "EFJ00050")), "Attack100 Attack100"},
        {"rationally", AFTER(Give(hero, "Rationalism")), "Attack125"},
        {"charged with power", AFTER(Give(hero, "PowerCharge", 50); hero->SetBarrier(1)), "Attack150"},
    };
    // clang-format on
    for (const auto &test : cases) {
        SetUp();
        Hold(hero, "SK000001");
        test.Before(hero, foe);
        EXPECT_EQ(Use(), test.Is) << test.When;
    }
}

TEST_F(ActionsTest, WhatAModAddsToAUse)
{
    // clang-format off
    const struct { SkillModKey Mod; const char *Is; } cases[] = {
        {"Covering", "hero shield=25"},
        {"Stagnant", "hero Immobility=1x2"},
        {"Happy", "hero Experience=25x2"},
        {"Lucky", "hero Luck=25x2"},
        {"Robust", "hero Resistance=50x1"},
        {"Guarding", "hero DamageReduce=25x1"},
        {"Protecting", "hero barrier=1"},
        {"Healing", "hero HP=48"},
        {"Bloody", "hero HP=15"},  // a quarter, which the mod doubles like all else
        {"Recovery", "hero -Forget"},
        {"Antispell", "foe -Enpowered"},
    };
    // clang-format on
    for (const auto &test : cases) {
        SetUp();
        hero->SetHP(40);
        GiveFor(hero, "Forget", 5, 3);
        GiveFor(foe, "Enpowered", 5, 3);
        const auto skill = Hold(hero, "SK000001");
        hero->LastMod = test.Mod;
        const Facts before = Now();
        hero->DoSkillEffect(hero->GetNewSkillEffects(skill).mid(1), false, {});
        EXPECT_EQ(Difference(before, Now()), test.Is) << test.Mod.Text().toStdString();
    }
    for (const auto &[draw, nodes] : {std::pair{14, "Attack100 Runaway0"}, {15, "Attack100"}}) {
        Random::Script({99, double(draw)});
        EXPECT_EQ(Use("Leaving"), nodes);
    }
    SetUp();
    hero->LastMod = "Short";
    const Facts before = Now();
    hero->DoSkillEffect(
        Nodes({{.Type = "Gain", .Relate = "Const", .Effect = "Invincible", .Power = 1, .Turn = 1}}), false, {});
    EXPECT_EQ(Difference(before, Now()), "hero Invincible=1x1") << "a turn less would be the whole run";
}

TEST_F(ActionsTest, WhatFollowsAUse)
{
    static const auto after = [](const Fighter &user, SkillModKey mod = {}) {
        user->LastUsedSkill = Hold(user, "SK000001");
        user->LastMod = mod;
        user->AfterUseSkill({});
    };
    // clang-format off
    const Answer answers[] = {
        {"one more action", WHEN(Give(hero, "AddAction"); hero->SetActOrder(5); Random::Script({9}); after(hero); return hero->ActOrder()), 4},
        {"or none", WHEN(Give(hero, "AddAction"); hero->SetActOrder(5); Random::Script({10}); after(hero); return hero->ActOrder()), 5},
        {"never for an enemy", WHEN(Give(foe, "AddAction", 3); foe->SetActOrder(5); after(foe); return foe->ActOrder()), 5},
        {"a melody that goes on", WHEN(SetRoom("RoomMelody"); Hold(hero, "SK000002", 49); after(hero); return hero->HP()), 50},
        {"a melody that ends", WHEN(SetRoom("RoomMelody"); Hold(hero, "SK000002", 50); after(hero); return hero->HP()), 0},
        {"ridicule comes before the melody", WHEN(SetRoom("RoomMelody"); Hold(hero, "SK000002", 48); after(hero, "Ridiculous"); return hero->HP()), 0},
        {"leadership never makes ready", WHEN(Hold(hero, "SK000002", 1); Hold(hero, "SK000003", 5); after(hero, "Leadership"); return hero->TotalCooldownSum()), 5},
        {"another skill", WHEN(Run::CurrentChara->JobID = "JB000001"; Random::Seed(1); after(hero, "Changing"); return hero->Skills.first()->SkillID != "SK000001"), 1},
    };
    // clang-format on
    Check(answers);
}

TEST_F(ActionsTest, WhoseTurnItIs)
{
    Hold(hero, "SK000001");
    EXPECT_FALSE(BattleSteps::Initiate());
    EXPECT_TRUE(BattleSteps::IsPlayersTurn());  // the player on equal orders
    hero->SetActOrder(1);
    EXPECT_FALSE(BattleSteps::Initiate());  // the enemy strikes first
    EXPECT_TRUE(foe->Initiated);
    EXPECT_FALSE(BattleSteps::IsPlayersTurn());

    SetUp();
    Hold(hero, "SK000001", 0, "Scout");
    EXPECT_TRUE(BattleSteps::Initiate());
    EXPECT_EQ(hero->ActOrder(), -1);
    EXPECT_FALSE(BattleSteps::Initiate());  // only once in a battle

    SetUp();
    hero->LastUsedSkill = Hold(hero, "SK000001", 0, "Handy");
    EXPECT_FALSE(hero->UseTurnCurrent());
    Give(hero, "Versus");
    EXPECT_TRUE(hero->UseTurnCurrent());

    SetUp();
    Give(hero, "ShadowWalk");  // whose skills cost no turn; but none is ready
    BattleSteps::ActAsPlayer({});
    EXPECT_FALSE(BattleSteps::IsPlayersTurn());
}

TEST_F(ActionsTest, TheEnemysPlanHoldsUntilItActs)
{
    for (const char *id : {"SK000001", "SK000002", "SK000003", "SK000111"}) Hold(foe, id);
    std::set<QString> planned;
    for (int seed = 0; seed < 50; ++seed) {
        foe->SeedForNextAction = seed;
        const auto plan = foe->NextUsingSkill();
        ASSERT_EQ(foe->NextUsingSkill(), plan);
        ASSERT_EQ(Json::DeepCopy(*foe)->NextUsingSkill()->SkillID, plan->SkillID);
        planned.insert(plan->SkillID);
    }
    EXPECT_EQ(planned.size(), 4u);
    for (const auto &skill : foe->Skills) skill->LastCooldown = 1;
    EXPECT_FALSE(foe->NextUsingSkill());
    double waited = -1;
    foe->UseSkillForEnemy([&](double seconds) { waited = seconds; });
    EXPECT_EQ(waited, 0);
}

TEST_F(ActionsTest, ReactionsAnswerOnALaterFrame)
{
    int ended = 0;
    hero->DoActionByActionTiming("UseSkill", [&] { ++ended; });
    EXPECT_EQ(ended, 0);
    Pass(0);
    Pass(0);
    EXPECT_EQ(ended, 1);
    EXPECT_EQ(hero->CalcByActionTiming("CanRevive", 0), 0);
    GiveFor(hero, "Revive", 1, 3);
    EXPECT_EQ(hero->CalcByActionTiming("CanRevive", 0), 1);
}

// Content for one test; the next one loads the game's own again.
struct Tables : SmallTables {
    using SmallTables::Add;
};

TEST_F(ActionsTest, ValuesAreAdjustedInOrder)
{
    const char *head = "ID;Order;Type;ParentID;ParamKey;Power";
    Give(hero, "Vampire");
    Tables::Add("efcalcer", {head, "A;1;SetSkillBoost;EF000031;Add;3", "B;2;SetSkillBoost;EF000031;Set;10",
                                "C;3;SetSkillBoost;EFS00001;Add;50"});
    EXPECT_EQ(hero->CalcByActionTiming("SetSkillBoost", 5), 10);
    Tables::Add("efcalcer", {head, "A;2;SetSkillBoost;EF000031;Add;3", "B;1;SetSkillBoost;EF000031;Set;10"});
    EXPECT_EQ(hero->CalcByActionTiming("SetSkillBoost", 5), 13);
}

/*
 * Follows a wound from the blow to the hit points and beyond: barrier, shield, reducing states,
 * death with its consequences, and healing as the way back. The tables prepare a fight, run one
 * call such as TakeDamage or HealHP, and compare the changes with a text; scripted draws decide
 * what would be chance. The foe starts with 100 HP and the hero with 50. Draws are used up in the
 * order in which the code asks for them, so a new draw on this path shifts the meaning of the
 * scripted ones.
 */
#include "FightTest.h"

// Every wound draws once for the barrier, unless something keeps it away from there.
class WoundsTest : public FightTest {};

TEST_F(WoundsTest, OnTheWayToTheHitPoints)
{
    // clang-format off
    const Change changes[] = {
        {"plain", AFTER(), "foe HP=70", {99}},
        {"blocked by a charge", AFTER(foe->SetBarrier(1)), "foe barrier=0", {54}},                       // 55 % with one
        {"not blocked", AFTER(foe->SetBarrier(1)), "foe HP=70", {55}},
        {"a charge gone sour", AFTER(foe->SetBarrier(5); Give(hero, "UnpleasantSound")), "foe barrier=0", {0}},
        {"spread over the charges", AFTER(foe->SetBarrier(2); Give(foe, "Spreadbarrier")), "foe HP=92, foe barrier=1", {0}},      // a quarter: 7.5
        {"into the shield", AFTER(foe->SetShield(40)), "foe shield=10", {99}},
        {"through the shield", AFTER(foe->SetShield(10)), "foe HP=80, foe shield=0", {99}},
        {"onto a loose shield", AFTER(foe->SetShield(10); Give(foe, "DetachShield")), "foe shield=0", {99}},
        {"a broken shield boosts", AFTER(foe->SetShield(30); Give(foe, "EFJ00056")), "foe SkillBoost=1x2, foe shield=0", {99, 99}},
        {"invincible", AFTER(Give(foe, "Invincible")), "", {99}},
        {"invincible at twilight", AFTER(Give(foe, "Invincible"); Give(hero, "Twilight")), "foe HP=70", {99}},
        {"as a pupa", AFTER(Give(foe, "Pupa")), "foe HP=90", {99}},                                      // 10.5
        {"too thick for it", AFTER(Give(foe, "MeatArmor", 31)), "", {99}},
        {"not thick enough", AFTER(Give(foe, "MeatArmor", 30)), "foe HP=70", {99}},
        {"for a shell", AFTER(Give(foe, "Exoskeleton"); Give(foe, "DamageReduce", 50)), "", {49, 99}},
        {"bounced off", AFTER(Give(foe, "Eyeforeye")), "hero HP=20", {24, 99}},
        {"not off a mirror", AFTER(Give(foe, "Eyeforeye"); Give(hero, "Mirror")), "foe HP=70", {24, 99}},
        {"endured", AFTER(foe->SetHP(20); foe->SetMaxHP(20); Give(foe, "Endure")), "foe HP=1", {99}},
    };
    // clang-format on
    CheckChanges(changes, AFTER(foe->TakeDamage(30, false, "")));
}

// The last argument lets the wound pass nine charges and a shield of 99 and take the full 30.
// Spiritbody brings the barrier back into play, and the block costs one of the nine charges.
TEST_F(WoundsTest, Penetrating)
{
    const Change changes[] = {
        {"past barrier and shield", AFTER(foe->SetBarrier(9); foe->SetShield(99)), "foe HP=70"},
        {"not past a spirit's", AFTER(foe->SetBarrier(9); Give(foe, "Spiritbody")), "foe barrier=8", {0}},
    };
    CheckChanges(changes, AFTER(foe->TakeDamage(30, true, "", "", true)));
}

// The fourth argument names the reason. A second wound for the same reason is dropped, so two of
// 10 leave 90.
TEST_F(WoundsTest, OneReasonHurtsOnceInAStep)
{
    foe->TakeDamage(10, true, "", "Thorns");
    foe->TakeDamage(10, true, "", "Thorns");
    EXPECT_EQ(foe->HP(), 90);
    // Without a reason there is nothing to compare, so both wounds count: 90 becomes 70.
    foe->TakeDamage(10, true, "");
    foe->TakeDamage(10, true, "");
    EXPECT_EQ(foe->HP(), 70);
    // Ends the step, after which a reason that was already used can hurt again.
    foe->SetStackedActionCleared();
    foe->TakeDamage(10, true, "", "Thorns");
    EXPECT_EQ(foe->HP(), 60);
}

// A blow of 100 takes exactly all the foe has. Guts works below 15, hence the draws 14 and 15 on
// either side of the limit. The revived foe shows no change in HP, because it is back at 100 when
// the comparison is made.
TEST_F(WoundsTest, Deaths)
{
    // clang-format off
    const Change changes[] = {
        {"plain", AFTER(), "foe HP=0"},
        {"with guts", AFTER(Give(foe, "Guts")), "foe HP=1", {14}},
        {"without luck", AFTER(Give(foe, "Guts")), "foe HP=0", {15}},
        {"with clotted blood", AFTER(Give(foe, "Bloodclot"); foe->SetBarrier(3)), "foe HP=1, foe IgnoreBarrier=1x1, foe barrier=0", {99, 99}},
        {"revived", AFTER(GiveFor(foe, "Revive", 1, 5)), "foe -Revive"},
        {"in agony", AFTER(Give(foe, "DeathAgony", 50)), "foe HP=0, hero HP=25", {0, 99}},
        {"sticky", AFTER(Give(foe, "Sticky", 4)), "foe HP=0, hero Slow=4x10", {99, 99}},
        {"sticky, but resisted", AFTER(Give(foe, "Sticky", 4); Give(hero, "Resistance", 50)), "foe HP=0", {99}},
        {"with a grudge", AFTER(Give(foe, "Grudge", 4); Hold(hero, "SK000001")), "foe HP=0, hero SK000001=cd4 lv0", {99, 0}},
        {"cursed agony", AFTER(Curse("FSP00014")), "foe HP=0, hero HP=38", {99}},                        // a quarter: 12.5
        {"a curse that weakens", AFTER(Curse("FSP00053")), "foe HP=0, hero HP=1"},
        {"a curse of stone", AFTER(Curse("FSP00032")), "foe HP=0, hero Petrify*=1"},
        {"a contract in blood", AFTER(Give(hero, "EFJ00049")), "foe HP=0, hero EF000187*=1"},
        {"of twisted love", AFTER(Give(hero, "Distortedlove"); GiveFor(foe, "Bleed", 5, 3)), "foe HP=0, hero Bleed=5x3, foe -Bleed"},
    };
    // clang-format on
    CheckChanges(changes, AFTER(foe->TakeDamage(100, true, "")));
    // Reads what the last row left behind, so that row has to end with a foe slain by the hero.
    EXPECT_EQ(foe->SlayerName, "Hero");
    GiveFor(foe, "Revive", 1, 5);
    foe->TakeDamage(100, true, "");
    EXPECT_EQ(foe->SlayerName, "") << "who lives again was slain by nobody";
}

// Of the hundred draws there are.
TEST_F(WoundsTest, TheDeadCorrodeEquipmentAsOftenAsTheDungeonSays)
{
    struct Case {
        const char *Dungeon;
        bool IsBoss;
        int Percent;
    };
    for (const Case &c : {Case{"DG000000", true, 0}, {"DG000001", false, 0}, {"DG000001", true, 20},
             {"DG800001", false, 4}, {"DG800002", false, 8}, {"DG800001", true, 20}, {"DG800002", true, 40}}) {
        int corroded = 0;
        // Trying each draw from 0 to 99 once makes the count of corroded items equal the
        // percentage exactly, with no tolerance needed.
        for (int draw = 0; draw < 100; ++draw) {
            SetUp();
            StoredCharaData &run = *Run::CurrentChara;
            run.ThisDungeonTypes = int(Masters::GetByID(c.Dungeon)->Order());
            // Whether the rule is in force depends on the dungeon's seed, so the loop below moves
            // the seed on until it is. Rows with 0 percent skip that search, which might otherwise
            // never end.
            const DungeonKey rule = c.IsBoss ? DungeonKey("BossAcid") : DungeonKey("EnemyAcid");
            while (c.Percent && !run.ThisDungeonValue(rule)) ++run.SeedForDungeon;
            foe->IsBoss = c.IsBoss;
            hero->Equips = {std::make_shared<StoredEquipData>()};
            // The one state is what the acid can take: an empty list afterwards counts as
            // corroded.
            hero->Equips[0]->States = {std::make_shared<StoredStateData>()};
            if (c.Percent) Random::Script({double(draw)});
            foe->TakeDamage(100, true, "");
            corroded += hero->Equips[0]->States.isEmpty();
        }
        EXPECT_EQ(corroded, c.Percent) << c.Dungeon << c.IsBoss;
    }
}

// Healing by 20 is first scaled by states: Heal 50 makes it 30 and Bleed 50 makes it 10. Overheal
// lets it pass the maximum of 50, but a hero already at 60 gains nothing more. For the undead it
// is a wound, which is why that row needs a draw for the barrier.
TEST_F(WoundsTest, Healing)
{
    // clang-format off
    const Change changes[] = {
        {"plain", AFTER(hero->SetHP(10)), "hero HP=30"},
        {"no further than all", AFTER(hero->SetHP(40)), "hero HP=50"},
        {"beyond", AFTER(hero->SetHP(40); Give(hero, "Overheal")), "hero HP=60"},
        {"but not twice", AFTER(Give(hero, "Overheal"); hero->SetHP(60)), ""},
        {"the dead stay dead", AFTER(hero->SetHP(0)), ""},
        {"better", AFTER(hero->SetHP(10); Give(hero, "Heal", 50)), "hero HP=40"},
        {"bleeding", AFTER(hero->SetHP(10); Give(hero, "Bleed", 50)), "hero HP=20"},
        {"in the heat", AFTER(hero->SetHP(10); SetRoom("RoomHeat")), ""},
        {"undead", AFTER(Give(hero, "Undead")), "hero HP=30", {99}},
        {"in endless flames", AFTER(Give(foe, "EndlessFlame"); hero->SetHP(50)), "hero HP=0", {99}},
        {"fallen from faith", AFTER(Give(hero, "Fallenfaith")), "hero shield=20"},
        {"the next apostle", AFTER(hero->SetHP(10); Give(hero, "NextApostle")), "hero HP=20, hero Pursuit=1x10", {99}},
        {"water flows", AFTER(hero->SetHP(10); Hold(hero, "SK000003", 4, "Water")), "hero HP=30, hero SK000003=cd3 lv0"},
    };
    // clang-format on
    CheckChanges(changes, AFTER(hero->HealHP(20)));
}

// ShieldRate adds its percentage to the shield: 20 and a half of it make 30. The row with the icy
// walls packs two values into one number, so 200 means two charges and no shield. The rate is 55
// with one charge and 95 with nine, but 0 with none, even with Fairywings. Spending more charges
// than there are stops at 0.
TEST_F(WoundsTest, ShieldAndBarrier)
{
    // clang-format off
    const Answer answers[] = {
        {"a full shield", WHEN(Give(hero, "Shield", 20); Give(hero, "ShieldRate", 50); return hero->MyShield()), 30},
        {"the shield of a master", WHEN(Give(hero, "MaxHP", 40); Give(hero, "ShieldMaster"); return hero->MyShield()), 40},
        {"icy walls", WHEN(Give(hero, "Icewall"); hero->GainShield(99); return hero->Barrier() * 100 + hero->Shield()), 200},
        {"charges up to the cap", WHEN(hero->GainBarrier(50); return hero->Barrier()), 9},
        {"the cap raised", WHEN(Give(hero, "LimitBreak"); hero->GainBarrier(150); return hero->Barrier()), 99},
        {"one charge", WHEN(hero->SetBarrier(1); return hero->BarrierActiveRate()), 55},
        {"nine charges", WHEN(hero->SetBarrier(9); return hero->BarrierActiveRate()), 95},
        {"no charge", WHEN(Give(hero, "Fairywings"); return hero->BarrierActiveRate()), 0},
        {"fairy wings cost two", WHEN(Give(hero, "Fairywings"); hero->SetBarrier(5); Random::Script({99}); hero->BarrierActivate(); return hero->Barrier()), 3},
        {"a cost beyond what there is", WHEN(hero->SetBarrier(2); hero->UseBarrier(5); return hero->Barrier()), 0},
    };
    // clang-format on
    Check(answers);
}

/*
 * Checks what follows a blow of 100 once it has hit, been parried, been avoided or missed. A row
 * prepares the fighters, CheckChanges lets the hero's matching After method run, and the text
 * tells what has changed in either fighter, an empty one meaning nothing. "Poison=4x5" is a value
 * of 4 lasting 5, and "cd2" a skill's remaining cooldown. The numbers in braces are the draws that
 * the case meets, in order; where a state is gained or HP is lost, the last of them is 99.
 */
#include "FightTest.h"

// In the first table the hero starts with 50 HP and the foe with 100, so a Reflect of 10 leaves
// the hero 40, or the foe 90 when a mirror sends it back. Stacks count up to a limit: AddWeaken 2
// gives 2 x 15 = 30, but 9 gives 45, as for three. A chance is met by a draw below it: AddCapture
// 3 works on 54 and fails on 55. Draining restores 6.25, so 10 HP become 16.
class ReactionsTest : public FightTest {};

// The hero has hit for 100.
TEST_F(ReactionsTest, AfterAHit)
{
    // clang-format off
    const Change changes[] = {
        {"plain", AFTER(), ""},
        {"reflected", AFTER(Give(foe, "Reflect", 10)), "hero HP=40", {99}},
        {"back from a mirror", AFTER(Give(foe, "Reflect", 10); Give(hero, "Mirror")), "foe HP=90", {99}},
        {"adapted to it", AFTER(Give(foe, "Reflect", 10); Give(hero, "Adaptability")), ""},
        {"from afar", AFTER(Give(foe, "Reflect", 10); hero->LastMod = "Remote"), ""},
        {"a poisoned needle", AFTER(Give(foe, "Poisonedneedle", 4)), "hero Poison=4x5", {99}},
        {"two of them by evil design", AFTER(Give(foe, "Poisonedneedle", 4); Give(hero, "Evildesign")), "hero Poison=8x10", {99}},
        {"an evil eye", AFTER(Give(foe, "Evileye", 4)), "hero Petrify=4x10", {99}},
        {"thorns", AFTER(Give(foe, "Thorn", 50)), "foe Reflect=5x2", {49, 99}},
        {"poison", AFTER(Give(hero, "AddPoison", 2)), "foe Poison=6x5", {99}},
        {"no more poison", AFTER(Give(hero, "AddPoison", 2); Give(foe, "Poison")), ""},
        {"poisonous", AFTER(hero->LastMod = "Poisonous"), "foe Poison=1x20", {99}},
        {"weakened", AFTER(Give(hero, "AddWeaken", 2)), "foe Weaken=30x5", {99}},
        {"at most three times", AFTER(Give(hero, "AddWeaken", 9)), "foe Weaken=45x5", {99}},
        {"nicked", AFTER(hero->LastMod = "Nicking"; Give(foe, "Weaken")), "foe Weaken=5x25", {99}},
        {"fragile", AFTER(Give(hero, "AddFragile")), "foe DamageGain=15x5", {99}},
        {"in a storm", AFTER(Give(hero, "Storm")), "foe DamageGain=50x3", {99}},
        {"for long", AFTER(Give(hero, "AddLongDebuff")), "foe DamageGain=25x15", {99}},
        {"blinded", AFTER(Give(hero, "AddBlind")), "foe Blind=15x5", {99}},
        {"dazzled", AFTER(hero->LastMod = "Dazzling"), "foe Blind=5x25", {99}},
        {"polluted", AFTER(Give(hero, "AddPollution")), "foe Pollution=35x5", {99}},
        {"infected", AFTER(hero->LastMod = "Infect"), "foe Pollution=10x25", {99}},
        {"bound", AFTER(Give(hero, "AddBind")), "foe Bind=35x5", {99}},
        {"bound by the skill", AFTER(hero->LastMod = "Bound"), "foe Bind=10x25", {99}},
        {"bound for long", AFTER(Give(hero, "AddBindS")), "foe Bind=25x15", {99}},
        {"petrified", AFTER(hero->LastMod = "Petrify"), "foe Petrify=5x25", {99}},
        {"slowed", AFTER(Give(hero, "AddSlow")), "foe Slow=1x5", {99}},
        {"captured", AFTER(Give(hero, "AddCapture", 3)), "foe Capture=1x1", {54, 99}},
        {"not captured", AFTER(Give(hero, "AddCapture", 3)), "", {55}},
        {"capturing", AFTER(hero->LastMod = "Capturing"), "foe Capture=1x1", {99}},
        {"slowing", AFTER(hero->LastMod = "Slowing"), "foe Slow=1x5", {99}},
        {"bleeding", AFTER(Give(hero, "AddBleed")), "foe Bleed=35x5", {99}},
        {"cut", AFTER(hero->LastMod = "Sharp"), "foe Bleed=10x25", {99}},
        {"entangled", AFTER(Give(hero, "Entangle"); Hold(foe, "SK000002")), "foe SK000002=cd1 lv0", {34, 0}},
        {"stunned", AFTER(hero->LastMod = "Stunning"; Hold(foe, "SK000002")), "foe SK000002=cd1 lv0", {0}},
        {"with full force", AFTER(Give(hero, "Fullforce")), "hero Enpowered=100x2", {99}},
        {"the foe's reactive skill", AFTER(Hold(foe, "SK000002", 3, "Reactive")), "foe SK000002=cd2 lv0"},
        {"draining", AFTER(hero->LastMod = "Draining"; hero->SetHP(10)), "hero HP=16"},                   // 6.25
        {"like a vampire", AFTER(Give(hero, "Vampire", 20); hero->SetHP(10)), "hero HP=30"},
        {"countered", AFTER(Give(foe, "Counter", 50); Hold(foe, "SK000002", 3)), "foe SK000002=cd2 lv0", {49}},
        {"viking grit", AFTER(Give(foe, "GritOfViking")), "foe Autoheal=20x5", {99}},
    };
    // clang-format on
    CheckChanges(changes, AFTER(hero->AfterAttackHit(100, false, true)));
}

// The same call as for a plain hit, with the second argument now true for a critical one. Diamond
// dust takes three draws, all 0 here, and puts a skill that was held without a cooldown at 15. The
// hero's own fire skill goes from 3 to 1.
TEST_F(ReactionsTest, AfterACriticalHit)
{
    // clang-format off
    const Change changes[] = {
        {"lightning", AFTER(Give(hero, "Lightning")), "hero Critical=25x10", {99}},
        {"diamond dust", AFTER(Give(hero, "Diamonddust"); Hold(foe, "SK000002")), "foe SK000002=cd15 lv0", {0, 0, 0}},
        {"fire spreads", AFTER(Hold(hero, "SK000002", 3, "Fire")), "hero SK000002=cd1 lv0"},
    };
    // clang-format on
    CheckChanges(changes, AFTER(hero->AfterAttackHit(100, true, true)));
}

// Evil design doubles the needle's poison after a hit, 4x5 to 8x10, but not after a parry, where
// it stays 4x5. Willow takes its value from the attacker, 50 - 7 = 43, and the foe's earth skill
// comes one turn nearer, from 3 to 2.
TEST_F(ReactionsTest, AfterAParry)
{
    // clang-format off
    const Change changes[] = {
        {"a needle all the same", AFTER(Give(foe, "Poisonedneedle", 4); Give(hero, "Evildesign")), "hero Poison=4x5", {99}},
        {"willow", AFTER(Give(foe, "Willow", 7)), "hero HP=43", {99}},
        {"earth moves", AFTER(Hold(foe, "SK000002", 3, "Earth")), "foe SK000002=cd2 lv0"},
    };
    // clang-format on
    CheckChanges(changes, AFTER(hero->AfterBeParried(true, 100)));
}

// The gains here fall to the foe, who did the avoiding. AvoidCounter shortens the cooldown by its
// value, 3 - 2 = 1, while a wind skill shortens its own by one. Among ruins it is the foe who pays
// for stepping aside, with 100 HP falling to 75.
TEST_F(ReactionsTest, AfterAnAvoidedBlow)
{
    // clang-format off
    const Change changes[] = {
        {"whirlwind", AFTER(Give(foe, "Whirlwind", 7)), "hero HP=43", {99}},
        {"a counter of speed", AFTER(Give(foe, "AvoidCounter", 2); Hold(foe, "SK000002", 3)), "foe SK000002=cd1 lv0"},
        {"formidable", AFTER(Give(foe, "Formidability")), "foe Critical=100x2", {99}},
        {"an afterimage", AFTER(Give(foe, "Afterimage", 2)), "foe Invincible=1x2", {99}},
        {"among ruins", AFTER(SetRoom("RoomRuin")), "foe HP=75", {99}},
        {"wind blows", AFTER(Hold(foe, "SK000002", 3, "Wind")), "foe SK000002=cd2 lv0"},
    };
    // clang-format on
    CheckChanges(changes, AFTER(hero->AfterBeAvoided(100)));
}

// A miss is the attacker's own doing, so both rows change the hero. The ruins that cost the foe 25
// HP after an avoided blow cost the hero 25 here, from 50 down to 25.
TEST_F(ReactionsTest, AfterAMiss)
{
    const Change changes[] = {
        {"a full charge", AFTER(Give(hero, "Fullcharge")), "hero Charged=1x2", {99}},
        {"among ruins", AFTER(SetRoom("RoomRuin")), "hero HP=25", {99}},
    };
    CheckChanges(changes, AFTER(hero->AfterMissed(100)));
}

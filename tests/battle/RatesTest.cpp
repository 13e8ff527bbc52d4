/*
 * Checks the chances, in percent, that a fighter works out for hitting, being avoided or parried,
 * landing a critical hit and inflicting an ailment. A row of a table names a case, prepares the
 * fighters or the room, asks for one rate and states the number expected; Check goes through the
 * table. The helpers of the fixture fix who attacks and who defends and supply a plain node of
 * accuracy 80, so that a row shows just what differs.
 */
#include "FightTest.h"

class RatesTest : public FightTest {
protected:
    using Node = BattlerSkillNodeLogicData;
    static double Hit(const Fighter &hero, const Fighter &foe, const Node &node = {.Accuracy = 80})
    {
        return hero->CalcedHitrate(node, *foe);
    }
    // The attacker is asked, but the rate is the defender's: an Avoid of 20 given to the foe makes
    // Avoid(hero, foe) 20. Parry reads the same way.
    static double Avoid(const Fighter &hero, const Fighter &foe) { return hero->CalcedAvoidrate(nullptr, *foe); }
    static double Parry(const Fighter &hero, const Fighter &foe) { return hero->CalcedParryrate(nullptr, *foe); }
    static double Ailment(const Fighter &hero, const Fighter &foe, const Node &node = {.Accuracy = 80})
    {
        // The node goes by address. A default or braced argument lives until the whole call
        // expression ends, so the pointer holds for as long as it is used here.
        return hero->CalcedAilmentHitrate(&node, *foe);
    }
};

// Bonuses and penalties add to the node's accuracy and the sum is kept between 5 and 95: 80 + 50
// gives 95, and 80 - 500 gives 5. Certainties go past these bounds, to 100 for a sniper or AbsHit
// and to 0 for a pupa or a blindfolded foe, and the pupa's 0 wins over the sniper's 100. The curse
// takes 25 from the hero's rate and leaves the foe's alone.
TEST_F(RatesTest, Hitting)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return Hit(hero, foe)), 80},
        {"at oneself", WHEN(return Hit(hero, hero)), 100},
        {"with accuracy", WHEN(Give(hero, "Accuracy", 10); return Hit(hero, foe)), 90},
        {"never sure", WHEN(Give(hero, "Accuracy", 50); return Hit(hero, foe)), 95},
        {"blind", WHEN(Give(hero, "Blind", 30); return Hit(hero, foe)), 50},
        {"never hopeless", WHEN(Give(hero, "Blind", 500); return Hit(hero, foe)), 5},
        {"seeing heat", WHEN(Give(hero, "Blind", 30); Give(hero, "Infravision"); return Hit(hero, foe)), 80},
        {"one aimed shot", WHEN(Give(hero, "Oneshotaim"); return Hit(hero, foe)), 30},
        {"a clunker", WHEN(Give(foe, "Clunker"); return Hit(hero, foe)), 50},
        {"a brilliant foe", WHEN(Give(foe, "Brilliant"); return Hit(hero, foe)), 40},
        {"in a vast room", WHEN(SetRoom("RoomVast"); return Hit(hero, foe)), 20},
        {"in a narrow room", WHEN(SetRoom("RoomNarrow"); return Hit(hero, foe)), 100},
        {"sure by option", WHEN(return Hit(hero, foe, {.Accuracy = 1, .Options = {"AbsHit"}})), 100},
        {"a sniper", WHEN(Give(hero, "Sniper"); return Hit(hero, foe)), 100},
        {"a pupa, even a sniper", WHEN(Give(hero, "Sniper"); Give(hero, "Pupa"); return Hit(hero, foe)), 0},
        {"blindfolded", WHEN(Give(foe, "Blindfold2"); return Hit(hero, foe)), 0},
        {"aimed", WHEN(hero->LastMod = "Aimed"; return Hit(hero, foe)), 100},
        {"accurate", WHEN(hero->LastMod = "Accurate"; return Hit(hero, foe, {.Accuracy = 30})), 80},
        {"cursed", WHEN(Curse("FSP00044"); return Hit(hero, foe)), 55},
        {"the curse is the adventurer's", WHEN(Curse("FSP00044"); return Hit(foe, hero)), 80},
    };
    // clang-format on
    Check(answers);
}

// There is a cap of 95 but no floor at zero: Bind 30 turns a plain 0 into -30, and a Parry of 20
// into -10. The crisis starts below 20 HP, so 19 counts and 20 does not. In the cursed rows the
// roles are swapped, as the curse strikes the hero's own defence.
TEST_F(RatesTest, AvoidingAndParrying)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return Avoid(hero, foe)), 0},
        {"agile", WHEN(Give(foe, "Avoid", 20); return Avoid(hero, foe)), 20},
        {"expected", WHEN(Give(foe, "Avoid", 20); SetRoom("RoomExpect"); return Avoid(hero, foe)), 60},
        {"with the mind's eye", WHEN(Give(foe, "Mindseye"); return Avoid(hero, foe)), 50},
        {"in crisis", WHEN(Give(foe, "AvoidinCrisis"); foe->SetHP(19); return Avoid(hero, foe)), 50},
        {"no crisis yet", WHEN(Give(foe, "AvoidinCrisis"); foe->SetHP(20); return Avoid(hero, foe)), 0},
        {"tracked", WHEN(Give(foe, "Avoid", 20); Give(hero, "Tracking"); return Avoid(hero, foe)), 0},
        {"bound", WHEN(Give(foe, "Bind", 30); return Avoid(hero, foe)), -30},
        {"at most", WHEN(Give(foe, "Avoid", 500); return Avoid(hero, foe)), 95},
        {"cursed", WHEN(Give(hero, "Avoid", 20); Curse("FSP00063"); return Avoid(foe, hero)), 0},
        {"against a sniper", WHEN(Give(foe, "Avoid", 20); Give(hero, "Sniper"); return Avoid(hero, foe)), 0},
        {"parry", WHEN(Give(foe, "Parry", 20); return Parry(hero, foe)), 20},
        {"parry bound", WHEN(Give(foe, "Parry", 20); Give(foe, "Bind", 30); return Parry(hero, foe)), -10},
        {"parry cursed", WHEN(Give(hero, "Parry", 20); Curse("FSP00068"); return Parry(foe, hero)), 0},
    };
    // clang-format on
    Check(answers);
}

// The plain chance is 5, and a null node is allowed. RoomExpect makes it 15, three times as much,
// just as it makes an avoidance of 20 into 60 above. The last two rows ask the defender instead:
// 50 from AvoidCritical and 10 from AvoidCritical2 make 60.
TEST_F(RatesTest, CriticalHits)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return hero->CalcedCritrate(nullptr)), 5},
        {"sharp", WHEN(Give(hero, "Critical", 10); return hero->CalcedCritrate(nullptr)), 15},
        {"exact", WHEN(hero->LastMod = "Exact"; return hero->CalcedCritrate(nullptr)), 35},
        {"technique", WHEN(Give(hero, "Technique"); Give(hero, "Accuracy", 10); return hero->CalcedCritrate(nullptr)), 15},
        {"expected", WHEN(SetRoom("RoomExpect"); return hero->CalcedCritrate(nullptr)), 15},
        {"doubled", WHEN(const Node node{.Options = {"DoubleCrit"}}; return hero->CalcedCritrate(&node)), 10},
        {"always", WHEN(const Node node{.Options = {"AbsCrit"}}; return hero->CalcedCritrate(&node)), 100},
        {"charged", WHEN(Give(hero, "Charged"); return hero->CalcedCritrate(nullptr)), 100},
        {"cursed", WHEN(Curse("FSP00037"); return hero->CalcedCritrate(nullptr)), 0},
        {"avoided", WHEN(Give(foe, "AvoidCritical"); Give(foe, "AvoidCritical2", 10); return foe->GetAvoidCriticalRate()), 60},
        {"avoided in white", WHEN(SetRoom("RoomWhite"); return foe->GetAvoidCriticalRate()), 50},
    };
    // clang-format on
    Check(answers);
}

// An accuracy of 0 means that the node names none, and the ailment is then certain instead of
// impossible. Parry and Avoid count against ailments in the rows where the foe also has
// ParryAilment or AvoidAilment: 80 - 20 gives 60.
TEST_F(RatesTest, Ailments)
{
    // clang-format off
    const Answer answers[] = {
        {"plain", WHEN(return Ailment(hero, foe)), 80},
        {"no accuracy given", WHEN(return Ailment(hero, foe, {.Accuracy = 0})), 100},
        {"effective", WHEN(Give(hero, "Effective", 10); return Ailment(hero, foe)), 90},
        {"polluted", WHEN(Give(foe, "Pollution", 10); return Ailment(hero, foe)), 90},
        {"resisted", WHEN(Give(foe, "Resistance", 30); return Ailment(hero, foe)), 50},
        {"parried", WHEN(Give(foe, "ParryAilment"); Give(foe, "Parry", 20); return Ailment(hero, foe)), 60},
        {"avoided", WHEN(Give(foe, "AvoidAilment"); Give(foe, "Avoid", 20); return Ailment(hero, foe)), 60},
        {"plated", WHEN(Give(foe, "Plating"); return Ailment(hero, foe)), 55},
        {"mushrooms", WHEN(Give(foe, "Mushrooms"); return Ailment(hero, foe)), 5},
        {"dreadnought", WHEN(Give(foe, "Dreadnought"); return Ailment(hero, foe)), 30},
    };
    // clang-format on
    Check(answers);
}

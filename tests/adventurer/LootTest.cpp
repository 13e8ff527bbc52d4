/*
 * Tests how finds are drawn: luck, new equipment, legends, forging, captures, skills and their
 * changes. The fixture gives the hero a job, level 10 and three empty pieces of equipment, on
 * which the expected numbers rest. Scripted draws follow a single calculation step by step, while
 * seeded loops check rules that have to hold for whatever comes. Items are returned by the Create
 * functions and not put on, so the hero's equipment stays the same between calls.
 */
#include "LangManager.h"
#include "battle/FightTest.h"
#include <set>

// What can be found. Without luck the base of the dungeon decides: 30 of 100 draws raise a value.
class Loot : public FightTest {
protected:
    static StoredCharaData &Chara() { return *Run::CurrentChara; }
    void SetUp() override
    {
        FightTest::SetUp();
        Chara().JobID = "JB000001";
        hero->SetLevel(10);
        // The tests reach into Equips by slot, so the three pieces have to exist, though they have
        // no states yet.
        for (int slot = 0; slot < 3; ++slot) hero->Equips.append(std::make_shared<StoredEquipData>());
    }
    static StateRecord State(const char *key, double value)
    {
        // Looks up the row for its ID, because a state holds both the key and the ID of its
        // effect, and ThisEffect needs a row that exists.
        const ExMasterData *effect = EffectRows::Row(QString(key));
        auto state = std::make_shared<StoredStateData>();
        state->EffectID = effect->ID;
        state->ParamKey = key;
        state->value = value;
        return state;
    }
    static std::string Told(const StoredEquipData &item)
    {
        QStringList states;
        for (const StateRecord &state : item.States) states << state->ParamKey + " " + TextFormat::Number(state->value);
        return states.join(", ").toStdString();
    }
};

TEST_F(Loot, LuckRaisesWhatIsFound)
{
    EXPECT_EQ(Chara().CurrentLuck(), 30);  // (1 + 100) * 30 / 100
    struct Case {
        std::deque<double> Draws;
        int Min, Max, Luck, Is;
    };
    // A draw below the luck raises the value by one, another ends it: with luck 35, 34 goes on and
    // 35 stops. With a luck of -1 the adventurer's own 30 is used, so 29 raises and 30 stops.
    for (const Case &c : {Case{{35}, 1, 3, 35, 1}, {{34, 35}, 1, 3, 35, 2}, {{34, 34, 0}, 1, 3, 35, 3},
             {{0}, 5, 5, -1, 5}, {{29, 30}, 1, 5, -1, 2}}) {
        Random::Script(c.Draws);
        EXPECT_EQ(Chara().LuckedRangingValue(c.Min, c.Max, c.Luck), c.Is);
        // At the maximum a draw is still taken: from 1 to 3 two draws raise and the third is used
        // up as well. Leaving it out would shift the draws of whatever comes next.
        EXPECT_EQ(Random::ScriptedLeft(), 0);
        Random::Script({});
    }
    Give(hero, "Luck", 151);
    EXPECT_EQ(Chara().CurrentLuck(), 75);  // 251 * 0.3 = 75.3
    // More bad luck than good does not go below the base of 30.
    Give(hero, "Unlucky", 500);
    EXPECT_EQ(Chara().CurrentLuck(), 30);
    // Adds a single point although Luck and Unlucky are still held. 30.6 becomes 31 and 75.3 above
    // became 75, so the result is rounded, not cut off.
    Give(hero, "EFJ00054");
    EXPECT_EQ(Chara().CurrentLuck(), 31);  // 102 * 0.3 = 30.6
}

TEST_F(Loot, AnItemHasTheStatesOfItsJobAndMore)
{
    for (int seed = 0; seed < 300; ++seed) {
        Random::Seed(seed);
        // Slot and least number run with periods of 3 and 4, so twelve seeds in a row try each
        // pair of them once.
        const int slot = seed % 3, least = 1 + seed % 4;
        const auto item = Chara().CreateRandomNewEquip(slot, least, 1);
        EXPECT_EQ(item->ThisPos, slot);
        EXPECT_GE(item->States.size(), least);
        EXPECT_LE(item->States.size(), 6);
        // A name and a parent belong to legends alone. Both are compared as equalities, so a plain
        // item with a name fails as well as a legend without one.
        EXPECT_EQ(item->IsLegend, !item->ByName.isEmpty());
        EXPECT_EQ(item->IsLegend, !item->ParentID.isEmpty());
        for (const StateRecord &state : item->States) EXPECT_GT(state->value, 0) << state->ParamKey.toStdString();
        // The legend has to be entered in the user's data by its creation; nothing else here does
        // it.
        EXPECT_EQ(item->IsLegend, UserData::HasLegendary(item->ParentID));
    }
}

TEST_F(Loot, ThePromisedLegendComesOnce)
{
    Chara().LegendaryFloor = 3, Chara().LegendaryRoomMin = 2;
    // Walks through rooms 1 to 4 of the floor and tells in which one a legend was found, or 0. The
    // seed is the same for each walk, so a different answer comes from the fields and states
    // changed in between.
    const auto find = [] {
        Random::Seed(5);
        for (Chara().ProgressInFloor = 1; Chara().ProgressInFloor <= 4; ++Chara().ProgressInFloor)
            if (Chara().CreateRandomNewEquip(0, 1, 1)->IsLegend) return Chara().ProgressInFloor;
        return 0;
    };
    EXPECT_EQ(find(), 0) << "on another floor";
    Chara().CurrentFloor = 3;
    Give(hero, "Cristic10");
    EXPECT_EQ(find(), 0) << "it finds no legends, but the promise holds";
    hero->RemoveFoodParam("Cristic10");
    // The first room allowed by LegendaryRoomMin. Finding it sets LegendaryFloor to -1, so the
    // same walk finds nothing the next time.
    EXPECT_EQ(find(), 2);
    EXPECT_EQ(find(), 0) << "only once";
    EXPECT_EQ(Chara().LegendaryFloor, -1);
}

TEST_F(Loot, SomeCanHaveNoStates)
{
    struct Case {
        const char *Held;
        bool Weapon, Armour;
    };
    for (const Case &c : {Case{"EFJ00055", false, true}, {"Infinitechance", false, false}, {"Jail", false, false}}) {
        // Takes away the state of the case before, which would otherwise keep the items empty.
        hero->FoodParamList.clear();
        Give(hero, QString(c.Held));
        // Three states are asked for, and still these effects win over the least number. Slot 0 is
        // the weapon and slot 1 the armour.
        EXPECT_EQ(!Chara().CreateRandomNewEquip(0, 3, 1)->States.isEmpty(), c.Weapon) << c.Held;
        EXPECT_EQ(!Chara().CreateRandomNewEquip(1, 3, 1)->States.isEmpty(), c.Armour) << c.Held;
    }
}

TEST_F(Loot, TheForgeAddsOneStateOrRefines)
{
    hero->Equips[0]->States = {State("STR", 1)};
    for (int seed = 0; seed < 100; ++seed) {
        Random::Seed(seed);
        // Both calls start from the worn item with its one state: forging keeps it and adds a
        // second, refining keeps the number and raises the value. If either changed the worn item,
        // the sizes would grow from seed to seed.
        const auto forged = Chara().CreateForgedEquip(0);
        EXPECT_EQ(forged->States.size(), 2);
        EXPECT_EQ(forged->States.first()->value, 1);
        EXPECT_GT(forged->States.last()->value, 0);
        const auto refined = Chara().CreateRefinedEquip(0);
        EXPECT_EQ(refined->States.size(), 1);
        EXPECT_GT(refined->States.first()->value, 1);
    }
    // Five states at values that no draw improves. Forging must then give back the same states in
    // the same order.
    hero->Equips[0]->States = {
        State("STR", 9999), State("DEX", 9999), State("INT", 9999), State("PIE", 9999), State("MaxHP", 9999)};
    EXPECT_EQ(Told(*Chara().CreateForgedEquip(0)), "STR 9999, DEX 9999, INT 9999, PIE 9999, MaxHP 9999")
        << "never worse";
    EXPECT_EQ(hero->Equips[0]->States.size(), 5) << "what is worn stays as it is";
}

// A state by level: the level's own draw, then its value; one by rarity: a draw for each step.
TEST_F(Loot, AForgedStateIsDrawnForWhatItIs)
{
    hero->Equips[0]->States = {State("STR", 1)};
    // The 10 is the level from SetUp, so another level there changes the 23, which is 23.04
    // rounded.
    Random::Script({5, 100});                                   // level 10 + 5, all of it
    EXPECT_EQ(Told(*Chara().CreateRefinedEquip(0)), "STR 23");  // 4 * 24 * 24 / 100
    EXPECT_EQ(Random::ScriptedLeft(), 0);
    // Starts again from a value of 1, so that the result does not build on the STR of the case
    // before.
    hero->Equips[0]->States = {State("STRRate", 1)};
    Random::Script({0, 99});  // rarity 3
    EXPECT_EQ(Told(*Chara().CreateRefinedEquip(0)), "STRRate 9");
}

TEST_F(Loot, ACaptureLeavesItsMark)
{
    // Leaves out enemies with a CaptureLegendArm, so that the item is the ordinary one, named
    // after the enemy.
    const ExMasterData *rat = Masters::GetOneByCond(
        "enemy", [](const ExMasterData *row) { return row->JobCategory() == 1 && row->CaptureLegendArm().isEmpty(); });
    const auto item = Chara().CreateNewEquipForCapture(rat, 2, 3, 1);
    EXPECT_EQ(item->ByName, "\"*" + rat->DispName() + "\"");
    EXPECT_GE(item->States.size(), 3);
    EXPECT_TRUE(std::any_of(
        item->States.cbegin(), item->States.cend(), [](const StateRecord &state) { return state->ParamKey == "STR"; }));
    // The states drawn at random and the one from the enemy have to be put in order together.
    // Equal orders may stand next to each other, since neither is less than the other.
    EXPECT_TRUE(
        std::is_sorted(item->States.cbegin(), item->States.cend(), [](const StateRecord &a, const StateRecord &b) {
            return a->ThisEffect()->Order() < b->ThisEffect()->Order();
        }));
}

TEST_F(Loot, EveryKindOfFindExists)
{
    std::set<int> rarities;
    for (int seed = 0; seed < 200; ++seed) {
        Random::Seed(seed);
        const ExMasterData *skill = Chara().PickupRandomNewSkill(1, 4);
        rarities.insert(skill->Rarity());
        EXPECT_FALSE(skill->CampItem());
        const ExMasterData *camp = Chara().PickupRandomNewCampitem(1, 4);
        // No camp item at all is a valid answer, but another kind of skill is not.
        EXPECT_TRUE(!camp || camp->CampItem());
    }
    EXPECT_EQ(rarities, (std::set{1, 2, 3, 4}));
    Random::Seed(1);
    EXPECT_NE(Chara().PickupRandomNewAmulet(), nullptr);
    EXPECT_NE(Chara().PickupRandomNewRecipe(), nullptr);
    EXPECT_THROW(Chara().CreateRandomLegendaryEquip(0, "LA-GONE"), std::exception);
    // Comes last because it empties the table of effects. Five states are asked for and none can
    // be found, so a search that goes on until it has enough would never end.
    Chara().JobID = "";
    Masters::AddTable("effect", {});
    EXPECT_EQ(Chara().CreateRandomNewEquip(0, 5, 1)->ThisPos, 0) << "no effects at all: no endless search";
}

TEST_F(Loot, NoChangeOfASkillTakesAwayWhatItDoes)
{
    // The texts have to be there, since the check below searches the English description.
    LangManager().InitLang();
    for (const ExMasterData *row : Masters::GetAll("skill")) {
        if (row->CampItem()) continue;
        for (int seed = 0; seed < 50; ++seed) {
            Random::Seed(seed);
            const ExMasterData *mod = Chara().RandomSkillMod(*row);
            ASSERT_TRUE(mod) << row->ID.toStdString();
            const auto skill = Hold(hero, row->ID, 0, mod->ParamKey());
            // The blank before the 0 matters: without it a description with 10 turns would match
            // too.
            EXPECT_FALSE(skill->SkillDetailText(false).contains(" 0 turn")) << skill->DispName().toStdString();
            EXPECT_FALSE(mod->ParamKey() == "Guarding" && !row->UseTurn()) << "one's next turn comes at once";
        }
    }
}

TEST_F(Loot, EachGradeHasHigherValuesThanTheOneBelow)
{
    hero->SetLevel(30);
    Random::Seed(1);
    struct Mean {
        // Kept as sum and count, so that the mean can be taken at the end, whatever number of
        // lines each grade had.
        double Sum = 0, Lines = 0;
    };
    QMap<QString, Mean> grades;  // of a line's value, against the default of its effect at this level
    for (int i = 0; i < 8000; ++i) {
        const auto item = Chara().CreateRandomNewEquip(i % 3, 3, 1);
        if (item->IsLegend) continue;
        QString grade = "plain";
        // A state with a ScoreRate above 100 names the grade of its item. If there are several,
        // the last one does.
        for (const StateRecord &state : std::as_const(item->States))
            if (state->ThisEffect()->ScoreRate() > 100) grade = state->ParamKey;
        for (const StateRecord &state : std::as_const(item->States)) {
            const ExMasterData &effect = *state->ThisEffect();
            if (!effect.LevelRelated()) continue;
            // Divides by the default at level 30, which has to be the level set above. Thus lines
            // of different effects can be put in one mean: 1 is just the default, 1.5 half as much
            // again.
            grades[grade].Sum += state->value / StoredBattlerData::LevelRatedValue(effect.DefaultValue(), 30);
            ++grades[grade].Lines;
        }
    }
    double below = 0;
    for (const char *grade : {"plain", "HighQuality", "Masterpiece", "DemonForged"}) {
        // A grade that never came gives 0 / 0, which is not a number and fails the comparison, so
        // a missing grade cannot pass unseen.
        const double mean = grades[grade].Sum / grades[grade].Lines;
        // Each grade must be more than a tenth above the one before, so the order of the names in
        // the loop counts.
        EXPECT_GT(mean, below * 1.1) << grade;
        below = mean;
    }
}

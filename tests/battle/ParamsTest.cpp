#include "FightTest.h"

class ParamsTest : public FightTest {};

TEST_F(ParamsTest, StatesOfOneEffectAddUpToItsCap)
{
    Give(hero, "Petrify", 60);
    hero->AddNewParamAbsolute("Petrify", 30, 5);
    hero->SetCurrentParamList();
    EXPECT_EQ(hero->PVal("Petrify"), 90);
    EXPECT_FALSE(hero->HasP("Poison"));

    Give(foe, "Petrify", 70);
    foe->AddNewParamAbsolute("Petrify", 70, 5);
    foe->SetHP(0);
    foe->SetCurrentParamList();
    EXPECT_EQ(foe->PVal("Petrify"), 100);
}

TEST_F(ParamsTest, MaxHPOfThePlayer)
{
    struct State {
        ParamKey Key;
        double Value;
    };
    struct Case {
        const char *What;
        QList<State> States;
        double MaxHP;
    };
    // clang-format off
    const Case cases[] = {                                  // level 5: 5 x 10 + 40 without any state
        {"plain", {}, 90},
        {"plus", {{"MaxHP", 10}}, 100},
        {"percent more and less", {{"MaxHPRate", 50}, {"MaxHPDiv", 20}}, 117},
        {"a doubled rate", {{"MaxHPRate", 50}, {"HPBoost", 1}}, 180},
        {"shield master drops all that", {{"MaxHP", 1000}, {"ShieldMaster", 1}}, 90},
        {"half and double", {{"Cursedfamily", 1}, {"Frenzy", 1}}, 90},
        {"a ghost has one", {{"MaxHP", 1000}, {"Spiritbody", 1}}, 1},
        {"no more than the limit", {{"MaxHP", 1000000}}, 9999},
        {"unless it is broken", {{"MaxHP", 1000000}, {"LimitBreak", 1}}, 99999},
    };
    // clang-format on
    for (const Case &test : cases) {
        hero->FoodParamList.clear();
        hero->SetLevel(5);
        for (const auto &[key, value] : test.States) hero->AddFoodParam(key, value);
        hero->SetHP(1e9);
        hero->SetCurrentParamList();
        EXPECT_EQ(hero->MaxHP(), test.MaxHP) << test.What;
        EXPECT_EQ(hero->HP(), test.MaxHP) << test.What;
    }
}

TEST_F(ParamsTest, StatsGrowWithTheLevelAndTheirBlessings)
{
    hero->SetLevel(5);
    EXPECT_EQ(hero->PVal("STR"), 18);
    Give(hero, "STR", 5);
    EXPECT_EQ(hero->PVal("STR"), 23);
    EXPECT_EQ(hero->GetBaseParamValue("STR"), 23);
    Give(hero, "STRRate", 50);
    Give(hero, "STRRed", 10);
    EXPECT_EQ(hero->GetBaseParamValue("STR"), 32);  // 23 x 1.4
    EXPECT_EQ(hero->GetMaxBaseParamValue(), 32);
    Give(hero, "EFL00072");
    EXPECT_EQ(hero->PVal("STR"), hero->MaxHP());

    foe->IsBoss = true;  // early bosses are weaker: floor 4 of 8
    Run::CurrentChara->CurrentFloor = 4;
    EXPECT_EQ(foe->PVal("DEX"), 5);
}

// A hidden effect counts while the list is built and reads 0 afterwards.
TEST_F(ParamsTest, ParametersBringOthers)
{
    struct Case {
        ParamKey Source;
        double Value;
        ParamKey Brings;
        double Amount;
    };
    const Case cases[] = {
        {"Mirror", 1, "Mirror2", 1},
        {"Penetrate", 1, "Penetrate2", 25},
        {"Archeology", 1, "Luck", 100},
        {"Hiddenblade", 1, "Hiddenblade2", 25},
        {"Firststrike", 1, "Firststrike2", 50},
        {"juggernaut", 1, "juggernaut2", 50},
    };
    for (const Case &test : cases) {
        hero->FoodParamList.clear();
        Give(hero, test.Source, test.Value);
        EXPECT_EQ(hero->PVal(test.Brings), test.Amount) << test.Source.Text().toStdString();
    }
}

TEST_F(ParamsTest, PetrificationKills)
{
    Give(hero, "Petrify", 99);
    EXPECT_FALSE(hero->IsDead());
    Give(hero, "Petrify", 1);
    EXPECT_TRUE(hero->IsDead());
    EXPECT_TRUE(hero->FreeKeys.Has("PDead"));
}

// A fighter read from a save answers before anything rebuilds it.
TEST_F(ParamsTest, ASavedFighterKeepsItsParameters)
{
    Give(hero, "Poison", 7);
    hero->LastMod = "Double";
    const auto loaded = Json::DeepCopy(*hero);
    EXPECT_EQ(loaded->PVal("Poison"), 7);
    EXPECT_TRUE(loaded->LastMod == "Double");
    EXPECT_EQ(Json::Write(*loaded), Json::Write(*hero));
}

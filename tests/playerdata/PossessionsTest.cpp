/*
 * Checks what a player owns and how it is bounded: capacities, counters, dice seeds, keys, dates,
 * jobs, skins, passes and bonuses. The tests call the static functions of UserData and then look
 * at their answers or straight into the profile behind Save(). Much of this rests on two stores,
 * numbers in FreeVals and texts under PossKey, so a test can set a raw value and see what the
 * functions make of it. Tests that need master rows add their own tables first.
 */
#include "DataIsNullException.h"
#include "LiveProfile.h"

class Possessions : public LiveProfile {};

// Each case names a capacity function, the value that raises it, the amount and the result. The
// cut and the limit show in the first three: 3 grows by 2.7 to 5, and by 20 just to 10. For the
// corpse market the rounding comes after the sum: from a start of 5, 7.5 becomes 8 and 6.5 becomes
// 6, whereas rounding 2.5 and 1.5 first would give 2 for both.
TEST_F(Possessions, CapacitiesGrowWithPurchasesUpToTheirLimit)
{
    // clang-format off
    struct { int (*capacity)(); const char *bought; double amount; int expected; } const cases[] = {
        {UserData::CHARA_NUM_MAX, "CharaCap", 0, 3},
        {UserData::CHARA_NUM_MAX, "CharaCap", 2.7, 5},               // cut
        {UserData::CHARA_NUM_MAX, "CharaCap", 20, 10},
        {UserData::LAB_NUM_MAX, "PartsCap", 25, 75},
        {UserData::TempJailMax, "DetentionMax", 0, 10},
        {UserData::TempJailMax, "DetentionMax", 99, 30},
        {UserData::JailMax, "JailMax", 0, 1},
        {UserData::JailMax, "JailMax", 20, 10},
        {UserData::CorpseMarketLineupMax, "CMarketMax", 2.5, 8},     // halves to the even neighbour
        {UserData::CorpseMarketLineupMax, "CMarketMax", 1.5, 6},
        {UserData::TradeinCorpseLineupMax, "CTradeinMax", 3, 4},
        {UserData::PossContractLimit, "Poss.Limit.Contract+", 12, 212},
        {UserData::AdventurePresetMax, "AdvPresetMax", 60, 50},
        {UserData::BargainStockNum, "BargainNum", 2, 16},
        {UserData::BargainStockNum, "BargainNum", 20, 40},
        {UserData::BargainStockNum, "BargainNum+", 5, 15},
        {UserData::MaxNumLabSet, "LabSetMax", 2.9, 3},
    };
    // clang-format on
    for (const auto &[capacity, bought, amount, expected] : cases) {
        // Two keys can raise the same capacity, as BargainNum and "BargainNum+" do, so the value
        // of the case before has to go.
        Save().FreeVals.clear();
        UserData::SetFreeValue(bought, amount);
        EXPECT_EQ(capacity(), expected) << bought << ' ' << amount;
    }
}

TEST_F(Possessions, FreeValuesKeepTheirBounds)
{
    int shown = 0;
    UserData::OnHeaderChange.AddListener([&] { ++shown; });
    UserData::AddFreeValue("A", 5, false);
    // 5 less 9 stops at 0. Of the two calls just this one, with true as its last argument, tells
    // the listeners.
    UserData::ReduceFreeValue("A", 9, true);
    EXPECT_EQ(UserData::FreeVal("A"), 0);
    EXPECT_EQ(shown, 1);
    UserData::SetMaxFreeValue("A", 7);
    // The lower maximum doesn't replace the 7. That is why an update to 7 changes nothing and
    // returns false, while 8 does.
    UserData::SetMaxFreeValue("A", 3);
    EXPECT_FALSE(UserData::UpdateFreeValue("A", 7));
    EXPECT_TRUE(UserData::UpdateFreeValue("A", 8));
    EXPECT_EQ(UserData::FreeVal("A"), 8);
    // The listener holds a reference to a local variable and must be gone before the test returns.
    UserData::OnHeaderChange.RemoveAllListeners();

    UserData::FreeVal("asked");
    EXPECT_TRUE(Save().FreeVals.contains("asked")) << "a key that was asked for belongs to the save";
}

TEST_F(Possessions, SeedsOfDiceNeverAreZero)
{
    Random::Script({41});
    EXPECT_EQ(UserData::GetDiceFreeValue("LabDice"), 41);
    // The second call finds the stored seed and draws no new one; a reset then moves it on by one,
    // to 42.
    EXPECT_EQ(UserData::GetDiceFreeValue("LabDice"), 41);
    EXPECT_EQ(UserData::ResetDiceFreeValue("LabDice"), 42);
    // The largest 32-bit integer has no successor, so the reset leaves 0. Zero means that there is
    // no seed yet, and the next call draws one, here 7.
    UserData::SetFreeValue("LabDice", 2147483647);
    EXPECT_EQ(UserData::ResetDiceFreeValue("LabDice"), 0);
    Random::Script({7});
    EXPECT_EQ(UserData::GetDiceFreeValue("LabDice"), 7);
}

TEST_F(Possessions, KeysTextsAndDates)
{
    // Asking also records the key, which makes the second call answer false. The tutorial check
    // looks at the same key.
    EXPECT_TRUE(UserData::CheckStrKeyYet("Tutorial-3"));
    EXPECT_FALSE(UserData::CheckStrKeyYet("Tutorial-3"));
    EXPECT_TRUE(UserData::CheckTutorialFinished(3));
    UserData::SetStrKey("Vive", false);
    EXPECT_FALSE(UserData::HasStrKey("Vive"));

    UserData::SetPossDate("At", DateTime(2026, 3, 4, 5, 6, 7));
    EXPECT_EQ(UserData::PossKey("At"), "03/04/2026 05:06:07") << "one fixed form, without commas";
    EXPECT_EQ(UserData::PossDate("At"), DateTime(2026, 3, 4, 5, 6, 7));
    UserData::SetPossKey("At", "soon");
    EXPECT_EQ(UserData::PossDate("At"), DateTime());

    // Without a profile, questions about keys and dates get an empty answer, but PossKey throws.
    UserData::SetInstance(nullptr);
    EXPECT_FALSE(UserData::HasStrKey("LocalNotice"));
    EXPECT_EQ(UserData::PossDate("At"), DateTime());
    EXPECT_THROW(UserData::PossKey("At"), UserDataIsNullException);
}

TEST_F(Possessions, JobsAreOwnedByDefaultOrByRecord)
{
    Add("job", {"ID;Order;IsDefault", "JB1;1;1", "JB2;2;0", "JB3;3;0"});
    Add("skill", {"ID;Order", "SK1;1"});
    UserData::AddNewJob("JB1");
    UserData::AddNewJob("JB3");
    UserData::AddNewJob("JB3");
    // JB1 is owned by default and gets no record, and adding JB3 twice makes one. The list of
    // gained jobs still names both.
    EXPECT_EQ(Save().JobList.size(), 1);
    EXPECT_EQ(UserData::GainedJob(), QStringList({"JB1", "JB3"}));
    EXPECT_FALSE(UserData::HasJob("JB2"));
    EXPECT_FALSE(UserData::HasJob("SK1"));
}

TEST_F(Possessions, SkinsPassesAndTheEncyclopedia)
{
    Add("job", {"ID;Order", "JB1;1"});
    Add("jobskin", {"ID;Order;ParentID", "JS1;1;JB1"});
    Add("season", {"ID;Order", "SE1;1"});
    Add("skill", {"ID;Order", "SK2;2", "SK1;1"});
    Add("enemy", {"ID;Order", "EN1;1"});
    UserData::GainNewSkin(Row("JS1"));
    EXPECT_TRUE(UserData::HasSkin("JS1"));
    EXPECT_FALSE(UserData::HasSkin(Row("nobody")));
    UserData::SetUseSkin(Row("JS1"));
    EXPECT_EQ(UserData::EquipedUseSkin(Row("JB1")), Row("JS1"));
    UserData::RemoveUseSkin(Row("JB1"));
    EXPECT_EQ(UserData::EquipedUseSkin(Row("JB1")), nullptr);

    // JB1 is a job and not a season, so no pass comes of it.
    UserData::GainSeasonPass("JB1");
    UserData::GainSeasonPass("SE1");
    EXPECT_FALSE(UserData::HasSeasonPass("JB1"));
    EXPECT_TRUE(UserData::HasSeasonPass("SE1"));

    UserData::AddNewSkillToDict("SK2");
    UserData::AddNewSkillToDict("SK1");
    // The result follows the Order column, neither the order of adding nor that of the rows.
    EXPECT_EQ(UserData::DictSkill(), QStringList({"SK1", "SK2"}));
    EXPECT_TRUE(UserData::DictEnemy().isEmpty());
}

TEST_F(Possessions, BonusesAreStockedByKeyAndExactValue)
{
    Add("effect", {"ID;Order;ParamKey", "EF1;1;STR"});
    UserData::AddNewBonus("STR", 5, 2);
    UserData::AddNewBonus("STR", 5, 2);
    UserData::SetNextBonus("STR", 6);
    ASSERT_EQ(Save().StockedBonus.size(), 2);
    // Equal key and value add up their turns, 2 and 2, while the value 6 gets an entry of its own.
    EXPECT_EQ(Save().StockedBonus[0]->LastTurn, 4);
    EXPECT_EQ(Save().StockedBonus[0]->EffectID, "EF1");
    // Four uses take up the four turns and remove the entry. The fifth finds no exact match and
    // must leave the 6 alone.
    for (int i = 0; i < 5; ++i) UserData::UseBonus("STR", 5);
    ASSERT_EQ(Save().StockedBonus.size(), 1);
    EXPECT_EQ(Save().StockedBonus[0]->value, 6);

    EXPECT_EQ(UserData::GetNextBonus(), nullptr);
    // The next bonus is kept as text, key and value with a comma between. A key that no effect has
    // gives null.
    UserData::SetPossKey("NextBonus", "STR,12.5");
    EXPECT_EQ(UserData::GetNextBonus()->value, 12.5);
    UserData::SetPossKey("NextBonus", "GONE,1");
    EXPECT_EQ(UserData::GetNextBonus(), nullptr);
}

TEST_F(Possessions, LargeFindsOfSoulstonesTakeTheirTime)
{
    EXPECT_EQ(UserData::StoneAppearRate100(), 2500);
    UserData::SetAppearRateStone100();
    EXPECT_EQ(UserData::StoneAppearRate100(), 1);
    SetNow("2026-01-15 04:00:01");
    EXPECT_EQ(UserData::StoneAppearRate100(), 2500);

    UserData::GainSoulstone(10);
    UserData::SetAppearRateStone1000();
    // 125 seconds times 10 soulstones are 1250, or 20 minutes and 50 seconds after 04:00:01.
    EXPECT_EQ(UserData::PossDate("Stone1000"), DateTime(2026, 1, 15, 4, 20, 51))
        << "125 seconds for each soulstone ever gained";
}

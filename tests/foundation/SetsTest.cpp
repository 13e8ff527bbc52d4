/*
 * Checks the small collections that hold amounts, texts, keys, numbers and shared objects. The
 * first tests run for both SimpleNumberSet and PossItems, which have to agree in limits, notices
 * and order of keys although PossItems keeps gains and uses apart. Others compare the JSON form,
 * since that is how contents are stored and read back. Listeners count or collect what they hear,
 * which shows when a change is told.
 */
#include "MasterIDSet.h"
#include "NumberList.h"
#include "PossItems.h"
#include "PossStrSet.h"
#include "ServerTimeManager.h"
#include "SimpleNumberSet.h"
#include "S.h"
#include "StringSet.h"
#include <gtest/gtest.h>

template<class T> class KeyedAmountsTest : public testing::Test {
};
using Kinds = testing::Types<SimpleNumberSet, PossItems>;
TYPED_TEST_SUITE(KeyedAmountsTest, Kinds);

TYPED_TEST(KeyedAmountsTest, CapsAndFloorsHoldTheChange)
{
    // The limit caps a gain and is the floor of a loss, and it also corrects an amount already
    // beyond it: 7 + 1 with a cap of 5 gives 5, and -2 - 1 with a floor of 0 gives 0. Set has no
    // limit argument but turns negative values into 0.
    const struct {
        double Before;
        char Change;
        double Value, Limit, After;
    } cases[] = {
        {0, '+', 10, 5, 5},
        {7, '+', 1, 5, 5},
        {3, '+', 1, 99, 4},
        {3, '-', 10, 0, 0},
        {-2, '-', 1, 0, 0},
        {5, '-', 1, 0, 4},
        {5, '-', 1, -9, 4},
        {9, '=', -5, 0, 0},
        {5, '=', 3, 0, 3},
        {5, '=', 8, 0, 8},
    };
    for (const auto &[before, change, value, limit, after] : cases) {
        TypeParam set;
        // Without a limit a gain may be negative, which is how the case that starts at -2 comes
        // about.
        set.Gain("a", before);
        if (change == '+') set.Gain("a", value, limit);
        if (change == '-') set.Lose("a", value, limit);
        if (change == '=') set.Set("a", value);
        EXPECT_EQ(set.Amount("a"), after) << before << change << value;
    }
}

TYPED_TEST(KeyedAmountsTest, ChangesAreTold)
{
    TypeParam set;
    std::vector<double> told;
    set.OnChanged().AddListener([&](const QString &, double amount) { told.push_back(amount); });
    set.Set("a", 5);
    set.Set("a", 5);
    set.Reset("a");
    // Setting the same amount again is told too. The reset reports the 5 that was there before,
    // not the new 0.
    EXPECT_EQ(told, (std::vector<double>{5, 5, 5}));
    EXPECT_EQ(set.Amount("a"), 0);
}

TYPED_TEST(KeyedAmountsTest, ReadingAddsTheKey)
{
    TypeParam set;
    // Even a question adds the key with nothing in it. Keys stay in the order in which they came,
    // so b precedes a.
    EXPECT_FALSE(set.Has("b"));
    EXPECT_EQ(set.Amount("a"), 0);
    ASSERT_EQ(set.size(), 2u);
    EXPECT_EQ(set.begin()->first, "b");
    // An empty key is refused before anything is added, so the size stays the same.
    EXPECT_ANY_THROW(set.Amount(""));
    EXPECT_EQ(set.size(), 2u);
}

TYPED_TEST(KeyedAmountsTest, FirstTimesAndOwnedKeys)
{
    TypeParam set;
    // The first question leaves an amount of 1 behind, which makes the second one false.
    EXPECT_TRUE(set.NotYet("a"));
    EXPECT_FALSE(set.NotYet("a"));
    set.Gain("a", 1);
    set.Gain("b", 0.5);
    set.Gain("c", 0);
    // A key is listed as often as its amount says: a has 1 from NotYet and 1 from the gain. The
    // half of b still counts once, and c with 0 is left out.
    EXPECT_EQ(set.PossIDList(), (QStringList{"a", "a", "b"}));
}

TEST(PossItems, TotalsMoveByGainsAndUses)
{
    PossItems items;
    items.Gain("a", 5);
    // Lowering 5 to 3 is booked as a use of 2, and the gain stays 5.
    items.Set("a", 3);
    items.Amount("b");
    // Reading b has made an entry for it, but an amount of 0 does not count as a type.
    EXPECT_EQ(items.TypeCount(), 1);
    const QString json = S::ToJson(items);
    EXPECT_EQ(json, R"({"a":{"gain":5,"used":2},"b":{"gain":0,"used":0}})");
    EXPECT_EQ(S::ToJson(S::FromJson<PossItems>(json)), json);
}

TEST(NumberSet, ShowsAPriceBeforeItIsPaid)
{
    NumberSet shards;
    shards.Gain(1000);
    EXPECT_EQ(shards.View("N0"), "1,000");
    // A temporary change shows in the texts only. The 970 is red because it is below 1000, and the
    // 1000 is green because it is above 970. The JSON stays as it was.
    shards.SetTemp(-30);
    EXPECT_EQ(shards.CurrentForPlusMinus(), "<color=#F00>970</color>");
    EXPECT_EQ(shards.View(), "<color=#0F0>1000</color>");
    EXPECT_TRUE(shards.EnoughTemp());
    EXPECT_EQ(S::ToJson(shards), R"({"gain":1000,"used":0})");
    shards.ApplyTemp();
    // Applying clears the temporary change, so a second call costs nothing and used is 30, not 60.
    shards.ApplyTemp();
    EXPECT_EQ(shards.used, 30);
    shards.SetTemp(5);
    EXPECT_EQ(shards.CurrentForPlusMinus(), "<color=#0FF>975</color>");
    // 970 - 971 is below 0, so the amount does not suffice.
    shards.SetTemp(-971);
    EXPECT_FALSE(shards.EnoughTemp());
    shards.ResetTemp();
    EXPECT_EQ(shards.CurrentForPlusMinus(), "970");
}

TEST(PossStrSet, TextsAndDates)
{
    PossStrSet texts;
    EXPECT_EQ(texts.Get("a"), "");
    // Unlike the sets of amounts, reading an absent text adds no key.
    EXPECT_EQ(texts.size(), 0u);
    const DateTime date(2023, 1, 15, 9, 5, 7);
    texts.Set("a", date);
    texts.Set("b", "nonsense");
    EXPECT_EQ(texts.GetDate("a"), date);
    // The very moment counts as past. A text that is no date, or no text at all, counts as past as
    // well.
    EXPECT_TRUE(texts.Past("a", date));
    EXPECT_FALSE(texts.Past("a", date.AddSeconds(-1)));
    EXPECT_TRUE(texts.Past("b", DateTime()));
    EXPECT_TRUE(texts.Past("absent", DateTime()));
    EXPECT_EQ(S::ToJson(texts), R"({"a":"01/15/2023 09:05:07","b":"nonsense"})");

    ServerTimeManager::SetServerStartTime(date.Marked(DateTime::Kind::Utc));
    texts.Set("a", ServerTimeManager::Now().AddSeconds(60));
    EXPECT_FALSE(texts.Past("a"));
    // The second argument moves the present forward: 61 s reach beyond a date 60 s ahead.
    EXPECT_TRUE(texts.Past("a", 61));
    // The server clock is shared, so later tests need it put back.
    ServerTimeManager::Reset();
}

TEST(StringSet, KeepsEachKeyOnceInOrder)
{
    StringSet keys{"a", "b"};
    int told = 0;
    keys.AddListener([&](const QString &) { ++told; });
    keys.Gain("c");
    keys.Gain("a");
    keys.Lose("b");
    keys.Lose("b");
    // Listeners hear each call, including the gain of a key already held and the loss of one
    // already gone.
    EXPECT_EQ(told, 4);
    EXPECT_EQ(keys.List(), (QStringList{"a", "c"}));
    // Asking adds the key, so d is held when the next line asks again.
    EXPECT_TRUE(keys.NotYet("d"));
    EXPECT_FALSE(keys.KeyGetting("d"));
    // The oldest keys go first: a, c, d becomes c, d.
    keys.Limit(2);
    EXPECT_EQ(S::ToJson(keys), R"(["c","d"])");
    // Reading from JSON keeps a repeated key, though Gain would not add it.
    EXPECT_EQ(S::FromJson<StringSet>(R"(["x","y","x"])").List(), (QStringList{"x", "y", "x"}));
}

TEST(StringSet, LongListsAnswerAsShortOnes)
{
    StringSet keys;
    // Appending goes past the check for repeats, so each of the 50 keys is held twice. A loss then
    // takes away one of them at a time.
    for (int i = 0; i < 100; ++i) keys.append(QString::number(i % 50));
    EXPECT_TRUE(keys.Has("49"));
    keys.Lose("0");
    EXPECT_TRUE(keys.Has("0"));
    keys.Lose("0");
    EXPECT_FALSE(keys.Has("0"));
    // The last 20 entries are 30 to 49, so 1 is gone.
    keys.Limit(20);
    EXPECT_FALSE(keys.Has("1"));
    keys.Gain("1");
    EXPECT_TRUE(keys.Has("1"));
    // Removing through the list's own function must be noticed by the lookup as well. The first
    // entry was 30.
    keys.takeFirst();
    EXPECT_FALSE(keys.Has("30"));
}

TEST(NumberList, FindsEqualNumbers)
{
    NumberList list;
    list.Gain(2);
    list.Gain(0.1);
    list.Gain(2);
    // Only the first of the two equal numbers is taken out.
    list.Lose(2);
    EXPECT_TRUE(list.Has(2));
    EXPECT_EQ(S::ToJson(list), "[0.1,2]");
}

TEST(MasterIDSet, HoldsTheVeryObjects)
{
    MasterIDSet<int> set;
    int changed = 0, removed = 0;
    set.OnChanged().AddListener([&] { ++changed; });
    set.OnRemove().AddListener([&] { ++removed; });
    const auto first = std::make_shared<int>(1), equal = std::make_shared<int>(1);
    set.Gain(first);
    // Objects are compared by identity: an equal value in another object removes nothing and tells
    // no listener.
    set.Delete(equal);
    EXPECT_EQ(removed, 0);
    set.Delete(first);
    EXPECT_EQ(removed, 1);
    // One notice comes from the gain and one from the deletion that succeeded.
    EXPECT_EQ(changed, 2);
}

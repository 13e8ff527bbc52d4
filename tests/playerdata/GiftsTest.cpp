/*
 * Covers rewards and gifts: granting them from the gift box or straight from a reward row,
 * checking them beforehand, receiving them once and drawing random ones. A gift carries its kind
 * and a content text, which is an amount or the ID of a row, whereas a reward row keeps amount and
 * ID in separate columns. The tests push both forms through UserData and compare what the save
 * holds afterwards.
 */
#include "LiveProfile.h"
#include "MasterQuery.h"
#include "TextFormat.h"

using U = UserData;

class Gifts : public LiveProfile {
protected:
    void SetUp() override
    {
        LiveProfile::SetUp();
        // A span that ended in 2021. SE0 is bound to it and so is over, while SE1 has no span and
        // is running.
        Add("span", {"ID;Order;SpanFrom;SpanTo", "OVER;1;2020/01/01 00:00:00;2021/01/01 00:00:00"});
        Add("season", {"ID;Order;Enable", "SE1;1;", "SE0;2;OVER"});
        Add("freecurrency", {"ID;Order;ParamKey", "FC1;1;Shells"});
        Add("effect", {"ID;Order;ParamKey;Rarity", "EF1;1;STR;1"});
        Add("lab", {"ID;Order;ParamKey;DefaultValue;Rarity;AllowPop", "LB1;1;STR;2;1;1", "LB2;2;STR;3;2;1",
                       "LB3;3;STR;4;3;1", "LB4;4;STR;5;4;1"});
        Add("food", {"ID;Order;Rarity;FoodState", R"(FO1;1;1;["STR,5"])"});
        Add("job", {"ID;Order;ParentID", "JB1;1;", "JS1;2;JB1"});
        Add("skill", {"ID;Order", "SK1;1"});
        Add("sknode", {"ID;Order"});
        Add("mission", {"ID;Order;ParentID;TriggerKey;NeedTriggerValue", "MS1;1;Main;X;9"});
    }
    // A row with this reward.
    const ExMasterData *Reward(const QString &kind, const QString &named, double amount)
    {
        // The counter gives each reward a new ID, RW1, RW2 and so on, so that several rows made in
        // one test can be told apart.
        const QString id = QString("RW%1").arg(++rewards);
        Add("adsgift", {"ID;Order;Rank;RewardType;RewardMasterID;RewardAmount",
                           QString("%1;1;100000;%2;%3;%4").arg(id, kind, named).arg(amount)});
        return Masters::GetByID(id);
    }
    static void Take(const QString &kind, const QString &content)
    {
        // The content is passed as text even for amounts, so parsing it is part of what is tested.
        U::TakeGiftContents(std::make_shared<GiftData>(GiftData{"key", kind, content, ""}));
    }
    int rewards = 0;
};

// Every kind of reward with the amount 4.5 or with the row it names: what there is after taking it out of the box, and
// after granting three units of it at once.
TEST_F(Gifts, EveryKindIsGranted)
{
    // Both return a reader that looks into the save only when held() is called. The table is built
    // once, but the save is replaced for each check, so a value read while building it would be
    // out of date.
    const auto value = [](const char *key) { return [=] { return U::FreeVal(key); }; };
    const auto has = [](const char *key) { return [=] { return double(U::HasStrKey(key)); }; };
    // clang-format off
    const struct { const char *kind, *named; std::function<double()> held; double fromBox, atOnce; } cases[] = {
        {"Soulstone", "", [] { return U::CurrentSoulstone(); }, 4.5, 13.5},
        {"PSoulstone", "", [] { return U::ThisData()->Soulstone.paid; }, 4.5, 13.5},
        {"GoldShard", "", [] { return U::GoldenShard().Current(); }, 4.5, 13.5},
        {"FoD", "", [] { return U::FoD().Current(); }, 4.5, 13.5},
        {"DarkStudy", "", [] { return U::ThisData()->DarkStudy.Current(); }, 4.5, 13.5},
        {"DriedLeaf", "", [] { return U::ThisData()->DriedLeaf.Current(); }, 4.5, 13.5},
        {"SeasonPoint", "", [] { return U::ThisData()->DriedLeaf.Current(); }, 4.5, 4.5},
        {"CharaCap", "", value("CharaCap"), 4.5, 13.5},
        {"PartsCap", "", value("PartsCap"), 4.5, 13.5},
        {"JailMax", "", value("JailMax"), 4.5, 13.5},
        {"DetentionMax", "", value("DetentionMax"), 4.5, 13.5},
        {"AdvPresetMax", "", value("AdvPresetMax"), 4.5, 13.5},
        {"FreeCostPoss", "", value("FreeCostPoss"), 4.5, 13.5},
        {"FreeChestPoss", "", value("FreeChestPoss"), 4.5, 13.5},
        {"RebirthPoss", "", value("RebirthPoss"), 4.5, 13.5},
        {"CMarketMax", "", value("CMarketMax"), 4.5, 13.5},
        {"TradeinMax", "", value("CTradeinMax"), 4.5, 13.5},
        {"BargainNum", "", value("BargainNum"), 4.5, 13.5},
        {"BargainNum+", "", value("BargainNum+"), 4.5, 13.5},
        {"LabSet", "", value("LabSetMax"), 4.5, 13.5},
        {"PossContractCap", "", value("Poss.Limit.Contract+"), 4, 14},       // halves to the even neighbour
        {"FreeCost", "x", has("FreeCost"), 1, 1},
        {"FreeLab", "x", has("FreeLab"), 1, 1},
        {"AnyKey", "Door", has("Door"), 1, 1},
        {"Job", "JB1", [] { return double(U::HasJob("JB1")); }, 1, 1},
        {"Amulet", "SK1", has("Amulet-SK1"), 1, 1},
        {"JobSkin", "JS1", has("Skin-JS1"), 1, 1},
        {"Food", "FO1", [] { return double(U::ThisData()->Contracts.size()); }, 1, 3},
        {"LabParts", "LB1", [] { return double(U::ThisData()->PossLabParts.size()); }, 1, 3},
        {"NextBonus", "STR", [] { return double(U::ThisData()->StockedBonus.size()); }, 0, 1},
        {"SE1", "", [] { return U::CurrentSeasonPoint(Masters::GetByID("SE1")); }, 4.5, 4.5},
        {"SE0", "", [] { return U::ThisData()->StockDriedLeaf.Current(); }, 4.5, 4.5},   // a season that is over
        {"FC1", "", value("Shells"), 4.5, 13.5},
        {"JB1", "", [] { return double(U::ThisData()->JobList.size()); }, 0, 0},          // a row of another table
        {"nonsense", "", [] { return 0.0; }, 0, 0},
    };
    // clang-format on
    for (const auto &test : cases) {
        // Replaced here and again before the second grant, because amounts add up: 4.5 from the
        // box and 13.5 at once would otherwise read as 18.
        owner.Data2 = std::make_shared<StoredUserData2>();
        // Kinds that name a row take that name as their content, the others take the amount.
        Take(test.kind, *test.named ? test.named : "4.5");
        EXPECT_EQ(test.held(), test.fromBox) << test.kind << " out of the box";
        owner.Data2 = std::make_shared<StoredUserData2>();
        // Three units of 4.5 make 13.5, but the season kinds grant 4.5 whatever the number of
        // units. PossContractCap rounds after multiplying: 13.5 becomes 14, where rounding 4.5
        // first would give 12. The returned list stays empty because these rewards are fixed; only
        // random draws report what they gave.
        EXPECT_TRUE(U::TakeMissionGiftContents(Reward(test.kind, test.named, 4.5), 3).isEmpty());
        EXPECT_EQ(test.held(), test.atOnce) << test.kind << " at once";
    }
}

TEST_F(Gifts, AGiftWithoutAnAmountIsAnErrorAndGivesNothing)
{
    // The text is parsed before anything is granted, so a failure leaves the balance at 0.
    for (const char *kind : {"Soulstone", "LabSet", "SE1", "PossContractCap"})
        EXPECT_THROW(Take(kind, "many"), FormatError) << kind;
    EXPECT_EQ(U::CurrentSoulstone(), 0);
    // An unknown kind is passed over before its amount is read, and an offer that doesn't exist is
    // passed over as well, so neither throws.
    EXPECT_NO_THROW(Take("nonsense", "many"));
    EXPECT_NO_THROW(Take("AdsGift", "gone"));
    // The content of an AdsGift is the ID of a reward row, and what that row promises is granted,
    // here 2 FoD.
    Take("AdsGift", Reward("FoD", "", 2)->ID);
    EXPECT_EQ(U::FoD().Current(), 2);
}

TEST_F(Gifts, WhatIsMistypedCantBeTaken)
{
    Add("jobskin", {"ID;Order;ParentID", "JK1;1;JB1"});
    const QString offer = Reward("FoD", "", 2)->ID;
    const std::pair<QString, QString> good[] = {{"FoD", "5"}, {"PossContractCap", "1"}, {"SeasonPoint", "3"},
        {"LabSet", "1"}, {"SE0", "3"}, {"FC1", "2"}, {"Job", "JB1"}, {"Amulet", "SK1"}, {"Food", "FO1"},
        {"JobSkin", "JK1"}, {"LabParts", "LB1"}, {"FreeCost", ""}, {"AdsGift", offer}};
    // Kinds are case sensitive, amounts must be numbers above zero, and a named row must exist in
    // the table that belongs to the kind: FO1 exists but is no job. Taking a gift of unknown kind
    // gives nothing and raises no error, so this check is what tells a mistyped gift beforehand.
    const std::pair<QString, QString> wrong[] = {{"Fod", "5"}, {"", "5"}, {"FoD", "five"}, {"FoD", ""}, {"FoD", "0"},
        {"FoD", "-5"}, {"SE9", "3"}, {"JB1", "1"}, {"Job", "JB9"}, {"Job", "FO1"}, {"AdsGift", "gone"},
        {"AdsGift", "JB1"}};
    for (const auto &[kind, content] : good)
        EXPECT_TRUE(U::CanTakeGift({"key", kind, content, ""})) << kind.toStdString() << ' ' << content.toStdString();
    for (const auto &[kind, content] : wrong)
        EXPECT_FALSE(U::CanTakeGift({"key", kind, content, ""})) << kind.toStdString() << ' ' << content.toStdString();
}

TEST_F(Gifts, WhatCameFromOutsideIsReceivedOnce)
{
    const auto gift = [](const char *key) { return std::make_shared<GiftData>(GiftData{key, "FoD", "1", ""}); };
    // Gifts are told apart by their key, both within one delivery and against those already in the
    // box, so four arrivals leave two.
    U::ReceiveGifts({gift("a"), gift("a"), gift("b")});
    U::ReceiveGifts({gift("b")});
    EXPECT_EQ(Save().GiftBox.size(), 2);
}

TEST_F(Gifts, DrawsTellWhatTheyGave)
{
    Add("skill", {"ID;Order;Tag", "AM1;1;abox", "AM2;2;abox"});
    const int box = int(MasterQuery::GetRandomBoxAmuletList().size());
    const ExMasterData *prize = Reward("RandAmulet", "", 1);
    EXPECT_EQ(MasterQuery::GetRandomAdsGift(), prize);
    // Asks for two more than the box holds, so the draw has to run dry. An amulet is given only
    // once, hence the result has exactly as many gifts as there were amulets.
    const auto amulets = U::TakeMissionGiftContents(prize, box + 2);
    EXPECT_EQ(amulets.size(), box) << "the draw ends when every amulet is owned";
    // A reward row that could give nothing more is left out of the choice, and as it is the only
    // one here, nothing remains to choose.
    EXPECT_EQ(MasterQuery::GetRandomAdsGift(), nullptr) << "and no chest has one any more";
    for (const auto &gift : amulets)
        EXPECT_TRUE(U::HasAmulet(gift->content) && gift->category == "Amulet" && gift->openkey.size() == 8);

    // For parts the amount is a level, not a number of pieces: 2 with three units gives 3 parts,
    // not 6.
    const auto parts = U::TakeMissionGiftContents(Reward("RandParts", "", 2), 3);
    ASSERT_EQ(parts.size(), 3);
    EXPECT_EQ(Save().PossLabParts.size(), 3);
    EXPECT_TRUE(parts[0]->content.startsWith("LB"));
    EXPECT_THROW(U::TakeMissionGiftContents(Reward("RandParts", "", 9), 1), std::exception) << "there is no such level";
}

TEST_F(Gifts, OwnedRewardsAreKnown)
{
    // Only the amulet is put into the save, so the job and the food must both be reported as not
    // owned.
    U::AddNewAmulet("SK1");
    EXPECT_TRUE(U::AlreadyHaveMissionGiftContents(Reward("Amulet", "SK1", 1)));
    EXPECT_FALSE(U::AlreadyHaveMissionGiftContents(Reward("Job", "JB1", 1)));
    EXPECT_FALSE(U::AlreadyHaveMissionGiftContents(Reward("Food", "FO1", 1)));
}

/*
 * Exercises the currencies of a player's save: earning, previewing and paying them, the purchase
 * history, and the bought amounts a service reports. The tests fill small tables through Add, call
 * the static functions of UserData and read the results back from the save. Tables have to be in
 * place before a function looks up a row, so they are added first. The last test swaps the HTTP
 * transport for a list of prepared replies and runs frames by hand, because its result comes
 * through a callback.
 */
#include "DUVManager.h"
#include "Frame.h"
#include "GamesPlatform.h"
#include "LiveProfile.h"
#include "Stage.h"
#include "TextFormat.h"
#include <QCoreApplication>

class Currencies : public LiveProfile {
protected:
    void SetUp() override
    {
        LiveProfile::SetUp();
        Add("season", {"ID;Order", "SE1;1"});
        Add("freecurrency", {"ID;Order;ParamKey", "FC1;1;Shells"});
    }
};

// What remains is the bought part alone. With 10 earned and 5 bought, using 12 takes all 10 and 2
// bought ones and leaves 3, while using 8 leaves the 5 untouched. Using 9 when there are 5 ends at
// 0, not below.
TEST_F(Currencies, EarnedShardsAreSpentBeforeBoughtOnes)
{
    const struct {
        double gain, paid, used, remain;
    } cases[] = {{10, 5, 12, 3}, {10, 5, 8, 5}, {0, 5, 9, 0}, {100, 50, 120, 30}};
    for (const auto &test : cases) {
        UserData::GoldenShard() = {};
        UserData::GoldenShard().Gain(test.gain);
        UserData::GoldenShard().SetPaid(test.paid);
        UserData::UseGoldenShard(test.used);
        double gain, paid, used, remain;
        UserData::GetGoldShardRemainings(gain, paid, used, remain);
        EXPECT_EQ(remain, test.remain) << test.gain << ' ' << test.paid << ' ' << test.used;
    }
}

TEST_F(Currencies, AProposedPriceShowsBeforeItIsPaid)
{
    UserData::GainSoulstone(50);
    // A pending change alters only what is shown: 50 - 20 appears as a red 30, and a gain appears
    // in cyan. Applying it makes it real and removes the colour; resetting drops it, so the
    // balance at the end is still 30 and not 35.
    UserData::SetTempPayingSoulstone(-20);
    EXPECT_EQ(UserData::VisualSoulstone(), "<color=#F00>30</color>");
    UserData::ApplyTempPayingSoulstone();
    EXPECT_EQ(UserData::VisualSoulstone(), "30");
    UserData::SetTempPayingSoulstone(5);
    EXPECT_EQ(UserData::VisualSoulstone(), "<color=#0FF>35</color>");
    UserData::ResetTempPayingSoulstone();
    EXPECT_EQ(UserData::CurrentSoulstone(), 30);
}

TEST_F(Currencies, SeasonPointsBecomeDriedLeavesWithoutASeason)
{
    // The trigger key ends in the season's ID, so points gained during SE1 also count for this
    // mission, here 10 of the 50 needed.
    Add("mission", {"ID;Order;TriggerKey;NeedTriggerValue", "MS1;1;GainSP-SE1;50"});
    Save().Missions.AddNew(Row("MS1"));
    UserData::GainSeasonPoint(10);
    EXPECT_EQ(Save().Missions.Values["MS1"], 10);
    // Spending stops at zero, so 10 - 15 gives 0, and the total keeps the 10 that were gained.
    UserData::ReduceSeasonPoint(Row("SE1"), 15);
    EXPECT_EQ(UserData::CurrentSeasonPoint(Row("SE1")), 0);
    EXPECT_EQ(UserData::TotalSeasonPoint(Row("SE1")), 10);
    Masters::Clear();
    // The season table exists but has no rows, so no season can be running and the 7 points go to
    // both leaf counters.
    Add("season", {"ID;Order"});
    UserData::GainSeasonPoint(7);
    EXPECT_EQ(Save().DriedLeaf.Current(), 7);
    EXPECT_EQ(Save().StockDriedLeaf.Current(), 7);
}

// Every kind of price: what the player has before, and whether a price of 2 x 15 can be paid.
TEST_F(Currencies, PaysEveryKindOfPrice)
{
    // clang-format off
    struct { const char *kind; void (*gain)(double); double held; bool payable, paid; double left; } const cases[] = {
        {"Soulstone", [](double n) { UserData::GainSoulstone(n); }, 30, true, true, 0},
        {"GoldShard", [](double n) { UserData::GoldenShard().Gain(n); }, 40, true, true, 10},
        {"FoD", [](double n) { UserData::GainFoD(n); }, 29, false, true, -1},
        {"DarkStudy", [](double n) { UserData::GainDarkStudy(n); }, 30, true, true, 0},
        {"DriedLeaf", [](double n) { UserData::GainDriedLeaf(n); }, 30, true, true, 0},
        {"SeasonPoint", [](double n) { UserData::GainSeasonPoint(n); }, 31, true, true, 1},
        {"SE1", [](double n) { UserData::GainSeasonPoint(n); }, 30, true, true, 0},
        {"FreeCostPoss", [](double n) { UserData::GainFreeCostPoss(int(n)); }, 32, true, true, 2},
        {"FC1", [](double n) { UserData::GainFreeCurrency("FC1", n); }, 10, false, true, 0},
        {"IT1", [](double) {}, 0, true, false, 0},                   // a row of another table
        {"nonsense", [](double) {}, 0, true, false, 0},
    };
    // clang-format on
    QStringList shop{"ID;Order;PriceType;Price"};
    // Each kind gets its own row, such as SH-FoD, at 15 a piece, so buying two costs 30.
    for (const auto &test : cases) shop << QString("SH-%1;1;%1;15").arg(test.kind);
    Add("shopitem", shop);
    Add("discount", {"ID;Order"});
    // IT1 is a real ID but not of a currency, which shows that finding a row is not enough to pay
    // with it.
    Add("item", {"ID;Order", "IT1;1"});
    for (const auto &test : cases) {
        // A fresh save for each case. SeasonPoint leaves 1 point of the season, so without this
        // the SE1 case would start with 31 instead of 30.
        owner.Data2 = std::make_shared<StoredUserData2>();
        test.gain(test.held);
        const ExMasterData *item = Masters::GetByID(QString("SH-") + test.kind);
        EXPECT_EQ(UserData::CurrentCurrencyForPriceType(test.kind), test.held) << test.kind;
        EXPECT_EQ(UserData::CanPayableShopitem(item, 2), test.payable) << test.kind;
        // Paying does not repeat the check for enough funds: 29 FoD minus 30 succeeds and leaves
        // -1, while a free currency stops at 0. Callers have to ask CanPayableShopitem first. A
        // price type that is no currency counts as payable, but paying with it returns false.
        EXPECT_EQ(UserData::PayForShopitem(item, 2), test.paid) << test.kind;
        EXPECT_EQ(UserData::CurrentCurrencyForPriceType(test.kind), test.left) << test.kind;
    }
}

TEST_F(Currencies, ASeasonsPriceIsFreeWithoutASeason)
{
    // Removes the season of SetUp. Nine pieces at 15 would cost 135 points, yet both calls succeed
    // with none held.
    Masters::Clear();
    Add("season", {"ID;Order"});
    Add("discount", {"ID;Order"});
    Add("shopitem", {"ID;Order;PriceType;Price", "SH1;1;SeasonPoint;15"});
    EXPECT_TRUE(UserData::CanPayableShopitem(Row("SH1"), 9));
    EXPECT_TRUE(UserData::PayForShopitem(Row("SH1"), 9));
}

TEST_F(Currencies, AnUnknownFreeCurrencyIsNothing)
{
    for (const char *key : {"gone", "", "SE1"}) {
        UserData::GainFreeCurrency(key, 5);
        UserData::SetFreeCurrency(key, 5);
        UserData::LoseFreeCurrency(key, 1);
        EXPECT_EQ(UserData::GetFreeCurrency(key), 0) << key;
    }
    // Even setting a value for an ID that is no free currency must leave no entry behind in the
    // save.
    EXPECT_TRUE(Save().FreeVals.empty());
}

TEST_F(Currencies, TheHistoryKeepsTheNewestPurchases)
{
    Masters::Values.PlayerPurchaseHistoryMax = 2;
    Add("discount", {"ID;Order"});
    Add("shopitem", {"ID;Order;PriceType;Price", "SH1;1;FoD;3"});
    UserData::GainFoD(20);
    // Buys 1, 2 and 3 pieces at 3 FoD each, 18 of the 20 in all. The total counts all 6 pieces
    // although the list keeps only two purchases, the newest in front.
    for (int num = 1; num <= 3; ++num) {
        // Payment comes before the history entry, which records the movement it caused: -9, with 2
        // left after it.
        UserData::PayForShopitem(Row("SH1"), num);
        UserData::SetPayHistory(Row("SH1"), num);
    }
    auto &history = Save().PurchaseHistory;
    EXPECT_EQ(history.TotalPurchased.Amount("SH1"), 6);
    ASSERT_EQ(history.RecentPurchased.size(), 2);
    const auto newest = history.RecentPurchased.first();
    EXPECT_EQ(newest->Num, 3);
    EXPECT_EQ(newest->Paid.Amount("FoD"), 9);
    EXPECT_EQ(newest->Moved->Var, -9);
    EXPECT_EQ(newest->Moved->After, 2);
    EXPECT_EQ(newest->At, "2026-01-14 03:00:00Z") << "universal time";
}

TEST_F(Currencies, WhatSeveralServicesHaveSoldAddsUp)
{
    // The amount already in the save is not added to the first report; otherwise 500 and 500 would
    // make 1000.
    Save().Soulstone.SetPaid(500);  // as an older version left it
    Save().GoldenShard.SetPaid(500);
    const std::pair<OrderedMap<qint64>, double> reports[] = {
        {{{"gs", 500}}, 500},
        {{{"gs", 100}, {"ledger", 7}}, 600},
        {{{"gs", 700}, {"goldshard", 20}, {"ledger", 8}}, 1320},
        {{{"gs", 450}}, 1270},  // operators may take something back
        {{{"gs", 100}, {"ledger", 7}}, 1270},
    };
    UserData::PurchaseSoulstone(10);  // a gift of operators
    // The latest report of each ledger replaces its earlier one, and the ledgers are summed. The
    // third step gives 500 + 100 + 720 = 1320; lowering the first ledger to 450 gives 1270, and
    // repeating a known report changes nothing. The gift of 10 stays on top, for Soulstone only.
    for (const auto &[totals, sum] : reports) {
        EXPECT_EQ(UserData::SetLoadedCurrencyData(totals), sum);
        EXPECT_EQ(Save().GoldenShard.paid, sum);
        EXPECT_EQ(Save().Soulstone.paid, sum + 10);
    }
}

// The service knows what was bought, here and, under the platform's account, what went to the sequel.
TEST_F(Currencies, TakesBoughtAmountsFromTheService)
{
    QList<HttpReply> replies;
    // Replies are handed out in order, one per request, so each call of ask must list as many as
    // it will cause requests; takeFirst needs a list that is not empty.
    Http::Transport = [&](const HttpRequest &, const Http::OnReply &answer) {
        answer(replies.takeFirst());
        return true;
    };
    DUVManager::S()->SetForceLogin();
    const auto ask = [&](const QList<HttpReply> &answers) {
        replies = answers;
        QString heard;
        UserData::GetCurrentCurrencyAmount(
            [&](bool ok, double amount) { heard = (ok ? "ok " : "failed ") + TextFormat::Number(amount); });
        // An answer may need several frames. An empty text means that none has come, and after
        // nine rounds the comparison fails instead of waiting forever.
        for (int i = 0; i < 9 && heard.isEmpty(); ++i) {
            QCoreApplication::processEvents();
            Frame::I().Run(Stage::FrameLength);
        }
        return heard.toStdString();
    };
    const HttpReply economy{200, R"({"id":"u.economy","amount":{"gs":100,"goldshard":20}})", {}, {}};

    EXPECT_EQ(ask({{200, R"({"id":""})", {}, {}}}), "ok 0");
    EXPECT_EQ(ask({{500, "", {}, {}}}), "failed 0");
    // 100 + 20 were bought and 50 moved away, so 70 are reported, while both paid fields keep the
    // full 120.
    EXPECT_EQ(ask({economy, {200, R"({"id":"u.gs-transfer","amount":50})", {}, {}}}), "ok 70");
    EXPECT_EQ(Save().Soulstone.paid, 120);
    EXPECT_EQ(Save().GoldenShard.paid, 120);
    EXPECT_EQ(Save().GoldenShard.moved, 50);
    EXPECT_EQ(ask({economy, {500, "", {}, {}}}), "failed 120");
    GamesPlatform::SetAuthenticated(false);
    EXPECT_EQ(ask({economy}), "ok 120") << "signed out, nothing can have moved";
    GamesPlatform::Reset();
}

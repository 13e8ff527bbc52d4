/*
 * Finds the currency behind a price type, and checks, reads or charges it. PurseOf turns the type
 * into a Purse, a pair of functions to read and to pay, and the shop methods work through that.
 * PayForShopitem doesn't compare price and balance itself, so CanPayableShopitem has to be asked
 * before it.
 */
#include "DUVManager.h"
#include "MasterQuery.h"
#include "Masters.h"
#include "S.h"
#include "StoredUserData2.h"
#include "UserData.h"

int UserData::AMULET_PRICE() { return Masters::Values.PurchaseAmuletCost; }
int UserData::FOOD_PRICE() { return Masters::Values.PurchaseContractCost; }
int UserData::ADS_RELOAD_SEC() { return Masters::Values.AdsReloadSec; }
int UserData::ADS_REWARD_STONES() { return Masters::Values.AdsRewardStones; }

// What a kind of price is paid from.
struct Purse {
    // In a default Purse both functions are empty, which is how callers recognise a kind that has
    // no purse.
    std::function<double()> Amount;
    std::function<void(double)> Pay;
    bool ShowsInHeader = false;
    const ExMasterData *Season = nullptr;  // whose points it holds
};

static Purse SeasonPurse(const ExMasterData *season)
{
    return {[=] { return UserData::CurrentSeasonPoint(season); },
        [=](double n) { UserData::ReduceSeasonPoint(season, n); }, false, season};
}

// Built once, yet each function asks UserData anew when it is called, so the table itself holds no
// balance that could go stale.
static const QHash<QString, Purse> &Purses()
{
    using U = UserData;
    // clang-format off
    static const QHash<QString, Purse> purses{
        {"Soulstone", {&U::CurrentSoulstone, [](double n) { U::UseSoulstone(n); }, true}},
        {"GoldShard", {[] { return U::GoldenShard().Current(); }, [](double n) { U::UseGoldenShard(n); }, true}},
        {"FoD", {[] { return U::FoD().Current(); }, [](double n) { U::UseFoD(n); }, true}},
        {"DarkStudy", {[] { return U::ThisData()->DarkStudy.Current(); }, [](double n) { U::LoseDarkStudy(n); }, true}},
        {"DriedLeaf", {[] { return U::ThisData()->DriedLeaf.Current(); }, [](double n) { U::LoseDriedLeaf(n); }, true}},
        {"FreeCostPoss", {[] { return U::FreeVal("FreeCostPoss"); }, [](double n) { U::ReduceFreeValue("FreeCostPoss", n, true); }, true}},
    };
    // clang-format on
    return purses;
}

// Empty for an unknown kind, and for season points while there is no season.
static Purse PurseOf(const QString &priceType)
{
    // Fixed names win over table rows. Apart from SeasonPoint, any other type is taken as the ID
    // of a season or free currency, and the lambdas copy it, since the reference may be gone by
    // the time they run.
    if (Purses().contains(priceType)) return Purses()[priceType];
    const ExMasterData *row =
        priceType == "SeasonPoint" ? MasterQuery::RecentSeasonEvent() : Masters::GetByID(priceType);
    if (row && row->MasterType == "season") return SeasonPurse(row);
    if (row && row->MasterType == "freecurrency")
        return {[=] { return UserData::GetFreeCurrency(priceType); },
            [=](double n) { UserData::LoseFreeCurrency(priceType, n); }};
    return {};
}

static double Total(const ExMasterData *shopitem, int num, std::optional<double> price)
{
    // A given price is for one piece and replaces the current one, even at 0: a price of 30 for 3
    // pieces makes 90.
    return (price ? *price : shopitem->CurrentPrice()) * num;
}

bool UserData::CanPayableShopitem(const ExMasterData *shopitem, int num, std::optional<double> price)
{
    const Purse purse = PurseOf(shopitem->PriceType());
    const double total = Total(shopitem, num, price);
    if (purse.Season) return EnoughSeasonPoint(purse.Season, total);
    return !purse.Amount || total <= purse.Amount();
}

double UserData::CurrentCurrencyForPriceType(const QString &priceType)
{
    const Purse purse = PurseOf(priceType);
    return purse.Amount ? purse.Amount() : 0;
}

bool UserData::PayForShopitem(const ExMasterData *shopitem, int num, std::optional<double> price)
{
    const QString id = UserID();
    // Sent before the purse is looked up, so calls that return false are logged too.
    DUVManager::S()->SendLog(S::F("{0}.PayShop.{1}", id, S::R(8)), id, "PayShop",
        S::F("ID={0} x{1}", shopitem->ID, num), DUVService::SecondYear(1));

    const Purse purse = PurseOf(shopitem->PriceType());
    if (!purse.Pay) return shopitem->PriceType() == "SeasonPoint";
    purse.Pay(Total(shopitem, num, price));
    if (purse.ShowsInHeader) OnHeaderChange.Invoke();
    return true;
}

void UserData::SetPayHistory(const ExMasterData *shopitem, int num, std::optional<double> price)
{
    const QString &currency = shopitem->PriceType();
    // The balance is read at this moment, so it shows what is left only if the payment came first.
    Live().PurchaseHistory.AddPaid(
        shopitem, num, currency, Total(shopitem, num, price), CurrentCurrencyForPriceType(currency));
}
